/*
 * Registers one station per session, lets its device in to an in-process MQTT broker and sends it
 * print commands over that broker. `register` hands out the credentials that the broker's hooks
 * later check, and a subscription marks the station as listening, which `holderOf` requires. The
 * hooks and `report` write to the same station objects that `of` and `holderOf` return.
 */
import { randomUUID } from 'node:crypto';
import type { Duplex } from 'node:stream';
import { type BrokerInfo, relayTopics, type StationReport } from '@client/contract/printRelay';
import type Aedes from 'aedes';
import type { Client } from 'aedes';
import { receivedFields } from './fields';

type ReportedPrinter = StationReport['bluetoothInfo'][number];

/** The relay of one session. The sample devices of a company share one device number, so sessions tell them apart. */
export interface Station extends BrokerInfo {
  sessionId: string;
  epid: string;
  /** `rank` orders the stations that have reported the same printer. */
  printers: (ReportedPrinter & { rank: number })[];
  /**
   * Set while the station is subscribed and cleared when this same connection ends.
   */
  client?: Client;
  isListening: boolean;
  /** Its responses and reports, the latest hundred. */
  published: Record<string, unknown>[];
}

const KEPT_MESSAGES = 100;

/** The devices that print for others, and the MQTT broker that reaches them. */
export class PrintStations {
  private readonly stations = new Map<string, Station>();
  private loading?: Promise<Aedes>;
  private lastRank = 0;

  /** A session keeps its credentials. */
  register(sessionId: string, epid: string, server: string): BrokerInfo {
    // A repeated call keeps the client id and password, so a connected device stays valid. The
    // result carries the `server` of this call, while the station keeps that of its first.
    if (!this.stations.has(sessionId)) {
      const name = randomUUID();
      const credentials = { clientId: name, userName: name, password: randomUUID(), server };
      const idle = { printers: [], isListening: false, published: [] };
      this.stations.set(sessionId, { ...credentials, sessionId, epid, ...idle });
    }
    const { clientId, userName, password } = this.of(sessionId);
    return { clientId, userName, password, server };
  }

  of(sessionId: string): Station {
    const station = this.stations.get(sessionId);
    if (!station) throw new Error('The session has not registered a print station.');
    return station;
  }

  report(sessionId: string, printers: readonly ReportedPrinter[]): void {
    const station = this.stations.get(sessionId);
    if (!station) return;
    // The new list replaces the old one, but a printer that was in the old one keeps its rank.
    // After a first report of A and B (ranks 1 and 2), a report of B and C leaves B at 2 and gives
    // C 3. A printer missing from one report starts again with a new rank.
    station.printers = printers.map((printer) => ({
      ...printer,
      rank: station.printers.find(({ id }) => id === printer.id)?.rank ?? ++this.lastRank,
    }));
  }

  /** The listening station that reported the printer first. */
  holderOf(epid: string, macOrName: string): Station | undefined {
    const isNamed = ({ name, mac }: ReportedPrinter) =>
      [name, mac].some((text) => text?.toLowerCase() === macOrName.toLowerCase());
    // The lowest rank wins among listening stations of the company. If its holder disconnects, the
    // next station that reported the printer takes over.
    return [...this.stations.values()]
      .filter((station) => station.epid === epid && station.isListening)
      .flatMap((station) => station.printers.filter(isNamed).map(({ rank }) => ({ station, rank })))
      .sort((a, b) => a.rank - b.rank)[0]?.station;
  }

  /** Sends a command, or any text in its place. The relay expects each backslash twice. */
  send({ userName }: Station, command: object | string): void {
    const text = typeof command === 'string' ? command : JSON.stringify(command);
    // MQTT allows no wildcard in a topic that is published to, so a fresh request id takes the
    // place of "+".
    const topic = relayTopics(userName).commands.replace('+', `request_id=${randomUUID()}`);
    const packet = { cmd: 'publish', topic, qos: 1, dup: false, retain: false } as const;
    // Callers don't wait and don't learn whether a station got the command. A line break is `\n`
    // in the JSON text and leaves as `\\n`.
    void this.broker().then((broker) =>
      broker.publish({ ...packet, payload: text.replaceAll('\\', '\\\\') }, () => {}),
    );
  }

  async accept(stream: Duplex): Promise<void> {
    // Node throws an "error" event that has no listener. This one is attached before the wait,
    // since the stream may fail while the broker loads.
    stream.on('error', () => {});
    (await this.broker()).handle(stream);
  }

  async close(): Promise<void> {
    // Waits for a broker that is still loading, and doesn't start one just to close it.
    const broker = await this.loading;
    if (broker) await new Promise<void>((closed) => broker.close(closed));
  }

  private stationOf(client: Client | null): Station | undefined {
    return [...this.stations.values()].find(({ clientId }) => clientId === client?.id);
  }

  /** Started on first use, because few runs of the service need it. */
  private broker(): Promise<Aedes> {
    // Keeps the promise rather than the broker, so calls that arrive during the import share one
    // broker.
    this.loading ??= import('aedes').then(({ default: Broker }) => this.configure(new Broker()));
    return this.loading;
  }

  private configure(broker: Aedes): Aedes {
    const isOwn = (client: Client | null, topic: string) =>
      topic.startsWith(`$oc/devices/${this.stationOf(client)?.userName}/`);

    broker.authenticate = (client, userName, password, done) => {
      const station = this.stationOf(client);
      // The password arrives as bytes, hence the conversion to text before the comparison.
      done(
        null,
        station !== undefined && station.userName === userName && station.password === String(password),
      );
    };
    // Passing null refuses the one subscription, whereas the error for a foreign publication below
    // ends the connection.
    broker.authorizeSubscribe = (client, subscription, done) =>
      done(null, isOwn(client, subscription.topic) ? subscription : null);
    broker.authorizePublish = (client, { topic }, done) =>
      done(isOwn(client, topic) ? null : new Error('The topic belongs to another device.'));

    broker.on('subscribe', (_, client) => {
      const station = this.stationOf(client);
      if (station) Object.assign(station, { client, isListening: true });
    });
    broker.on('clientDisconnect', (client) => {
      const station = this.stationOf(client);
      // A device that reconnects under the same client id may already have a newer connection
      // here. The late end of the old one must not mark the station as idle.
      if (station?.client === client) Object.assign(station, { client: undefined, isListening: false });
    });
    broker.on('publish', ({ payload }, client) => {
      // Commands from `send` have no client, so they find no station and aren't recorded.
      const station = this.stationOf(client);
      const message = receivedFields({ payload: String(payload) })['payload'];
      if (station && typeof message === 'object') {
        station.published = [...station.published, { ...message }].slice(-KEPT_MESSAGES);
      }
    });
    return broker;
  }
}
