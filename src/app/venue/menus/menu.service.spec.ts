import { TestBed } from '@angular/core/testing';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { environment } from 'environments/environment';
import { MenuService } from './menu.service';

const menu = { title: 'Menu' };
const menuImages = ['card.jpg'];
const menuUrlList = [{ title: 'Lunch', url: 'place.example/lunch' }];
const menuPDFList = [{ title: 'Wine', url: 'wine.pdf' }];

it.each([
  [{ menu, menuImages, menuUrlList, menuPDFList }, 'menu-page'],
  [{ menu: null, menuImages, menuUrlList, menuPDFList }, 'image-gallery'],
  [{ menuImages: [], menuUrlList, menuPDFList }, 'place.example/lunch'],
  [{ menuUrlList: [], menuPDFList }, `${environment.aws.s3Url}menu/wine.pdf`],
  [{ menuImages: null, menuPDFList: [] }, undefined],
])('opens the first available menu of %j', async (parent, opened) => {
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
