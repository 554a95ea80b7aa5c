import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class PropertyPathResolver {
  /** The value at a dotted path such as "location.lat"; nothing as soon as a step is missing. */
  resolve(path: string, record: unknown): unknown {
    return path
      .split('.')
      .reduce((value, field) => (value as Record<string, unknown> | null | undefined)?.[field], record);
  }
}
