/*
 * Opens the invitation with different known addresses and submits its form. An invalid address
 * must mark the field and keep the modal open; a valid one must close it with that address.
 */
import { TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ZelkMailingListModalComponent } from './mailing-list.modal';

describe('invitation to the mailing list', () => {
  const closeModal = vi.fn();

  // Returns the field along with helpers that look at it afresh, since its classes change between
  // the steps.
  async function open(userEmail: string | null) {
    const fixture = TestBed.createComponent(ZelkMailingListModalComponent);
    fixture.componentRef.setInput('userEmail', userEmail);
    await fixture.whenStable();
    const element = fixture.nativeElement as HTMLElement;
    const field = element.querySelector('ion-input')!;
    return {
      field,
      isWrong: () => field.classList.contains('wrong'),
      // Waits after the action until Angular has updated the page, so that the next check sees its
      // effect.
      async act(action: () => void) {
        action();
        await fixture.whenStable();
      },
      // Cancelable like the browser's own submit event, so that a handler can prevent the default.
      send: () => element.querySelector('form')!.dispatchEvent(new Event('submit', { cancelable: true })),
    };
  }

  beforeAll(setIcons);

  beforeEach(() => {
    closeModal.mockReset();
    TestBed.configureTestingModule({
      providers: [{ provide: FeedbackService, useValue: { closeModal } }],
    });
  });

  it('stays open until the e-mail address is valid', async () => {
    // "ann@home" is filled in as it is, but doesn't pass as an e-mail address.
    const { field, isWrong, act, send } = await open('ann@home');
    expect(field.value).toBe('ann@home');
    await act(send);
    expect(isWrong()).toBe(true);
    // A tap on the field is enough to remove the error, before anything is typed.
    await act(() => field.click());
    expect(isWrong()).toBe(false);
    expect(closeModal).not.toHaveBeenCalled();

    // Ionic's input reports its text in `detail.value` of this event.
    await act(() => field.dispatchEvent(new CustomEvent('ionInput', { detail: { value: 'ann@example.com' } })));
    await act(send);
    // A single call proves that the first, invalid attempt didn't close the modal.
    expect(closeModal.mock.calls).toEqual([['ann@example.com']]);
  });

  // A relay address is treated like a missing one: the field starts empty, and sending it empty is
  // an error.
  it.each([
    ['none is known', null],
    ['the only known one is a relay address', 'x7k2@privaterelay.appleid.com'],
  ])('asks for an address if %s', async (_, address) => {
    const { field, isWrong, act, send } = await open(address);
    expect(field.value).toBe('');
    await act(send);
    expect(isWrong()).toBe(true);
  });
});
