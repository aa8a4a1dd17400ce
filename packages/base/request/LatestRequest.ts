/** Tracks concurrent requests for the same data, so that only the newest response is used. */
export class LatestRequest {
  private last = 0;

  /** Starts a request. The returned function says whether it is still the newest. */
  start(): () => boolean {
    this.last += 1;
    const own = this.last;
    return () => own === this.last;
  }
}
