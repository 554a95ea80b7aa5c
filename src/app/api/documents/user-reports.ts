import type { UserReport } from '../models/user-report';
import type { Query } from '../query';

export const createUserReportMutation: Query<UserReport> = `
  mutation CreateUserReport($input: CreateUserReportInput!, $condition: ModelUserReportConditionInput) {
    createUserReport(input: $input, condition: $condition) {
      id userId message targetId targetType createdAt updatedAt
    }
  }
`;
