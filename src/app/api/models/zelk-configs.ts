/** A setting that the app's operator can change without an update of the app. */
export interface ZelkConfigs {
  id?: string;
  type?: string | null;
  token?: string | null;
  /** The value of the setting, as a JSON text. */
  data?: string | null;
  createdAt?: string | null;
  updatedAt?: string | null;
}
