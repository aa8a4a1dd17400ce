/*
 * Answers the lists and the custom properties that describe goods. The three plain lists are
 * searched by name, while a custom property is loaded and saved together with its options. Saving
 * checks the name first, then writes the property, then its options, and announces the change
 * last. Properties and options are linked by `sid`, which is set to the row's own id.
 */
import { goodsPropOps } from '@client/contract/goodsProps';
import type { CustomProp, CustomPropOption } from '@client/contract/session';
import type { AccountSet } from '../core/AccountSet';
import { answer } from '../core/answer';
import { pushBaseDataChange } from '../core/pushRoleChange';
import { Refusal } from '../core/Refusal';
import { requireRight } from '../core/rights';
import { listOf } from '../core/selectRows';
import { designers, washingNotes } from '../seed/styleDictionaries';
import { customPropOptions, customProps, shippingSpaces } from '../seed/userData';

/** Options that are left out are disabled, so that records keep their names. An emptied name stays as it was. */
function saveOptions(set: AccountSet, parentid: string, children: Partial<CustomPropOption>[]) {
  const options = set.table(customPropOptions);
  for (const option of options.all()) {
    if (option.parentid !== parentid) continue;
    // Ids are compared as text, since a sent id may be a number.
    const sent = children.find(({ id }) => String(id) === option.id);
    // With options 4 and 5 stored and only 4 sent, under a blank name, 4 keeps its name and 5 gets
    // delflag 1. The flag must be a number: loadCustomProp tests `!delflag`, and the text '0'
    // would count as disabled.
    options.change(option.id, {
      name: sent?.name?.trim() || option.name,
      delflag: sent ? Number(sent.delflag ?? 0) : 1,
    });
  }
  // New options come after the loop, which would otherwise disable them as not sent.
  for (const { name = '' } of children.filter(({ id }) => !id)) {
    const { id } = options.add({ sid: '', name: name.trim(), parentid, delflag: 0 });
    // The id is known only once the row is added, hence the second write.
    options.change(id, { sid: id });
  }
}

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
    return {
      ...prop,
      pk,
      children: options.filter(({ parentid, delflag }) => parentid === prop.sid && !delflag),
    };
  }),
  answer(goodsPropOps.saveCustomProp, ({ jsonparam: { pk, id: _, children, ...fields } }, call) => {
    const { set } = call;
    requireRight(call);
    const props = set.table(customProps);
    const blank = { id: '', sid: '', code: '', name: '', parentid: '1', parenttypeid: '2', delflag: 0 };
    // Sent fields win over the stored row or, without a `pk`, over the blank one.
    const merged = { ...(pk ? props.get(pk) : blank), ...fields };
    const prop = { ...merged, name: merged.name.trim(), delflag: Number(merged.delflag) };
    if (!prop.name) throw new Refusal(['名称不能为空', 'The name must not be empty']);
    // A property is no rival of itself, so it can be saved again under its own name. Disabled
    // properties still hold their names.
    const isRival = (other: CustomProp) => other.id !== pk && other.parentid === prop.parentid;
    if (props.all().some((other) => isRival(other) && other.name === prop.name)) {
      throw new Refusal(['该名称已存在', 'This name already exists']);
    }
    const { id, code } = pk ? props.change(pk, prop) : props.add(prop);
    // Other records refer to a property and to its options by `sid`, and name its field by `code`.
    props.change(id, { sid: id, code: code || `prop${id}` });
    // Without `children` the options stay untouched; an empty list disables them all.
    if (children) saveOptions(set, id, children);
    pushBaseDataChange(call);
    return { val: id, pk: id };
  }),
];
