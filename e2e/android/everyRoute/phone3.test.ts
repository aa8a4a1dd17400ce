/*
 * Opens the logged-out routes on a phone, then those of four session kinds.
 */
import { openLoggedOutRoutes, openSessionRoutes } from './openEveryRoute';

openLoggedOutRoutes('phone');
openSessionRoutes('phone', 'provider');
openSessionRoutes('phone', 'deliverer');
openSessionRoutes('phone', 'wms');
openSessionRoutes('phone', 'wmsPro');
