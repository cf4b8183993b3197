import { Router, type Request } from 'express';
import { z } from 'zod';
import { findInstallation, UNKNOWN } from './installations';
import { checked } from './refusals';
import type { StateFile } from './state';

/** Early records of a new installation come before it has an id. */
const userId = z.guid().or(z.literal(UNKNOWN)).default(UNKNOWN);

const UsageRecord = z.object({
  userId,
  userInteractionType: z.int(),
  value: z.string().optional(),
  lakeId: z.int().optional(),
  interactionDateTime: z.iso.datetime({ offset: true }),
  isOrvelUser: z.boolean(),
  secondsSinceAppOpened: z.number(),
  platform: z.string(),
  appVersion: z.string(),
  environment: z.string().nullish(),
  sessionId: z.string().optional(),
});
/** Each answer is 1 unknown, 2 no, 3 yes. */
const LakeSurvey = z.object({ UserId: userId, LakeId: z.int() }).catchall(z.int().min(1).max(3));
const Feedback = z.object({ userId, message: z.string().min(1) });

/** The state file is there to be read; a log of every tap would bury it. */
const keptReports = 500;

/** What installations report without anyone having signed in. */
export function reportsRouter(state: StateFile) {
  const router = Router();

  function keep(request: Request, kind: string, reports: { id: string; report: z.infer<ReturnType<typeof z.json>> }[]) {
    state.change((current) => {
      for (const { id, report } of reports) {
        const { installation } = findInstallation(request, current, id);
        const received = { kind, receivedAt: new Date().toISOString(), report };
        installation.reports = [...installation.reports, received].slice(-keptReports);
      }
    });
  }

  router.post('/UserInteractions', (request, response) => {
    const records = checked(z.array(UsageRecord).min(1).max(10), request.body);
    keep(
      request,
      'usage',
      records.map(({ userId: id, ...report }) => ({ id, report })),
    );
    response.status(204).end();
  });

  router.post('/LakeSurveys', (request, response) => {
    const { UserId, ...report } = checked(LakeSurvey, request.body);
    keep(request, 'lakeSurvey', [{ id: UserId, report }]);
    response.status(204).end();
  });

  router.post('/CustomerFeedback', (request, response) => {
    const { userId: id, message } = checked(Feedback, request.body);
    keep(request, 'feedback', [{ id, report: message }]);
    response.status(204).end();
  });

  const metadata = {
    updateEmail: z.object({ userId, email: z.string().max(254) }),
    updateAccessibilityMetrics: z.object({ userId, fontScale: z.number() }),
    updateDeviceInfo: z
      .object({
        userId,
        brand: z.string(),
        model: z.string(),
        osVersion: z.string(),
        screenHeight: z.number(),
        screenWidth: z.number(),
      })
      .transform(({ userId: id, ...device }) => ({ userId: id, device })),
  };
  for (const [name, schema] of Object.entries(metadata)) {
    router.post(`/applicationUserMeta/${name}`, (request, response) => {
      const { userId: id, ...facts } = checked(schema, request.body);
      state.change((current) => Object.assign(findInstallation(request, current, id).installation, facts));
      response.status(204).end();
    });
  }

  router.get('/UserSurvey', (request, response) => {
    response.json({
      id: 1,
      title: 'How was your day on the water?',
      message: 'Tell us what helped you and what you missed.',
      url: `${request.protocol}://${request.get('host')}/site/survey`,
    });
  });

  return router;
}
