/** A message as the push service delivers it. */
export interface PushEvent {
  /** "cid" tells the device's id, the others bring a message. */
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

/** What a notice of the system carries that the user tapped. */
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

/** This device as another push service knows it. */
export interface PushClient {
  cid: string;
  /** The push service that `cid` belongs to. */
  pushChannelCode: string;
}

export interface PushService {
  /** Starts to receive, from the server at this address; later calls change nothing. */
  initPush(serverUrl: string): void;
  /** The device's id, empty as long as it has none. */
  getClientId(): Promise<string>;
  /**
   * Starts the phone's own push service, which also reaches a client that isn't running. Nothing where there is none;
   * fails when it can't be started. The system's settings list the notices under the given name.
   */
  startVendorPush(noticesName: string): Promise<PushClient | undefined>;
  addListener<Name extends keyof PushEvents>(
    name: Name,
    listener: (event: PushEvents[Name]) => void,
  ): { remove(): void };
}
