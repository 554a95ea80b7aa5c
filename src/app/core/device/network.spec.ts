import { network } from './network';

const plugin = vi.hoisted(() => ({ getStatus: vi.fn(), addListener: vi.fn() }));
vi.mock('@capacitor/network', () => ({ Network: plugin }));

describe('network', () => {
  it.each([
    ['a network on which Google answers', true, 'wifi', true],
    ['a network that blocks Google', false, 'wifi', true],
    ['a VPN that blocks Google', false, 'unknown', true],
    ['no network', false, 'none', false],
    ['a browser that goes online, and doesn’t know yet how', true, 'none', true],
  ])('for %s, the plugin reports %s and "%s": connected is %s', async (_, reachesGoogle, connectionType, connected) => {
    const reported = { connected: reachesGoogle, connectionType };
    const status = { connected, connectionType, reachesGoogle };
    plugin.getStatus.mockResolvedValue(reported);
    expect(await network.status()).toEqual(status);

    const listener = vi.fn();
    plugin.addListener.mockImplementation((_event, report) => report(reported));
    await network.onChange(listener);
    expect(listener).toHaveBeenCalledExactlyOnceWith(status);
  });
});
