import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { ReadMoreComponent } from './read-more.component';

const atLimit = 'a'.repeat(100);
const long = 'a'.repeat(101);

it.each([
  { texts: [undefined], shown: '' },
  { texts: [atLimit], shown: atLimit },
  { texts: [long], shown: `${atLimit}... Read COMMON.more` },
  { texts: [long, `${long}b`], shown: `${atLimit}... Read COMMON.more` },
  { texts: [undefined, long], shown: `${long} Read COMMON.less` },
  { texts: [long, 'short', long], shown: `${long} Read COMMON.less` },
])('read-more shows the last of $texts', async ({ texts, shown }) => {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const fixture = TestBed.createComponent(ReadMoreComponent);
  for (const text of texts) {
    fixture.componentRef.setInput('content', text);
    await fixture.whenStable();
  }
  expect(fixture.nativeElement.textContent.replace(/\s+/g, ' ').trim()).toBe(shown);
});
