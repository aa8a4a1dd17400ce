import { isStoredAlready } from '@client/base/request/Submission';
import type { BillState } from '@client/contract/bills';
import { action, makeObservable, observable } from 'mobx';
import { fieldText } from '../billRecord';
import type { BillSuccessConfig } from './BillSuccessConfig';

/** Fields that a caller adds to the request. */
export interface SaveExtra {
  /** Warnings of the service that the user has confirmed. */
  skipMsgIds?: string;
  /** "9" saves the bill as a pending bill. */
  invalidflag?: BillState;
}

/** The steps of a save, in the order in which they run. */
export interface SaveSteps<Result> {
  beforeSend(): Promise<void>;
  send(extra: SaveExtra): Promise<Result>;
  /** The form still holds the saved bill. */
  afterSaved(result: Result): Promise<void> | void;
  getSuccessConfig(result: Result): BillSuccessConfig;
  /** Resets the form, or gives an edited bill its new version. */
  finish(result: Result, extra: SaveExtra): Promise<void> | void;
  emitChanged(): void;
}

let lastKeyTime = 0;

/** A key for one submission. Never the same twice, also within a millisecond. */
export function newHashKey(userIdentifier: string): string {
  lastKeyTime = Math.max(Date.now(), lastKeyTime + 1);
  return `${userIdentifier}_${lastKeyTime}`;
}

/** Once the service has stored the bill, no later step may fail the save. */
async function unfailing<Value>(
  name: string,
  step: () => Value | Promise<Value>,
): Promise<Value | undefined> {
  try {
    return await step();
  } catch (error) {
    kwlog(`bill saved, ${name} failed: ${error}`);
    return undefined;
  }
}

/** Runs one save at a time. */
export class BillSaver {
  @observable.ref private inFlight?: Promise<BillSuccessConfig>;

  constructor() {
    makeObservable(this);
  }

  get isSaving(): boolean {
    return this.inFlight !== undefined;
  }

  /** A call during a save sends nothing and gets that save's outcome. */
  @action save<Result>(steps: SaveSteps<Result>, extra: SaveExtra): Promise<BillSuccessConfig> {
    this.inFlight ??= run(steps, extra).finally(
      action(() => {
        this.inFlight = undefined;
      }),
    );
    return this.inFlight;
  }
}

async function run<Result>(steps: SaveSteps<Result>, extra: SaveExtra): Promise<BillSuccessConfig> {
  await steps.beforeSend();
  let result: Result;
  try {
    result = await steps.send(extra);
  } catch (error) {
    if (isStoredAlready(error)) await unfailing('event', () => steps.emitChanged());
    throw error;
  }
  await unfailing('follow-up', () => steps.afterSaved(result));
  const config = await unfailing('success page', () => steps.getSuccessConfig(result));
  await unfailing('reset', () => steps.finish(result, extra));
  await unfailing('event', () => steps.emitChanged());
  return config ?? { pk: fieldText(result, 'pk') };
}
