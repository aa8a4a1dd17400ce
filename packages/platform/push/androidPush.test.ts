/*
 * Runs the push service against a fake WebSocket and a captured app-state listener. The test wakes
 * the app twice, the second time after the newest socket has closed, then checks how many sockets
 * were opened and that a message on the last one reaches a subscriber.
 */
import { AppState } from 'react-native';
import { push } from '.';

jest.mock('../device', () => ({ deviceInfo: { uniqueId: 'phone 1' } }));

class Socket {
  static readonly opened: Socket[] = [];
  onclose?: (() => void) | null;
  onmessage?: (event: { data: string }) => void;
  constructor(readonly url: string) {
    Socket.opened.push(this);
  }
  close() {
    this.onclose?.();
  }
}

test('a phone that was asleep opens one new connection, and messages arrive over it', () => {
  jest.useFakeTimers();
  Object.assign(global, { WebSocket: Socket });
  const listen = jest.spyOn(AppState, 'addEventListener');
  const received = jest.fn();
  push.addListener('receiveRemoteNotification', received);
  push.initPush('ws://push.example');
  const changeAppState = listen.mock.lastCall![1] as (state: string) => void;

  changeAppState('background');
  expect(Socket.opened).toHaveLength(1);
  changeAppState('active');
  // A connection that waits for its next attempt is replaced, too.
  Socket.opened[1]?.close();
  changeAppState('active');
  // Ten minutes of fake time let a leftover retry timer fire; a fourth socket would then fail the
  // next check.
  jest.advanceTimersByTime(600_000);
  // The space in `phone 1` must arrive encoded, as `%20`.
  expect(Socket.opened.map(({ url }) => url)).toEqual(Array(3).fill('ws://push.example?cid=phone%201'));
  Socket.opened[2]?.onmessage?.({ data: '{"type":"payload"}' });
  expect(received).toHaveBeenCalledWith({ type: 'payload' });
});
