import { Emitter, type PayloadArgument } from '../Emitter';
import type { PushClient, PushEvent, PushEvents, PushService } from './types';

const FIRST_WAIT = 1000;
const LONGEST_WAIT = 60_000;

/** Receives push messages over its own connection while the client runs, on any platform. */
export class PushConnection implements PushService {
  private readonly emitter = new Emitter<PushEvents>();
  private isStarted = false;
  private isKnown = false;
  private wait = FIRST_WAIT;
  private address = '';
  private socket?: WebSocket;
  private retry?: ReturnType<typeof setTimeout>;

  /** `findId` returns a stable id for this device. */
  constructor(private readonly findId: () => string) {}

  initPush(serverUrl: string): void {
    if (this.isStarted) return;
    this.isStarted = true;
    this.address = `${serverUrl}?cid=${encodeURIComponent(this.findId())}`;
    this.connect();
  }

  async getClientId() {
    return this.isKnown ? this.findId() : '';
  }

  async startVendorPush(_noticesName: string): Promise<PushClient | undefined> {
    return undefined;
  }

  addListener<Name extends keyof PushEvents>(name: Name, listener: (event: PushEvents[Name]) => void) {
    return this.emitter.addListener(name, listener);
  }

  protected emit<Name extends keyof PushEvents>(
    name: Name,
    ...event: PayloadArgument<PushEvents[Name]>
  ): void {
    this.emitter.emit(name, ...event);
  }

  /** Replaces a connection that may have been lost without a close event. */
  protected reconnect(): void {
    if (this.socket) {
      this.socket.onclose = null;
      this.socket.close();
    }
    clearTimeout(this.retry);
    this.connect();
  }

  private connect(): void {
    const socket = new WebSocket(this.address);
    this.socket = socket;
    socket.onopen = () => {
      this.wait = FIRST_WAIT;
      this.isKnown = true;
      this.emit('registeClientId', this.findId());
    };
    socket.onmessage = ({ data }) =>
      this.emit('receiveRemoteNotification', JSON.parse(String(data)) as PushEvent);
    socket.onclose = () => {
      this.retry = setTimeout(() => this.connect(), this.wait);
      this.wait = Math.min(this.wait * 2, LONGEST_WAIT);
    };
  }
}
