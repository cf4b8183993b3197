import { render, screen } from '@testing-library/react';
import { TextInput, View } from 'react-native';
import { useOpeningFocus } from './openingFocus';

interface Props {
  isBesideOthers?: boolean;
  hasField?: boolean;
}
const Sheet = ({ isBesideOthers, hasField }: Props) => (
  <View ref={useOpeningFocus(isBesideOthers)} role="dialog">
    {hasField && <TextInput autoFocus />}
  </View>
);
const page = (layer: string, sheet?: Props) => (
  <>
    <button key={layer} aria-label={`Layers: ${layer}`} />
    {sheet && <Sheet {...sheet} />}
  </>
);

test.each<[string, Props, string]>([
  ['goes into a sheet', {}, '[role=dialog]'],
  ['stays with a field that took it by itself', { hasField: true }, 'input'],
  ['stays with a control that remains in use', { isBesideOthers: true }, 'button'],
])('the focus %s, and is back when the sheet has closed', (_, sheet, holder) => {
  const view = render(page('Waves'));
  const opener = screen.getByRole('button');
  opener.focus();
  // Happy DOM would take every focus for one from the keyboard.
  vi.spyOn(opener, 'matches').mockReturnValue(false);
  view.rerender(page('Waves', sheet));
  expect(document.activeElement).toBe(document.querySelector(holder));
  view.rerender(page('Waves'));
  expect(document.activeElement).toBe(opener);
});

test('the focus goes back to the control that was built anew while the sheet was open', () => {
  const view = render(page('Waves'));
  screen.getByRole('button').focus();
  view.rerender(page('Waves', {}));
  view.rerender(page('Depth'));
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Layers: Depth' }));
});
