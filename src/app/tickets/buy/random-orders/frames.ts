import { vi } from 'vitest';

/** The browser's frames. The screen kit draws by them, for all apps of a window: an app that ends may not take them along. */
export const frames = {
  waiting: new Map<number, FrameRequestCallback>(),

  play(): void {
    const { waiting } = frames;
    vi.stubGlobal('requestAnimationFrame', (draw: FrameRequestCallback) => {
      const id = Number(
        setTimeout(() => {
          waiting.delete(id);
          draw(Date.now());
        }, 16),
      );
      waiting.set(id, draw);
      return id;
    });
    vi.stubGlobal('cancelAnimationFrame', (id: number) => {
      clearTimeout(id);
      waiting.delete(id);
    });
  },

  /** Draws what waits, and what comes of that. */
  finish(): void {
    const { waiting } = frames;
    while (waiting.size) {
      for (const [id, draw] of waiting) {
        waiting.delete(id);
        draw(Date.now());
      }
    }
  },
};
