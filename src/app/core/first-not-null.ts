import { type Observable, filter, firstValueFrom } from 'rxjs';
import { isNotNull } from './is-not-null';

/** Waits for the first value that isn't null: `await firstNotNull(store.object$('currentUser'))`. */
export const firstNotNull = <T>(values: Observable<T | null>) => firstValueFrom(values.pipe(filter(isNotNull)));
