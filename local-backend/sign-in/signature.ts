/*
 * Checks AWS Signature Version 4 on requests to the local backend. `isSigned` takes the
 * Authorization header apart, rebuilds the text that the client must have signed, and compares its
 * own signature with the one sent. The key comes from credentials tied to the guest token in
 * `x-amz-security-token`. `wrongTime` looks at the signing time separately, and `isSigned` doesn't
 * call it.
 */
import { createHash, createHmac } from 'node:crypto';
import type { Call } from '../http.ts';
import { secretKey } from './identity-pool.ts';
import { sameText, type Tokens } from './tokens.ts';

const authorizationForm =
  /^AWS4-HMAC-SHA256 Credential=(?<key>\w+)\/(?<scope>\S+), ?SignedHeaders=(?<headers>[\w;-]+), ?Signature=(?<signature>\w+)$/;

const longestDifference = 5 * 60 * 1000;

/**
 * Returns an error message if the signature's time is more than 5 minutes off, for example because the phone's clock
 * is wrong. Returns undefined if the time is right.
 */
export function wrongTime({ headers }: Call): string | undefined {
  const signed = String(headers['x-amz-date'] ?? '');
  // Turns 20240131T101500Z into 2024-01-31T10:15:00Z, which `Date.parse` can read.
  const time = Date.parse(signed.replace(/^(\d{4})(\d\d)(\d\dT\d\d)(\d\d)(\d\dZ)$/, '$1-$2-$3:$4:$5'));
  const difference = Date.now() - time;
  // The negated comparison also covers NaN, so a missing or unreadable date gives no message about
  // the clock.
  if (!(Math.abs(difference) > longestDifference)) return undefined;
  const now = new Date().toISOString().replace(/[:-]|\.\d{3}/g, '');
  return difference > 0
    ? `Signature expired: ${signed} is now earlier than the limit (${now} - 5 min.)`
    : `Signature not yet current: ${signed} is still later than the limit (${now} + 5 min.)`;
}

/** Whether a request has a valid Signature Version 4, made with credentials that this backend issued. */
export function isSigned(call: Call, tokens: Tokens): boolean {
  const { key, scope, headers, signature } = authorizationForm.exec(call.headers.authorization ?? '')?.groups ?? {};
  const session = tokens.read(call.headers['x-amz-security-token'], 'guest');
  // The key in the header must be the one that the guest token was issued with.
  if (!signature || session?.accessKeyId !== key) return false;

  const unsignedBody = call.headers['x-amz-content-sha256'] === 'UNSIGNED-PAYLOAD';
  // The order of these lines is part of the signature, as is the empty line after the headers.
  const request = [
    call.method,
    call.path,
    canonicalQuery(call.query),
    ...headers.split(';').map(
      (name) =>
        `${name}:${String(call.headers[name] ?? '')
          .trim()
          .replace(/ +/g, ' ')}`,
    ),
    '',
    headers,
    unsignedBody ? 'UNSIGNED-PAYLOAD' : sha256(call.body),
  ].join('\n');
  const text = ['AWS4-HMAC-SHA256', call.headers['x-amz-date'], scope, sha256(request)].join('\n');
  // Chains one HMAC per part of the scope: the first is keyed with the text AWS4 plus the secret,
  // and each result is the key for the next part. `reduce` also passes an index and the array,
  // which `hmac` ignores.
  const signingKey = scope.split('/').reduce<string | Buffer>(hmac, `AWS4${secretKey(tokens, key)}`);
  return sameText(signature, hmac(signingKey, text).toString('hex'));
}

function canonicalQuery(query: URLSearchParams): string {
  // `encodeURIComponent` leaves these five signs alone, but the signature needs them encoded, such
  // as ( as %28.
  const encode = (text: string) =>
    encodeURIComponent(text).replace(/[!'()*]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);
  return [...query]
    .map(([name, value]) => `${encode(name)}=${encode(value)}`)
    .sort()
    .join('&');
}

function sha256(data: string | Buffer): string {
  return createHash('sha256').update(data).digest('hex');
}

function hmac(key: string | Buffer, text: string): Buffer {
  return createHmac('sha256', key).update(text).digest();
}
