/** A setting that the operator keeps in the backend; `id` is its name. */
export interface ZelkConfigs {
  id?: string;
  type?: string | null;
  /** The value itself. */
  token?: string | null;
  /** JSON text with further content. */
  data?: string | null;
  createdAt?: string | null;
  updatedAt?: string | null;
}
