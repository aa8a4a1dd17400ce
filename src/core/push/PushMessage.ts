import type { Id } from '@client/contract/session';
import type { ClickedNotice } from '@client/platform/push/types';
import type { ConfigMessage } from '@/core/sync/configMessages';

export enum PushBizType {
  notice = 0,
  chat = 111,
  authStatusChanged = 152,
  printerDisconnect = 400,
}

/** What the service pushes to its users and devices. */
export interface PushMessage extends ConfigMessage {
  msgBean: ConfigMessage['msgBean'] & {
    bizType: number;
    /** Id of the remote print station. */
    pushId?: string;
    time?: string;
    /** `val` distinguishes messages of one type. */
    body?: ClickedNotice & { val?: Id };
  };
  /** The message arrived while the client was not running. */
  offLine?: boolean;
  /** The user tapped its system notification. */
  clicked?: boolean;
}

export interface AddressedMessage extends PushMessage {
  to: { guid: Id };
}
