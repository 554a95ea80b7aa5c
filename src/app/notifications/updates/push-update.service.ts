import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import type { Update } from 'app/api/models/update';

/** The piece of news that a push is about. */
@Injectable({ providedIn: 'root' })
export class PushUpdateService extends ApiService {
  async getUpdate(_id: string): Promise<Update | null> {
    return null;
  }

  async viewUpdate(_id: string): Promise<void> {}
}
