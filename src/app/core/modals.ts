import type { InputSignalWithTransform, Type } from '@angular/core';

/** Functions that load the modals, by selector. The code of each modal is a separate download. */
export type ModalList = Record<string, () => Promise<Type<unknown>>>;

/** The modals of the app by selector, as `shell/typed-modals.d.ts` declares them. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- `typed-modals.d.ts` adds the members
export interface Modals {}

export type ModalsOf<List extends ModalList> = { [Name in keyof List]: InstanceType<Awaited<ReturnType<List[Name]>>> };

/** A modal's selector or, if the opener imports the modal's class, the class itself. */
export type ModalName = keyof Modals | Type<unknown>;
export type ModalOf<Name extends ModalName> = Name extends keyof Modals
  ? Modals[Name]
  : Name extends Type<infer Modal>
    ? Modal
    : never;

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- matches inputs of any type
type Input<Value = any> = InputSignalWithTransform<any, Value>;

/** The inputs of a modal, which its opener can set. */
export type PropertiesOf<Modal> = {
  [Name in keyof Modal as Modal[Name] extends Input ? Name : never]?: Modal[Name] extends Input<infer Value>
    ? Value
    : never;
};

/**
 * The type of a modal's result, which the modal declares as `declare readonly answer: Entity`. The result is undefined
 * if the user closes the modal without choosing anything.
 */
export type AnswerOf<Modal> = Modal extends { answer: infer Answer } ? Answer | undefined : void;

let modals: ModalList = {};

/** Sets the app's modals at the start. They are passed in because this folder can't import them. */
export function setModals(list: ModalList): void {
  modals = list;
}

export const loadModal = (selector: string) => modals[selector]();
