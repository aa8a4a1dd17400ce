import { type Constant, constant } from '../constant';
import type { TouchStickerStyles } from '../theme/touchStickerStyles';
import type { TouchStickerTheme } from '../theme/touchStickerTheme';
import { Handler } from './Handler';

type Partly<Value> = Value extends object ? { [Key in keyof Value]?: Partly<Value[Key]> | null } : Value;

export type StyleOverride = Partly<TouchStickerStyles>;

/** How a host runs the package. */
export class Config {
  /** The configuration server and the document centre, for hosts whose handler needs them. */
  confcUrl = '';
  docCenterUrl = '';
  /** False: the host decides which shop a sticker is bound to. */
  canUseShopSelection = true;
  constant: Constant = constant;
  /** Changes single properties of the style groups. */
  style: StyleOverride | ((theme: TouchStickerTheme) => StyleOverride) = {};
  handler = new Handler();
}

/** The base of a host's configuration. */
export class DefaultConfig extends Config {}
