/*
 * Wraps the charts in React's `lazy`: rendering one loads the library and suspends until it is
 * there.
 */
import { lazy } from 'react';

export const LineChart = lazy(async () => ({ default: (await import('./chartLibrary')).LineChart }));
export const Pie = lazy(async () => ({ default: (await import('./chartLibrary')).PieChart }));
export const Bars = lazy(async () => ({ default: (await import('./chartLibrary')).BarChart }));
