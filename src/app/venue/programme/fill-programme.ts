import { ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import type { ListSlots, SharedListName } from 'app/core/store/slots';
import type { StoreService } from 'app/core/store/store.service';
import { skip } from 'rxjs';

/**
 * Loads a page of a venue's or promoter's events into a list of the store. Later pages are appended. Resolves to the
 * failure, or null. If the list has changed during the request, the response is ignored: the list may now belong to
 * another venue or promoter.
 */
export async function fillProgramme<Owner, Name extends SharedListName>(
  store: StoreService,
  list: Name,
  token: string | null | undefined,
  answer: Promise<Owner | null | ErrorType>,
  pageOf: (owner: Owner) => PagedList<ListSlots[Name]> | null | undefined,
): Promise<ErrorType | null> {
  let isOutdated = false;
  const writes = store
    .list$(list)
    .pipe(skip(1))
    .subscribe(() => (isOutdated = true));
  const owner = await answer;
  writes.unsubscribe();
  if (isOutdated) return null;
  if (isFailure(owner)) return owner;
  const page = owner && pageOf(owner);
  if (!page) return ErrorType.ERROR;
  if (token) store.addItemsToList(list, page);
  else store.setList(list, page);
  return null;
}
