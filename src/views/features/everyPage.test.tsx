import { act, render, waitFor } from '@testing-library/react';
import { runInAction } from 'mobx';
import { Suspense } from 'react';
import { mapLayers, MapType } from '@/stores/mapLayers';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { UITheme } from '@/theme/UITheme';
import { settingsRoutes } from '@/views/settings/routes';
import { SubMenuItem } from '@/views/settings/SubMenuItem';
import { releaseNotes } from '@/views/updates/notes';
import { ReleaseNotesPage } from '@/views/updates/ReleaseNotesPage';
import { FeatureInfoPage } from './FeatureInfoPage';
import { featureInfos } from './pages';

vi.mock('expo', () => ({}));
// There is no player here.
vi.mock('@/theme/controls/useVideoSurfaces', () => ({ useVideoSurfaces: () => undefined }));

const topics = Object.values(MapType).filter((topic) => mapLayers[topic].title);

const pages = [
  ...topics.map((topic) => ({ name: topic as string, draw: () => <FeatureInfoPage topic={topic} /> })),
  ...Object.keys(releaseNotes).map((version) => ({
    name: version,
    draw: () => <ReleaseNotesPage version={version} />,
  })),
];

test.each([UITheme.Dark, UITheme.Light])('every page is drawn in the %s theme', async (theme) => {
  const error = vi.spyOn(console, 'error').mockImplementation((...words) => {
    if (String(words[0]).includes('[')) return; // The app's own, for want of a network.
    throw new Error(words.join(' '));
  });
  const stores = new RootStore();
  runInAction(() => (stores.uiStore.uiThemePreference = theme));
  for (const { name, draw } of pages) {
    const { container, unmount } = await act(async () =>
      render(
        <StoresContext value={stores}>
          <Suspense>{draw()}</Suspense>
        </StoresContext>,
      ),
    );
    // Texts load when their page opens.
    await waitFor(() => expect(container.textContent?.length, name).toBeGreaterThan(40));
    for (const picture of container.querySelectorAll('img')) expect(picture.src, name).toMatch(/\.(jpg|png)$/);
    unmount();
  }
  error.mockRestore();
});

test('no text is empty', () => {
  const empty: string[] = [];
  JSON.stringify([featureInfos, releaseNotes], (key, value: unknown) => {
    if (typeof value === 'string' && value.trim() === '') empty.push(key);
    return value;
  });
  expect(empty).toEqual([]);
});

test('every page that the settings lead to is there', () => {
  const routes = settingsRoutes.map(({ name }) => name);
  expect(routes).toEqual(expect.arrayContaining(Object.values(SubMenuItem).filter((name) => /^AboutTools/.test(name))));
});
