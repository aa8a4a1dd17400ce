import { AppMode } from '@client/contract/values';
import type { Call } from '../../core/answer';
import type { Right } from '../../core/rights';
import { staff } from '../../seed/organisation';

/**
 * The right that the user needs to enter or process stock counts. In the extended warehouse application everybody may.
 * Requests don't say which application sends them, so warehouse staff need none.
 */
export const countRight = ({ set, session }: Call, right: Right): Right | undefined =>
  set.table(staff).get(session.login.staffId).loginMode.split(',').includes(AppMode.WMS) ? undefined : right;
