/** A report of a problem with a record. */
export interface UserReport {
  id?: string;
  userId?: string | null;
  message?: string | null;
  targetId?: string | null;
  targetType?: string | null;
  createdAt?: number | null;
  updatedAt?: number | null;
}
