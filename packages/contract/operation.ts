/**
 * The envelope of every response. Most operations return their payload in `data`.
 *
 * The service may send a value as a number or as text, and null for an empty one. The request layer converts that into
 * the form that is declared here: a field declared as `number` is a number, any other value is text or a boolean, and
 * an empty value may be missing. In the type `number | string`, numbers are only those that the client calculates.
 */
export interface ServerResult<Data = unknown> {
  code?: number | string;
  msg?: string;
  data?: Data;
  globalId?: string;
  time?: number | string;
  reqSn?: string;
}

/** The response of list and report operations. */
export interface ListResult<Row, Sums = Partial<Row>> extends ServerResult<{ rows?: Row[] }> {
  dataList?: Row[];
  sumrow?: Sums;
  /** Total number of rows in all pages. */
  count?: number;
}

/** The response of a "callInterface.do" form load: the record's fields are next to `code`. */
export type RecordResult<Fields> = ServerResult & Fields;

/** The response of a save: `val` and `pk` are both the id of the saved record. */
export type SaveResult = ServerResult & { val?: string; pk?: string };

/** The paging and sorting that every list takes. `pagesize` 0 asks for all rows. */
export interface Paging {
  curpageno?: number;
  pagesize?: number;
  sortField?: string;
  /** 1 for descending. */
  sortfieldOrder?: 0 | 1;
  /** 1 asks for `sumrow`. */
  search_sum?: 0 | 1;
  /** 1 requests signed image URLs. */
  doc_sign?: 1;
}

/** A list's filters may be sent inside `jsonparam` or beside the paging; `jsonparam` takes precedence. */
export type ListParams<Filter extends object = object> = Paging &
  Partial<Filter> & { jsonparam?: Partial<Filter> };

/** The paging and sorting of API-key lists. `pageSize` 0 asks for all rows. */
export interface PageOrder {
  pageNo?: number;
  pageSize?: number;
  orderBy?: string;
  orderByDesc?: boolean | 0 | 1;
}

/** Some API-key lists send the paging inside `jsonParam`, or in the form of `Paging`. */
export type PageParams<Filter extends object = object> = Paging &
  PageOrder & { jsonParam?: Partial<Filter> & PageOrder };

export type PageResult<Row, Sums = Partial<Row>> = ServerResult<{ rows: Row[]; count?: number; sum?: Sums }>;

/** The first and the last business date, as "YYYY-MM-DD". */
export interface DateFilter {
  prodate1: string;
  prodate2: string;
}

/** The filter of a list of named records. */
export interface NameFilter {
  /** The search text. */
  name: string;
  /** 0: in use, 1: disabled. */
  delflag: string | number;
}

export interface FormLoad {
  pk: string;
  action?: 'edit';
}

/** `pk` only when an existing record is changed. */
export interface FormSave<Fields = Record<string, unknown>> {
  pk?: string;
  jsonparam: Fields;
}

export type OperationPath =
  'callInterface.do' | 'newfrm/callInterface.do' | 'api.do' | 'sub/api/' | 'GenerateXlsx';

/** The servers that operations are sent to: the session's own line, or one of the fixed ones. */
export type OperationServer = 'base' | 'confc' | 'amkt';

/** Limits the search for numbers in types that contain themselves. */
type Level = [never, 0, 1, 2, 3, 4];

/** `number | string` is text in a response, but a number may be declared beside certain texts. */
type IsNumber<Value> = [Extract<Value, number | readonly number[]>] extends [never]
  ? false
  : string extends Value
    ? false
    : true;

/**
 * 1 converts every value to a number. "sum" also makes 0 of null, which is the sum of no rows, so that it differs from a
 * missing value. A function converts each value itself.
 */
export type NumberRule = 1 | 'sum' | ((value: string | number) => string | number);

/** The names of the fields that a response declares as numbers, at any level. */
type NumberFields<Answer, Depth extends number = 5> = [Depth] extends [never]
  ? never
  : Answer extends readonly (infer Item)[]
    ? NumberFields<Item, Depth>
    : Answer extends object
      ? {
          [Field in keyof Answer & string]-?:
            | (IsNumber<NonNullable<Answer[Field]>> extends true ? Field : never)
            | NumberFields<NonNullable<Answer[Field]>, Level[Depth]>;
        }[keyof Answer & string]
      : never;

/** Fields that are numbers in every response. `enableSkip` is 1 if a refused call may be repeated. */
export const commonNumbers = { count: 1, enableSkip: 1 } as const;

/** One operation of the service, typed by its parameters and its response. */
export interface Operation<Params extends object = Record<string, unknown>, Answer = ServerResult> {
  readonly server: OperationServer;
  readonly path: OperationPath;
  readonly idField: 'interfaceid' | 'apiKey';
  readonly id: string;
  /** Defaults to POST. */
  readonly method?: 'GET';
  /** The fields of the response that are numbers, at any level. All other values are texts. */
  readonly numbers?: Readonly<Record<string, NumberRule>>;
  /** Carries the types only; never set. */
  readonly types?: (params: Params) => Answer;
}

export type ParamsOf<O> = O extends Operation<infer Params, infer _> ? Params : never;
export type AnswerOf<O> = O extends Operation<infer _, infer Answer> ? Answer : never;

type Loose = Record<string, unknown>;

type OwnNumbers<Answer> = Exclude<NumberFields<Answer>, keyof typeof commonNumbers>;

/**
 * An operation whose response has numbers must name them, because types don't exist at run time. The compiler does not
 * know the fields of a refusal.
 */
export type Details<Answer> = [OwnNumbers<Answer>] extends [never]
  ? [details?: Partial<Pick<Operation, 'server' | 'numbers'>>]
  : [details: { server?: OperationServer; numbers: Record<OwnNumbers<Answer>, NumberRule> }];

/** The fields that repeat a refused call once the user has accepted its warnings, whose ids are joined by ",". */
export interface PassedWarning {
  enableSkip?: 1;
  skipMsgIds?: string;
}

/** An operation of "callInterface.do". */
export const byInterface = <Params extends object = Loose, Answer = ServerResult>(
  id: string,
  ...[details]: Details<Answer>
): Operation<Params, Answer> => ({
  server: 'base',
  path: 'callInterface.do',
  idField: 'interfaceid',
  id,
  ...(details as object),
});

/** An operation of "newfrm/callInterface.do". */
export const byNewInterface = <Params extends object = Loose, Answer = ServerResult>(
  ...args: [id: string, ...Details<Answer>]
): Operation<Params, Answer> => ({
  ...byInterface<Params, Answer>(...args),
  path: 'newfrm/callInterface.do',
});

/** An operation of "api.do", on the session's line unless another server is named. */
export const byApiKey = <Params extends object = Loose, Answer = ServerResult>(
  ...args: [id: string, ...Details<Answer>]
): Operation<Params, Answer> => ({
  ...byInterface<Params, Answer>(...args),
  path: 'api.do',
  idField: 'apiKey',
});

/** A REST operation below "sub/api/", whose id is the rest of its path. `callSub` sends these, not `send`. */
export const bySubPath = <Params extends object, Answer>(
  ...args: [id: string, ...Details<Answer>]
): Operation<Params, Answer> => ({
  ...byApiKey<Params, Answer>(...args),
  path: 'sub/api/',
});

/** The same operation as a GET request, with its parameters in the query string. */
export const viaGet = <Params extends object, Answer>(
  operation: Operation<Params, Answer>,
): Operation<Params, Answer> => ({ ...operation, method: 'GET' });
