import { createHmac, randomUUID, timingSafeEqual } from 'node:crypto';

export type Claims = Readonly<Record<string, unknown>>;

/** Issues signed JSON web tokens, and checks them by their signature instead of storing them. */
export class Tokens {
  private readonly key: string;
  private readonly taken = new Set<unknown>();

  constructor(key: string) {
    this.key = key;
  }

  issue(claims: Claims, lifetimeSeconds: number): string {
    const now = Math.floor(Date.now() / 1000);
    const content = [
      { alg: 'HS256', typ: 'JWT' },
      { ...claims, jti: randomUUID(), iat: now, exp: now + lifetimeSeconds },
    ].map((part) => Buffer.from(JSON.stringify(part)).toString('base64url'));
    return [...content, this.sign(content.join('.'))].join('.');
  }

  /**
   * Returns the token's claims. Returns undefined if the token is invalid, has expired or was issued for another use.
   */
  read(token: unknown, use: string): Claims | undefined {
    const [header, payload, signature] = String(token).split('.');
    if (!signature || !sameText(signature, this.sign(`${header}.${payload}`))) return undefined;
    const claims = JSON.parse(Buffer.from(payload, 'base64url').toString()) as Claims;
    return claims.token_use === use && Number(claims.exp) * 1000 > Date.now() ? claims : undefined;
  }

  /** Like `read`, but accepts each token only once. */
  take(token: unknown, use: string): Claims | undefined {
    const claims = this.read(token, use);
    if (!claims || this.taken.has(claims.jti)) return undefined;
    this.taken.add(claims.jti);
    return claims;
  }

  sign(text: string): string {
    return createHmac('sha256', this.key).update(text).digest('base64url');
  }
}

export function sameText(a: string, b: string): boolean {
  const [first, second] = [Buffer.from(a), Buffer.from(b)];
  return first.length === second.length && timingSafeEqual(first, second);
}
