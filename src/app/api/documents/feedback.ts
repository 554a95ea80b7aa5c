export const createFeedbackMutation = `
  mutation CreateFeedback($input: CreateFeedbackInput!) {
    createFeedback(input: $input) { id }
  }
`;
