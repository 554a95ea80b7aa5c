import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { ReplaySubject, Subject } from 'rxjs';
import { whenOnView } from './when-on-view';

it('delays automatic actions until the user returns to the page, even while another page is loading', async () => {
  const loaded = new ReplaySubject<boolean>();
  const routes = [
    { path: 'card', children: [] },
    { path: 'slow', canActivate: [() => loaded], children: [] },
  ];
  TestBed.configureTestingModule({ providers: [provideRouter(routes)] });
  const router = TestBed.inject(Router);
  await router.navigateByUrl('/card');
  const answers = new Subject<string>();
  const act = vi.fn();
  TestBed.runInInjectionContext(() => answers.pipe(whenOnView()).subscribe(act));
  answers.next('at once');
  expect(act.mock.calls).toEqual([['at once']]);

  const going = router.navigateByUrl('/slow');
  answers.next('later');
  loaded.next(true);
  await going;
  expect(act).toHaveBeenCalledTimes(1);
  await router.navigateByUrl('/card');
  await vi.waitFor(() => expect(act).toHaveBeenCalledTimes(2));
});
