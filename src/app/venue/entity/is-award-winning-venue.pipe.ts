import { Pipe, type PipeTransform } from '@angular/core';
import { AwardType } from 'app/api/enums/app-enums';
import type { Entity } from 'app/api/models/entity';
import { pictureAddress } from 'app/shared/media/media-address';

const badges: Record<string, string | undefined> = {
  [AwardType.WINNER]: 'winner.png',
  [AwardType.SHORT_LIST]: 'awardswinner.png',
  [AwardType.RUNNER_UP]: 'runnerup.png',
};

/** The URL of the badge for the venue's latest award. Null if the venue has received no award this year. */
@Pipe({ name: 'isAwardWinningVenue' })
export class IsAwardWinningVenuePipe implements PipeTransform {
  transform(venue: Entity | null | undefined): string | null {
    const award = venue?.zelkAwards?.[0];
    const year = `${new Date().getFullYear()}`;
    return award?.date === year ? pictureAddress(badges[award.type ?? ''], `awards/${year}`) : null;
  }
}
