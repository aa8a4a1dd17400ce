/*
 * Builds the CPCL program of a label: a start command with size and copies, one command per child
 * in document order, and the print command. Numbers that are missing or unusable fall back to
 * defaults, so an incomplete template still gives a label.
 */
import { CPCL } from '../commands/CPCL';
import { type Command, concat } from '../commands/PrinterCommandSvc';
import { copiesOf, type XmlElement } from './parseXml';

function wholeNumber({ attributes }: XmlElement, name: string, fallback: number): number {
  const value = Number.parseInt(attributes[name] ?? '', 10);
  // A comparison with NaN is false, so this covers missing and unreadable values as well as
  // negative ones. "12mm" gives 12.
  return value >= 0 ? value : fallback;
}

function itemCommand(item: XmlElement): Command {
  const position = { x: wholeNumber(item, 'x', 0), y: wholeNumber(item, 'y', 0) };
  switch (item.name) {
    case 'text':
      return CPCL.text(position, item.text, wholeNumber(item, 'font', 24));
    case 'barcode':
      return CPCL.barcode(position, item.text, wholeNumber(item, 'height', 60));
    case 'qrcode':
      return CPCL.qrCode(position, item.text, wholeNumber(item, 'size', 4));
    default:
      // An unknown element adds nothing to the label.
      return '';
  }
}

/** Turns a `<label>` template into CPCL. The default size is 40 by 30 mm. */
export const labelCommand = (label: XmlElement): Command =>
  concat([
    CPCL.begin(wholeNumber(label, 'width', 320), wholeNumber(label, 'height', 240), copiesOf(label)),
    ...label.children.map(itemCommand),
    CPCL.print(),
  ]);
