/*
 * Opens the logged-out routes on a pad, then those of four session kinds.
 */
import { openLoggedOutRoutes, openSessionRoutes } from './openEveryRoute';

openLoggedOutRoutes('pad');
openSessionRoutes('pad', 'provider');
openSessionRoutes('pad', 'deliverer');
openSessionRoutes('pad', 'wms');
openSessionRoutes('pad', 'wmsPro');
