import { TestBed } from '@angular/core/testing';
import { ReadMoreComponent } from './read-more.component';

const atLimit = 'a'.repeat(100);
const long = 'a'.repeat(101);

it.each([
  { texts: [undefined], shown: '' },
  { texts: [atLimit], shown: atLimit },
  { texts: [long], shown: `${atLimit}... Read more` },
  { texts: [long, `${long}b`], shown: `${atLimit}... Read more` },
  { texts: [undefined, long], shown: `${long} Read less` },
  { texts: [long, 'short', long], shown: `${long} Read less` },
])('ReadMoreComponent shortens a long text, unless it replaces a short one (case %#)', async ({ texts, shown }) => {
  const fixture = TestBed.createComponent(ReadMoreComponent);
  for (const text of texts) {
    fixture.componentRef.setInput('content', text);
    await fixture.whenStable();
  }
  expect(fixture.nativeElement.textContent.replace(/\s+/g, ' ').trim()).toBe(shown);
});
