import type { ModalsOf } from 'app/core/modals';
import type { modals } from './modals';

// Lets the compiler check every call that opens a modal. These types are global, because other folders may not import
// the list of modals itself.
declare module 'app/core/modals' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type -- the list declares them
  interface Modals extends ModalsOf<typeof modals> {}
}
