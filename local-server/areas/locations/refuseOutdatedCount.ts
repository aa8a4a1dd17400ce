import { CHANGED_MEANWHILE } from '@client/contract/bills';
import type { OutdatedCount } from '@client/contract/locations';
import { skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { type GoodsAtLocation, numOnShelf } from '../../book/goodsAtLocations';
import type { Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { locationGoods } from './locationGoods';

const MOST_NAMED = 5;

interface OutdatedGoods {
  goods: GoodsAtLocation;
  /** What the client has shown. */
  booked: string;
}

/** Refuses a count if there are goods that have come or gone since the client showed them. */
export function refuseOutdatedCount(call: Call, outdated: readonly OutdatedGoods[]) {
  const [first] = outdated;
  if (!first) return;
  const { set } = call;
  const lines = outdated.slice(0, MOST_NAMED).map(({ goods, booked }) => {
    const { style, color, size } = skuNames(set, goods);
    const name = [style.code, color, size].join(' ');
    const num = numOnShelf(goods);
    return set.say([`${name}：${num}（原${booked}）`, `${name}: ${num} (was ${booked})`]);
  });
  const rest = outdated.length - lines.length;
  if (rest) lines.push(set.say([`另有${rest}个商品`, `and ${rest} more`]));
  const { shopId, locationId } = first.goods;
  const fields: OutdatedCount = {
    outdated: outdated.map(({ goods }) => goods).map(locationGoods(call, shopId, locationId)),
    stockVersion: bookOf(set).journal.length,
  };
  throw new Refusal(
    [
      `以下商品的库存在盘点期间有变动，请重新核对：\n${lines.join('\n')}`,
      `The stock of these goods has changed during the count. Please check them again:\n${lines.join('\n')}`,
    ],
    -1,
    { msgId: CHANGED_MEANWHILE, ...fields },
  );
}
