import { createHash } from 'node:crypto';
import type { WebSocket } from 'ws';

interface Device {
  mobile: string;
  epid: string;
  userEmbGuid: string;
  /** Messages queued while the client is offline. */
  waiting: object[];
}

/** A stable nine-digit id for a string. */
export const identity = (text: string) =>
  String(100_000_000 + (createHash('md5').update(text).digest().readUInt32BE() % 900_000_000));

/** Delivers messages to registered devices, immediately or when they reconnect. */
export class PushExchange {
  private readonly devices = new Map<string, Device>();
  private readonly connections = new Map<string, WebSocket>();

  /** A device belongs to the user who last logged in on it. */
  register(cid: string, mobile: string, epid: string) {
    const userEmbGuid = identity(`${mobile} ${epid}`);
    this.devices.set(cid, { mobile, epid, userEmbGuid, waiting: [] });
    return { userEmbGuid, deviceEmbGuid: identity(cid) };
  }

  /** The devices of a user who has got another number go on receiving messages. */
  changeMobile(epid: string, from: string, to: string) {
    for (const device of this.devices.values()) {
      if (device.epid === epid && device.mobile === from) device.mobile = to;
    }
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

  /** Pushes to one user, or to all users of an account set. */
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
