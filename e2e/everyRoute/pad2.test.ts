/*
 * Runs part 2 of the pad's routes through the shared `openSessionRoutes`.
 */
import { openSessionRoutes } from './openEveryRoute';

openSessionRoutes('pad', 2);
