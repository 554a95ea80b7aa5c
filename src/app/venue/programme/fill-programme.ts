import { ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import type { ListSlots, SharedListName } from 'app/core/store/slots';
import type { StoreService } from 'app/core/store/store.service';
import { skip } from 'rxjs';

/**
 * Waits for a page of a venue's or promoter's events, then updates their list in the store. Resolves to the failure if
 * loading fails, and otherwise to null.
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
  // Ignore the response if the list has changed meanwhile: it may now belong to another venue or promoter.
  if (isOutdated) return null;
  if (isFailure(owner)) return owner;
  const page = owner && pageOf(owner);
  if (!page) return ErrorType.ERROR;
  if (token) store.addItemsToList(list, page);
  else store.setList(list, page);
  return null;
}
