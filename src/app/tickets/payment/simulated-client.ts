/** Shared by all test files: they share the app's modules, and the app keeps the payment provider's first client. */
const client = {};

/** Replaces functions of the payment provider's client, and returns the client. Only tests use it. */
export function simulateClient<T extends object>(functions: T): T {
  Object.assign(window, { Stripe: () => client });
  return Object.assign(client, functions);
}
