import { changesData } from '@client/contract/changes';
import { NO_PERMISSION } from '@client/contract/values';
import { answers } from './answers';
import type { Call } from './core/answer';
import { Refusal } from './core/Refusal';
import { TestService } from './testing';

const AUDITOR_LOGIN = '13800000013';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

/** Parameters that have every field, each of which is a list, a record and a text. */
const anything: Record<string, unknown> = new Proxy(() => {}, {
  apply: () => anything,
  get(_, field) {
    if (field === Symbol.toPrimitive) return () => '1';
    if (field === Symbol.iterator) return () => [anything].values();
    return field === 'then' ? undefined : anything;
  },
}) as never;

/** An auditor may only read, so the service refuses what changes data before it looks at the parameters. */
async function isRefusedToAuditors({ handle }: (typeof answers)[number]): Promise<boolean> {
  const session = service.state.session(service.login(AUDITOR_LOGIN).sessionId);
  const set = service.state.accountSet(session.epid);
  const call: Call = { service: service.state, origin: service.origin, session, set, run: async () => ({}) };
  try {
    await handle(anything, call);
  } catch (error) {
    return error instanceof Refusal && JSON.stringify(error.toResponse('en')).includes(NO_PERMISSION);
  }
  return false;
}

test('the contract knows every operation that changes data', async () => {
  const unknown: string[] = [];
  for (const one of answers)
    if (!changesData(one.operation) && (await isRefusedToAuditors(one))) unknown.push(one.operation.id);
  expect(unknown).toEqual([]);
});
