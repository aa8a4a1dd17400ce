const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const path = require('node:path');
const { createTransformer } = require('babel-jest').default;

const root = path.join(__dirname, '..');
/** What decides the output besides the file itself. */
const setup = ['babel.config.js', 'package-lock.json'].map((name) => readFileSync(path.join(root, name)));

/**
 * Babel with a cheaper cache key. The original resolves Babel's whole configuration for each module of each test file,
 * also when its output is cached, which takes a tenth of the time of a screen test.
 */
module.exports = {
  createTransformer(options) {
    const keys = new Map();
    const setupKey = ({ configString, instrument }) => {
      const key = `${instrument} ${configString}`;
      if (!keys.has(key)) {
        const hash = createHash('sha1').update([process.version, process.env.NODE_ENV, key].join('\n'));
        for (const file of setup) hash.update(file);
        keys.set(key, hash.digest('hex'));
      }
      return keys.get(key);
    };
    return {
      ...createTransformer(options),
      getCacheKey: (source, file, transform) =>
        createHash('sha1')
          .update(`${setupKey(transform)}\n${path.relative(root, file)}\n`)
          .update(source)
          .digest('hex'),
      getCacheKeyAsync: undefined,
    };
  },
};
