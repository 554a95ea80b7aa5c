import { type Signal, computed, effect, inject, signal } from '@angular/core';
import { SocialHandlesService } from 'app/core/utils/social-handles.service';

const typingPauseInMs = 800;

/**
 * Checks, once the user has stopped typing, whether another user has the same Instagram handle. Sends no request for an
 * empty field.
 */
export function injectHandleTest(handle: Signal<string>) {
  const handles = inject(SocialHandlesService);
  const tested = signal({ handle: '', isTaken: false });

  effect((onCleanup) => {
    const typed = handle();
    let isCurrent = true;
    const test = async () => {
      const isTaken = await handles.checkIfInstagramHandleUnavailable(typed);
      if (isCurrent) tested.set({ handle: typed, isTaken });
    };
    const timer = typed ? setTimeout(() => void test(), typingPauseInMs) : undefined;
    onCleanup(() => {
      isCurrent = false;
      clearTimeout(timer);
    });
  });

  const isTested = computed(() => !handle() || tested().handle === handle());
  return {
    isTesting: computed(() => !isTested()),
    isTaken: computed(() => !!handle() && isTested() && tested().isTaken),
  };
}
