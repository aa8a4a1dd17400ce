/*
 * Posts one question with a bearer token and returns the text of the answer. netRequest.perform is
 * given the time limit and the ban on repeats, while prepare supplies the exchange that it runs,
 * with the abort signal if there is one.
 */
import { KWError } from '@client/base/request/KWError';
import { netRequest } from '@client/base/request/netRequest';
import { exchange } from '@client/base/request/transport';
import type { AiAnswer, AiQuestion } from '@client/contract/ai';

const TIMEOUT_MS = 60_000;

/** Asks the assistant's own server, which gets no session. Not repeated: each attempt would be charged. */
export async function askAssistant(
  { answerUrl, token }: { answerUrl: string; token: string },
  question: AiQuestion,
): Promise<string> {
  const headers = { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` };
  const { data } = (await netRequest.perform({
    method: 'POST',
    url: answerUrl,
    params: {},
    isPrivate: true,
    options: { timeout: TIMEOUT_MS, repeatTimes: 0 },
    prepare: (url) => (limit) =>
      exchange({ method: 'POST', url, headers, body: JSON.stringify(question) }, limit?.signal),
  })) as AiAnswer;
  // A reply without data or with an empty answer counts as a failure, so a caller that gets a
  // string knows it is not empty.
  if (!data?.answer) throw new KWError();
  return data.answer;
}
