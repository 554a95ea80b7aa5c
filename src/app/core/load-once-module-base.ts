/** Guards a root-level module against being loaded a second time. */
export abstract class LoadOnceModuleBase {
  /**
   * `loaded` is the module's existing instance, or null at the first load. `name` is passed in, since production builds
   * shorten class names.
   */
  constructor(loaded: object | null, name: string) {
    if (loaded) throw new Error(`${name} has already been loaded. Import this module in the AppModule only.`);
  }
}
