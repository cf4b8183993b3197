import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { Suspense } from 'react';
import { Linking } from 'react-native';
import { RootStore } from '@/stores/RootStore';
import { StoresContext } from '@/stores/StoresContext';
import { AboutScreen } from './AboutScreen';
import { answerBlocks } from './answerBlocks';
import { FAQCategoryView } from './FAQCategoryView';
import { faqItems } from './faqItems';
import { getFAQItemsForCategory, helpCategories } from './helpCategories';

vi.mock('expo', () => ({}));

const show = (stores: RootStore, view: ReactElement) =>
  act(async () => render(<StoresContext value={stores}>{<Suspense>{view}</Suspense>}</StoresContext>));

test('a tip says that it is one, and any part of an answer can hold a link', () => {
  const answer = ['Text', { bullets: ['[Write] to us'] }, { note: 'Look again', kind: 'tip' } as const];
  expect(answerBlocks({ question: 'Why?', answer })).toEqual([
    { title: 'Why?' },
    ...answer.slice(0, 2),
    { note: '**TIP:** Look again', kind: 'tip' },
  ]);
});

test('every answer stands under a topic, and every topic has those that it names', () => {
  const found = helpCategories.flatMap(({ id }) => getFAQItemsForCategory(faqItems, id));
  // Some say what the pages of the tools say, too.
  expect(faqItems.filter((item) => !found.includes(item)).map(({ id }) => id)).toEqual([
    'delete-account',
    'water-inflows-coverage',
    'water-inflows-historical',
    'streamflow-coverage',
    'streamflow-forecast',
  ]);
  for (const { id, entries = [] } of helpCategories) {
    expect(getFAQItemsForCategory(faqItems, id), id).not.toHaveLength(0);
    for (const entry of entries)
      expect(
        faqItems.some((item) => item.id.startsWith(entry)),
        entry,
      ).toBe(true);
  }
});

test('the answers know the version and the help desk', async () => {
  const openURL = vi.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  await show(new RootStore(), <FAQCategoryView route={{ params: { category: 'other' } }} />);
  expect(await screen.findByText(/^v\d+\.\d+\.\d+\.\d+$/)).toBeTruthy();
  fireEvent.click(screen.getByText('Drop us a note'));
  expect(openURL).toHaveBeenCalledWith(expect.stringMatching(/^mailto:[^?]*$/));
});

test('the fifth tap on the version makes a developer', async () => {
  const stores = new RootStore();
  await show(stores, <AboutScreen />);
  const version = screen.getByText(/^v\d/);
  for (let tap = 1; tap <= 4; tap++) fireEvent.click(version);
  expect(stores.uiStore.isDeveloperModeEnabled).toBe(false);
  fireEvent.click(version);
  expect(stores.uiStore.isDeveloperModeEnabled).toBe(true);
});
