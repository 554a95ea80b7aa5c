import { preferences } from 'app/core/device/preferences';
import type { OutgoingMessage } from './conversation/messages';

const name = 'zelk-unsent-messages';

/** The unsent messages, saved on the phone. A sign-out deletes them, but an expired session doesn't. */
export const keptMessages = {
  read: () => preferences.getJson<OutgoingMessage[]>(name, [{ message: {}, conversation: {} }]),
  write: (messages: OutgoingMessage[]) =>
    messages.length ? preferences.setJson(name, messages) : preferences.remove(name),
};
