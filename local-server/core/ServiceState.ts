import { randomUUID } from 'node:crypto';
import type { ChatIdentity } from '@client/contract/login';
import { SESSION_ENDED } from '@client/contract/values';
import { PaperTray } from '../paper/PaperTray';
import { accountSets, type Login, logins, tenants } from '../seed/accounts';
import { staff } from '../seed/organisation';
import { AccountSet } from './AccountSet';
import { AnswerForm } from './AnswerForm';
import { DEAD_LINE } from './addresses';
import { PrintStations } from './PrintStations';
import { PushExchange } from './PushExchange';
import { Refusal } from './Refusal';
import type { Language, Wording } from './wording';

export interface Session {
  id: string;
  login: Login;
  epid: string;
  /** The fiscal year, when it isn't the current one. */
  fyId?: string;
}

export interface StoredFile {
  type: string;
  bytes: Buffer;
}

const STAFF_DISABLED: Wording = [
  '该员工已停用，请联系管理员',
  'This staff member is disabled. Ask your manager.',
];

/** The shop that a touch sticker is bound to. */
export interface StickerBinding {
  epid: string;
  shopId: string;
}

/** All the state of one running service. */
export class ServiceState {
  readonly logins = structuredClone(logins);
  /** Maker-account codes by tenant. A tenant gets one when it authorises its first mobile number. */
  readonly makerCodes = new Map(tenants.map(({ sn, zrCode }) => [sn, zrCode]));
  /** Codes sent by SMS and not yet used, by mobile number. */
  readonly captchas = new Map<string, string>();
  /** Chat-app identities by mobile number. */
  readonly chatBindings = new Map<string, ChatIdentity>();
  /** Touch stickers that were bound since the start, by their code. */
  readonly stickers = new Map<string, StickerBinding>();
  /** Uploaded files by their id. */
  readonly files = new Map<string, StoredFile>();
  /** Exported workbooks and PDFs by their file name. */
  readonly exportedFiles = new Map<string, StoredFile>();
  /** Keys of encrypted calls by their version. */
  readonly keys = new Map<string, string>();
  /** Server lines that are switched off. */
  readonly deadLines = new Set([DEAD_LINE]);
  /** Usage reports and request timings received from clients. */
  readonly usageReports: Record<string, unknown>[] = [];
  /** Tracking events and printer reports received from clients, with the `path` they were posted to. */
  readonly trackingPosts: Record<string, unknown>[] = [];
  /** Set if responses are to differ from the usual form. */
  answerForm = process.env['ANSWERS'] ? new AnswerForm(process.env['ANSWERS']) : undefined;
  readonly paper = new PaperTray();
  readonly printStations = new PrintStations();
  readonly pushes = new PushExchange();
  private readonly sets = new Map<string, AccountSet>();
  private readonly sessions = new Map<string, Session>();

  accountSet(epid: string): AccountSet {
    let set = this.sets.get(epid);
    if (!set) {
      const profile = accountSets.find((one) => one.epid === epid);
      if (!profile) throw new Refusal([`账套不存在（${epid}）`, `There is no such company (${epid}).`]);
      set = new AccountSet({ ...profile });
      this.sets.set(epid, set);
    }
    return set;
  }

  /** Whether the login's staff member is disabled in the account set. */
  isDisabled({ staffId }: Login, epid: string): boolean {
    return this.accountSet(epid).table(staff).find(staffId)?.delflag === '1';
  }

  openSession(login: Login, epid: string, fyId?: string): Session {
    if (this.isDisabled(login, epid)) throw new Refusal(STAFF_DISABLED);
    // The company can still be read from it once the session has ended.
    const session = { id: `${epid}-${randomUUID()}`, login, epid, fyId };
    this.sessions.set(session.id, session);
    return session;
  }

  session(id: unknown): Session {
    const session = this.sessions.get(String(id ?? ''));
    if (!session)
      throw new Refusal(['登录已失效，请重新登录', 'Your session has ended. Log in again.'], SESSION_ENDED);
    if (this.isDisabled(session.login, session.epid)) throw new Refusal(STAFF_DISABLED, SESSION_ENDED);
    return session;
  }

  /** The language of a request's session or, before the login, of the mobile number that it names. */
  languageOf({ sessionid, sessionId, mobile, jsonParam }: Record<string, unknown>): Language {
    const named = mobile ?? (jsonParam as { code?: unknown } | undefined)?.code;
    const id = String(sessionid ?? sessionId);
    const epid =
      this.sessions.get(id)?.epid ??
      this.logins.find((login) => login.mobile === named)?.epids[0] ??
      id.split('-')[0];
    return accountSets.find((one) => one.epid === epid)?.language ?? 'zh';
  }

  /** Lets the open sessions of a company go on with another login. */
  moveSessions(epid: string, from: Login, to: Login) {
    for (const session of this.sessions.values()) {
      if (session.epid === epid && session.login === from) session.login = to;
    }
  }

  endSession(id: string) {
    this.sessions.delete(id);
  }

  keepFile(file: StoredFile): string {
    const id = String(9_000_000_001 + this.files.size);
    this.files.set(id, file);
    return id;
  }
}
