/** `EventBus` events for changed local tables. Each value equals its key. */
export const DBSyncEventTypes = {
  SYNC_GOODS: 'SYNC_GOODS',
  SYNC_GOODS_DETAILS: 'SYNC_GOODS_DETAILS',
  SYNC_CUSTOMER: 'SYNC_CUSTOMER',
  SYNC_PROVIDER: 'SYNC_PROVIDER',
  SYNC_COLOR: 'SYNC_COLOR',
  SYNC_SIZE: 'SYNC_SIZE',
} as const;

export type DBSyncEvent = keyof typeof DBSyncEventTypes;

declare module '@client/base/events/eventMaps' {
  interface BusEvents extends Record<DBSyncEvent, undefined> {}
}
