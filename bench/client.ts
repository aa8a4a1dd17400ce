import '../index';
import type { BillStep } from './billSteps';

const TEXTS = ['连衣裙', '88', '没有这一款'];

/** Times a goods search by text. Lives here until the client has a page that runs this query. */
async function timeGoodsSearch(): Promise<number> {
  const [{ container }, { GoodsDao }] = await Promise.all([
    import('@client/base/container/storeContainer'),
    import('@/core/database/dao/GoodsDao'),
  ]);
  const goods = container.resolve(GoodsDao);
  const start = performance.now();
  for (const filterStr of TEXTS) await goods.getGoodsItems({ filterStr }, 20);
  return (performance.now() - start) / TEXTS.length;
}

const timeBill = async (step: BillStep, lineCount: number) =>
  (await import('./billSteps')).timeBillStep(step, lineCount);

Object.assign(globalThis, { timeGoodsSearch, timeBill });
