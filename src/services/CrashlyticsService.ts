import { Platform } from 'react-native';
import { crashCollection } from './outside/crashCollection';

/** The crash-collection service for callers that must not fail with it. */
export class CrashlyticsService {
  private static instance?: CrashlyticsService;
  private readonly crashes = crashCollection;
  private isInitialized = false;
  private collectionEnabled = false;

  static getInstance(): CrashlyticsService {
    return (this.instance ??= new CrashlyticsService());
  }

  async initialize(): Promise<void> {
    if (this.isInitialized) return;
    await attempt('Failed to initialize Crashlytics:', async () => {
      await this.crashes.setCollectionEnabled(true);
      this.collectionEnabled = true;
      this.crashes.log('Crashlytics initialized');
      this.isInitialized = true;
    });
  }

  async setUserId(id: string | null): Promise<void> {
    await attempt('Failed to set user ID:', async () => {
      await this.crashes.setUserId(id ?? '');
      if (id) this.crashes.log(`User ID set: ${id}`);
    });
  }

  async setAttribute(key: string, value: unknown): Promise<void> {
    await attempt('Failed to set attribute:', () => this.crashes.setAttribute(key, String(value)));
  }

  async setAttributes(attributes: Readonly<Record<string, unknown>>): Promise<void> {
    await attempt('Failed to set attributes:', () =>
      this.crashes.setAttributes(
        Object.fromEntries(Object.entries(attributes).map(([key, value]) => [key, String(value)])),
      ),
    );
  }

  async log(message: string): Promise<void> {
    await attempt('Failed to log message:', () => this.crashes.log(message));
  }

  async recordError(error: Error, context?: string): Promise<void> {
    await attempt('Failed to record error:', async () => {
      if (context) this.crashes.log(`Error context: ${context}`);
      await this.crashes.setAttribute('platform', Platform.OS);
      await this.crashes.setAttribute('platform_version', String(Platform.Version));
      this.crashes.recordError(error);
    });
  }

  /** Ends the app. */
  async testCrash(): Promise<void> {
    await attempt('Failed to trigger Crashlytics test crash:', () => {
      this.crashes.log('Test crash triggered via settings');
      this.crashes.crash();
    });
  }

  isEnabled(): boolean {
    return this.collectionEnabled;
  }
}

async function attempt(failure: string, work: () => void | Promise<void>): Promise<void> {
  try {
    await work();
  } catch (error) {
    console.error(failure, error);
  }
}
