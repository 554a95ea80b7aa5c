import { preferences } from 'app/core/device/preferences';
import type { OutgoingMessage } from './conversation/messages';

const name = 'zelk-unsent-messages';

/** The phone's copy of the messages that haven't arrived. Like all that is the user's, it goes when they sign out. */
export const keptMessages = {
  read: () => preferences.getJson<OutgoingMessage[]>(name, [{ message: {}, conversation: {} }]),
  write: (messages: OutgoingMessage[]) =>
    messages.length ? preferences.setJson(name, messages) : preferences.remove(name),
};
