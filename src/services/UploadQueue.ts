import { hasPassed } from '@/helpers/hasPassed';
import { baseApi } from './api';

/** The web service is left in peace for so long after an upload. */
const INTERVAL = 10 * 60_000;
/** With more than this waiting after a failure, all is given up. */
const MAX_WAITING = 500;

/** Where reports wait. A batch is what goes out in one request. */
interface Waiting<Batch> {
  path: string;
  /** The oldest first. */
  next(): readonly Batch[] | Promise<readonly Batch[]>;
  bodyOf(batch: Batch): unknown;
  remove(batch: Batch): Promise<void>;
  count(): number | Promise<number>;
  clear(): Promise<void>;
}

/** Delivers what the user did and told to the web service. What can't be sent stays for a later time. */
export class UploadQueue<Batch> {
  private pass: Promise<void> | null = null;
  /** When the web service last took something in this run. */
  private lastUpload: number | null = null;

  constructor(private readonly waiting: Waiting<Batch>) {}

  /** Nothing was uploaded in this run yet. */
  get isFresh(): boolean {
    return this.lastUpload === null;
  }
  get isOverdue(): boolean {
    return this.lastUpload !== null && hasPassed(INTERVAL, this.lastUpload);
  }

  /** One pass at a time, or something would be sent twice. What is added during a pass waits for the next. */
  async flush(): Promise<void> {
    await (this.pass ??= this.sendAll().finally(() => (this.pass = null)));
  }

  private async sendAll(): Promise<void> {
    const { waiting } = this;
    for (const batch of await waiting.next()) {
      try {
        await baseApi.post(waiting.path, waiting.bodyOf(batch));
        await waiting.remove(batch);
        this.lastUpload = Date.now();
      } catch {
        if ((await waiting.count()) > MAX_WAITING) await waiting.clear();
      }
    }
  }
}
