export interface TcpAddress {
  host: string;
  port: number;
}

/** Texts are UTF-8 in both directions. */
export interface TcpConnection {
  /** Hands the text to the socket. */
  write(text: string): void;
  /** Closes the connection after what was written has been sent. */
  close(): void;
  /** A chunk may hold part of a line, or several lines. */
  onData(listener: (chunk: string) => void): void;
  onError(listener: (error: Error) => void): void;
  onClose(listener: () => void): void;
}

export interface TcpServer {
  port: number;
  /** Also closes the open connections. */
  close(): Promise<void>;
}

/** In a browser both functions reject with an `UnavailableError`. */
export interface Tcp {
  connect(address: TcpAddress): Promise<TcpConnection>;
  /** Listens on all interfaces. Port 0 takes a free port. */
  listen(port: number, accept: (connection: TcpConnection) => void): Promise<TcpServer>;
}
