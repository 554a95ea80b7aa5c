import { type Observable, filter, firstValueFrom } from 'rxjs';
import { isNotNull } from './is-not-null';

/** Waits until there is a value: `await firstNotNull(store.object$<User>('currentUser'))`. */
export const firstNotNull = <T>(values: Observable<T | null>) => firstValueFrom(values.pipe(filter(isNotNull)));
