import { createHash } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { deployment } from '../src/environments/deployment.ts';

// Writes into the start page what the app may load and run, so that a text from outside that got in as HTML could do
// no harm: node tools/content-policy.ts <folder of the build> [further addresses, as of the local backend]
const [folder, ...local] = process.argv.slice(2);

/** Serves the app on iPhones, whose scheme not every web view counts as the page's own. */
const iosApp = 'capacitor://localhost';

const host = (address: string) => new URL(address).origin;
const paymentProvider = host(deployment.stripe.script);

const scripts = [
  "'self'",
  iosApp,
  paymentProvider,
  // The provider's script loads its parts from there.
  paymentProvider.replace('//', '//*.'),
  host(deployment.fidel.script),
];

const file = `${folder}/index.html`;
const page = readFileSync(file, 'utf8');
const inlineScripts = [...page.matchAll(/<script>(.*?)<\/script>/gs)].map(
  ([, text]) => `'sha256-${createHash('sha256').update(text!).digest('base64')}'`,
);

const policy = {
  'default-src': ["'self'", iosApp, 'https:', 'data:', 'blob:', ...local],
  'script-src': [...scripts, ...inlineScripts, ...local],
  'style-src': ["'self'", iosApp, 'https:', "'unsafe-inline'", ...local],
  'frame-src': ["'self'", iosApp, 'https:', ...local],
  'worker-src': ["'self'", iosApp, 'blob:'],
  'object-src': ["'none'"],
  'base-uri': ["'self'"],
  'form-action': ["'none'"],
};
const content = Object.entries(policy).map(([name, sources]) => `${name} ${sources.join(' ')}`);

// After the first line of the head: Android's web view puts the script that leads to the phone right before it.
const start = '<meta charset="utf-8">';
if (!page.includes(start)) throw new Error(`${file} doesn't begin as expected`);
writeFileSync(
  file,
  page.replace(start, `${start}\n    <meta http-equiv="Content-Security-Policy" content="${content.join('; ')}">`),
);
