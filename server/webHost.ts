/*
 * Serves a small web site from one router: fixed HTML pages, files of a media folder and a picture
 * drawn on request. The contents of the pages are put together once, when the module loads, and
 * wrapped into a whole page at each request. Routes are tried in the order they are added, and
 * what none of them answers ends as a 404.
 */
import express, { Router } from 'express';
import sharp from 'sharp';
import { Refusal } from './refusals';
import { webPage } from './webPage';
import { worldLakes } from './world/lakes';

const pages: Record<string, [title: string, content: string]> = {
  terms: [
    'Terms of use',
    `<p>This page belongs to Fennick's local service, which is there to develop and to try the app. The lakes,
      their weather and their water are invented: don't plan a day on the water by them.</p>
      <p>The terms of the real service stand on its own web site.</p>`,
  ],
  privacy: [
    'Privacy',
    `<p>The local service runs on your own machine and passes nothing on. What the app sends to it is kept in one
      file there: accounts with their properties and lakes, surveys, feedback and usage records.</p>
      <p>Deleting an account removes it from that file, along with what its devices reported.</p>`,
  ],
  updates: ['Updates', `<p>The app tells what is new in it under Settings, App Updates.</p>`],
  survey: ['Survey', `<p>Here the survey would begin. The local service has no questions to ask.</p>`],
  lakes: ['Lakes and their maps', lakeTable()],
};

function lakeTable() {
  const mark = (has: boolean) => `<td>${has ? 'Yes' : 'No'}</td>`;
  // Sorting works in place, so a copy leaves the shared list in its own order. Equal states
  // compare as 0, and then the name decides.
  const rows = [...worldLakes]
    .sort((a, b) => a.state.localeCompare(b.state) || a.name.localeCompare(b.name))
    .map(({ name, state, hasTurbidityMap, hasSectionOfLakeMap }) => {
      return `<tr><td>${name}, ${state}</td>${mark(hasTurbidityMap)}${mark(hasSectionOfLakeMap)}</tr>`;
    });
  return `<table><tr><th>Lake</th><th>Water clarity</th><th>Areas, patterns</th></tr>${rows.join('\n')}</table>`;
}

/**
 * The triangle goes from (340, 310) down to (340, 440) and over to (450, 375), so its tip is level
 * with the circle's centre.
 */
const playButton = `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="750">
  <circle cx="375" cy="375" r="120" opacity="0.55"/><path d="M340 310v130l110-65z" fill="#fff"/></svg>`;

/** The product's web site: its pages, and the pictures and clips that the app shows from there. */
export function webHostRouter() {
  const router = Router();

  for (const [name, [title, content]] of Object.entries(pages)) {
    router.get(`/${name}`, (_request, response) => {
      response.send(webPage(title, content));
    });
  }

  // Pictures and clips of the app, as `npm run screenshots` took them.
  router.use(express.static('server/media'));

  // The static files come first, so this answers only while the media folder has no file at the
  // same path.
  router.get('/video/update/update-video-poster-portrait@3x.png', async (_request, response) => {
    response.type('png').send(await sharp(Buffer.from(playButton)).png().toBuffer());
  });

  // Has to stay last: it takes every path and method, so a route added after it would never run.
  return router.use(() => {
    throw new Refusal(404, 'There is no such page.');
  });
}
