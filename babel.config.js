module.exports = (api) => {
  api.cache(true);
  return {
    presets: [['babel-preset-expo', { decorators: { legacy: true } }]],
    plugins: ['babel-plugin-transform-typescript-metadata'],
    // Jest has no bundler to serve dynamic imports.
    env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
  };
};
