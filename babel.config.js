module.exports = (api) => {
  api.cache(true);
  return {
    presets: [['babel-preset-expo', { decorators: { legacy: true } }]],
    plugins: ['babel-plugin-transform-typescript-metadata'],
    // Tests have no bundler that would serve a part of the client on its first use.
    env: { test: { plugins: ['@babel/plugin-transform-dynamic-import'] } },
  };
};
