const { getDefaultConfig } = require('expo/metro-config');
const { checkRelease } = require('./tools/phone/releaseSettings');

checkRelease();

const config = getDefaultConfig(__dirname);
config.resolver.assetExts.push('wasm', 'sqlite');
config.transformer.assetPlugins = [require.resolve('./tools/pictures/shortHashes')];

// The browser's animations bring two kinds of lists that no screen animates. The first screen starts sooner without.
config.resolver.resolveRequest = (context, name, platform) =>
  /\/Animated(Flat|Section)List$/.test(name) ? { type: 'empty' } : context.resolveRequest(context, name, platform);

// The bundler writes settings into the modules that it caches: other settings need another cache.
config.cacheVersion = JSON.stringify(Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_')));

// While developing, the local service answers at the address of the bundler, so that phones reach it too.
config.server.enhanceMiddleware = (bundler) => {
  const { app } = require('tsx/cjs/api').require('./server/app.ts', __filename);
  return (request, response, next) => app(request, response, () => bundler(request, response, next));
};

module.exports = config;
