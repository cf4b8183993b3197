import type { PushPermissionSource } from './pushPermission';

/** Not every browser lets a page show messages. */
const get = () => (typeof Notification === 'undefined' ? 'denied' : Notification.permission);

export const pushPermission: PushPermissionSource = {
  get,
  request: async () => (get() === 'default' ? Notification.requestPermission() : get()),
};
