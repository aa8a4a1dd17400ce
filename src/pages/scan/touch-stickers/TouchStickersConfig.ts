/*
 * Plugs this app's handler into the package's default configuration, which otherwise stays
 * unchanged.
 */
import { DefaultConfig } from '@client/touch-stickers/contract/Config';
import { TouchStickersHandler } from './TouchStickersHandler';

export class TouchStickersConfig extends DefaultConfig {
  override handler = new TouchStickersHandler();
}
