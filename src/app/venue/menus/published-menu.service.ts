import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { eventMenuQuery, repeatEventMenuQuery, venueMenuQuery } from 'app/api/documents/menus';
import { isFailure } from 'app/api/error-type';
import type { Menu } from 'app/api/models/menu';
import type { Publisher } from 'app/api/models/publisher';
import type { Query } from 'app/api/query';
import { LoggerService } from 'app/core/logging/logger.service';

/** A menu, with the business whose currency applies to the prices. */
export interface PublishedMenu extends Menu {
  publisher?: Pick<Publisher, 'cognitoUsername' | 'currency'> | null;
}

type MenuOwner = { menu?: Menu | null } & Pick<PublishedMenu, 'publisher'>;

const eventMenus: Record<string, Query<MenuOwner | null>> = {
  'EVENT-DEFAULT': eventMenuQuery,
  'EVENT-REPEAT': repeatEventMenuQuery,
};

@Injectable({ providedIn: 'root' })
export class PublishedMenuService extends ApiService {
  private readonly logger = inject(LoggerService);

  /** The menu of an event or a venue. Empty (`{}`) if the request fails; null if the event or venue doesn't exist. */
  async getMenu(id: string, parentType = 'ENTITY'): Promise<PublishedMenu | null> {
    const record = await this.ask(eventMenus[parentType] ?? venueMenuQuery, { id });
    if (isFailure(record)) return {};
    if (record) return { ...record.menu, publisher: record.publisher };
    this.logger.error(new Error(`${parentType} ${id} is not there`), 'getMenu - Menu Serice');
    return null;
  }
}
