/*
 * Runs part 1 of the phone's routes through the shared `openSessionRoutes`.
 */
import { openSessionRoutes } from './openEveryRoute';

openSessionRoutes('phone', 1);
