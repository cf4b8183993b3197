import { observer } from 'mobx-react-lite';
import { useState, type ReactNode } from 'react';
import { Linking, StyleSheet, View } from 'react-native';
import { config } from '@/config';
import { useStores } from '@/stores/StoresContext';
import { FixedText } from '@/theme/controls/FixedText';
import { Sheet } from '@/views/shared/Sheet';
import { CloseButton } from '@/views/shared/CloseButton';
import { GradientButton } from '@/views/shared/GradientButton';

const MARGIN = 24;

/** Says that the lake lacks a map layer. Who is signed in can ask for some of them. */
export const FeatureUnavailableSheet = observer(function FeatureUnavailableSheet({ onClose }: { onClose: () => void }) {
  const { uiStore, deviceStore } = useStores();
  const { colors, safeAreaInsets } = uiStore;
  const { window, isTablet } = deviceStore;
  const [contentHeight, setContentHeight] = useState(0);

  // In the middle of what the device leaves free.
  const { top, bottom } = safeAreaInsets;
  const space = window.height - top - bottom - contentHeight - MARGIN;
  return (
    <Sheet
      label="Not available"
      color={colors.panelHeader}
      detached
      bottomInset={bottom + Math.max(20, space / 2)}
      onClose={onClose}
      style={{ marginHorizontal: isTablet ? window.width / 4 : MARGIN }}
    >
      <View style={styles.card} onLayout={({ nativeEvent }) => setContentHeight(nativeEvent.layout.height)}>
        <Content />
        <CloseButton size={28} color={colors.panelQuaternary} onPress={onClose} style={styles.close} />
      </View>
    </Sheet>
  );
});

const Content = observer(function Content() {
  const { uiStore, lakeStore } = useStores();
  const { colors } = uiStore;
  const layer = lakeStore.unavailableFeatureName || 'This layer';
  const lake = lakeStore.unavailableFeatureLakeName || uiStore.selectedLake?.name || 'this waterbody';

  if (!lakeStore.unavailableFeatureRequestEnabled) {
    return (
      <>
        <Title>{layer} Not Available</Title>
        <Body>
          The selected overlay is not available for {lake}. Try choosing a different waterbody to use this feature.
        </Body>
        <GradientButton
          label="See full list of feature availability"
          onPress={() => void Linking.openURL(`${config.webHost}/lakes`).catch(() => undefined)}
        />
      </>
    );
  }
  if (lakeStore.unavailableFeatureRequestState === 'requested') {
    return (
      <View style={[styles.feedback, { backgroundColor: colors.vibrantBlueAlphaFifteen }]}>
        <Title color={colors.vibrantBlueText}>Got it! Your request has been recorded.</Title>
        <Body color={colors.vibrantBlueText}>
          We'll use this to measure interest for this lake. If enough anglers request it and the data is available,
          we'll work on adding it.
        </Body>
      </View>
    );
  }
  const title = (
    <Title>
      {layer} is not currently available for {lake}.
    </Title>
  );
  if (lakeStore.unavailableFeatureRequestState === 'alreadyRequested') {
    return (
      <>
        {title}
        <Body>You've already requested this layer.</Body>
        <Body>
          We're tracking demand across anglers to decide what gets added next. If enough people request it and the data
          is available, we'll prioritize it.
        </Body>
      </>
    );
  }
  const isSending = lakeStore.unavailableFeatureRequestSubmitting;
  return (
    <>
      {title}
      <Body>If you'd like to see this layer added, let us know below.</Body>
      <Body>
        We use requests like this to gauge interest. Features are only added when enough anglers ask for them, and some
        lakes may not be supported due to data availability.
      </Body>
      <GradientButton
        label={isSending ? 'SENDING...' : 'ADD MY VOTE!'}
        isDisabled={isSending}
        onPress={() => void lakeStore.requestUnavailableFeature()}
      />
    </>
  );
});

const Title = observer(function Title({ color, children }: { color?: string; children: ReactNode }) {
  const { colors } = useStores().uiStore;
  return (
    <FixedText role="heading" style={[styles.title, { color: color ?? colors.textPrimary }]}>
      {children}
    </FixedText>
  );
});

const Body = observer(function Body({ color, children }: { color?: string; children: ReactNode }) {
  const { colors } = useStores().uiStore;
  return <FixedText style={[styles.body, { color: color ?? colors.textSecondary }]}>{children}</FixedText>;
});

const styles = StyleSheet.create({
  card: { gap: 16, paddingTop: 14, paddingHorizontal: 24, paddingBottom: 28 },
  close: { position: 'absolute', top: -8, right: 12 },
  title: { paddingRight: 40, fontSize: 18, fontWeight: '700' },
  body: { fontSize: 16, lineHeight: 24 },
  feedback: { gap: 8, marginTop: 20, padding: 16, borderRadius: 18 },
});
