import { Injectable, inject } from '@angular/core';
import { ItemType } from 'app/api/enums/app-enums';
import type { Entity } from 'app/api/models/entity';
import { injectTranslate } from 'app/core/language/translate';
import { ShareService } from 'app/core/utils/share.service';

/** Shares a venue with friends, from wherever it is shown. */
@Injectable({ providedIn: 'root' })
export class VenueSharingService {
  private readonly translate = injectTranslate();
  private readonly sharing = inject(ShareService);

  private busy = false;

  async share(venue: Entity | null | undefined): Promise<void> {
    if (!venue || this.busy) return; // a double tap shares once
    this.busy = true;
    const text = (key: string) => this.translate(`SHARE.${key}`, { value: venue.title || 'this place' });
    const link = await this.sharing.generateShortLink('place', venue, 'entities');
    this.busy = false;
    await this.sharing.share(text('placeTitle'), text('placeMessage'), link, venue, ItemType.ENTITY);
  }
}
