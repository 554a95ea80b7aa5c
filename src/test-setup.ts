// Tests run without a browser: what the app asks of one at load is given here.
globalThis.matchMedia ??= ((query: string) => ({ matches: false, media: query })) as typeof matchMedia;
