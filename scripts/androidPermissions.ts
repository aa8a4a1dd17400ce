/** Every permission that the Android app may request, with the feature that needs it. */
export const neededPermissions: Record<string, string> = {
  ACCESS_COARSE_LOCATION: 'the position for web pages and area control',
  ACCESS_FINE_LOCATION: 'the position for web pages and area control; Bluetooth discovery',
  ACCESS_NETWORK_STATE: 'detecting that the device is offline',
  ACCESS_WIFI_STATE: 'the name of the Wi-Fi network',
  BLUETOOTH: 'printers and scanners before Android 12',
  BLUETOOTH_ADMIN: 'printers and scanners before Android 12',
  BLUETOOTH_CONNECT: 'printers and scanners',
  BLUETOOTH_SCAN: 'printers and scanners',
  CAMERA: 'photos and scanning',
  CHANGE_NETWORK_STATE: 'the socket library that reaches print programs',
  INTERNET: 'all requests',
  MODIFY_AUDIO_SETTINGS: 'scan sounds',
  POST_NOTIFICATIONS: 'push messages',
  USE_BIOMETRIC: 'biometric login',
  USE_FINGERPRINT: 'biometric login before Android 9',
  VIBRATE: 'push messages',
  WAKE_LOCK: 'timers that keep a print running in the background',
  WRITE_EXTERNAL_STORAGE: 'saving pictures to the album before Android 10',
};

/** The permissions that remain after Gradle has merged these manifests. */
function mergedPermissions(manifests: string[]): Set<string> {
  // Comments are cut out first, because a tag inside one would match like a real one. Both
  // patterns also match across line breaks, so a tag may spread over several lines.
  const tags = manifests.flatMap(
    (manifest) => manifest.replace(/<!--.*?-->/gs, '').match(/<uses-permission[^>]*>/g) ?? [],
  );
  // The usual prefix is dropped so that names equal the keys of the needed list. Another prefix
  // stays, and a tag without a name stands for itself, so it is reported instead of lost.
  const nameOf = (tag: string) => /android:name="(?:android\.permission\.)?([^"]+)"/.exec(tag)?.[1] ?? tag;
  // A removal in one manifest strikes the name from all of them, in whatever order they come: if
  // the app removes RECORD_AUDIO and a library requests it, it is absent from the result.
  const removed = new Set(tags.filter((tag) => tag.includes('tools:node="remove"')).map(nameOf));
  return new Set(tags.map(nameOf).filter((name) => !removed.has(name)));
}

/** One line for each permission that is requested but not needed, or needed but not requested. */
export function permissionFaults(manifests: string[], needed = neededPermissions): string[] {
  const requested = mergedPermissions(manifests);
  // Unneeded requests come first, then missing ones. An empty list means that both sides agree.
  return [
    ...[...requested]
      .filter((name) => !(name in needed))
      .map((name) => `No feature needs ${name}: block it in app.json or list it in androidPermissions.ts.`),
    ...Object.entries(needed)
      .filter(([name]) => !requested.has(name))
      .map(([name, feature]) => `${name} is not requested, but is needed for ${feature}.`),
  ];
}
