import { act, render, screen } from '@testing-library/react';
import { Suspense } from 'react';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import app from '../../../package.json';
import { releaseNotes } from './notes';
import { picture, video } from './notes/media';
import { UpdateDetailsView } from './UpdateDetailsView';
import * as pages from './UpdatesView';

test.each([
  ['2.21', 'wind', '/images/update/2.21/update-2.21-app-updates-wind-dark-mode.jpg'],
  ['1.9', 'second-image', '/images/update/1.9.0/update-1.9.0-app-updates-second-image-dark-mode.jpg'],
  ['1.8', 'third-image', '/images/update/1.8.0/update-1.8.0-third-image-dark-mode.jpg'],
  ['1.2', '', '/images/update/1.2.0/update-1.2.0-dark-mode.jpg'],
])('a picture of %s: %s', (version, name, dark) => {
  const light = dark.replace('dark-mode', 'light-mode');
  expect(picture(version, name, 1)).toEqual({ picture: { dark, light }, ratio: 1 });
});

test('the clips of a new and of an old version', () => {
  expect(video('2.15')).toMatchObject({ clip: '/video/update/2.15/update-2.15-video.mp4' });
  expect(video('1.10')).toMatchObject({ clip: '/video/update/1.10.0/update-1.10.0-video.mp4' });
});

test('this version and each before it have a page', () => {
  const versions = Object.keys(releaseNotes);
  expect(app.version.startsWith(`${versions[0]}.`), 'the newest page is about this version').toBe(true);
  const names = versions.map((version) => `Version${version.replace('.', 'Dot')}View`);
  expect(Object.keys(pages).toSorted()).toEqual(names.toSorted());
});

describe('the details of a version', () => {
  const show = (params?: Record<string, string>) =>
    act(async () =>
      render(
        <StoresContext value={new RootStore()}>
          <Suspense>
            <UpdateDetailsView route={{ params }} />
          </Suspense>
        </StoresContext>,
      ),
    );

  test.each([
    ['2.2', 'Version 2.2'],
    ['2.20', 'Version 2.20'],
    ['2.21', 'Version 2026.0'],
  ])('%s', async (updateVersion, badge) => {
    await show({ updateVersion });
    expect(await screen.findByText(badge)).toBeTruthy();
  });

  test.each([
    [undefined, 'route or params is undefined'],
    [{}, 'updateVersion is missing from params'],
    [{ updateVersion: '2.20.0' }, 'No component found for version 2.20.0'],
    [{ updateVersion: '3.0' }, 'No component found for version 3.0'],
  ])('%o is none', async (params, problem) => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    expect((await show(params)).container.textContent).toBe('');
    expect(warn).toHaveBeenCalledWith(`UpdateDetailsView: ${problem}`);
    warn.mockRestore();
  });
});
