import { vi } from 'vitest';

/**
 * Replaces the browser's animation frames by timers. All simulated runs of the app share the same copy of Ionic, which
 * waits for the frames that it has requested. So these frames have to run even after the app has ended.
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
