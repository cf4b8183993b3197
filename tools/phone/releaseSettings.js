/** What phones ask the local service for as long as these are empty. A released app finds none. */
const services = ['EXPO_PUBLIC_FENNICK_API_URL', 'EXPO_PUBLIC_WEB_HOST', 'EXPO_PUBLIC_TILES_URL'];
const mapStyles = ['SATELLITE', 'HYBRID', 'LIGHT', 'DARK'].map((name) => `EXPO_PUBLIC_MAP_STYLE_${name}`);
const mapToken = 'EXPO_PUBLIC_MAP_ACCESS_TOKEN';

/** The settings without which a release would open and show nothing. */
function missingSettings(settings) {
  const startsWith = (start) => (name) => settings[name]?.startsWith(start);
  const [isSafe, isOfMapService] = [startsWith('https://'), startsWith('mapbox://')];
  return [
    ...services.filter((name) => !isSafe(name)),
    ...mapStyles.filter((name) => !isSafe(name) && !isOfMapService(name)),
    ...(mapStyles.some(isOfMapService) && !settings[mapToken] ? [mapToken] : []),
  ];
}

/**
 * Ends the build of a release that couldn't work. Xcode and Gradle call `export:embed` for releases only: while
 * developing, phones load their script from this machine, and with it comes the local service.
 */
function checkRelease() {
  const isRelease = process.env.NODE_ENV === 'production' && /^(export:embed|run:)/.test(process.argv[2]);
  const missing = isRelease ? missingSettings(process.env) : [];
  if (missing.length === 0) return;
  const list = missing.join(', ');
  console.error(`error: A release can't do without these settings, with addresses that begin with https://: ${list}.`);
  process.exit(1);
}

module.exports = { checkRelease, missingSettings };
