/*
 * Turns the data of an offer into one or two translated sentences. An offer that needs contact is
 * settled first, with an e-mail address; the others name a place, and isBookable decides the
 * wording in both branches.
 */
import type { SpecialOffer } from 'app/api/models/offer';
import { translate } from 'app/core/language/texts';
import { environment } from 'environments/environment';
import { isBookable } from '../is-bookable';

/** The steps for using a claimed offer. */
export function howToUse(offer: SpecialOffer): string[] {
  if (offer.contactToClaim) {
    const contact = translate('OFFERS.STEPS.book', { contact: contactAddress(offer) });
    return isBookable(offer) ? [contact] : [contact, translate('OFFERS.STEPS.show')];
  }
  const [venue, business] = [offer.entity?.title, offer.publisher?.businessName];
  // The suffix completes the translation key. A list of venues wins even if a venue is set; an
  // offer with only a publisher gets "Any", so a bookable one uses "OFFERS.STEPS.bookAny".
  const where = offer.availableEntities?.length ? 'Available' : venue ? '' : 'Any';
  if (isBookable(offer)) {
    return [translate('OFFERS.STEPS.activate'), translate(`OFFERS.STEPS.book${where}`, { contact: venue, business })];
  }
  return [translate(`OFFERS.STEPS.activateAt${where}`, { venue, business }), translate('OFFERS.STEPS.show')];
}

/** The e-mail address for booking a reward. */
export const contactAddress = ({ contactEmail, entity, publisher }: SpecialOffer) =>
  contactEmail || entity?.email || publisher?.email || environment.bookingsAddress;
