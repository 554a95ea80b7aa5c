/*
 * Builds the HTML elements that serve as map markers. Each exported function picks a picture and a
 * kind, and the shared `marker` function turns them into an outer element with a `face` inside.
 * Markers that can be tapped go through `button`, which adds a label for screen readers; the
 * user's marker stays a plain `div`.
 */
import type { City } from 'app/api/models/city';
import type { Entity } from 'app/api/models/entity';
import type { User } from 'app/api/models/user';
import { translate } from 'app/core/language/texts';
import { pictureAddress } from 'app/shared/media/media-address';

export function getUserMarker(user: User | null | undefined): HTMLElement {
  const picture = pictureAddress(user?.profilePicture, 'profile-pictures', 100);
  return marker('user', picture);
}

export function getCustomMarker({ title, logo }: Entity): HTMLElement {
  return button('place', pictureAddress(logo, 'logo', 80), title);
}

/** A circle with the number of venues at one address. */
export function getNeighboursMarker(places: Entity[]): HTMLElement {
  const element = button('neighbours', null, translate('PLACES.MAP.atAddress', { count: places.length }));
  // The first child is the face that `marker` has appended. Three venues show "3" there, while the
  // label holds the full text.
  element.firstElementChild!.textContent = String(places.length);
  return element;
}

export function getCityMarker({ title, images }: City): HTMLElement {
  const element = button('city', pictureAddress(images?.[0], 'cities', 100), title);
  // The title stands beside the face, not in it, so animating the face leaves the text alone.
  const label = document.createElement('span');
  label.textContent = title ?? '';
  element.append(label);
  return element;
}

function button(kind: string, picture: string | null, title: string | null | undefined): HTMLElement {
  const element = marker(kind, picture, 'button');
  element.ariaLabel = title ?? '';
  return element;
}

/** Creates a marker. The map library moves the element itself, so only its contents may be animated. */
function marker(kind: string, picture: string | null, tag = 'div'): HTMLElement {
  const element = document.createElement(tag);
  element.className = `marker ${kind}`;
  const face = document.createElement('div');
  face.className = 'face';
  // The quotes from `JSON.stringify` keep a bracket or space in the address from ending the
  // `url()` early.
  if (picture) face.style.backgroundImage = `url(${JSON.stringify(picture)})`;
  else face.classList.add('blank');
  element.append(face);
  return element;
}
