import type { OtherTabs } from './otherTabs';

const changes = new BroadcastChannel('changes');
const restarts = new BroadcastChannel('restarts');
restarts.addEventListener('message', () => location.reload());

export const otherTabs: OtherTabs = {
  notify: () => changes.postMessage(null),
  onNotified: (listener) => changes.addEventListener('message', listener),
  restart: () => restarts.postMessage(null),
};
