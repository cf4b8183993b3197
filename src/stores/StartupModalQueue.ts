import type { ApplicationUserPropertiesService } from '@/services/ApplicationUserPropertiesService';
import type { AccountStore } from './AccountStore';
import type { UIStore } from './ui/UIStore';

export interface StartupContext {
  /** No user id was stored at this start. */
  isNewUser: boolean;
}

/** Shows the modals that are due after a start, one at a time, the most important first. */
export class StartupModalQueue {
  constructor(
    readonly uiStore: UIStore,
    readonly accountStore: AccountStore,
    readonly userPropertiesService: ApplicationUserPropertiesService,
  ) {}

  async initialize(_context: StartupContext) {}
}
