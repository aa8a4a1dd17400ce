import { deviceLocation } from '@client/platform/location';

const POSITION_TIMEOUT_MS = 10_000;

/** The device's position as "longitude,latitude" in GCJ-02, or null when there is none. */
export async function currentGcj02Text(): Promise<string | null> {
  const position = await deviceLocation.current({ timeout: POSITION_TIMEOUT_MS }).catch(() => undefined);
  if (!position) return null;
  const { default: gcoord } = await import('gcoord');
  const { longitude, latitude } = position.coords;
  return gcoord
    .transform([longitude, latitude], gcoord.WGS84, gcoord.GCJ02)
    .map((degrees) => degrees.toFixed(6))
    .join(',');
}
