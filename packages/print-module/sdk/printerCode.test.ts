import { maskPrinterCode, readPrinterCode } from './printerCode';

test.each([
  ['{"clientId":7,"connectTypeId":3}', { kind: 'config', clientId: '7', isCloud: true, serverPort: '35555' }],
  [
    '{"code":"x","serverPort":1,"connectTypeId":""}',
    { kind: 'config', clientId: '', isCloud: false, serverPort: '1' },
  ],
  ['https://h/p?a=1&deviceId=A%20B=C', { kind: 'link', deviceId: 'A%20B' }],
  ['http://h/deviceId=A', { kind: 'link', deviceId: '' }],
  ['XT4\r\n23L&1234', { kind: 'label', name: 'XT423', password: '1234', mac: undefined }],
  ['XT423&1234&AA:BB&more', { kind: 'label', mac: 'AA:BB' }],
  ['[1,2,3]', { kind: 'text' }],
  ['null', { kind: 'invalid' }],
  ['A&123', { kind: 'invalid' }],
])('reads %j', (text, code) => {
  expect(readPrinterCode(text)).toMatchObject(code);
});

test("a label's password is masked for the log", () => {
  expect(maskPrinterCode('XT423&1234&AA:BB')).toBe('XT423&***&AA:BB');
});
