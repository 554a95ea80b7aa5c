import { preferences } from 'app/core/device/preferences';
import type { OutgoingMessage } from './conversation/messages';

const name = 'zelk-unsent-messages';

/** The phone's copy of the messages that haven't arrived. It goes when their author signs out by hand. */
export const keptMessages = {
  read: () => preferences.getJson<OutgoingMessage[]>(name, [{ message: {}, conversation: {} }]),
  write: (messages: OutgoingMessage[]) =>
    messages.length ? preferences.setJson(name, messages) : preferences.remove(name),
};
