import type { InputSignalWithTransform, Type } from '@angular/core';

/** All modals by selector, each a download of its own. */
export type ModalList = Record<string, () => Promise<Type<unknown>>>;

/** The modals of the app by selector, as `shell/typed-modals.d.ts` declares them. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- no subject is known here
export interface Modals {}

export type ModalsOf<List extends ModalList> = { [Name in keyof List]: InstanceType<Awaited<ReturnType<List[Name]>>> };

/** Openers name a modal by its selector; one that only its opener knows, by its class. */
export type ModalName = keyof Modals | Type<unknown>;
export type ModalOf<Name extends ModalName> = Name extends keyof Modals
  ? Modals[Name]
  : Name extends Type<infer Modal>
    ? Modal
    : never;

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- an input of whatever type
type Input<Value = any> = InputSignalWithTransform<any, Value>;

/** What an opener may hand to a modal: its inputs. */
export type PropertiesOf<Modal> = {
  [Name in keyof Modal as Modal[Name] extends Input ? Name : never]?: Modal[Name] extends Input<infer Value>
    ? Value
    : never;
};

/** What a modal is closed with, if it says so: `declare readonly answer: Entity`. The user may close it without. */
export type AnswerOf<Modal> = Modal extends { answer: infer Answer } ? Answer | undefined : void;

let modals: ModalList = {};

/** The start hands over the app's modals, whose subjects are unknown here. */
export function setModals(list: ModalList): void {
  modals = list;
}

export const loadModal = (selector: string) => modals[selector]();
