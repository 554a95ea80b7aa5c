/*
 * Calls goToMenu with parents that have fewer and fewer kinds of menu, and checks that only the
 * first existing kind is opened.
 */
import { TestBed } from '@angular/core/testing';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { environment } from 'environments/environment';
import { MenuService } from './menu.service';

const menu = { title: 'Menu' };
const menuImages = ['card.jpg'];
const menuUrlList = [{ title: 'Lunch', url: 'place.example/lunch' }];
const menuPDFList = [{ title: 'Wine', url: 'wine.pdf' }];

// A kind is missing as null, as an empty list or as an absent field. Each list of links has one
// entry and byLink is left out, so the link opens without an action sheet.
it.each([
  ['the menu', { menu, menuImages, menuUrlList, menuPDFList }, 'menu-page'],
  ['the pictures if there is no menu', { menu: null, menuImages, menuUrlList, menuPDFList }, 'image-gallery'],
  ['the website if there are no pictures', { menuImages: [], menuUrlList, menuPDFList }, 'place.example/lunch'],
  ['the PDF file if there is no website', { menuUrlList: [], menuPDFList }, `${environment.aws.s3Url}menu/wine.pdf`],
  ['nothing without any menu', { menuImages: null, menuPDFList: [] }, undefined],
])('opens %s', async (_, parent, opened) => {
  // Serves as both openModal and openBrowser, so its first argument is a modal's name or a URL,
  // and a second opening of either sort would show up.
  const open = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: FeedbackService, useValue: { openModal: open } },
      { provide: LinksService, useValue: { openBrowser: open } },
    ],
  });
  await TestBed.inject(MenuService).goToMenu(parent);
  expect(open.mock.calls.map(([first]) => first as string)).toEqual(opened ? [opened] : []);
});
