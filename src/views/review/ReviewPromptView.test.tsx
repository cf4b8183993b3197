import { fireEvent, render, screen } from '@testing-library/react';
import { AlertHost } from '@/platform/alert';
import { appStore } from '@/platform/appStore';
import { baseApi } from '@/services/api';
import { AppMetricTypeCode } from '@/services/metrics';
import { StoresContext } from '@/stores/StoresContext';
import { lightColors } from '@/theme/palettes';
import { ReviewPromptView } from './ReviewPromptView';

/** The views read these few fields. */
function open() {
  const [onClose, addAppMetric] = [vi.fn(), vi.fn()];
  const safeAreaInsets = { top: 0, bottom: 0, left: 0, right: 0 };
  const stores = {
    uiStore: { colors: lightColors, safeAreaInsets, userGuid: null, addAppMetric },
    deviceStore: { window: { width: 390, height: 844 }, isTablet: false },
  };
  render(
    <StoresContext value={stores as never}>
      <ReviewPromptView onClose={onClose} />
      <AlertHost colors={lightColors as never} />
    </StoresContext>,
  );
  return { onClose, addAppMetric };
}

test('a yes asks the store, and ends even if the store fails', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const requestReview = vi.spyOn(appStore, 'requestReview').mockRejectedValue(new Error('no store'));
  const { onClose, addAppMetric } = open();
  fireEvent.click(screen.getByText('Yes!'));
  await vi.waitFor(() => expect(onClose).toHaveBeenCalledOnce());
  expect(requestReview).toHaveBeenCalledOnce();
  const answer = { isEnjoying: true, message: '' };
  expect(addAppMetric.mock.calls).toEqual([[AppMetricTypeCode.AppReviewFeedback, answer]]);
});

test('a no leads to the question why, whose answer is sent once', async () => {
  const post = vi.spyOn(baseApi, 'post').mockRejectedValue(new Error('offline'));
  open();
  fireEvent.click(screen.getByText('Not really'));
  const send = await screen.findByText('Send');
  fireEvent.click(send);
  expect(post).not.toHaveBeenCalled();
  fireEvent.change(screen.getByLabelText('Your feedback'), { target: { value: 'More lakes' } });
  fireEvent.click(send);
  fireEvent.click(send);
  const body = { userId: 'unknown', message: 'More lakes' };
  expect(post.mock.calls).toEqual([[expect.stringContaining('/v1.0/CustomerFeedback'), body]]);
});
