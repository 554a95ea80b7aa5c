// Tests run without a browser: what the app asks of one at load is given here.
globalThis.matchMedia ??= ((query: string) => ({ matches: false, media: query })) as typeof matchMedia;

// Files share a window: none finds what another has left on the phone.
beforeEach(() => localStorage.clear());
