import type { OtherTabs } from './otherTabs';

const channel = new BroadcastChannel('stored');

export const otherTabs: OtherTabs = {
  notify: () => channel.postMessage(null),
  onNotified: (listener) => channel.addEventListener('message', listener),
};
