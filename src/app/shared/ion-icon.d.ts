/**
 * Gives the type of the function that registers Ionic's icon element.
 */
declare module '@ionic/core/components/ion-icon.js' {
  export const defineCustomElement: () => void;
}
