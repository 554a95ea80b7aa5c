import { names } from 'app/api/enums/names';
import { Observable, connect, debounceTime, filter, map, merge, mergeMap, take } from 'rxjs';

export const VisibilityState = names('Visible', 'Pending', 'NotVisible');
export type VisibilityState = keyof typeof VisibilityState;

/**
 * Emits "Pending" whenever the element comes into view. Checks again after `quietTime` ms, and emits "Visible" if the
 * element is still in view, otherwise "NotVisible". This second check ignores `options`, such as a
 * margin around the screen.
 */
export function observeIntersection(
  element: Element,
  options?: IntersectionObserverInit,
  quietTime = 0,
): Observable<VisibilityState> {
  return isInView(element, options).pipe(
    filter(Boolean),
    connect((sightings) =>
      merge(
        sightings.pipe(map(() => VisibilityState.Pending)),
        sightings.pipe(
          debounceTime(quietTime),
          mergeMap(() => isInView(element).pipe(take(1))),
          map((stillThere) => (stillThere ? VisibilityState.Visible : VisibilityState.NotVisible)),
        ),
      ),
    ),
  );
}

function isInView(element: Element, options?: IntersectionObserverInit): Observable<boolean> {
  return new Observable((subscriber) => {
    const observer = new IntersectionObserver(
      (entries) => entries.forEach((entry) => subscriber.next(entry.isIntersecting)),
      options,
    );
    observer.observe(element);
    return () => observer.disconnect();
  });
}
