import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getZelkConfigsQuery } from 'app/api/documents/zelk-configs';
import type { ErrorType } from 'app/api/error-type';
import type { ZelkConfigs } from 'app/api/models/zelk-configs';

/** Settings that the operator keeps in the backend, so that the app can change without a new build. */
@Injectable({ providedIn: 'root' })
export class ConfigService extends ApiService {
  /** The setting, null when there is none of that name, or what kept it from being read. */
  getConfig(id: string): Promise<ZelkConfigs | null | ErrorType> {
    return this.ask(getZelkConfigsQuery, { id }, 'guest');
  }
}
