import type { IonContent } from '@ionic/angular/ion-content';

/** Brings a row to the top of its page as soon as it is laid out, which is before anybody has seen it elsewhere. */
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
