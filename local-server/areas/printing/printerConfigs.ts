/*
 * Keeps the printer configurations of an account set and answers the client's requests about them:
 * listing, saving, removing, checking a printer's address, and offering languages and templates.
 * The table is the shared state: the save answer changes it, and the printing code looks printers
 * up in it and describes the one it used with `printerOf`. Ids are strings in the table but go out
 * as numbers in the list, so a save turns the id back into a string before it looks up the record.
 */
import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import { printConfigOps } from '@client/contract/printing';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { ownPrinters } from '../printers';

export type StoredConfig = Omit<PrinterConfig, 'id'> & { id: string };

export const printerConfigs = defineTable<StoredConfig>('printerConfigs', () => []);

/** The configurations of a request's `printerConfigIds`. */
export const configsOf = (set: AccountSet, ids: string | undefined): StoredConfig[] =>
  String(ids)
    .split(',')
    .map((id) => set.table(printerConfigs).get(id));

/** A printer as a bill's history names it. */
export function printerOf(set: AccountSet, { code, id, connectTypeId }: StoredConfig, copies: number) {
  const connections = set.sayEach([
    '蓝牙,打印程序,云打印,蓝牙程序',
    'Bluetooth,Print program,Cloud,Bluetooth program',
  ]);
  // `connectTypeId` counts from 1 and the array from 0: type 3 reads index 2, which is "Cloud". A
  // type outside the list gives an empty text.
  return { name: code || `#${id}`, connection: connections[Number(connectTypeId) - 1] ?? '', copies };
}

const LANGUAGES = [
  { code: 'cn', desc: '简体中文' },
  { code: 'en', desc: 'English' },
];

/** The receipt template that leaves out the lines of a document. */
export const TOTALS_TEMPLATE = 2;

export const printerConfigAnswers = [
  answer(printConfigOps.list, ({ clientDeviceNo }, { set }) => ({
    data: {
      rows: set
        .table(printerConfigs)
        .all()
        .filter((config) => config.clientDeviceNo === clientDeviceNo)
        .map((config) => ({ ...config, id: Number(config.id), params: JSON.stringify(config.params ?? {}) })),
    },
  })),

  answer(printConfigOps.save, ({ jsonParam }, call) => {
    requireRight(call);
    const table = call.set.table(printerConfigs);
    // A new configuration has no id. `String(undefined)` would be the non-empty text "undefined",
    // which the next check would look up as a record.
    const id = jsonParam.id === undefined ? undefined : String(jsonParam.id);
    // This stands before the branches below, so that it guards removal as well as change.
    if (id && table.get(id).clientDeviceNo !== jsonParam.clientDeviceNo) {
      throw new Refusal(['这是另一台设备的打印机', 'This printer belongs to another device.']);
    }
    // The presence of `flag` asks for removal, whatever its value.
    if ('flag' in jsonParam) table.remove(String(id));
    else if (jsonParam.connectTypeId === ConnectType.cloud && !jsonParam.code) {
      throw new Refusal(['请填写设备号', 'The device number is missing.']);
    } else table.add({ ...jsonParam, id });
    return {};
  }),

  answer(printConfigOps.checkPrinter, ({ printerMac }) => {
    // Addresses are compared without regard to case. A printer without one yields undefined here,
    // which equals no text.
    const printer = ownPrinters.find(({ mac }) => mac?.toLowerCase() === printerMac.toLowerCase());
    if (!printer)
      throw new Refusal(['这台打印机不属于本公司', 'This printer is not registered to the company.']);
    return { data: { printerType: printer.printerType, btPassword: printer.btPassword } };
  }),

  // A device number that starts with "BOX" is a box with four ports.
  answer(printConfigOps.cloudBoxType, ({ code }) => ({
    data: { info: { usb_port_num: /^box/i.test(code) ? 4 : 1 } },
  })),

  answer(printConfigOps.languages, () => ({ data: { rows: LANGUAGES } })),

  answer(printConfigOps.templates, ({ scene }, { set }) => {
    const standard = { id: 1, name: set.say(['标准模板', 'Standard']) };
    const totals = { id: TOTALS_TEMPLATE, name: set.say(['仅合计', 'Totals only']) };
    // The scene is turned into a number before the comparison. A missing one becomes NaN and gets
    // the standard template alone.
    return { data: { rows: Number(scene) === ConfigScene.ticket ? [standard, totals] : [standard] } };
  }),
];
