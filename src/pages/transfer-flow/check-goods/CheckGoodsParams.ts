export interface CheckGoodsParams {
  /** The bill whose goods are counted. */
  id: string;
  /** "transferIn": a transfer that waits to be received. */
  type: 'delivery' | 'transferOut' | 'transferIn';
}
