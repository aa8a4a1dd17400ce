/** How far goods are on their way out of the warehouse. */
export type PickingStage = 'pending' | 'picking' | 'picked' | 'sent' | 'cancelled';
