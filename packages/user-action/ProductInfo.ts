/** The current user; sent with every report. */
export interface ProductInfo {
  sessionId?: string;
  /** Device code. */
  deviceNo?: string;
  sn?: string | number;
  [field: string]: unknown;
}
