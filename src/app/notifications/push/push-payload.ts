export type PushKind =
  'INVITE' | 'transaction-points' | 'reward-gift' | 'loyalty' | 'reward-points' | 'broadcast' | 'booking' | 'MESSAGE';

/** The data of a push. If the push opens a page, this data is added to the page's URL as query parameters. */
export interface PushExtra {
  type?: PushKind;
  /** The id of an event, a business, a claimed offer or the sender of a message. */
  id?: string;
  /** The sender's name. */
  title?: string;
  eventType?: string;
  action?: string;
  /** The id of the news item that the push is about. A tap on the push is counted for this news item. */
  update?: string;
  /** The id of the news item that opens when the user taps the push. */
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

/** A push, as read from the phone's data. */
export interface PushPayload {
  /** The push's id, which is the same when it arrives and when it is tapped. */
  id?: string;
  title: string;
  body: string;
  route?: string[];
  extra?: PushExtra;
}
