import type { ModalsOf } from 'app/core/modals';
import type { modals } from './modals';

// Openers in all subjects are checked by the list of modals, which only the shell may import.
declare module 'app/core/modals' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type -- the list declares them
  interface Modals extends ModalsOf<typeof modals> {}
}
