export type PushKind =
  'INVITE' | 'transaction-points' | 'reward-gift' | 'loyalty' | 'reward-points' | 'broadcast' | 'booking' | 'MESSAGE';

/** What a push is about. It also goes to the page that the push leads to, in its address. */
export interface PushExtra {
  type?: PushKind;
  /** The id of an event, a business, a claimed offer, or of who has written a message. */
  id?: string;
  /** The sender's name. */
  title?: string;
  eventType?: string;
  action?: string;
  /** The piece of news that the push belongs to. */
  update?: string;
  /** The piece of news that a tap shows. */
  updateId?: string;
  extra?: { updateId?: string };
  transactionId?: string;
  message?: string;
  cleared?: boolean;
  points?: number;
  businessName?: string;
  loyaltyCardId?: string;
  image?: string;
}

/** A push as it is read from what the phone hands over. */
export interface PushPayload {
  /** The same when it arrives and when it is tapped. */
  id?: string;
  title: string;
  body: string;
  route?: string[];
  extra?: PushExtra;
}
