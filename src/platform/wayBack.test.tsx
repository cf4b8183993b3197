/*
 * Mounts two sheets and a question, then presses Escape and records which `onClose` or `onDismiss`
 * ran. It covers the whole path from key event through the back button handler to the ordered list
 * of ways.
 */
import { act, fireEvent, render } from '@testing-library/react';
import { TextInput } from 'react-native';
import { commonColors, darkColors } from '@/theme/palettes';
import { Alert, AlertHost } from './alert';
import { onBackButton } from './backButton';
import { goBack, useWayBack } from './wayBack';

onBackButton(goBack);

function Sheet({ place, onClose }: { place?: number; onClose: () => void }) {
  useWayBack(onClose, place);
  return <TextInput />;
}

test('the Escape key closes a question first, then what is in front, and no page on which one types', () => {
  const closed: string[] = [];
  const closing = (name: string) => () => closed.push(name);
  // Rendered first but with the higher place: it closes before the list only if place outranks
  // mounting order.
  const inFront = <Sheet key="chart" place={2} onClose={closing('chart')} />;
  const view = render(
    <>
      {inFront}
      <Sheet key="list" place={1} onClose={closing('list')} />
    </>,
  );
  render(<AlertHost colors={{ ...commonColors, ...darkColors }} />);
  act(() => Alert.alert('Saved', undefined, undefined, { cancelable: true, onDismiss: closing('question') }));
  const pressEscape = (on: Node = document) => {
    fireEvent.keyDown(on, { key: 'Escape' });
    fireEvent.keyUp(on, { key: 'Escape' });
  };

  pressEscape();
  pressEscape();
  // `onClose` merely records a name, so the chart stays in front until it is unmounted here.
  view.rerender(<Sheet key="list" place={1} onClose={closing('list')} />);
  pressEscape();
  expect(closed).toEqual(['question', 'chart', 'list']);
  pressEscape(view.getByRole('textbox'));
  expect(closed).toHaveLength(3);
});
