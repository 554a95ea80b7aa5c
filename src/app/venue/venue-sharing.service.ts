import { Injectable, inject } from '@angular/core';
import { ItemType } from 'app/api/enums/app-enums';
import type { Entity } from 'app/api/models/entity';
import { ShareService } from 'app/core/utils/share.service';

/** Shares a venue with friends, from wherever it is shown. */
@Injectable({ providedIn: 'root' })
export class VenueSharingService {
  private readonly sharing = inject(ShareService);

  share(venue: Entity): void {
    void this.sharing.shareItem('place', venue, ItemType.ENTITY, 'place', venue.title || 'this place');
  }
}
