import { translate } from '../language/texts';

/** An error that the photo itself has caused. The message is meant for the user. */
export class UnusablePhoto extends Error {
  constructor(fault: 'tooLarge' | 'unreadable') {
    super(translate(`IMAGE.${fault}`));
  }
}

const longestSide = 1600;

/**
 * Redraws a photo as a JPEG file, upright and no larger than screens need it. The new file lacks the camera's
 * metadata, such as the place where the photo was taken.
 */
export async function redrawnPhoto(photo: Blob): Promise<Blob> {
  const address = URL.createObjectURL(photo);
  try {
    const picture = new Image();
    picture.src = address;
    await picture.decode().catch(() => {
      throw new UnusablePhoto('unreadable');
    });
    return await draw(picture);
  } finally {
    URL.revokeObjectURL(address);
  }
}

async function draw(picture: HTMLImageElement): Promise<Blob> {
  // Browsers rotate the photo upright automatically. So these are the width and height of the upright photo.
  const { naturalWidth, naturalHeight } = picture;
  const scale = Math.min(1, longestSide / Math.max(naturalWidth, naturalHeight));
  const canvas = document.createElement('canvas');
  canvas.width = Math.ceil(naturalWidth * scale);
  canvas.height = Math.ceil(naturalHeight * scale);
  const pen = canvas.getContext('2d')!;
  // JPEG has no transparency: without a white background, transparent areas would turn black.
  pen.fillStyle = '#fff';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height);
  const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.85));
  if (!file) throw new UnusablePhoto('tooLarge');
  return file;
}
