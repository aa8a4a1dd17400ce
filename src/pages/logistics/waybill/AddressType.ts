/**
 * Tells the parcel's two ends apart: 1 sends, 2 receives.
 */
export enum AddressType {
  SEND = 1,
  RECEIVE = 2,
}
