/** The audio session of iPhones, which TypeScript doesn't know yet. Other devices have none. */
const { audioSession } = navigator as { audioSession?: { type: 'ambient' | 'auto' } };

const playing = new Set<HTMLAudioElement>();

/**
 * Plays a short sound. On iPhones, the user's music continues meanwhile, and silent mode also silences the sound.
 * Rejects if the sound can't be played.
 */
export async function playSound(address: string): Promise<void> {
  const sound = new Audio(address);
  const end = () => {
    // To the web view, a sound that has ended still counts as audible, and would stop the music now.
    sound.muted = true;
    playing.delete(sound);
    if (!playing.size) setSession('auto');
  };
  // A sound also pauses at its end, or when a call interrupts it.
  sound.onpause = sound.onerror = end;
  playing.add(sound);
  setSession('ambient');
  try {
    await sound.play();
  } catch (error) {
    end();
    throw error;
  }
}

/** "auto" suits videos, which have sound even in silent mode. */
function setSession(type: 'ambient' | 'auto'): void {
  if (audioSession) audioSession.type = type;
}
