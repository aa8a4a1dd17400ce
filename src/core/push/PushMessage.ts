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
    /** `val` tells messages of one type apart. */
    body?: ClickedNotice & { val?: Id };
  };
  /** It came while the client wasn't running. */
  offLine?: boolean;
  /** The user tapped the system's notice of it. */
  clicked?: boolean;
}

export interface AddressedMessage extends PushMessage {
  to: { guid: Id };
}
