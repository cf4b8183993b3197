const hashAssetFiles = require('expo-asset/tools/hashAssetFiles');

/**
 * Names the pictures of the browser build by ten digits of their hash instead of 32. That still tells their versions
 * apart, and a third of the registry's compressed code was hashes.
 */
module.exports = async (asset) => {
  const hashed = await hashAssetFiles(asset);
  return { ...hashed, fileHashes: hashed.fileHashes.map((hash) => hash.slice(0, 10)) };
};
