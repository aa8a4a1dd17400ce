/*
 * Carries the client's HTTP requests and web sockets to the host, and describes a fixed Wi-Fi
 * connection. The client gets no promise for a request: `send` reports the outcome through events
 * that bear the id the client chose. `openRequests` holds the ids that are still awaited, so
 * taking an id out silences the rest of that request. Sockets are kept by id as well, because
 * later calls name nothing else.
 */
import { emit } from './events';
import { type FormPart, type HostSocket, host } from './host';
import { imitate } from './imitate';
import { readBytes } from './storage';

interface FormField {
  fieldName: string;
  /** A field without a text is a file. */
  string?: string;
  uri?: string;
  name?: string;
}

interface RequestBody {
  string?: string;
  base64?: string;
  formData?: readonly FormField[];
}

const openRequests = new Set<number>();
const sockets = new Map<number, HostSocket>();

/**
 * The test is for `undefined`, so an empty text still counts as a text. A file is read while the
 * request is being built, and if it does not exist, the error of `readBytes` becomes the failure
 * of the request.
 */
const toPart = ({ fieldName, string, uri = '', name }: FormField): FormPart =>
  string === undefined
    ? { name: fieldName, value: readBytes(uri), fileName: name ?? 'file' }
    : { name: fieldName, value: string };

const isContentType = ([name]: readonly [string, string]) => name.toLowerCase() === 'content-type';

async function send(
  method: string,
  url: string,
  id: number,
  headers: readonly [string, string][],
  { string, base64, formData }: RequestBody,
  responseType: string,
): Promise<void> {
  // This runs before the first `await`, so an abort directly after `sendRequest` already finds the
  // id.
  openRequests.add(id);
  let failure = '';
  try {
    const { status, body, ...response } = await host.network.request(url, {
      method,
      // A form gets its type with the boundary between its parts.
      headers: formData ? headers.filter((header) => !isContentType(header)) : headers,
      body: formData?.map(toPart) ?? (base64 ? host.bytes.fromBase64(base64) : string),
    });
    // The request was aborted while the host was working, so the client hears nothing more of it.
    if (!openRequests.has(id)) return;
    emit('didReceiveNetworkResponse', [id, status, Object.fromEntries(response.headers), response.url]);
    emit('didReceiveNetworkData', [id, body.toString(responseType === 'base64' ? 'base64' : 'utf8')]);
  } catch (error) {
    failure = (error as Error).message;
  }
  // `delete` returns true only if the id was still there. A request that fails after its abort
  // therefore ends without an event.
  if (openRequests.delete(id)) emit('didCompleteNetworkResponse', [id, failure, false]);
}

const connection = {
  type: 'wifi',
  isConnected: true,
  isInternetReachable: true,
  isWifiEnabled: true,
  details: { ssid: 'Shop', strength: 90, ipAddress: '192.168.1.5', isConnectionExpensive: false },
};

export const networkModules = {
  Networking: imitate('Networking', {
    sendRequest: (...request: Parameters<typeof send>) => void send(...request),
    abortRequest: (id: number) => void openRequests.delete(id),
  }),
  WebSocketModule: imitate('WebSocketModule', {
    connect(url: string, protocols: readonly string[] | null, _options: object, id: number) {
      const socket = host.network.openSocket(url, protocols ?? [], {
        opened: (protocol) => emit('websocketOpen', { id, protocol }),
        received: (data, isBinary) =>
          emit('websocketMessage', { id, type: isBinary ? 'binary' : 'text', data }),
        failed: (message) => emit('websocketFailed', { id, message }),
        closed: (code, reason) => emit('websocketClosed', { id, code, reason }),
      });
      sockets.set(id, socket);
    },
    // With an id that was not connected, this does nothing.
    send: (text: string, id: number) => sockets.get(id)?.send(text, false),
    sendBinary: (data: string, id: number) => sockets.get(id)?.send(data, true),
    ping() {},
    close: (_code: number, _reason: string, id: number) => sockets.get(id)?.close(),
  }),
  RNCNetInfo: imitate('RNCNetInfo', { getCurrentState: async () => connection, configure() {} }),
};
