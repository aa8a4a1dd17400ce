/** How far goods are on their way out of the warehouse. "reserved": picked and kept for their order. */
export type PickingStage = 'pending' | 'picking' | 'picked' | 'reserved' | 'sent' | 'cancelled';
