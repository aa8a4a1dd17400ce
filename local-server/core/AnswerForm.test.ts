/*
 * Sends one sample row through two forms: "nameless" drops its names for an ordinary list but
 * keeps them for base data, and "zeros" turns an empty id and a "0" into the number 0.
 */
import { syncBaseData } from '@client/contract/baseData';
import { saleBillOps } from '@client/contract/saleBills';
import { AnswerForm } from './AnswerForm';

const KEYS = { id: '7', billno: 'XS1', prodate: '2026-03-04' };
const NAMES = { dwname: 'Ann', show_invid: 'Main' };
/**
 * `remark` stays in both forms: an empty text counts as no name.
 */
const EMPTY = { dwid: '', num: '0', remark: '' };

test.each([
  ['nameless', saleBillOps.list.id, { ...KEYS, dwid: '', num: '0', remark: '' }],
  ['nameless', syncBaseData.id, { ...KEYS, ...NAMES, ...EMPTY }],
  ['zeros', saleBillOps.list.id, { ...KEYS, ...NAMES, dwid: 0, num: 0, remark: '' }],
])('the form "%s" of a row of %s', (form, id, row) => {
  const answer = { code: 0, msg: 'Done', dataList: [{ ...KEYS, ...NAMES, ...EMPTY }] };
  expect(new AnswerForm(form).apply(answer, id)).toEqual({ code: 0, msg: 'Done', dataList: [row] });
});
