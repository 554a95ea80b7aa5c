import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getZelkConfigsQuery } from 'app/api/documents/zelk-configs';
import type { ErrorType } from 'app/api/error-type';
import type { ZelkConfigs } from 'app/api/models/zelk-configs';

/** Reads settings that the operator can change in the backend, without a new build of the app. */
@Injectable({ providedIn: 'root' })
export class ConfigService extends ApiService {
  /** Returns the setting with this id: null if it doesn't exist, or an `ErrorType` if the request fails. */
  getConfig(id: string): Promise<ZelkConfigs | null | ErrorType> {
    return this.ask(getZelkConfigsQuery, { id }, 'guest');
  }
}
