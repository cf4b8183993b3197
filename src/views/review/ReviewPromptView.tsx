import { useEffect, useState } from 'react';
import { Alert } from '@/platform/alert';
import { appStore } from '@/platform/appStore';
import { AppMetricTypeCode } from '@/services/metrics';
import { useStores } from '@/stores/StoresContext';
import { FeedbackSheet } from './FeedbackSheet';

/** Asks whether the user enjoys the app. A yes leads to the store's review sheet, a no to the question why. */
export function ReviewPromptView({ onClose }: { onClose: () => void }) {
  const { uiStore } = useStores();
  const [isAskingWhy, setIsAskingWhy] = useState(false);

  const finish = (isEnjoying: boolean, message = '') => {
    uiStore.addAppMetric(AppMetricTypeCode.AppReviewFeedback, { isEnjoying, message });
    onClose();
  };
  const review = async () => {
    try {
      await appStore.requestReview();
    } catch (error) {
      console.error('[ReviewPromptView] Failed to request a review:', error);
    }
    finish(true);
  };

  useEffect(() => {
    Alert.alert('Enjoying Fennick?', '', [
      { text: 'Not really', onPress: () => setIsAskingWhy(true) },
      { text: 'Yes!', onPress: () => void review() },
    ]);
    // oxlint-disable-next-line react/exhaustive-deps -- the question is asked once
  }, []);

  return isAskingWhy ? <FeedbackSheet onClose={(message) => finish(false, message)} /> : null;
}
