import { readdirSync, readFileSync } from 'node:fs';
import { keys } from '@/helpers/tables';
import { tooltipSteps } from './steps';

test('what a tooltip points at has an anchor of its name', () => {
  const views = readdirSync('src/views', { recursive: true, encoding: 'utf8' })
    .filter((file) => /^(?!tooltips).*(?<!\.test)\.tsx?$/.test(file))
    .map((file) => readFileSync(`src/views/${file}`, 'utf8'));
  const anchored = views.filter((text) => /TooltipAnchor|scrubberOf/.test(text)).join('');
  const withoutAnchor = keys(tooltipSteps).filter(
    (id) => !tooltipSteps[id].layer && !new RegExp(`['"]${id}['"]`).test(anchored),
  );
  expect(withoutAnchor).toEqual([]);
});
