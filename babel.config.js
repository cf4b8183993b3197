module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  // Phones run animation callbacks from a copy of their source text. Browsers don't, and it fills a tenth of the script.
  const worklets = ['react-native-worklets/plugin', { omitNativeOnlyData: true, substituteWebPlatformChecks: true }];
  return { presets: [['babel-preset-expo', { reanimated: !isWeb }]], plugins: isWeb ? [worklets] : [] };
};
