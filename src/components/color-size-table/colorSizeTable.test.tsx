/*
 * Checks the helpers behind the colour and size tables with small hand-made rows, then the
 * rendered `ColorSizeTable`. The helper tests compare whole results, so titles, order and heights
 * are fixed along with the figures. The component tests pass their rows through `groupsOf` first,
 * because the table takes groups and not plain rows.
 */
import { LocalizationProvider } from '@client/base/i18n/localization';
import type { StockRow } from '@client/contract/goodsStatistics';
import { fireEvent, render as renderBare, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { ColorSizeTable } from './ColorSizeTable';
import { buildColorGroupSubTitle, formateColorSizeData, getShowNum } from './colorGroups';
import { collectMaskedFields } from './dataAuthMask';
import { detectScmCuttingEnabled, syncScmCuttingSortItem } from './scmCutting';
import { sizeColLayout, sizeRowLayout } from './stockMatrix';
import { buildDefaultRows, type Statistic } from './stockStatistics';

const render = (content: ReactElement) => renderBare(content, { wrapper: LocalizationProvider });

/**
 * The size text serves as both id and name, so tests can read either field. Figures stay absent
 * unless `fields` gives them, which matters where absent and zero differ.
 */
const row = (colorid: number, size: string, fields: Partial<StockRow> = {}): StockRow => ({
  colorid,
  sizeid: size,
  propdresColorName: `c${colorid}`,
  propdresSizeName: size,
  ...fields,
});
const groupsOf = (rows: StockRow[]) =>
  formateColorSizeData(rows, { colorIdKey: 'colorid', colorNameKey: 'propdresColorName' });
const statistics: Statistic[] = [
  { name: 'Stock', key: 'invnum' },
  { name: 'Free', key: 'availStockNum' },
];
const terms = { color: 'Colour', size: 'Size', type: 'Type' };

test('groups follow the colour id and keep the order of their rows', () => {
  // Whole-number keys of an object are listed in rising numeric order, so 3, 7, 12 come out
  // although 12 came first; as text, 12 would precede 3. Within colour 12, M stays before L.
  const groups = groupsOf([row(12, 'M'), row(3, 'S'), row(12, 'L'), row(7, 'S')]);
  expect(
    groups.map(({ subTitle, children }) => `${subTitle} ${children.map(({ sizeid }) => sizeid)}`),
  ).toEqual(['c3 S', 'c7 S', 'c12 M,L']);
});

test('the first render passes over a group that does not fit', () => {
  // The limit is floor(800 * 1.5 / 44) = 27 rows. The group of 10 fits, 10 + 20 = 30 does not and
  // is passed over, and 10 + 5 = 15 fits again, which makes 2.
  expect(
    getShowNum(
      800,
      [10, 20, 5].map((length) => ({ children: Array.from({ length }) })),
    ),
  ).toBe(2);
});

test('the subtitle of a colour is an exact sum', () => {
  // Plain floating-point addition of 0.1 and 0.2 would give 0.30000000000000004. The text 'x' adds
  // nothing, and a missing list sums to 0.
  const rows = [{ invnum: '0.1', availStockNum: 4 }, { invnum: 0.2 }, { invnum: 'x' }];
  expect([
    buildColorGroupSubTitle(rows, 'pcs'),
    buildColorGroupSubTitle(rows, '', true),
    buildColorGroupSubTitle(),
  ]).toEqual(['(0.3pcs)', '(4)', '(0)']);
});

test('with sizes in columns, every size of any colour has a column of full length', () => {
  const rows = [
    row(1, 'M', { invnum: 2 }),
    row(1, 'XS', { invnum: 1 }),
    row(2, 'XL', { invnum: 5, availStockNum: '4' }),
  ];
  // XS and XL are not in the given order, so they lead in the order of the rows; S has no rows and
  // still gets a column of zeros. Each colour spans two statistics, hence a height of 2 * 30 = 60.
  expect(sizeColLayout(rows, ['S', 'M'], statistics, terms)).toEqual({
    colArr: ['Colour', 'c1', 'c2'],
    colHeightArr: [30, 60, 60],
    colItemArr: [
      ['Type', 'Stock', 'Free', 'Stock', 'Free'],
      ['XS', 1, 0, 0, 0],
      ['XL', 0, 0, 5, 4],
      ['S', 0, 0, 0, 0],
      ['M', 2, 0, 0, 0],
    ],
    colItemHeightArr: [30, 30, 30, 30, 30],
  });
});

test('with sizes in rows, the rows of a colour stand beside it in whatever order they came', () => {
  // The two rows of colour 1 arrive apart and must end up adjacent, or the band of 60 beside them
  // would cover a row of colour 2. An absent figure shows as empty while 0 stays 0, and one row
  // that names a masked field masks it for all rows.
  const rows = [
    row(1, 'S', { invnum: 0 }),
    row(2, 'S', { fullyUnauthorizedFields: ['availStockNum'] }),
    row(1, 'M', { invnum: 3 }),
  ];
  expect(sizeRowLayout(rows, statistics, terms)).toMatchObject({
    colHeightArr: [30, 60, 30],
    colItemArr: [
      ['Size', 'S', 'M', 'S'],
      ['Stock', 0, 3, ''],
      ['Free', '***', '***', '***'],
    ],
  });
});

// A zero in the first row switches the column on, an empty text does not, and a value in the
// second row is ignored. The parameter counts only for an empty list, as the pairs with opposite
// parameters show.
test.each([
  [[{ scmCuttingInProdNum: 0 }], '0', true],
  [[{ scmCuttingInProdNum: '' }], '1', false],
  [[{}, { scmCuttingInProdNum: 2 }], '1', false],
  [[], '1', true],
  [[], '0', false],
])('the cutting column for the rows %j and the parameter %s: %s', (rows, param, isOn) => {
  expect(detectScmCuttingEnabled(rows, param)).toBe(isOn);
});

test('the cutting column is added once and removed again', () => {
  const on = syncScmCuttingSortItem(syncScmCuttingSortItem([{ key: 'invnum' }], true), true);
  expect(on.map(({ key }) => key)).toEqual(['invnum', 'scmCuttingInProdNum']);
  expect(syncScmCuttingSortItem(on, false)).toEqual([{ key: 'invnum' }]);
  const rows = [{ scmCuttingInProdNum: 1 }];
  // Two statistics plus the cutting column make three; the second call finds the column and adds
  // nothing.
  expect(buildDefaultRows(buildDefaultRows(statistics, rows), rows)).toHaveLength(3);
});

test('masked fields come from lists only, each once', () => {
  // The plain text 'cost' is skipped because it is not a list, and the empty name is dropped.
  const rows = [{ fullyUnauthorizedFields: ['price', 'price', ''] }, { fullyUnauthorizedFields: 'cost' }];
  expect(collectMaskedFields(rows, { fullyUnauthorizedFields: ['total'] })).toEqual(['price', 'total']);
});

describe('ColorSizeTable', () => {
  const tabData = ['propdresColorName', 'propdresSizeName', 'invnum', 'ordernum'].map((key) => ({
    key,
    title: key,
  }));
  const rows = [
    row(1, 'S', { invnum: 1200, ordernum: 77, fullyUnauthorizedFields: ['ordernum'] }),
    row(2, 'M'),
    row(2, 'L'),
    row(3, 'XL'),
  ];

  test('stops at the given row, masks figures and reports the tapped row', () => {
    const onItemClick = jest.fn();
    render(
      <ColorSizeTable
        dataList={groupsOf(rows)}
        tabData={tabData}
        sectionNum={1}
        rowNumber={0}
        onItemClick={onItemClick}
      />,
    );
    // Both limits are indexes: the second group is the last one, cut after its first row, so L and
    // c3 are missing. The mask appears twice because only the first row names `ordernum`, yet the
    // column is masked in both visible rows.
    const shown = ['c1', 'M', 'L', 'c3', '77', '***'].map((text) => screen.queryAllByText(text).length);
    expect(shown).toEqual([1, 1, 0, 0, 0, 2]);
    fireEvent.press(screen.getByText('1,200'));
    expect(onItemClick).toHaveBeenCalledWith(rows[0]);
  });

  test('asks for more groups once, near its end', () => {
    const onFooterRefresh = jest.fn();
    render(<ColorSizeTable dataList={groupsOf(rows)} tabData={tabData} onFooterRefresh={onFooterRefresh} />);
    const list = screen.getByTestId('color_size_rows');
    fireEvent(list, 'contentSizeChange', 390, 1200);
    fireEvent(list, 'layout', { nativeEvent: { layout: { height: 600 } } });
    expect(onFooterRefresh).not.toHaveBeenCalled();
    // With 1200 of content in a window of 600, these offsets leave 200 and then 100 below. The
    // second event must not repeat the request.
    for (const y of [400, 500]) fireEvent.scroll(list, { nativeEvent: { contentOffset: { y } } });
    expect(onFooterRefresh).toHaveBeenCalledTimes(1);
  });
});
