import { type Signal, computed, effect, inject, signal } from '@angular/core';
import { UtilsService } from 'app/core/utils/utils.service';

/** So long after the last keystroke a handle counts as typed. */
const patience = 800;

/** Finds out whether another user has the Instagram handle that is being typed; an empty one is free. */
export function injectHandleTest(handle: Signal<string>) {
  const utils = inject(UtilsService);
  const tested = signal({ handle: '', isTaken: false });

  effect((onCleanup) => {
    const typed = handle();
    let isCurrent = true;
    const test = async () => {
      const isTaken = await utils.checkIfInstagramHandleUnavailable(typed);
      if (isCurrent) tested.set({ handle: typed, isTaken });
    };
    const timer = typed ? setTimeout(() => void test(), patience) : undefined;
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
