/** A message as the push service delivers it. */
export interface PushEvent {
  /** "cid" carries the device's id; the other types carry a message. */
  type?: 'cid' | 'apns' | 'payload';
  cid?: string;
  /** The message as JSON; some platforms put it into `userInfo`. */
  payload?: string;
  userInfo?: {
    payloadMsg?: string;
    /** "YES" when the message came while the client wasn't running. */
    offLine?: string;
    /** "1" asks to disconnect from the print station `pushId`. */
    disconnect?: string;
    pushId?: string;
  };
}

/** The data of a system notification that the user tapped. */
export interface ClickedNotice {
  jid?: string;
  fromUser?: string;
  fromUserGuid?: string;
  msgContext?: string;
  tagOne?: string;
  title?: string;
}

export interface PushEvents {
  /** The device's id. */
  registeClientId: string;
  GeTuiSdkDidReceiveSlience: PushEvent;
  receiveRemoteNotification: PushEvent;
  clickRemoteNotification: ClickedNotice;
}

/** This device's registration with a vendor push service. */
export interface PushClient {
  cid: string;
  /** The push service that `cid` belongs to. */
  pushChannelCode: string;
}

export interface PushService {
  /** Starts receiving from the given server. Later calls are ignored. */
  initPush(serverUrl: string): void;
  /** The device's id; empty until it has one. */
  getClientId(): Promise<string>;
  /**
   * Starts the phone's vendor push service, which also works when the client is not running. Resolves to
   * undefined if there is none, and rejects if it fails to start. `noticesName` is the channel name shown in
   * the system settings.
   */
  startVendorPush(noticesName: string): Promise<PushClient | undefined>;
  addListener<Name extends keyof PushEvents>(
    name: Name,
    listener: (event: PushEvents[Name]) => void,
  ): { remove(): void };
}
