import type { OrderDetailsParams } from './OrderDetailsParams';

/** The request parameters for the orders that a page of details shows. */
export const ordersOf = ({ title: _, ...filters }: OrderDetailsParams) => filters;
