import type { create } from 'canvas-confetti';

/**
 * A canvas that covers the screen and lets taps through. It belongs to no page, so that it stays when the page
 * changes.
 */
export class ConfettiCanvas {
  private readonly element = document.createElement('canvas');
  private confetti?: ReturnType<typeof create>;

  constructor() {
    this.element.ariaHidden = 'true';
    this.element.style.cssText =
      'position: fixed; inset: 0; width: 100%; height: 100%; pointer-events: none; transition: opacity 1.5s ease-in';
  }

  async show(): Promise<void> {
    const { create } = await import('canvas-confetti');
    this.element.style.opacity = '1';
    if (this.element.isConnected) return;
    document.body.append(this.element);
    this.confetti = create(this.element, { resize: true, disableForReducedMotion: true });
  }

  /** Throws some pieces in every direction, from anywhere on the screen or a little above it. */
  burst(): void {
    const origin = { x: Math.random(), y: Math.random() - 0.2 };
    void this.confetti?.({ startVelocity: 30, spread: 360, ticks: 160, shapes: ['square'], origin });
  }

  fade(): void {
    this.element.style.opacity = '0';
  }

  remove(): void {
    this.confetti?.reset();
    this.element.remove();
  }
}
