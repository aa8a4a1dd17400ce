import { goodsPropOps } from '@client/contract/goodsProps';
import { answer } from '../core/answer';
import { requireRight } from '../core/rights';
import { listOf } from '../core/selectRows';
import { designers, washingNotes } from '../seed/styleDictionaries';
import { customPropOptions, customProps, shippingSpaces } from '../seed/userData';

export const goodsPropAnswers = [
  answer(goodsPropOps.shippingSpaces, (params, { set }) =>
    listOf(set.table(shippingSpaces).all(), params, { search: { name: ['name'] } }),
  ),
  answer(goodsPropOps.designers, (params, { set }) =>
    listOf(set.table(designers).all(), params, { search: { name: ['name'] } }),
  ),
  answer(goodsPropOps.washingNotes, (params, { set }) =>
    listOf(set.table(washingNotes).all(), params, { search: { name: ['name'] } }),
  ),
  answer(goodsPropOps.loadCustomProp, ({ pk }, { set }) => {
    const prop = set.table(customProps).get(pk);
    const options = set.table(customPropOptions).all();
    return { ...prop, children: options.filter(({ parentid }) => parentid === prop.sid) };
  }),
  answer(
    goodsPropOps.saveCustomProp,
    ({ jsonparam: { pk, id: _, children = [], ...fields } }, { set, session }) => {
      requireRight({ set, session });
      const props = set.table(customProps);
      const options = set.table(customPropOptions);
      const { id } = pk
        ? props.change(pk, fields)
        : props.add({ sid: '', code: '', name: '', parentid: '1', parenttypeid: '2', delflag: 0, ...fields });
      // Other records refer to a property and to its options by `sid`.
      props.change(id, { sid: id });
      for (const { id: optionId, name = '', delflag = 0 } of children) {
        const option = { name, parentid: id, delflag: Number(delflag) };
        if (optionId) options.change(String(optionId), option);
        else {
          const added = options.add({ sid: '', ...option });
          options.change(added.id, { sid: added.id });
        }
      }
      return { val: id, pk: id };
    },
  ),
];
