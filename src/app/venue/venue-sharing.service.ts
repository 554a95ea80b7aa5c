import { Injectable, inject } from '@angular/core';
import { ItemType } from 'app/api/enums/app-enums';
import type { Entity } from 'app/api/models/entity';
import { injectTranslate } from 'app/core/language/translate';
import { UtilsService } from 'app/core/utils/utils.service';

/** Shares a venue with friends, from wherever it is shown. */
@Injectable({ providedIn: 'root' })
export class VenueSharingService {
  private readonly translate = injectTranslate();
  private readonly utils = inject(UtilsService);

  private sharing = false;

  async share(venue: Entity | null | undefined): Promise<void> {
    if (!venue || this.sharing) return; // a double tap shares once
    this.sharing = true;
    const text = (key: string) => this.translate(`SHARE.${key}`, { value: venue.title });
    const link = await this.utils.generateShortLink('place', venue, 'entities');
    this.sharing = false;
    await this.utils.share(text('placeTitle'), text('placeMessage'), link, venue, ItemType.ENTITY);
  }
}
