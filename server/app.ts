import express, { Router } from 'express';
import { accountDataRouter } from './account/accountData';
import { accountLinks, accountRouter, googleStandIn } from './account/accounts';
import { conditionsRouter } from './conditions/conditions';
import { firstRunRouter } from './firstRun';
import { fontRouter } from './maps/fonts';
import { mapRouter } from './maps/maps';
import { answerFailure, refuseDeepBodies, Refusal } from './refusals';
import { reportsRouter } from './reports';
import { settings } from './settings';
import { actOut } from './situations';
import { StateFile } from './state';
import { styleRouter, tileRouter } from './maps/tiles';
import { webHostRouter } from './webHost';

/** The local service, which stands in for the real web service. Each group of endpoints is a router of its own. */
export function createApp(stateFile: string) {
  const state = new StateFile(stateFile);
  const endpoints = Router()
    .use(express.json({ limit: '1mb' }), refuseDeepBodies)
    .use(mapRouter())
    .use(conditionsRouter())
    .use('/Account', accountRouter(state))
    .use(accountDataRouter(state))
    .use(reportsRouter(state))
    // Without this an endpoint that doesn't exist would answer with the page of the app.
    .use(() => {
      throw new Refusal(404, 'No such endpoint');
    });

  return express()
    .disable('x-powered-by')
    .get('/health', (_request, response) => {
      response.json({ status: 'ok' });
    })
    .use(/^\/(v[\d.]+|tiles|styles|site)/, actOut)
    .use(/^\/v[\d.]+/, endpoints)
    .use('/tiles', tileRouter())
    .use('/styles', styleRouter())
    .use('/fonts', fontRouter())
    .use('/site', webHostRouter())
    .use('/account', accountLinks(state))
    .use('/dev', express.json(), googleStandIn(state), firstRunRouter())
    .use(answerFailure);
}

export const app = createApp(settings.stateFile);
