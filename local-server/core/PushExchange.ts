import { createHash } from 'node:crypto';
import type { WebSocket } from 'ws';

interface Device {
  mobile: string;
  epid: string;
  userEmbGuid: string;
  /** Messages for a client that isn't running. */
  waiting: object[];
}

/** The same identity for the same text, as a number of nine digits. */
export const identity = (text: string) =>
  String(100_000_000 + (createHash('md5').update(text).digest().readUInt32BE() % 900_000_000));

/** Brings messages to the devices that clients registered, at once or when they listen again. */
export class PushExchange {
  private readonly devices = new Map<string, Device>();
  private readonly connections = new Map<string, WebSocket>();

  /** Whoever logs in on a device takes it over. */
  register(cid: string, mobile: string, epid: string) {
    const userEmbGuid = identity(`${mobile} ${epid}`);
    this.devices.set(cid, { mobile, epid, userEmbGuid, waiting: [] });
    return { userEmbGuid, deviceEmbGuid: identity(cid) };
  }

  connect(cid: string, connection: WebSocket) {
    this.connections.set(cid, connection);
    connection.on('close', () => {
      if (this.connections.get(cid) === connection) this.connections.delete(cid);
    });
    for (const message of this.devices.get(cid)?.waiting.splice(0) ?? []) {
      this.send(connection, message, { offLine: 'YES' });
    }
  }

  /** To one user, or to everybody who works in an account set. */
  push(receiver: { mobile: string } | { epid: string }, msgBean: object) {
    for (const [cid, device] of this.devices) {
      if ('mobile' in receiver ? device.mobile !== receiver.mobile : device.epid !== receiver.epid) continue;
      const message = { to: { guid: device.userEmbGuid }, msgBean };
      const connection = this.connections.get(cid);
      if (connection) this.send(connection, message);
      else device.waiting.push(message);
    }
  }

  private send(connection: WebSocket, message: object, userInfo?: object) {
    connection.send(JSON.stringify({ type: 'payload', payload: JSON.stringify(message), userInfo }));
  }
}
