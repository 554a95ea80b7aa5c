/** The quick actions of an event card. */
export enum EventCardAction {
  ENTITY,
  DIRECTIONS,
  CONTACT,
  LINEUP,
  TICKETS,
  SHARE,
}
