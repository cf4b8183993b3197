/*
 * Runs StartupModalQueue against a small observable UI store and faked account, user properties
 * and web service. A Situation describes what is known at the start; start() turns it into these
 * fakes and sets the queue going. The tests then play the user: they wait for a modal, close it
 * and wait for the next. The queue follows the UI store through MobX, so changes to that store are
 * what move it on.
 */
import { observable, runInAction } from 'mobx';
import { keyValue } from '@/platform/keyValue';
import { baseApi } from '@/services/api';
import { getAppVersion } from '@/appVersion';
import { isOtherRelease, StartupModalQueue } from './StartupModalQueue';
import { onboardingMembers } from './ui/onboarding';
import { panelMembers } from './ui/panels';
import { OnboardPanel, Panels } from './panels';
import { DEFAULT_LAKE_ID } from './ui/vocabulary';

test.each([
  [null, 'v3.5.0.7', true],
  ['v3.4.9.80', 'v3.5.0.7', true],
  ['v3.6', 'v3.5.0.7', true],
  ['v3.5.1.9', 'v3.5.0.7', false],
  ['v3', 'v3.0.4.1', false],
  ['unknown', 'v3.5.0.7', false],
])('release notes after %s', (last, current, expected) => {
  expect(isOtherRelease(last, current)).toBe(expected);
});

const survey = { id: 4, title: 'Survey', message: 'Tell us', url: 'https://survey.example' };

interface Situation {
  lastVersionUsed?: string;
  isLoggedIn?: boolean;
  selectedLakeId?: number;
  /** What the device and what the web service know of the account's onboarding lake. */
  cachedLakeId?: number;
  /**
   * A function, so that a case can throw. The fake calls it inside an async method, which turns
   * the throw into a rejected promise.
   */
  hasLakeId?: () => boolean;
  openSurvey?: object | null;
}

async function start(situation: Situation, { isNewUser = false } = {}) {
  // By default the current version was used last, the user is signed in and there is no survey.
  // With the default lake selected, that leaves only the unfinished onboarding due.
  const { lastVersionUsed = getAppVersion(), isLoggedIn = true, openSurvey = null, cachedLakeId = null } = situation;
  await keyValue.clear();
  await keyValue.set('lastVersionUsed', lastVersionUsed);
  // The queue needs only a corner of the store.
  const uiStore = observable(
    {
      ...panelMembers,
      ...onboardingMembers,
      // Opens the first page only. Closing it is up to the test, which sets activeOnboardPanel to
      // null.
      startOnboard() {
        this.activeOnboardPanel = OnboardPanel.SignIn;
      },
      activePanel: null as Panels | null,
      activeOnboardPanel: null as OnboardPanel | null,
      defaultLake: { id: DEFAULT_LAKE_ID },
      selectedLake: { id: situation.selectedLakeId ?? DEFAULT_LAKE_ID },
      currentUserSurveyMetaData: null,
    },
    undefined,
    { deep: false },
  );
  // Answers each request alike. A null survey fails to parse in the queue, which then takes it
  // that there is none.
  vi.spyOn(baseApi, 'get').mockImplementation(async () => ({ data: openSurvey }));
  const setProperty = vi.fn();
  const queue = new StartupModalQueue(
    uiStore as never,
    { isLoggedIn, ensureActiveAccessToken: async () => (isLoggedIn ? 'token' : null) } as never,
    { getCachedValue: () => cachedLakeId, hasProperty: async () => situation.hasLakeId?.(), setProperty } as never,
  );
  const finished = queue.initialize({ isNewUser });
  // The promise travels inside an object because an async function would otherwise wait for it. It
  // settles only when the last modal has closed, and the caller has yet to close them.
  return { uiStore, queue, finished, setProperty };
}

beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue());

test('release notes, survey and unfinished onboarding follow each other', async () => {
  // The registry puts onboarding-resume before the survey. The survey still comes second, because
  // the release notes name it as their follow-up.
  const { uiStore, finished, queue } = await start({ lastVersionUsed: 'v2.20.3.1', openSurvey: survey });
  await vi.waitFor(() => expect(uiStore.activePanel).toBe(Panels.UPDATE));
  uiStore.closePanel();
  await vi.waitFor(() => expect(uiStore.activePanel).toBe(Panels.SURVEY));
  expect(uiStore.currentUserSurveyMetaData).toEqual(survey);
  uiStore.closePanel();
  await vi.waitFor(() => expect(uiStore.activeOnboardPanel).toBe(OnboardPanel.SignIn));
  runInAction(() => (uiStore.activeOnboardPanel = null));
  await finished;
  expect([uiStore.activePanel, uiStore.activeOnboardPanel]).toEqual([null, null]);
  expect(await keyValue.getMany(['lastVersionUsed', 'hasSeenSurvey-4'])).toEqual([getAppVersion(), 'true']);

  // The queue keeps its context after finishing, so a second call warns and returns without
  // checking anything, even for a new user.
  await queue.initialize({ isNewUser: true });
  expect(uiStore.activeOnboardPanel).toBeNull();
});

test('a new user sees onboarding and nothing else', async () => {
  const situation = { lastVersionUsed: '', openSurvey: survey };
  const { uiStore, finished } = await start(situation, { isNewUser: true });
  await vi.waitFor(() => expect(uiStore.activeOnboardPanel).toBe(OnboardPanel.SignIn));
  runInAction(() => (uiStore.activeOnboardPanel = null));
  await finished;
  // The stored version is untouched, since only showing the release notes updates it. The other
  // three modals are ruled out by isNewUser before they look at anything else.
  expect([uiStore.activePanel, await keyValue.get('lastVersionUsed')]).toEqual([null, '']);
});

// Each row removes every reason for a modal. Without a sign-in, for example, onboarding-resume is
// not due and the survey check gets no token. A survey with id 0 doesn't count, as ids must be
// above 0.
test.each<[string, Situation]>([
  ['the version is the same and nobody is signed in', { isLoggedIn: false, openSurvey: survey }],
  ['the device knows the onboarding lake', { cachedLakeId: 7 }],
  ['the web service knows it', { hasLakeId: () => true }],
  ['a lake was chosen before there was onboarding', { selectedLakeId: 50 }],
  ['there is no survey', { cachedLakeId: 7, openSurvey: { ...survey, id: 0 } }],
])('nothing shows when %s', async (_, situation) => {
  const { uiStore, finished, setProperty } = await start(situation);
  await finished;
  expect([uiStore.activePanel, uiStore.activeOnboardPanel]).toEqual([null, null]);
  // Lake 50 differs from the default lake, so it is recorded as the onboarding lake and onboarding
  // is skipped. In the other rows nothing may be recorded.
  const adopted = situation.selectedLakeId ? [['onboard_lake_id', situation.selectedLakeId]] : [];
  expect(setProperty.mock.calls).toEqual(adopted);
});

test('a survey shows once, and after whatever the user has opened', async () => {
  const { uiStore } = await start({ cachedLakeId: 7, openSurvey: survey });
  // Opened while the queue is still checking. The survey is found all the same, and its data is
  // set before the queue waits for the panel to close.
  uiStore.openPanel(Panels.LOGIN);
  await vi.waitFor(() => expect(uiStore.currentUserSurveyMetaData).toEqual(survey));
  // Lets pending promise callbacks run first, so that a queue which didn't wait would have
  // replaced the login panel by now.
  await new Promise((resolve) => setTimeout(resolve));
  expect(uiStore.activePanel).toBe(Panels.LOGIN);
  uiStore.closePanel();
  await vi.waitFor(() => expect(uiStore.activePanel).toBe(Panels.SURVEY));
});

test('a failed check is passed over', async () => {
  const hasLakeId = () => {
    throw new Error('offline');
  };
  // The failed lookup counts as "no onboarding lake known". No other lake was chosen either, so
  // onboarding shows. It is left open, hence finished is not awaited.
  const { uiStore } = await start({ hasLakeId });
  await vi.waitFor(() => expect(uiStore.activeOnboardPanel).toBe(OnboardPanel.SignIn));
});
