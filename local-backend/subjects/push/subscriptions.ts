import { createHash } from 'node:crypto';

export interface PushSubscription {
  endpointArn: string;
  deviceEndpointArn: string;
}

/**
 * Returns a subscription to a topic, such as an event, for each device. The caller saves them. Repeated calls return
 * the same subscriptions.
 */
export function subscribe(topic: string, devices: { endpointArn: string }[]): PushSubscription[] {
  return devices.map(({ endpointArn }) => ({
    endpointArn: resourceName(`${topic} ${endpointArn}`),
    deviceEndpointArn: endpointArn,
  }));
}

/** Makes an id in the push service's format from any text. The same text always gives the same id. */
export function resourceName(text: string): string {
  return `arn:aws:sns:eu-west-1:000000000000:${createHash('sha256').update(text).digest('hex').slice(0, 32)}`;
}
