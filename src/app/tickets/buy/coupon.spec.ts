/*
 * Tests the coupon logic against a mocked search and a plain signal that stands in for the saved
 * discount. A test types a code, submits or checks it, and then reads the applied coupon and the
 * message.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import type { Coupon } from 'app/api/models/ticket';
import { TicketService } from '../ticket.service';
import { type Discount, injectCoupon } from './coupon';

describe('injectCoupon', () => {
  const searchCoupons = vi.fn<(code: string) => Promise<Coupon | null | 'NETWORK'>>();
  const discount = signal<Discount>({ typed: '' });
  let coupon: ReturnType<typeof injectCoupon>;

  beforeEach(() => {
    // By default, every code is found. The reset also drops results that an earlier test has set.
    searchCoupons.mockReset().mockImplementation(async (code) => ({ code }));
    TestBed.configureTestingModule({ providers: [{ provide: TicketService, useValue: { searchCoupons } }] });
    discount.set({ typed: '' });
    const choice = { discount, setDiscount: discount.set };
    // injectCoupon calls inject(), so it needs an injection context.
    coupon = TestBed.runInInjectionContext(() => injectCoupon(choice, () => 'bar'));
  });

  it('checks the code before an order, unless there is nothing to take off', async () => {
    expect(await coupon.check(false)).toBe(true);
    coupon.type('PIER10');
    expect(await coupon.check(true)).toBe(true);
    expect(searchCoupons).not.toHaveBeenCalled();
    expect(await coupon.check(false)).toBe(true);
    expect(coupon.applied()?.code).toBe('PIER10');

    // The coupon may be the reason why the tickets are free.
    searchCoupons.mockResolvedValue(null);
    // The applied coupon forces a search even though the order is free. The check fails because a
    // coupon was known when it began; with the coupon now null, a further check would let the
    // order continue.
    expect(await coupon.check(true)).toBe(false);
    expect([coupon.applied(), coupon.problem()]).toEqual([null, 'This coupon is not valid anymore']);
  });

  it.each([
    ['finds a code in capitals if it was typed in small letters', 'third', 'THIRD'],
    ['finds a code as typed', 'summer', 'summer'],
    ['finds nothing for an unknown code', 'winter', undefined],
  ])('%s', async (_, typed, found) => {
    searchCoupons.mockImplementation(async (code) => (['THIRD', 'summer'].includes(code) ? { code } : null));
    coupon.type(typed);
    await coupon.submit();
    expect(coupon.applied()?.code).toBe(found);
    if (!found) return;
    searchCoupons.mockClear();
    expect(await coupon.check(false)).toBe(true);
    // One call is enough: the check searches for the found coupon's own code, THIRD, rather than
    // the typed "third".
    expect(searchCoupons.mock.calls).toEqual([[found, 'bar']]);
  });

  it('keeps an accepted coupon if a later check fails', async () => {
    coupon.type('PIER10');
    await coupon.submit();
    // A failure leaves the discount untouched, unlike null, which would clear the coupon.
    searchCoupons.mockResolvedValue('NETWORK');
    expect(await coupon.check(false)).toBe(false);
    expect(coupon.applied()?.code).toBe('PIER10');
    expect(coupon.problem()).toMatch(/^We couldn't check this coupon/);
  });

  it('ignores a response that arrives after the coupon was removed', async () => {
    coupon.type('PIER10');
    await coupon.submit();
    const check = coupon.check(false);
    // Removing the coupon empties the typed text while the search is pending. The response then no
    // longer matches the text and is dropped without a message.
    coupon.remove();
    expect(await check).toBe(false);
    expect([coupon.applied(), coupon.problem()]).toEqual([null, '']);
  });
});
