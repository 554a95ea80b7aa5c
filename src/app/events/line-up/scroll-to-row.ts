import type { IonContent } from '@ionic/angular/ion-content';

/** Scrolls a row to the top of the page as soon as the row has a height, so that the user doesn't see the page jump. */
export async function scrollToRow(page: IonContent, row: Element): Promise<void> {
  const scroller = await page.getScrollElement();
  const topOf = (element: Element) => element.getBoundingClientRect().top;
  const observer = new ResizeObserver(() => {
    if (!row.clientHeight) return;
    observer.disconnect();
    scroller.scrollTop += topOf(row) - topOf(scroller);
  });
  observer.observe(row);
}
