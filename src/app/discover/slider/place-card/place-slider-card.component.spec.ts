/*
 * Follows one card through changes of its venue and visibility, and checks when the venue is
 * reported as seen.
 */
import { TestBed } from '@angular/core/testing';
import { UsageService } from 'app/core/utils/usage.service';
import { ZelkPlaceSliderCardComponent } from './place-slider-card.component';

it('counts a venue as seen once it is visible, but not again when the user returns to it', async () => {
  const seen = vi.fn();
  // Without its template the card needs none of its child components; the effect that counts still
  // runs.
  TestBed.overrideComponent(ZelkPlaceSliderCardComponent, { set: { template: '', imports: [] } });
  TestBed.configureTestingModule({
    providers: [{ provide: UsageService, useValue: { addVenueCount: ({ id }: { id: string }) => seen(id) } }],
  });
  const fixture = TestBed.createComponent(ZelkPlaceSliderCardComponent);
  // Resolves to the ids counted since the start of the test, not just those of this step.
  const show = async (id: string, active: boolean) => {
    fixture.componentRef.setInput('place', { id });
    fixture.componentRef.setInput('active', active);
    await fixture.whenStable();
    return seen.mock.calls.flat();
  };

  expect(await show('bar', false)).toEqual([]);
  expect(await show('bar', true)).toEqual(['bar']);
  // Swiping away must not forget the venue, or the next line would count "bar" twice.
  await show('bar', false);
  expect(await show('bar', true)).toEqual(['bar']);
  // The same card now holds another venue, whose new id is counted.
  expect(await show('pub', true)).toEqual(['bar', 'pub']);
});
