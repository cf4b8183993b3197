import { mkdirSync, readFileSync, renameSync, statSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { z } from 'zod';

/** Tokens and one-time links are stored as hashes: who reads the file can't use them. */
const Token = z.object({ hash: z.string(), expires: z.number() });

const Session = z.object({
  /** Each one lives until it expires: requests that carry an older one may still be under way. */
  accessTokens: z.array(Token),
  /** The newest last. The one before it stays until the newest pair has been used. */
  refreshTokens: z.array(Token),
});

const Property = z.object({
  id: z.number(),
  applicationUserId: z.number(),
  key: z.string(),
  value: z.json(),
  createdAt: z.string(),
  updatedAt: z.string(),
});

/** What the app sends of a lake that a user adds. */
export const NewUserLake = z.object({
  userLakeId: z.number(),
  userId: z.string(),
  name: z.string(),
  latitude: z.number(),
  longitude: z.number(),
  state: z.string(),
  county: z.string(),
  surfaceAcres: z.number(),
  lakeType: z.number(),
  minLatitude: z.number(),
  maxLatitude: z.number(),
  minLongitude: z.number(),
  maxLongitude: z.number(),
  isNameManuallyEntered: z.boolean(),
  isStateManuallyEntered: z.boolean(),
  isCountyManuallyEntered: z.boolean(),
  lakeQuestions: z.array(z.json()),
  polygonComponents: z.array(z.object({ source: z.string().nullable(), polygonId: z.string() })),
});

const UserLake = NewUserLake.extend({
  id: z.number(),
  lakeId: z.null(),
  createdAt: z.string(),
  updatedAt: z.string(),
  status: z.number(),
});

/** 1 to 3: best areas, tournament patterns, water clarity. */
export const Vote = z.object({ lakeId: z.int().positive(), feature: z.int().min(1).max(3) });

const Account = z.object({
  id: z.number(),
  email: z.string(),
  /** Null: only Google signs in. */
  password: z.object({ salt: z.string(), hash: z.string() }).nullable(),
  hasGoogle: z.boolean(),
  isEmailVerified: z.boolean(),
  isOptedInToEmailMarketing: z.boolean(),
  isOptedInToPushNotifications: z.boolean(),
  /** The installations that signed in: what they reported goes with the account. */
  deviceIds: z.array(z.string()),
  sessions: z.array(Session),
  properties: z.array(Property),
  lakes: z.array(UserLake),
  votes: z.array(Vote),
});
export type Account = z.infer<typeof Account>;

/** Proves an address: from a link in a mail, or as the stand-in for Google's word. */
const Ticket = Token.extend({
  purpose: z.enum(['verify', 'change', 'reset', 'google']),
  email: z.string(),
  accountId: z.number().nullable(),
});
export type Ticket = z.infer<typeof Ticket>;

/** What an installation reported of itself and its user. */
const Installation = z.object({
  id: z.string(),
  /** Of the cookie that only this installation has. */
  secretHash: z.string().optional(),
  email: z.string().optional(),
  fontScale: z.number().optional(),
  device: z.json().optional(),
  /** Surveys, feedback and usage records, the newest last. */
  reports: z.array(z.object({ kind: z.string(), receivedAt: z.string(), report: z.json() })),
});
export type Installation = z.infer<typeof Installation>;

const State = z.object({
  lastId: z.number(),
  accounts: z.array(Account),
  tickets: z.array(Ticket),
  installations: z.array(Installation),
});
export type State = z.infer<typeof State>;

/** Everything that the service remembers, in one file. */
export class StateFile {
  private state: State | null = null;
  private version: string | undefined;

  constructor(private readonly file: string) {}

  /** Read only. Another run of the service may share the file, so a newer one is read again. */
  get current(): State {
    const version = this.findVersion();
    if (!this.state || version !== this.version) {
      this.state = this.read();
      this.version = this.findVersion();
    }
    return this.state;
  }

  /** Has the change on disk before it returns: an answer never promises what a crash could undo. */
  change<Result>(edit: (state: State) => Result): Result {
    try {
      const { current } = this;
      const result = edit(current);
      const draft = `${this.file}.${process.pid}`;
      mkdirSync(dirname(this.file), { recursive: true });
      writeFileSync(draft, JSON.stringify(current, null, 1), { mode: 0o600, flush: true });
      renameSync(draft, this.file);
      this.version = this.findVersion();
      return result;
    } catch (error) {
      // Half a change must not stay in memory.
      this.state = null;
      throw error;
    }
  }

  private findVersion() {
    const found = statSync(this.file, { throwIfNoEntry: false });
    return found && `${found.ino} ${found.mtimeMs} ${found.size}`;
  }

  private read(): State {
    let text: string;
    try {
      text = readFileSync(this.file, 'utf8');
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error;
      return { lastId: 1000, accounts: [], tickets: [], installations: [] };
    }
    try {
      return State.parse(JSON.parse(text));
    } catch (error) {
      // Whatever else goes wrong says nothing of the file: nobody's account may go for it.
      if (!(error instanceof SyntaxError || error instanceof z.ZodError)) throw error;
      const kept = `${this.file}.damaged-${Date.now()}`;
      renameSync(this.file, kept);
      console.error(`[StateFile] ${this.file} is damaged. It is kept as ${kept}, and the service starts without it.`);
      return this.read();
    }
  }
}
