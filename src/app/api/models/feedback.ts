/** A user's feedback about the app. */
export interface Feedback {
  id?: string;
  userId?: string | null;
  feedback?: string | null;
  createdAt?: number | null;
  updatedAt?: number | null;
}
