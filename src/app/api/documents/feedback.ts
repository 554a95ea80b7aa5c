/*
 * Creates a feedback record from the given input and returns just its id.
 */
import type { Feedback } from '../models/feedback';
import type { Query } from '../query';

export const createFeedbackMutation: Query<Feedback> = `
  mutation CreateFeedback($input: CreateFeedbackInput!) {
    createFeedback(input: $input) { id }
  }
`;
