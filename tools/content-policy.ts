import { createHash } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { deployment } from '../src/environments/deployment.ts';

// Adds a content security policy to the start page. It limits what the app may load and run, so that injected HTML can
// do no harm: node tools/content-policy.ts <folder of the build> [more allowed addresses, such as the local backend's]
const [folder, ...local] = process.argv.slice(2);

/** The app's address on iPhones. Some web views don't count files at this address as 'self', so the policy names it. */
const iosApp = 'capacitor://localhost';

const host = (address: string) => new URL(address).origin;
const paymentProvider = host(deployment.stripe.script);

const scripts = [
  "'self'",
  iosApp,
  paymentProvider,
  // The payment provider's script loads more scripts from subdomains.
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

// Insert the policy after the first line of the head. On Android, the script for native calls is inserted before that
// line, so the policy doesn't block the script.
const start = '<meta charset="utf-8">';
if (!page.includes(start)) throw new Error(`${file} doesn't begin as expected`);
writeFileSync(
  file,
  page.replace(start, `${start}\n    <meta http-equiv="Content-Security-Policy" content="${content.join('; ')}">`),
);
