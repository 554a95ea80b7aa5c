import { translate } from '../language/texts';

/** The fault lies with the photo, and its message tells the user so. */
export class UnusablePhoto extends Error {
  constructor(fault: 'tooLarge' | 'unreadable') {
    super(translate(`IMAGE.${fault}`));
  }
}

const longestSide = 1600;

/**
 * A photo as a new JPEG file, upright and no larger than screens show it. What the camera has written beside the
 * picture, such as the place where it was taken, isn't in it.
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
  // Browsers tell the sizes of the upright picture, and draw it so.
  const { naturalWidth, naturalHeight } = picture;
  const scale = Math.min(1, longestSide / Math.max(naturalWidth, naturalHeight));
  const canvas = document.createElement('canvas');
  canvas.width = Math.ceil(naturalWidth * scale);
  canvas.height = Math.ceil(naturalHeight * scale);
  const pen = canvas.getContext('2d')!;
  // What is transparent would turn black.
  pen.fillStyle = '#fff';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height);
  const file = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.85));
  if (!file) throw new UnusablePhoto('tooLarge');
  return file;
}
