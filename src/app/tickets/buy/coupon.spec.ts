import { TestBed } from '@angular/core/testing';
import type { Coupon } from 'app/api/models/ticket';
import { TicketService } from '../ticket.service';
import { injectCoupon } from './coupon';

describe('A discount code', () => {
  const searchCoupons = vi.fn<(code: string) => Promise<Coupon | null | 'NETWORK'>>();
  let coupon: ReturnType<typeof injectCoupon>;

  beforeEach(() => {
    searchCoupons.mockReset().mockImplementation(async (code) => ({ code }));
    TestBed.configureTestingModule({ providers: [{ provide: TicketService, useValue: { searchCoupons } }] });
    coupon = TestBed.runInInjectionContext(() => injectCoupon(() => 'bar'));
  });

  it('is looked up before an order, unless there is nothing to take off', async () => {
    expect(await coupon.check(false)).toBe(true);
    coupon.code.set('PIER10');
    expect(await coupon.check(true)).toBe(true);
    expect(searchCoupons).not.toHaveBeenCalled();
    expect(await coupon.check(false)).toBe(true);
    expect(coupon.applied()?.code).toBe('PIER10');

    // The coupon may be why the tickets are free.
    searchCoupons.mockResolvedValue(null);
    expect(await coupon.check(true)).toBe(false);
    expect([coupon.applied(), coupon.problem()]).toEqual([null, 'This coupon is not valid anymore']);
  });

  it.each([
    ['third', 'THIRD'],
    ['summer', 'summer'],
    ['winter', undefined],
  ])('typed as "%s" is found as %s', async (typed, found) => {
    searchCoupons.mockImplementation(async (code) => (['THIRD', 'summer'].includes(code) ? { code } : null));
    coupon.code.set(typed);
    await coupon.submit();
    expect(coupon.applied()?.code).toBe(found);
    if (!found) return;
    searchCoupons.mockClear();
    expect(await coupon.check(false)).toBe(true);
    expect(searchCoupons.mock.calls).toEqual([[found, 'bar']]);
  });

  it('that counts goes on counting when nobody can tell', async () => {
    coupon.code.set('PIER10');
    await coupon.submit();
    searchCoupons.mockResolvedValue('NETWORK');
    expect(await coupon.check(false)).toBe(false);
    expect(coupon.applied()?.code).toBe('PIER10');
    expect(coupon.problem()).toMatch(/^We couldn't check this coupon/);
  });

  it('stays away once it has been removed, whatever is answered then', async () => {
    coupon.code.set('PIER10');
    await coupon.submit();
    const check = coupon.check(false);
    coupon.remove();
    expect(await check).toBe(false);
    expect([coupon.applied(), coupon.problem()]).toEqual([null, undefined]);
  });
});
