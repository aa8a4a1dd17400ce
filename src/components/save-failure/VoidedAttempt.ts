import { KWError } from '@client/base/request/KWError';

/** Somebody has voided the bill that an earlier save without a response has stored. The user may store the input anew. */
export class VoidedAttempt extends KWError {}
