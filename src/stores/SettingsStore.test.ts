/*
 * Checks how SettingsStore reads its fields from key-value storage and writes them back when they
 * change. Each test that loads goes through loaded(), which fills the storage before the store
 * exists and then awaits init(). The storage is shared between tests, so it is emptied after each
 * one, once the spies on it are gone.
 */
import { runInAction } from 'mobx';
import { keyValue } from '@/platform/keyValue';
import { settingKeys } from '@/platform/StorageKey';
import { Basemap } from './mapVocabulary';
import { SettingsStore } from './SettingsStore';

afterEach(async () => {
  vi.restoreAllMocks();
  await keyValue.clear();
});

async function loaded(stored: Record<string, string> = {}) {
  for (const [key, text] of Object.entries(stored)) await keyValue.set(key, text);
  const settings = new SettingsStore();
  await settings.init();
  return settings;
}

test('an unreadable setting takes its default, the others still load', async () => {
  const complain = vi.spyOn(console, 'error').mockReturnValue();
  // The stored texts are JSON, so a string carries its own quotes. Only the first is malformed;
  // 'null' is a valid value and causes no complaint.
  const settings = await loaded({
    isDrawingToolsEnabled: '{oops',
    selectedBasemap: '"Satellite"',
    selectedTournamentSeries: 'null',
    pinnedAnglerIds: '["doeJane"]',
  });
  expect(settings).toMatchObject({
    isLoaded: true,
    isDrawingToolsEnabled: false,
    selectedBasemap: Basemap.SatelliteOnly,
    selectedTournamentSeries: null,
    pinnedAnglerIds: ['doeJane'],
  });
  expect(complain).toHaveBeenCalledOnce();
});

test('a change is written at once: the app may be closed a moment later', async () => {
  const settings = await loaded();
  // Spied on after loading, so the list holds just what the change itself writes. Nothing is
  // awaited before the check: a delayed write would fail it.
  const write = vi.spyOn(keyValue, 'set').mockResolvedValue();
  runInAction(() => (settings.isDrawingToolsEnabled = true));
  expect(write.mock.calls).toEqual([['isDrawingToolsEnabled', 'true']]);
});

test('settings that could not be read are not overwritten', async () => {
  vi.spyOn(keyValue, 'getMany').mockRejectedValue(new Error('locked'));
  const settings = await loaded();
  const write = vi.spyOn(keyValue, 'set').mockResolvedValue();
  runInAction(() => (settings.selectedBasemap = Basemap.Simple));
  expect(write).not.toHaveBeenCalled();
  expect(settings.isLoaded).toBe(false);
});

test('every setting is kept, but for what each start finds anew', () => {
  const fields = Object.keys(new SettingsStore());
  // A new field fails here until it gets a storage key or is listed as one that isn't kept.
  expect(fields.filter((name) => !(name in settingKeys))).toEqual([
    'initializationPromise',
    'isLoaded',
    'showAnglerLocations',
  ]);
});
