import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class PropertyPathResolver {
  /** Returns the value at a dotted path such as "location.lat"; undefined if a step is missing. */
  resolve(path: string, record: unknown): unknown {
    return path
      .split('.')
      .reduce((value, field) => (value as Record<string, unknown> | null | undefined)?.[field], record);
  }
}
