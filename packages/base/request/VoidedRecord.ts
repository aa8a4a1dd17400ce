import { KWError } from './KWError';

/** Somebody has voided what an earlier save without a response has stored. The user may store the input anew. */
export class VoidedRecord extends KWError {}
