import { isRefusal } from '@client/base/request/KWError';

/** Finds a kind of records in the local tables. */
export interface RecordLookup<Fields> {
  /** The ids of the records that look like this one. */
  idsOf(fields: Fields): Promise<string[]>;
  sync(): Promise<unknown>;
}

export interface StoredAttempt<Fields> {
  id: string;
  /** What was sent. */
  fields: Fields;
}

export interface UnansweredRecord<Fields> {
  fields: Fields;
  /** The ids of the records that looked like it before. */
  idsBefore: readonly string[];
}

/**
 * Adds a record whose request has no key. If the response was lost, the record is looked for among those that were not
 * there before, so that the next save can change it.
 */
export class NewRecordSave<Fields> {
  /** The draft of a form stores it, also while the save is under way. */
  unanswered?: UnansweredRecord<Fields>;

  constructor(private readonly lookup: RecordLookup<Fields>) {}

  /** The last save had no response, and its record has not been found. */
  get mayBeStored(): boolean {
    return this.unanswered !== undefined;
  }

  async send<Response>(fields: Fields, request: () => Promise<Response>): Promise<Response> {
    const idsBefore = await this.lookup.idsOf(fields);
    const before = this.unanswered;
    this.unanswered = { fields, idsBefore };
    try {
      const response = await request();
      this.unanswered = undefined;
      return response;
    } catch (error) {
      if (isRefusal(error)) this.unanswered = before;
      throw error;
    }
  }

  /** The record that an attempt without a response has stored. Resolves with it once. */
  async findStored(): Promise<StoredAttempt<Fields> | undefined> {
    if (!this.unanswered) return undefined;
    const { fields, idsBefore } = this.unanswered;
    await this.lookup.sync();
    const id = (await this.lookup.idsOf(fields)).find((found) => !idsBefore.includes(found));
    if (!id) return undefined;
    this.unanswered = undefined;
    return { id, fields };
  }
}
