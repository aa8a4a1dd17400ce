import { byApiKey, type ServerResult } from './operation';
import type { Id } from './session';

/** How far a line of a partner's bill is matched to own goods. */
export const SelvoState = {
  /** Related by equal style, colour and size. */
  exact: 'AUTO_EXACT',
  /** Related by a user. */
  related: 'RELATED',
  /** The own style lacks the colour or the size. */
  colorPending: 'COLOR_PENDING',
  /** Several own styles may be meant. */
  candidates: 'CANDIDATES',
  /** The related own style, colour or size can't be used. */
  styleDisabled: 'STYLE_DISABLED',
  noStyle: 'NO_STYLE',
} as const;

/** `msgId` of a refused preview. */
export const SelvoRefusal = {
  disabled: 'selvo_disabled',
  /** The bill doesn't exist, or isn't valid any more. */
  notFound: 'selvo_not_found',
  /** The bill was written for another company. */
  foreign: 'selvo_foreign',
} as const;

export interface SelvoSource {
  /** The partner's account. */
  epid: string;
  /** Serial key of the bill. */
  sn: string;
  billno: string;
  billtype: Id;
  compName: string;
}

export interface SelvoNamedId {
  id: Id;
  name: string;
}

/** An own style that may be what the partner sold. */
export interface SelvoCandidate {
  styleId: Id;
  code: string;
  name: string;
  fileid: string;
  colors?: SelvoNamedId[];
  sizes?: SelvoNamedId[];
}

/** The part of a row that a relation changes. The own fields are present once there is a related style. */
export interface SelvoMatch {
  /** A `SelvoState`, or another word for a matched line. */
  matchState: string;
  localStyleId?: Id;
  localMatId?: Id;
  localColorId?: Id;
  localSizeId?: Id;
  localStyleCode?: string;
  localStyleName?: string;
  localColorName?: string;
  localSizeName?: string;
  localFileid?: string;
  localFileUrl?: string;
  candidates?: SelvoCandidate[];
}

/** A line of the partner's bill. */
export interface SelvoDetail extends SelvoMatch {
  rowKey: string;
  styleCode: string;
  styleName: string;
  colorName: string;
  sizeName: string;
  /** Negative for a return. */
  num: Id;
  fileUrl: string;
  /** Of disabled goods, "SKU" if only the colour or size can't be used. */
  disabledReason?: string;
}

export interface SelvoPreview {
  src: SelvoSource;
  details: SelvoDetail[];
  /** Whether the bill has other charges, which are not among the rows. The service may send a flag, a number or a list. */
  specialSkipped?: string | boolean | readonly unknown[];
}

/** The own colour and size that stands for a partner's. */
export interface SelvoRelation {
  srcStyleCode: string;
  srcColorName: string;
  srcSizeName: string;
  styleId: Id;
  colorId: Id;
  sizeId: Id;
}

interface SelvoBillKey {
  srcEpid: string;
  srcSn: string;
}

type PartnerSku = Pick<SelvoRelation, 'srcStyleCode' | 'srcColorName' | 'srcSizeName'>;

export const selvoOps = {
  preview: byApiKey<{ code: string }, ServerResult<SelvoPreview>>('qv-vek-selvo-preview'),
  /** With `dryRun` "1" nothing is stored: the row is returned as it would be matched with the relation. */
  saveRel: byApiKey<
    SelvoBillKey & SelvoRelation & { dryRun: '1'; sessionRels: readonly SelvoRelation[] },
    ServerResult<{ row: SelvoMatch }>
  >('qv-vek-selvo-saveRel'),
  /** How one colour and size of the bill is matched now. */
  matchOne: byApiKey<SelvoBillKey & PartnerSku, ServerResult<{ row: SelvoMatch }>>('qv-vek-selvo-matchOne'),
  /** Stores the relations, for later bills of the partner too. */
  commitRels: byApiKey<SelvoBillKey & { rels: readonly SelvoRelation[] }>('qv-vek-selvo-commitRels'),
};
