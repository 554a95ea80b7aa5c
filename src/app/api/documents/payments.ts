/*
 * Holds the GraphQL documents that ask the backend for Stripe work and store a payment record. The
 * Stripe calls go out as queries and return a string or null, so the caller has to handle null and
 * parse any structure itself. Where a variable is AWSJSON, it takes JSON text and not an object.
 */
import type { StripePayment } from '../models/ticket';
import type { Query } from '../query';

export const stripeCreateCustomerQuery: Query<string | null> = `
  query StripeCreateCustomer($arguments: AWSJSON) {
    stripeCreateCustomer(arguments: $arguments)
  }
`;

export const stripeCreatePaymentIntentQuery: Query<string | null> = `
  query StripeCreatePaymentIntent($arguments: AWSJSON) {
    stripeCreatePaymentIntent(arguments: $arguments)
  }
`;

export const createStripePaymentMutation: Query<StripePayment> = `
  mutation CreateStripePayment($input: CreateStripePaymentInput!) {
    createStripePayment(input: $input) { id }
  }
`;

export const stripeListCustomerPaymentMethodsQuery: Query<string | null> = `
  query StripeListCustomerPaymentMethods($input: AWSJSON) {
    stripeListCustomerPaymentMethods(input: $input)
  }
`;

export const stripeRemovePaymentMethodQuery: Query<string | null> = `
  query StripeRemovePaymentMethod($paymentMethodId: String, $env: String) {
    stripeRemovePaymentMethod(paymentMethodId: $paymentMethodId, env: $env)
  }
`;

/**
 * Stripe issues the client secret with a payment intent, so the intent has to exist before this
 * call.
 */
export const stripeConfirmCardPaymentQuery: Query<string | null> = `
  query StripeConfirmCardPayment($cardTokenId: String, $clientSecret: String) {
    stripeConfirmCardPayment(cardTokenId: $cardTokenId, clientSecret: $clientSecret)
  }
`;

/**
 * The root field starts with a capital S. GraphQL names are case-sensitive, so the result sits
 * under that same capitalised key.
 */
export const stripeCreateCustomerSetupIntentQuery: Query<string | null> = `
  query StripeCreateCustomerSetupIntent($input: AWSJSON) {
    StripeCreateCustomerSetupIntent(input: $input)
  }
`;
