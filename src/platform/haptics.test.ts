import { Platform } from 'react-native';
import { Haptics } from './haptics';

vi.mock('expo-haptics', () => ({
  ImpactFeedbackStyle: {},
  impactAsync: () => Promise.reject(new Error('no motor')),
}));

test('a refused vibration is only logged', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  Platform.OS = 'ios';
  Haptics.triggerMedium();
  await vi.waitFor(() => expect(log).toHaveBeenCalledWith('[Haptics]', expect.any(Error)));
});
