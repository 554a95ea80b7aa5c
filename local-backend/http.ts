import { createServer, type IncomingHttpHeaders, type IncomingMessage, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';

export interface Call {
  method: string;
  /** The path as sent. It stays percent-encoded, since request signatures are computed from the encoded path. */
  path: string;
  query: URLSearchParams;
  headers: IncomingHttpHeaders;
  body: Buffer;
}

export interface Reply {
  status?: number;
  headers?: Record<string, string>;
  body?: string | Uint8Array;
}

export type Door = (call: Call) => Reply | Promise<Reply>;

export const notFound: Reply = { status: 404 };

/** Return this reply to close the connection without a response. */
export const lostConnection: Reply = { status: 0 };

export function json(value: unknown, status = 200): Reply {
  // Set the `date` header here: the one that Node adds ignores the fake clock of tests.
  const headers = { 'content-type': 'application/json', date: new Date().toUTCString() };
  return { status, headers, body: JSON.stringify(value) };
}

export function listen(door: Door, port: number, allowedHeaders: string): Promise<Server> {
  const cors = {
    'access-control-allow-origin': '*',
    'access-control-allow-methods': 'GET, HEAD, POST, PUT, DELETE',
    'access-control-allow-headers': allowedHeaders,
    'access-control-expose-headers': 'date, etag',
    'access-control-max-age': '600',
  };
  const server = createServer(async (request, response) => {
    const reply = request.method === 'OPTIONS' ? { status: 204 } : await answer(door, request);
    if (reply === lostConnection) {
      // Browsers retry a request if the connection closes without any data. An invalid response prevents the retry.
      request.socket.end('Lost');
      return;
    }
    response.writeHead(reply.status ?? 200, { ...cors, ...reply.headers });
    response.end(request.method === 'HEAD' ? undefined : reply.body);
  });
  return new Promise((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, '127.0.0.1', () => resolve(server));
  });
}

export function address(server: Server): string {
  return `http://localhost:${(server.address() as AddressInfo).port}`;
}

async function answer(door: Door, request: IncomingMessage): Promise<Reply> {
  try {
    const url = new URL(request.url ?? '/', 'http://localhost');
    const body = Buffer.concat(await request.toArray());
    const { method = 'GET', headers } = request;
    return await door({ method, path: url.pathname, query: url.searchParams, headers, body });
  } catch (error) {
    if (error instanceof URIError) return notFound;
    console.error(error);
    return { status: 500 };
  }
}
