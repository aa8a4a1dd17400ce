/*
 * Checks how price types, custom properties and goods views from the service are sorted into the
 * form that the client uses.
 */
import { readGoodsView, sortCustomProps, splitPriceTypes } from './userData';

test('price types from ten on are the extra ones, also when the id is a string', () => {
  // Compared as text, '9' would come after '10'. Converted to numbers, 9 and 2 stay below the
  // limit of 10, while 10 and '10' reach it.
  const rows = ['9', 10, '10', 2].map((sid) => ({ sid, name: `${sid}` }));
  const { standard, extra } = splitPriceTypes(rows);
  expect(standard.map(({ sid }) => sid)).toEqual(['9', 2]);
  expect(extra.map(({ sid }) => sid)).toEqual([10, '10']);
});

test('custom properties are split between goods and customers, with their enabled options', () => {
  const definition = (sid: string, parentid: string, delflag = '0') => ({
    id: `id${sid}`,
    sid,
    name: sid,
    code: `c${sid}`,
    parentid,
    parenttypeid: '3',
    delflag,
  });
  // Without a `delflag` an option counts as enabled, as 'a' and 'b' do here.
  const option = (sid: string, parentid: string, delflag?: string) => ({ sid, name: sid, parentid, delflag });

  const { ofGoods, ofCustomers, optionsOf } = sortCustomProps(
    [definition('1', '1'), definition('2', '2'), definition('3', '2', '1'), definition('4', '2')],
    [option('a', '1'), option('b', '2'), option('c', '2', '1')],
  );
  expect(ofGoods).toMatchObject([{ sid: '1', id: 'id1', children: [{ sid: 'a' }] }]);
  expect(ofCustomers).toMatchObject([
    { sid: '2', options: [{ sid: 'b' }] },
    { sid: '4', options: [] },
  ]);
  // Property '4' gets an empty list above but no key here, because keys arise only from enabled
  // options.
  expect(Object.keys(optionsOf)).toEqual(['1', '2']);
});

test('the view of the form fields is the one of type "1"', () => {
  const views = [
    { viewType: '0', tds: 'other' },
    { viewType: '1', tds: 'name,code', options: '{"require":"code","allTds":""}' },
  ];
  expect(readGoodsView(views)).toEqual({ shown: 'name,code', required: 'code', all: '' });
  // Without a view of type "1" the options are parsed from '{}', so the fields are undefined and
  // nothing throws.
  expect(readGoodsView(views.slice(0, 1))).toEqual({ shown: undefined, required: undefined, all: undefined });
});
