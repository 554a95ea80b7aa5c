/*
 * Tests the modal's content inside a bare `ion-modal` element, with a spy in place of the service
 * that closes modals. `open` renders it and returns the means to choose options and to save. What
 * the buyer would get is read from the arguments of the spy, and the rule for dismissing is read
 * from the element itself.
 */
import { TestBed } from '@angular/core/testing';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { ChosenOptionGroup } from '../ticket-choice';
import { AdditionalOptionsSelectComponent } from './additional-options.modal';

describe('AdditionalOptionsSelectComponent', () => {
  // Shared by all tests, so it is reset before each one; otherwise calls from an earlier test
  // would count.
  const closeModal = vi.fn();
  const starter = { title: 'Starter', options: [{ title: 'Soup' }, { title: 'Salad' }] };
  const drink = { title: 'Drink', options: [{ title: 'Wine' }, { title: 'Water' }] };

  function open(additionalOptions: ChosenOptionGroup[]) {
    const fixture = TestBed.createComponent(AdditionalOptionsSelectComponent);
    const modal = document.createElement('ion-modal');
    // Must come before the first `detectChanges`: the component looks for the closest `ion-modal`
    // only once, after its first render.
    modal.append(fixture.nativeElement);
    fixture.componentRef.setInput('variationName', 'Supper');
    fixture.componentRef.setInput('additionalOptions', additionalOptions);
    fixture.detectChanges();
    const groups = [...modal.querySelectorAll('ion-radio-group')];
    const save = modal.querySelector('ion-button')!;
    return {
      modal,
      save,
      choose(group: number, option: number) {
        // The option is looked up in the given groups, but the radio groups exist only for groups
        // with options. The two indexes match as long as groups without options come last, as
        // 'Dessert' does.
        const value = additionalOptions[group].options![option];
        groups[group].dispatchEvent(new CustomEvent('ionChange', { detail: { value } }));
        fixture.detectChanges();
      },
    };
  }

  beforeEach(() => {
    closeModal.mockReset();
    TestBed.configureTestingModule({
      providers: [{ provide: FeedbackService, useValue: { closeModal } }],
    });
  });

  it('can be saved once each group has a choice, and does not change the given groups', () => {
    // 'Dessert' has no options, so it neither blocks saving nor appears in the result. After
    // 'Salad' is chosen, 'Drink' still lacks a choice and the button stays disabled until 'Wine'
    // is chosen.
    const { choose, save } = open([starter, drink, { title: 'Dessert', options: [] }]);
    choose(0, 1);
    expect(save.disabled).toBe(true);
    choose(1, 0);
    expect(save.disabled).toBe(false);
    save.click();
    expect(closeModal).toHaveBeenCalledWith([
      { ...starter, selectedChoice: { title: 'Salad' } },
      { ...drink, selectedChoice: { title: 'Wine' } },
    ]);
    // Choosing replaces a group with a copy, so the object that was passed in gets no new
    // property.
    expect(starter).not.toHaveProperty('selectedChoice');
  });

  it('can be closed by the app, but not by a tap outside, a swipe or the back button', async () => {
    const { modal } = open([starter]);
    const canDismiss = modal.canDismiss as (answer: unknown, role?: string) => Promise<boolean>;
    // No role means that the app closes the modal, which is allowed. With either of the two roles,
    // the user is dismissing it, which is refused.
    const answers = await Promise.all([undefined, 'backdrop', 'gesture'].map((role) => canDismiss(undefined, role)));
    expect(answers).toEqual([true, false, false]);
  });
});
