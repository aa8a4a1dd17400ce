/*
 * Runs `permissionFaults` on small manifest strings, with INTERNET as the one needed permission.
 * The messages must match the patterns in number and order.
 */
import { permissionFaults } from './androidPermissions';

const uses = (name: string, more = '') =>
  `<uses-permission\n android:name="android.permission.${name}" ${more}/>`;
/**
 * This manifest stays the same in each case; only the library's varies.
 */
const app = uses('INTERNET') + uses('RECORD_AUDIO', 'tools:node="remove"');

test.each([
  ['the app blocks what a library requests', uses('INTERNET') + uses('RECORD_AUDIO'), []],
  ['a request is commented out', `<!-- ${uses('READ_SMS')} -->`, []],
  ['a library requests more', uses('READ_SMS'), [/No feature needs READ_SMS/]],
  ['a needed permission is removed', uses('INTERNET', 'tools:node="remove"'), [/INTERNET is not requested/]],
])('%s', (_, library, faults) => {
  expect(permissionFaults([app, library], { INTERNET: 'requests' })).toEqual(
    faults.map((fault) => expect.stringMatching(fault)),
  );
});
