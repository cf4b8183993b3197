/*
 * Runs the library model against a real root store: it fills the entries, switches the theme and
 * opens every row, and checks names, pictures, navigation and metrics on the way.
 */
import { runInAction } from 'mobx';
import type { BaitEntry } from '@/patterns/BaitEntry';
import { RootStore } from '@/stores/RootStore';
import { UITheme } from '@/theme/UITheme';
import { BaitLibraryModel } from './BaitLibraryModel';

/**
 * Holds just the fields that the model reads, hence the cast. Passing null as the retrieve makes a
 * bait that is listed but can't be opened.
 */
const entry = (bait: string, retrieve: string | null = 'Swim Jig') =>
  ({ bait, retrieve, colors: [] }) as never as BaitEntry;

test('the library fills when the baits come, and opens them', () => {
  const { uiStore } = new RootStore();
  const model = new BaitLibraryModel(uiStore);
  const names = () => model.rows.map(({ style }) => style);
  expect(names()).toEqual([]);

  // Tail Spinner goes in but is missing from the expected names, because it has no default color.
  // The input is out of order to prove the sorting.
  const baits = ['Swim Jig', 'Tail Spinner', 'Buzzbait', 'Football Jig'].map((bait) => entry(bait));
  runInAction(() => (uiStore.baitEntries = [...baits, entry('Tube', null)]));
  expect(names()).toEqual(['Buzzbait', 'Football Jig', 'Swim Jig', 'Tube']);

  const pictures = () => model.rows.map(({ asset }) => asset.image);
  runInAction(() => (uiStore.uiThemePreference = UITheme.Dark));
  const dark = pictures();
  runInAction(() => (uiStore.uiThemePreference = UITheme.Light));
  // Just the first row, Buzzbait, changes its picture with the theme.
  expect(pictures().map((picture, index) => picture === dark[index])).toEqual([false, true, true, true]);

  const navigate = vi.fn();
  const record = vi.spyOn(uiStore.appMetricsStore, 'add').mockResolvedValue();
  // Four rows are opened but three calls are expected: Tube has no retrieve.
  for (const row of model.rows) model.open(row, navigate);
  expect(navigate.mock.calls.map(([, params]) => (params as { bait: string }).bait)).toEqual([
    'Buzzbait',
    'Football Jig',
    'Swim Jig',
  ]);
  expect(record).toHaveBeenCalledTimes(3);
  expect(record).toHaveBeenLastCalledWith(expect.objectContaining({ lakeId: undefined }), null);
});
