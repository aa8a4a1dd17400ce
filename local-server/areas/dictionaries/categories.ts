/*
 * Saves goods categories and offers a standard tree from which chosen categories are copied into
 * the company's own. Both ways of saving pass through `saveClass`.
 */
import { type CategoryNode, goodsBaseDataOps, type StdClassNode } from '@client/contract/goodsBaseData';
import { answer, type Call } from '../../core/answer';
import { goodsClasses } from '../../seed/dictionaries';
import { standardClassTree } from '../../seed/trees';
import { saveNamed } from './saveNamed';

const saveClass = (call: Call, fields: object, id?: string) =>
  saveNamed(call, goodsClasses, {
    id,
    fields,
    defaults: { showorder: '0' },
    // Names have to be unique only under the same parent, so two branches may each have a category
    // of the same name.
    isSibling: (other, entry) => other.parentid === entry.parentid,
  });

const standardNode = ({ id, name, children }: CategoryNode): StdClassNode => ({
  code: String(id),
  value: name,
  items: children?.map(standardNode),
});

/** A category that the company has already, by its name and parent, is used instead of being copied again. */
function copyClasses(call: Call, nodes: readonly CategoryNode[], codes: readonly string[], parentid: string) {
  for (const { id, name, children = [] } of nodes) {
    // Skipping a node skips its children too, even if their codes were sent: a child is copied
    // only along with its parent.
    if (!codes.includes(String(id))) continue;
    const own = call.set
      .table(goodsClasses)
      .all()
      .find((row) => row.name === name && row.parentid === parentid);
    // The category is saved first because its children need its id as their parent. An existing
    // one keeps its id, and `delflag` 0 brings it back into use if it was disabled.
    copyClasses(call, children, codes, saveClass(call, { name, parentid, delflag: '0' }, own?.id).pk);
  }
}

export const categoryAnswers = [
  answer(goodsBaseDataOps.saveStdClass, ({ pk, jsonparam }, call) =>
    saveClass(call, { ...jsonparam, showorder: jsonparam.showorder || '0' }, pk),
  ),
  answer(goodsBaseDataOps.stdClassTree, (_, { set }) => ({
    data: { options: standardClassTree(set).map(standardNode) },
  })),
  answer(goodsBaseDataOps.copyStdClass, ({ codes }, call) => {
    copyClasses(call, standardClassTree(call.set), codes.split(','), '0');
    return {};
  }),
];
