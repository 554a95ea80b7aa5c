/** Guards a root-level module against being loaded a second time. */
export abstract class LoadOnceModuleBase {
  /** `loaded` is the same module as found in a parent injector; the name is given, since builds shorten class names. */
  constructor(loaded: object | null, name: string) {
    if (loaded) throw new Error(`${name} has already been loaded. Import this module in the AppModule only.`);
  }
}
