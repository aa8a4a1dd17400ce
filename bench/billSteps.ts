/*
 * Times one step of bill entry against the store alone, without a page. `sampleLines` builds lines
 * from the local goods tables; `timeBillStep` loads them into a fresh test store, keeps the
 * derived values observed, repeats the step 300 times and returns the mean in milliseconds. The
 * sample barcode must exist in the local database, since its SKU becomes the first line.
 */
import { container } from '@client/base/container/storeContainer';
import { autorun, when } from 'mobx';
import { type BillLine, getSKUKey, idsOf } from '@/billing/lines/billLine';
import { testLine } from '@/billing/lines/testLines';
import { TestBillStore } from '@/billing/testBillStore';
import { GoodsDao } from '@/core/database/dao/GoodsDao';
import { GoodsDetailDao } from '@/core/database/dao/GoodsDetailDao';

export type BillStep = 'keyPress' | 'scan';

const SAMPLE_BARCODE = '6900000000014';
const LINES_PER_STYLE = 5;
const REPEATS = 300;

/** Lines of real styles. The first is that of the sample barcode. */
async function sampleLines(count: number): Promise<BillLine[]> {
  const goodsDao = container.resolve(GoodsDao);
  const scanned = (await container.resolve(GoodsDetailDao).getGoodsDetailWithBarcode(SAMPLE_BARCODE))!;
  const styles = [(await goodsDao.getGoodsWithID(scanned.styleid))!, ...(await goodsDao.getGoodsItems())];
  const lines = styles.flatMap(({ id, colorids, sizeids }) =>
    idsOf(colorids)
      .flatMap((color) =>
        idsOf(sizeids).map((size) => testLine({ sku: `${id}_${color}_${size}`, price: 59.9 })),
      )
      .slice(0, LINES_PER_STYLE),
  );
  const first = testLine({ sku: `${scanned.styleid}_${scanned.colorid}_${scanned.sizeid}`, price: 59.9 });
  return [...new Map([first, ...lines].map((line) => [getSKUKey(line), line])).values()].slice(0, count);
}

/** The mean time of one step in the store, with everything observed that a bill screen shows. Nothing is rendered. */
export async function timeBillStep(step: BillStep, lineCount: number): Promise<number> {
  const store = TestBillStore.open();
  await store.setSkus(await sampleLines(lineCount));
  await store.loadMatsModels();
  const styleId = store.skus[0]!.mat_propdres_styleid;
  const stopObserving = autorun(() => [store.flattenList, store.bottomSumItems, store.paywayTotal]);

  const run = async () => {
    const start = performance.now();
    // Counting 1 to 300 gives each press a new number; the second run starts at 1 again, after
    // 300.
    for (let count = 1; count <= REPEATS; count += 1) {
      if (step === 'keyPress') {
        store.skuDidChnagedAtIndex({ num: count }, 0, styleId);
      } else {
        const before = store.totalnum;
        // A scan is done once its handler has resolved and the total has risen. If a scan added
        // nothing, `when` would wait forever.
        await Promise.all([store.handleBarCode(SAMPLE_BARCODE, 'pda'), when(() => store.totalnum > before)]);
      }
    }
    return (performance.now() - start) / REPEATS;
  };
  // The first run warms the engine up.
  await run();
  const time = await run();
  stopObserving();
  store.forceCleanCache();
  return time;
}
