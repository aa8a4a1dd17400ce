import { numberOf } from '@client/base/math/numberOf';
import type { CustomProp, CustomPropOption, DictEntry, Id, SelfView } from '@client/contract/session';

/** Extra price types are carried in the `extPrices` of a style. It has the others in fields of their own. */
export const isExtraPriceType = (sid: Id | undefined): boolean => Number(sid) >= 10;

export function splitPriceTypes<Type extends Pick<DictEntry, 'sid'>>(rows: readonly Type[]) {
  const isExtra = ({ sid }: Type) => isExtraPriceType(sid);
  return { standard: rows.filter((row) => !isExtra(row)), extra: rows.filter(isExtra) };
}

export interface CustomerProp {
  sid: Id;
  name: string;
  code?: string;
  parenttypeid?: Id;
  options: CustomPropOption[];
}

export interface GoodsCustomProp {
  id?: Id;
  sid: Id;
  name: string;
  code?: string;
  /** 1 number, 2 text, 3 single choice, 4 multiple choice. */
  parenttypeid?: Id;
  parentid?: Id;
  children: CustomPropOption[];
}

const OF_GOODS = 1;
const OF_CUSTOMERS = 2;
const inUse = ({ delflag }: { delflag?: Id }) => numberOf(delflag) === 0;

/** Groups the enabled definitions by what they belong to, each with its enabled options. */
export function sortCustomProps(definitions: CustomProp[], options: CustomPropOption[]) {
  const optionsOf: Record<string, CustomPropOption[]> = {};
  for (const option of options.filter(inUse)) {
    const property = String(option.parentid);
    optionsOf[property] = [...(optionsOf[property] ?? []), option];
  }
  const of = (owner: number) =>
    definitions.filter((definition) => inUse(definition) && Number(definition.parentid) === owner);

  return {
    optionsOf,
    ofCustomers: of(OF_CUSTOMERS).map(
      ({ sid, name, code, parenttypeid }): CustomerProp => ({
        sid,
        name,
        code,
        parenttypeid,
        options: optionsOf[String(sid)] ?? [],
      }),
    ),
    ofGoods: of(OF_GOODS).map(
      ({ id, sid, name, code, parenttypeid, parentid }): GoodsCustomProp => ({
        id,
        sid,
        name,
        code,
        parenttypeid,
        parentid,
        children: optionsOf[String(sid)] ?? [],
      }),
    ),
  };
}

/** The user's choice of goods fields: the visible ones, the required ones, and all of them. */
export function readGoodsView(views: SelfView[]) {
  const view = views.find(({ viewType }) => String(viewType) === '1');
  const { require, allTds } = JSON.parse(view?.options || '{}') as { require?: string; allTds?: string };
  return { shown: view?.tds, required: require, all: allTds };
}
