/*
 * Checks how the plugin's answer is split in two: its `connected` lives on as `reachesGoogle`,
 * while the new `connected` is false only if the plugin reports false and the type is "none".
 */
import { withEveryNetwork } from './network';

it.each([
  ['a network on which Google answers', true, 'wifi', true],
  ['a network that blocks Google', false, 'wifi', true],
  ['a VPN that blocks Google', false, 'unknown', true],
  ['no network', false, 'none', false],
  ['a browser that goes online, and doesn’t know yet how', true, 'none', true],
] as const)(
  'for %s, the plugin reports %s and "%s": connected is %s',
  (_, reachesGoogle, connectionType, connected) => {
    const status = withEveryNetwork({ connected: reachesGoogle, connectionType });
    expect(status).toEqual({ connected, connectionType, reachesGoogle });
  },
);
