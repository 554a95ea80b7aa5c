import { vi } from 'vitest';

/**
 * Replaces the browser's animation frames by timers. Ionic waits for its animation frames, and all simulated runs of
 * the app share one copy of Ionic. So its callbacks have to be called even after a run has ended.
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
