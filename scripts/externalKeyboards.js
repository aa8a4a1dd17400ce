const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/**
 * When a Bluetooth scanner or keyboard connects or falls asleep, the system's "navigation" setting changes. Android
 * restarts an activity that doesn't handle this, which closes the open page.
 */
module.exports = (config) =>
  withAndroidManifest(config, (manifest) => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(manifest.modResults);
    activity['android:configChanges'] += '|navigation';
    return manifest;
  });
