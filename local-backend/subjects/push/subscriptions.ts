import { createHash } from 'node:crypto';

export interface PushSubscription {
  endpointArn: string;
  deviceEndpointArn: string;
}

/** Subscribes devices to the news of something. A device that is subscribed already keeps its subscription. */
export function subscribe(topic: string, devices: { endpointArn: string }[]): PushSubscription[] {
  return devices.map(({ endpointArn }) => ({
    endpointArn: resourceName(`${topic} ${endpointArn}`),
    deviceEndpointArn: endpointArn,
  }));
}

/** Names a thing of the push service; the same text always gives the same name. */
export function resourceName(text: string): string {
  return `arn:aws:sns:eu-west-1:000000000000:${createHash('sha256').update(text).digest('hex').slice(0, 32)}`;
}
