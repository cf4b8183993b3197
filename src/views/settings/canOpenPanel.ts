import type { RootStore } from '@/stores/RootStore';
import type { ONBOARDING, StartupPanel } from '@/stores/StartupModalQueue';
import type { Panels } from '@/stores/ui/vocabulary';

/** Whether the app has a view for the panel. The question is asked for the modals at the start, and fits any panel. */
export const canOpenPanel = (
  { startupModalQueue }: Pick<RootStore, 'startupModalQueue'>,
  panel: Panels | typeof ONBOARDING,
) => startupModalQueue.hasPanel(panel as StartupPanel);
