interface Channel<Message> {
  send(message: Message): void;
  /** Returns a function that unsubscribes. */
  subscribe(listener: (message: Message) => void): () => void;
}

const pageTargets = new Map<string, EventTarget>();

/** Reaches only the other channels of that name in the same page. */
function openPageChannel<Message>(name: string): Channel<Message> {
  const target = pageTargets.get(name) ?? new EventTarget();
  pageTargets.set(name, target);
  const ownMessages = new WeakSet<Event>();
  return {
    send(message) {
      const event = new MessageEvent('message', { data: message });
      ownMessages.add(event);
      target.dispatchEvent(event);
    },
    subscribe(listener) {
      const receive = (event: Event) => {
        if (!ownMessages.has(event)) listener((event as MessageEvent<Message>).data);
      };
      target.addEventListener('message', receive);
      return () => target.removeEventListener('message', receive);
    },
  };
}

/**
 * Opens a channel to the channels of that name in all tabs and workers of the client. It does not receive its own
 * messages. Firefox refuses it where the user blocks site data: it then stays within the page.
 */
export function openChannel<Message>(name: string): Channel<Message> {
  let channel: BroadcastChannel;
  try {
    channel = new BroadcastChannel(name);
  } catch {
    return openPageChannel(name);
  }
  return {
    send: (message) => channel.postMessage(message),
    subscribe(listener) {
      const receive = ({ data }: MessageEvent<Message>) => listener(data);
      channel.addEventListener('message', receive);
      return () => channel.removeEventListener('message', receive);
    },
  };
}
