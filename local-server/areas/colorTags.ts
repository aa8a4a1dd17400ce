/*
 * Lists the labels and saves a new or changed one. A save checks the type, the rights and the name
 * before it touches the table, so a refused save changes nothing.
 */
import { colorTagOps, labelPermissions, MAX_LABEL_LENGTH } from '@client/contract/colorTags';
import { answer } from '../core/answer';
import { Refusal } from '../core/Refusal';
import { requireRight } from '../core/rights';
import { pageOf } from '../core/selectRows';
import { colorTags } from '../seed/colorTags';

export const colorTagAnswers = [
  answer(colorTagOps.list, (params, { set }) => pageOf(set.table(colorTags).all(), params)),
  answer(colorTagOps.save, ({ jsonParam: { id, name, code, flag, labelType } }, call) => {
    const table = call.set.table(colorTags);
    const old = id === undefined ? undefined : table.get(String(id));
    const rights = labelPermissions[labelType];
    // An unknown type has no rights to look up, so it has to be refused before `rights` is read.
    if (!rights) throw new Refusal(['标签类型不正确', 'There is no such label type.']);
    // An edit needs the right for the type the label has now; moving it to another type also needs
    // the right to add there.
    requireRight(call, old ? labelPermissions[old.labelType].edit : rights.add);
    if (old && old.labelType !== labelType) requireRight(call, rights.add);
    // A new label counts as having flag 0, so adding one with another flag needs this right too,
    // as does changing a flag back.
    if (flag !== (old?.flag ?? 0)) requireRight(call, rights.disable);
    if (!name || name.length > MAX_LABEL_LENGTH) {
      throw new Refusal(['标签名称为1到10个字', 'A label needs a name of 1 to 10 characters.']);
    }
    // A label may keep its own name, and labels of different types may share one.
    if (table.all().some((tag) => tag !== old && tag.labelType === labelType && tag.name === name)) {
      throw new Refusal(['标签名称已存在', 'A label with this name already exists.']);
    }
    if (old) table.change(old.id, { name, code, flag, labelType });
    else table.add({ name, code, flag, labelType });
    return {};
  }),
];
