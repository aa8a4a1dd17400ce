module.exports = (api) => {
  api.cache(true);
  return {
    presets: [['babel-preset-expo', { decorators: { legacy: true } }]],
    plugins: ['babel-plugin-transform-typescript-metadata'],
  };
};
