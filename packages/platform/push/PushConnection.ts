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

  /** `findId` returns a stable id for this device. */
  constructor(private readonly findId: () => string) {}

  initPush(serverUrl: string): void {
    if (this.isStarted) return;
    this.isStarted = true;
    this.connect(`${serverUrl}?cid=${encodeURIComponent(this.findId())}`);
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

  private connect(address: string): void {
    const socket = new WebSocket(address);
    socket.onopen = () => {
      this.wait = FIRST_WAIT;
      this.isKnown = true;
      this.emit('registeClientId', this.findId());
    };
    socket.onmessage = ({ data }) =>
      this.emit('receiveRemoteNotification', JSON.parse(String(data)) as PushEvent);
    socket.onclose = () => {
      setTimeout(() => this.connect(address), this.wait);
      this.wait = Math.min(this.wait * 2, LONGEST_WAIT);
    };
  }
}
