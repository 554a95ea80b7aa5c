import { Pipe, type PipeTransform } from '@angular/core';
import type { Destination } from './destination';

/** Formats the address of a venue, event or booking in one line. With `short`, returns only the city and country. */
@Pipe({ name: 'formatAddress' })
export class FormatAddressPipe implements PipeTransform {
  transform(place: Destination | null | undefined, short = false): string {
    const address = place?.entity?.address ?? place?.address;
    if (!address) return '';
    const { streetNameNumber, addressLine1, city, country, postcode } = address;
    const parts = short ? [city, country] : [streetNameNumber, addressLine1, city, country, postcode];
    return parts.filter((part) => part).join(', ');
  }
}
