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
  const rows = [...worldLakes]
    .sort((a, b) => a.state.localeCompare(b.state) || a.name.localeCompare(b.name))
    .map(({ name, state, hasTurbidityMap, hasSectionOfLakeMap }) => {
      return `<tr><td>${name}, ${state}</td>${mark(hasTurbidityMap)}${mark(hasSectionOfLakeMap)}</tr>`;
    });
  return `<table><tr><th>Lake</th><th>Water clarity</th><th>Areas, patterns</th></tr>${rows.join('\n')}</table>`;
}

const render = (width: number, height: number, content: string) =>
  sharp(Buffer.from(`<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${content}</svg>`));

/** Stands in for a picture of the product: its name over water, in the colours of a theme. */
function drawCard(name: string, width: number, height: number, isDark: boolean) {
  const [sky, water, text] = isDark ? ['#14344d', '#1161a6', '#fff'] : ['#cfe3f4', '#6cb1f3', '#0b2a45'];
  const title = name.charAt(0).toUpperCase() + name.slice(1).replaceAll('-', ' ');
  const shore = height * 0.72;
  const wave = `M0 ${shore}q${width / 8} ${-height / 20} ${width / 4} 0t${width / 4} 0t${width / 4} 0t${width / 4} 0`;
  const picture = render(
    width,
    height,
    `<rect width="${width}" height="${height}" fill="${sky}"/><path d="${wave}V${height}H0Z" fill="${water}"/>
    <text x="50%" y="45%" text-anchor="middle" font-family="sans-serif" font-weight="bold" fill="${text}"
      font-size="${Math.min(height / 8, (width * 1.4) / title.length)}">${title}</text>`,
  );
  return picture.jpeg().toBuffer();
}

const playButton = '<circle cx="375" cy="375" r="120" opacity="0.55"/><path d="M340 310v130l110-65z" fill="#fff"/>';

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

  // The clips come with the app; here they also serve as the site's.
  const clips = { root: 'src/assets/clips/feature' };
  for (const tool of ['best-areas', 'water-clarity', 'water-inflows', 'streamflow', 'bait-tool']) {
    router.get(`/video/tutorial/${tool}/tutorial-video-${tool}.mp4`, (_request, response) => {
      response.sendFile(`${tool}.mp4`, clips);
    });
    router.get(`/video/tutorial/${tool}/tutorial-poster-${tool}.jpg`, async (_request, response) => {
      response.type('jpg').send(await drawCard(tool, 1136, 846, true));
    });
  }
  router.get(/^\/video\/update\/[\d.]+\/update-[\d.]+-video\.mp4$/, (_request, response) => {
    response.sendFile('weather.mp4', clips);
  });
  router.get('/video/update/update-video-poster-portrait@3x.png', async (_request, response) => {
    response.type('png').send(await render(750, 750, playButton).png().toBuffer());
  });
  router.get(
    /^\/images\/update\/[\d.]+\/update-[\d.]+(?:-app-updates)?(?:-([a-z-]+))?-(dark|light)-mode\.jpg$/,
    async (request, response) => {
      const { 0: name = 'fennick', 1: theme } = request.params;
      response.type('jpg').send(await drawCard(name, 600, 523, theme === 'dark'));
    },
  );

  return router.use(() => {
    throw new Refusal(404, 'There is no such page.');
  });
}
