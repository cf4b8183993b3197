import { TurboModuleRegistry, type TurboModule } from 'react-native';

interface SourceCode extends TurboModule {
  getConstants(): { scriptURL: string | null };
}

const { scriptURL } = TurboModuleRegistry.getEnforcing<SourceCode>('SourceCode').getConstants();

/** While developing, the machine that serves the script also runs the local service. A released app has none. */
export const serviceOrigin = scriptURL?.match(/^https?:\/\/[^/]+/)?.[0] ?? '';
