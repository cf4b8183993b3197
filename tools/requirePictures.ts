// The app's pictures and clips, for whatever runs its modules in Node: `require` of one gives its path.
import Module from 'node:module';

const { _extensions } = Module as unknown as {
  _extensions: Record<string, (module: { exports: unknown }, file: string) => void>;
};
for (const type of ['.png', '.jpg', '.webp', '.mp4', '.ttf']) {
  _extensions[type] = (module, file) => {
    module.exports = file;
  };
}
