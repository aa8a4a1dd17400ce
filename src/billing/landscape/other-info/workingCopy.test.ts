/*
 * Checks that edits in a working copy stay out of the bill until the commit.
 */
import { billSession } from '../../testBillSession';
import { openWorkingCopy } from './workingCopy';

const session = billSession();

test('a commit writes only the edited items, and then runs the steps that waited for it', async () => {
  const store = await session.open();
  // Reads the bill's own item at the moment of the call, not the copy.
  const remark = () => store.fromItemsMap.get('remark')?.paramValue;
  const { form, commit } = openWorkingCopy(store);
  const seen: unknown[] = [];
  form.updateFormItemPropsForKey('remark', { value: 'new', paramValue: 'new' });
  // Records the remark that the step finds, so `new` proves that the fields are written before the
  // steps run.
  form.afterCommit?.(() => seen.push(remark()));
  expect([remark(), seen]).toEqual(['', []]);

  expect(commit().map(({ key }) => key)).toEqual(['remark']);
  expect(seen).toEqual(['new']);
});
