import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ItemType } from 'app/api/enums/app-enums';
import type { Entity } from 'app/api/models/entity';
import { UtilsService } from 'app/core/utils/utils.service';

/** Shares a venue with friends, from wherever it is shown. */
@Injectable({ providedIn: 'root' })
export class VenueSharingService {
  private readonly translate = inject(TranslateService);
  private readonly utils = inject(UtilsService);

  private sharing = false;

  async share(venue: Entity | null | undefined): Promise<void> {
    if (!venue || this.sharing) return; // a double tap shares once
    this.sharing = true;
    const text = (key: string) => this.translate.instant(`SHARE.${key}`, { value: venue.title }) as string;
    const link = await this.utils.generateShortLink('place', venue, 'entities');
    this.sharing = false;
    await this.utils.share(text('placeTitle'), text('placeMessage'), link, venue, ItemType.ENTITY);
  }
}
