/*
 * Runs part 1 of the pad's routes through the shared `openSessionRoutes`.
 */
import { openSessionRoutes } from './openEveryRoute';

openSessionRoutes('pad', 1);
