import { LocalNotifications } from '@capacitor/local-notifications';
import { phonePlugin } from './played-phone';

const plugin = phonePlugin('LocalNotifications', LocalNotifications);

/** What the phone shows by itself at a set time, such as a reminder of a booking. */
export const localNotifications = {
  async cancelAll(): Promise<void> {
    const { notifications } = await plugin.getPending();
    if (notifications.length) await plugin.cancel({ notifications });
  },
};
