import { observer } from 'mobx-react-lite';
import { Image, StyleSheet, View } from 'react-native';
import { locationService } from '@/services/LocationService';
import { useStores } from '@/stores/StoresContext';
import { ImageAssets } from '@/theme/images';
import { PermissionPrompt } from './PermissionPrompt';

/** Asks for the location. A no is as good as a yes: the app goes on. */
export const LocationOnboardView = observer(function LocationOnboardView({ onClose }: { onClose: () => void }) {
  const { colors } = useStores().uiStore;
  return (
    <PermissionPrompt
      title="Find lakes near you!"
      body="Fennick uses your location to help you discover the lakes nearby and also so you can see where you are on your lake. You can always turn this off in your Settings."
      onNext={async () => {
        await locationService.requestLocationPermission(false);
        onClose();
      }}
      onClose={onClose}
    >
      <View style={[styles.circle, { borderColor: colors.textPrimary }]}>
        <Image source={ImageAssets.allowLocationPermissionOnboard} style={styles.map} />
      </View>
    </PermissionPrompt>
  );
});

const styles = StyleSheet.create({
  circle: { height: '100%', maxHeight: 300, aspectRatio: 1, borderRadius: 150, borderWidth: 5, overflow: 'hidden' },
  map: { width: '100%', height: '100%' },
});
