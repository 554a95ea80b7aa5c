import { Pipe, type PipeTransform } from '@angular/core';

const logos: Record<string, string> = {
  visa: 'assets/icon/cards/visa.png',
  amex: 'assets/icon/cards/american-express.png',
  mastercard: 'assets/icon/cards/mastercard.png',
};

/** Returns the logo of Visa, American Express or Mastercard; undefined for other payment cards. */
@Pipe({ name: 'cardLogo' })
export class CardLogoPipe implements PipeTransform {
  transform(scheme: string | null | undefined): string | undefined {
    return scheme ? logos[scheme.toLowerCase()] : undefined;
  }
}
