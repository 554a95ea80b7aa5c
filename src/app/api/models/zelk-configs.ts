/** A setting that the operator can change while the app is in use. */
export interface ZelkConfigs {
  id?: string;
  type?: string | null;
  token?: string | null;
  /** The value of the setting, as a JSON text. */
  data?: string | null;
  createdAt?: string | null;
  updatedAt?: string | null;
}
