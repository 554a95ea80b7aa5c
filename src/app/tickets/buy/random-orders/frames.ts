import { vi } from 'vitest';

/**
 * Replaces the browser's animation frames. When a simulated run of the app ends, `finish` calls the callbacks that are
 * still waiting for a frame. Otherwise, Ionic would get stuck, because all runs share one copy of it.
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

  /** Runs the callbacks of all requested frames, and of the frames that these callbacks request. */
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
