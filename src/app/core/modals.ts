import type { Type } from '@angular/core';

/** All modals by selector, each a download of its own. */
export type ModalList = Record<string, () => Promise<Type<unknown>>>;

let modals: ModalList = {};

/** The start hands over the app's modals, whose subjects are unknown here. */
export function setModals(list: ModalList): void {
  modals = list;
}

export const loadModal = (selector: string) => modals[selector]();
