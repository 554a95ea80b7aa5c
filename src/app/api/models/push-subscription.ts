/** A device's subscription to the pushes of a card or an event. */
export interface PushSubscription {
  endpointArn?: string | null;
  deviceEndpointArn?: string | null;
}
