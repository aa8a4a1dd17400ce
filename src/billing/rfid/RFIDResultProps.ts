import type { Id } from '@client/contract/session';
import type { Navigation } from '@/core/navigation/Navigation';
import type { BillType } from '../BillType';
import type { BillPartner } from '../billRecord';
import type { BillLine, MatModel } from '../lines/billLine';
import type { MergeOptions } from '../lines/mergeLines';

export enum RFIDSearchType {
  goods = 'goods',
}

export interface TagLine extends BillLine {
  bindRfidList?: string[];
  /** In deliver mode: `originNum` less the quantity read. */
  diffnum?: number;
  /** The style's provider, for a purchase batch. */
  mainDwid?: Id;
}

/** The read lines of one style. `data` and `details` are the same list. */
export interface TagGroup
  extends Pick<
    TagLine,
    | 'mat_propdres_styleid'
    | 'show_mat_propdres_styleid'
    | 'mat_propdres_style_name'
    | 'mat_propdres_style_fileid'
    | 'price'
    | 'stdpricetype'
    | 'mainDwid'
  > {
  data: TagLine[];
  details: TagLine[];
  hide: boolean;
  num: number;
  bindRfidList: string[];
  matModel?: MatModel;
}

/** For a form that has price rules of its own. Its lines are kept also when a tunnel reads. */
export interface FormRules {
  priceLine(line: TagLine, goods: MatModel): Promise<TagLine>;
  merging: MergeOptions;
}

interface ReadRequest {
  billType?: BillType;
  /** False reads returned goods. */
  isWant: boolean;
  /**
   * The bill's lines. Their tags are not counted again, and the reads are merged into copies of them. A getter gives the lines
   * as they are when the user confirms.
   */
  skus?: readonly BillLine[];
  /** The lines of an edited bill as they were saved. Their tags may be read again in the same direction. */
  savedSkus?: readonly BillLine[];
  /** The reads are matched against `skus`, and only the reads are handed back. */
  isDeliver?: boolean;
  /** Counting mode: the user chooses the goods to count. */
  isCheck?: boolean;
  /** With `isCheck`: all goods are counted, without a choice. */
  isCheckAll?: boolean;
  /** Reading starts as soon as the reader is ready. */
  autoScan?: boolean;
  customer?: BillPartner;
  /** Takes precedence over the customer's price type. */
  priceTypeSid?: Id;
  /** Tags that were read before. */
  rfidList?: readonly string[];
  form?: FormRules;
  navigation: Navigation;
  /** Called when the sheet has closed, for any reason. */
  onDismiss?(): void;
}

export type RFIDResultProps = ReadRequest &
  (
    | { type?: undefined; onConfirm(lines: TagLine[]): void }
    | { type: RFIDSearchType.goods; onConfirm(groups: TagGroup[]): void }
  );
