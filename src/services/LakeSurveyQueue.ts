import { StorageKey } from '@/platform/StorageKey';
import { readJson, writeJson } from '@/platform/stored';
import { baseApi } from './api';
import { endpoints } from './endpoints';

const FLUSH_INTERVAL = 10 * 60_000;
/** With more surveys than this after a failure, all are given up. */
const MAX_QUEUED = 500;

/** What a user told of a lake: a number for each question. */
export interface LakeSurvey {
  UserId?: string | null;
  LakeId?: number;
  [question: string]: string | number | null | undefined;
}

/** Delivers lake surveys, the oldest first. Those that can't be sent yet wait on the device. */
export class LakeSurveyQueue {
  private queue: LakeSurvey[] = [];
  /** When the web service last took a survey in this run. */
  private timeOfLastFlush: number | null = null;
  private readonly loading = this.load();
  private pass: Promise<void> | null = null;

  /** Saves the survey, and sends it unless another one was sent in the last ten minutes. Never rejects. */
  async add(survey: LakeSurvey): Promise<void> {
    await this.loading;
    this.queue.push(survey);
    await this.saveQueue();
    if (this.timeOfLastFlush === null || Date.now() - this.timeOfLastFlush > FLUSH_INTERVAL) await this.flushQueue();
  }

  private async load() {
    this.queue = (await readJson<LakeSurvey[]>(StorageKey.lakeSurveyQueue, [])) ?? [];
    if (this.queue.length) void this.flushQueue();
  }

  private async saveQueue() {
    await writeJson(StorageKey.lakeSurveyQueue, this.queue);
  }

  /** One pass at a time, or a survey would be sent twice. What is added during a pass waits for the next. */
  private async flushQueue() {
    this.pass ??= this.sendAll().finally(() => (this.pass = null));
    await this.pass;
  }

  private async sendAll() {
    for (const survey of [...this.queue]) {
      try {
        await baseApi.post(endpoints.lakeSurveys, survey);
        this.queue = this.queue.filter((queued) => queued !== survey);
        this.timeOfLastFlush = Date.now();
      } catch {
        if (this.queue.length > MAX_QUEUED) this.queue = [];
      }
    }
    await this.saveQueue();
  }
}
