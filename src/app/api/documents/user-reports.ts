export const createUserReportMutation = `
  mutation CreateUserReport($input: CreateUserReportInput!, $condition: ModelUserReportConditionInput) {
    createUserReport(input: $input, condition: $condition) {
      id userId message targetId targetType createdAt updatedAt
    }
  }
`;
