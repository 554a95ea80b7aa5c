export const stripeCreateCustomerQuery = `
  query StripeCreateCustomer($arguments: AWSJSON) {
    stripeCreateCustomer(arguments: $arguments)
  }
`;

export const stripeCreatePaymentIntentQuery = `
  query StripeCreatePaymentIntent($arguments: AWSJSON) {
    stripeCreatePaymentIntent(arguments: $arguments)
  }
`;

export const createStripePaymentMutation = `
  mutation CreateStripePayment($input: CreateStripePaymentInput!) {
    createStripePayment(input: $input) { id }
  }
`;

export const stripeListCustomerPaymentMethodsQuery = `
  query StripeListCustomerPaymentMethods($input: AWSJSON) {
    stripeListCustomerPaymentMethods(input: $input)
  }
`;

export const stripeRemovePaymentMethodQuery = `
  query StripeRemovePaymentMethod($paymentMethodId: String, $env: String) {
    stripeRemovePaymentMethod(paymentMethodId: $paymentMethodId, env: $env)
  }
`;

export const stripeConfirmCardPaymentQuery = `
  query StripeConfirmCardPayment($cardTokenId: String, $clientSecret: String) {
    stripeConfirmCardPayment(cardTokenId: $cardTokenId, clientSecret: $clientSecret)
  }
`;

export const stripeCreateCustomerSetupIntentQuery = `
  query StripeCreateCustomerSetupIntent($input: AWSJSON) {
    StripeCreateCustomerSetupIntent(input: $input)
  }
`;
