/*
 * Sends requests to one service, started before the tests and shared by them, and checks how it
 * answers. The tables cover refused requests, bodies that the app sends and files of the web site.
 * The last test asks one endpoint under different situations, where the same request can succeed,
 * fail or take longer.
 */
import { startService } from './testService';

const service = await startService();
afterAll(service.stop);

// Each row gives the request, its body and the expected status. Among them are broken JSON, arrays
// nested 1600 deep, a percent escape that can't be decoded (%E0), a day that doesn't exist
// (February 30) and a span of ten years where 31 days are the limit.
test.each([
  ['POST /v1.0/Account/login', '{"email":', 400],
  ['POST /v1.0/Account/login', undefined, 400],
  ['POST /v1.0/Account/login', { email: 'a@b.example' }, 400],
  ['POST /v1.0/Account/register', { email: 'nobody', password: 'crankbait' }, 400],
  ['POST /v1.0/Account/register', { email: 'a@b.example', password: '  12345 ' }, 400],
  ['POST /v1.0/Account/refresh-token', { refreshToken: 'unknown' }, 401],
  ['PUT /v1.0/ApplicationUserProperties/k', `{"value":${'['.repeat(1600)}${']'.repeat(1600)}}`, 400],
  ['GET /v1.0/ApplicationUserLakes', undefined, 401],
  ['GET /dev/skip-first-run?to=//elsewhere.example', undefined, 400],
  ['GET /v1.0/ApplicationUserProperties/%E0', undefined, 400],
  ['GET /v1.0/Conditions/9999', undefined, 404],
  ['GET /v1.0/Conditions/36?date=2026-02-30', undefined, 400],
  ['GET /v1.0/Conditions?latitude=91&longitude=0', undefined, 400],
  [
    'GET /v1.0/Conditions/historic-weather/36?startDate=2026-01-01T00:00:00Z&endDate=2036-01-01T00:00:00Z',
    undefined,
    400,
  ],
  ['POST /v1.0/UserInteractions', Array(11).fill({}), 400],
  ['POST /v1.0/LakeSurveys', { UserId: 'unknown', LakeId: 36, Docks: 4 }, 400],
  ['GET /site/none', undefined, 404],
  ['GET /account/verify?token=unknown', undefined, 401],
])('a bad request gets an answer in words: %s', async (request, body, status) => {
  const answer = await service.call(request, { body });
  // The status must match exactly; the body may hold more than the message, which needs at least
  // one word character.
  expect(answer).toEqual({ status, body: expect.objectContaining({ message: expect.stringMatching(/\w/) }) });
});

const userId = '7e3c1c6e-8c4b-4f0e-9d6a-1f2b3c4d5e6f';
// Feedback is accepted with the user id 'unknown', while the table above expects a 400 for a lake
// survey with that id.
test.each([
  ['UserInteractions', [{ ...usage(), userId, environment: null }, usage()]],
  ['LakeSurveys', { UserId: userId, LakeId: 36, Docks: 3, ChunkRock: 1 }],
  ['CustomerFeedback', { userId: 'unknown', message: 'More lakes, please' }],
  ['applicationUserMeta/updateEmail', { userId, email: 'ann@lake.example' }],
  ['applicationUserMeta/updateAccessibilityMetrics', { fontScale: 1.2 }],
  [
    'applicationUserMeta/updateDeviceInfo',
    { brand: '', model: 'M', osVersion: '', screenHeight: 844, screenWidth: 390 },
  ],
])('%s takes what the app sends', async (path, body) => {
  expect((await service.call(`POST /v1.0/${path}`, { body })).status).toBe(204);
});

/**
 * A function declaration, since the table above calls it while the module loads; a const defined
 * here wouldn't be initialised yet.
 */
function usage() {
  return {
    userInteractionType: 68,
    interactionDateTime: '2026-07-10T10:00:00.000-05:00',
    isOrvelUser: true,
    secondsSinceAppOpened: 0,
    platform: 'android',
    appVersion: 'v2.21.0.0',
  };
}

test.each([
  ['lakes', 'text/html; charset=utf-8'],
  ['video/tutorial/best-areas/tutorial-video-best-areas.mp4', 'video/mp4'],
  ['video/tutorial/best-areas/tutorial-poster-best-areas.jpg', 'image/jpeg'],
  ['images/update/2.21/update-2.21-app-updates-wind-dark-mode.jpg', 'image/jpeg'],
  ['images/update/1.8.0/update-1.8.0-light-mode.jpg', 'image/jpeg'],
])('the web site has %s', async (path, type) => {
  const response = await fetch(`${service.origin}/site/${path}`);
  // Comparing both values at once shows the content type too when the status is wrong.
  expect([response.status, response.headers.get('Content-Type')]).toEqual([200, type]);
});

test('situations on demand', async () => {
  const survey = 'GET /v1.0/UserSurvey';
  expect((await service.call(survey, { situation: 'failing' })).status).toBe(500);
  await expect(service.call(survey, { situation: 'offline' })).rejects.toThrow('fetch failed');
  expect((await service.call(survey, { situation: 'refused-token' })).status).toBe(200);
  // The situation refuses a token that is sent, so the same request without one has just
  // succeeded.
  expect((await service.call(survey, { situation: 'refused-token', token: 'any' })).status).toBe(401);
  // The cast gets an unknown name past the type checker, to reach the check at run time.
  expect((await service.call(survey, { situation: 'sunny' as 'calm' })).status).toBe(400);

  const started = performance.now();
  expect((await service.call(survey, { situation: 'slow' })).status).toBe(200);
  // Only a lower bound: a busy machine may take longer without failing the test.
  expect(performance.now() - started).toBeGreaterThan(1900);
});
