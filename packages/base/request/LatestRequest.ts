/** Numbers requests for the same thing: only the answer to the newest one counts. */
export class LatestRequest {
  private last = 0;

  /** Begins a request. The function tells whether it still is the newest one. */
  start(): () => boolean {
    this.last += 1;
    const own = this.last;
    return () => own === this.last;
  }
}
