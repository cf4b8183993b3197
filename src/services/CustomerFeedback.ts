import { baseApi } from './api';
import { endpoints } from './endpoints';

export const CustomerFeedback = {
  /** Never rejects: the sheet has closed by the time that the answer comes. */
  async send(feedback: { userId: string; message: string }): Promise<void> {
    await baseApi.post(endpoints.customerFeedback, feedback).catch(() => undefined);
  },
};
