import { type Observable, filter, firstValueFrom } from 'rxjs';
import { isNotNull } from './is-not-null';

/** Waits until there is a value: `await firstNotNull(store.object$('currentUser'))`. */
export const firstNotNull = <T>(values: Observable<T | null>) => firstValueFrom(values.pipe(filter(isNotNull)));
