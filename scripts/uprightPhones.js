const { withMainActivity } = require('expo/config-plugins');

const CREATE = 'override fun onCreate(savedInstanceState: Bundle?) {\n';

/** From this width of the shorter side, a device counts as a tablet or as an unfolded phone. */
const TABLET_WIDTH = 600;

const METHODS = `private fun keepPhoneUpright() {
    val isPhone = resources.configuration.smallestScreenWidthDp < ${TABLET_WIDTH}
    requestedOrientation =
      if (isPhone) android.content.pm.ActivityInfo.SCREEN_ORIENTATION_PORTRAIT
      else android.content.pm.ActivityInfo.SCREEN_ORIENTATION_UNSPECIFIED
  }

  override fun onConfigurationChanged(newConfig: android.content.res.Configuration) {
    super.onConfigurationChanged(newConfig)
    keepPhoneUpright()
  }

  `;

/** A phone held sideways has no room for the pages. Tablets and unfolded phones turn. */
module.exports = (config) =>
  withMainActivity(config, (file) => {
    const { contents } = file.modResults;
    if (!contents.includes(CREATE)) throw new Error('MainActivity has no onCreate');
    file.modResults.contents = contents.replace(CREATE, `${METHODS}${CREATE}    keepPhoneUpright()\n`);
    return file;
  });
