/*
 * Checks the functions that read a goods record and build the requests that save it, with plain
 * objects in place of a server.
 */
import { readGoodsRecord } from './goodsRecord';
import { buildBarcodeParam, buildMultiEditParam } from './goodsRequests';

const style = { pk: '1', code: 'A1', name: 'Shirt' };

test('a loaded record has its extra prices as fields', () => {
  // The JSON text holds one object per price, and their fields land on the record itself. The
  // error code '0' counts as success.
  const extPrices = '[{"stdprice10":"8"},{"stdprice11":"9.5"}]';
  expect(readGoodsRecord({ ...style, extPrices, errorCode: '0' })).toMatchObject({
    stdprice10: '8',
    stdprice11: '9.5',
  });
});

// Either mark is enough alone: a non-zero error code, or a message id without any code.
test.each([{ errorCode: 5 }, { msgId: 'locked' }])('a response with %j is a refusal', (mark) => {
  expect(() => readGoodsRecord({ ...style, ...mark, error: 'Locked' })).toThrow('Locked');
});

test('an edit of several styles sends only visible values that are not per SKU', () => {
  // The '0' is sent, since only empty values are left out. The last item drops out because it has
  // no key.
  const items = [
    { key: 'brandid', paramValue: '2' },
    { key: 'special', paramValue: '0' },
    { key: 'rem', paramValue: '' },
    { key: 'purprice', paramValue: '9', hidden: true },
    { key: 'colorsizeBarCode', paramValue: [{ key: '1_1', code: '7' }] },
    { key: 'maxminInv', paramValue: [{}] },
    { paramValue: 'caption' },
  ];
  expect(buildMultiEditParam(items, '1,2')).toEqual({
    jsonparam: { pks: '1,2', brandid: '2', special: '0' },
  });
});

test('barcodes without a code are skipped, and one without a server row fails the save', () => {
  const rows = ['1', '2', '3'].map((sizeId) => ({ id: `5${sizeId}`, colorId: '7', sizeId, barcode: '' }));
  const barcodes = ['A', '', 'C'].map((code, index) => ({ key: `7_${index + 1}`, code }));
  // The numbering closes the gap: C is third in the input but gets index 1, with the id 53 of its
  // own row.
  expect(buildBarcodeParam('9', barcodes, rows).jsonparam).toEqual({
    styleid: '9',
    details_maxidx: 2,
    details_id_0: '51',
    details_pk_0: '51',
    details_barcode_0: 'A',
    details_id_1: '53',
    details_pk_1: '53',
    details_barcode_1: 'C',
  });
  expect(() => buildBarcodeParam('9', barcodes, rows.slice(1))).toThrow(/barcode A/);
});
