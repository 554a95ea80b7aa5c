/** What an event card's quick actions ask for. */
export enum EventCardAction {
  ENTITY,
  DIRECTIONS,
  CONTACT,
  LINEUP,
  TICKETS,
  SHARE,
}
