/// <reference types="node" />
import { readFileSync } from 'node:fs';
import config from '../../capacitor.config';
import { version } from '../../package.json';
import { deployment } from './deployment';
import { environment } from './environment.production';

// The Android and iOS projects can't read the app's configuration, and repeat some of its values. These tests fail if a
// value is changed in one place only.
const read = (file: string) => readFileSync(file, 'utf8');
const parse = (file: string) => new DOMParser().parseFromString(read(file), 'text/xml');

const { website, webApp, firebase, apple } = deployment;
const linkHosts = [
  website.replace('/', ''),
  webApp,
  ...[firebase.dynamicLink, firebase.shareDynamicLink].map((address) => new URL(address).host),
];
/** URL schemes that open the app: its own, and the one to which the hosted sign-in page redirects. */
const ownSchemes = [config.appId, new URL(environment.redirectUrls.ios).protocol.replace(':', '')];

describe('Android project', () => {
  const manifest = parse('android/app/src/main/AndroidManifest.xml');
  const values = (selector: string, attribute: string) =>
    [...manifest.querySelectorAll(selector)].map((element) => element.getAttribute(`android:${attribute}`));

  it('opens the links of the app', () => {
    expect(values('intent-filter[*|autoVerify] data[*|host]', 'host')).toEqual(linkHosts);
    expect(values('intent-filter:not([*|autoVerify]) data', 'scheme')).toEqual(ownSchemes);
  });

  const activityWith = (category: string) =>
    manifest.querySelector(`category[*|name="android.intent.category.${category}"]`)!.closest('activity')!;

  it('opens as the user left it, with a payment or a web page on top, after a tap on its icon', () => {
    expect(activityWith('LAUNCHER').getAttribute('android:launchMode')).toBeNull();
  });

  it('receives the data of a tapped notification', () => {
    expect(activityWith('INFO').getAttribute('android:name')).toBe('.MainActivity');
  });

  it("has the app's id", () => {
    expect(read('android/app/build.gradle')).toContain(`applicationId "${config.appId}"`);
  });
});

describe('iOS project', () => {
  it('opens the links of the app', () => {
    expect(listIn('ios/App/App/App.entitlements', 'com.apple.developer.associated-domains')).toEqual(
      linkHosts.map((host) => `applinks:${host}`),
    );
    expect(listIn('ios/App/App/Info.plist', 'CFBundleURLSchemes')).toEqual(ownSchemes);
  });

  it('has the merchant id for Apple Pay', () => {
    expect(listIn('ios/App/App/App.entitlements', 'com.apple.developer.in-app-payments')).toEqual([apple.merchantId]);
  });

  it("has the app's id and version", () => {
    const project = read('ios/App/App.xcodeproj/project.pbxproj');
    const settings = (name: string) => new Set([...project.matchAll(RegExp(`${name} = (.*);`, 'g'))].map((m) => m[1]));
    const [major = 0, minor = 0, patch = 0] = version.split('.').map(Number);
    expect(settings('PRODUCT_BUNDLE_IDENTIFIER')).toEqual(new Set([config.appId]));
    expect(settings('MARKETING_VERSION')).toEqual(new Set([version]));
    expect(settings('CURRENT_PROJECT_VERSION')).toEqual(new Set([`${major * 10000 + minor * 100 + patch}`]));
  });
});

/** Returns the items of all arrays with this key in a property list file, the format of iOS settings. */
function listIn(propertyList: string, key: string): (string | null)[] {
  const keys = [...parse(propertyList).querySelectorAll('key')].filter((element) => element.textContent === key);
  return keys.flatMap((element) => [...(element.nextElementSibling?.children ?? [])].map((item) => item.textContent));
}
