import { vi } from 'vitest';

/**
 * Replaces the browser's animation frames. All runs of the app share Ionic, which waits for its frames, so they have
 * to run even after an app has ended.
 */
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

  /** Runs the waiting frames, and those that they request. */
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
