/** A device's subscription to the push notifications of a loyalty card or an event. */
export interface PushSubscription {
  endpointArn?: string | null;
  deviceEndpointArn?: string | null;
}
