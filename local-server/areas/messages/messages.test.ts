/*
 * Starts one service for all tests here and checks that message lists mask sales amounts for one
 * user and show them to another.
 */
import { messageOps } from '@client/contract/messages';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('messages show sales amounts only to users who may see them', async () => {
  const amountsFor = async (mobile: string) => {
    const { data } = await testRequester(service, mobile)(messageOps.list, { pageNo: 1, pageSize: 500 });
    const bodies = data?.rows?.flatMap(({ messageList }) => messageList.map(({ body }) => body)) ?? [];
    expect(bodies.length).toBeGreaterThan(0);
    // Amounts can stand in the body's fields or at the end of an English text, as in " for
    // 1200.50".
    return bodies.flatMap((body) => [
      ...[body?.totalSum, body?.totalMoney, body?.totalSumRatio].filter(Boolean),
      ...(body?.text?.match(/ for [\d.]+$/) ?? []),
    ]);
  };
  // The set reduces all masks to one entry, so a single amount left readable would add a second
  // and fail.
  expect(new Set(await amountsFor('13800000017'))).toEqual(new Set(['***']));
  expect(await amountsFor('13800000015')).toEqual(
    expect.arrayContaining([expect.stringMatching(/^\d/), expect.stringMatching(/^ for \d/)]),
  );
});
