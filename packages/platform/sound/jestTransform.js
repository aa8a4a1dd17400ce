const path = require('node:path');

/** Turns a sound file into its file name, so that tests can tell which sound was played. */
module.exports = {
  process: (_, file) => ({ code: `module.exports = ${JSON.stringify(path.basename(file))};` }),
};
