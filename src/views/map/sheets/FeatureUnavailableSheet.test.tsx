import { act, fireEvent, render, screen } from '@testing-library/react';
import { observable, runInAction } from 'mobx';
import { StoresContext } from '@/stores/StoresContext';
import { lightColors } from '@/theme/palettes';
import { FeatureUnavailableSheet } from './FeatureUnavailableSheet';

test('who can vote sees the way of the vote; all others see where the layer is to be had', () => {
  const vote = vi.fn();
  const lakeStore = observable({
    unavailableFeatureName: 'Best Areas',
    unavailableFeatureLakeName: '',
    unavailableFeatureRequestEnabled: false,
    unavailableFeatureRequestState: 'default',
    unavailableFeatureRequestSubmitting: false,
    requestUnavailableFeature: () => Promise.resolve(vote()),
  });
  const uiStore = {
    colors: lightColors,
    safeAreaInsets: { top: 0, bottom: 0, left: 0, right: 0 },
    selectedLake: { name: 'Long Lake' },
  };
  const deviceStore = { window: { width: 390, height: 844 }, isTablet: false };
  render(
    <StoresContext value={{ uiStore, deviceStore, lakeStore } as never}>
      <FeatureUnavailableSheet onClose={() => undefined} />
    </StoresContext>,
  );
  const shown = (change: object = {}) => {
    act(() => {
      runInAction(() => Object.assign(lakeStore, change));
    });
    const buttons = screen.getAllByRole('button').filter((button) => button.textContent);
    return [screen.getByRole('heading').textContent, ...buttons.map((button) => button.textContent)];
  };

  expect(shown()).toEqual(['Best Areas Not Available', 'See full list of feature availability']);
  const title = 'Best Areas is not currently available for Long Lake.';
  expect(shown({ unavailableFeatureRequestEnabled: true })).toEqual([title, 'ADD MY VOTE!']);
  fireEvent.click(screen.getByText('ADD MY VOTE!'));
  expect(vote).toHaveBeenCalledOnce();
  expect(shown({ unavailableFeatureRequestSubmitting: true })).toEqual([title, 'SENDING...']);
  fireEvent.click(screen.getByText('SENDING...'));
  expect(vote).toHaveBeenCalledOnce();
  expect(shown({ unavailableFeatureRequestState: 'requested' })).toEqual(['Got it! Your request has been recorded.']);
  expect(shown({ unavailableFeatureRequestState: 'alreadyRequested' })).toEqual([title]);
});
