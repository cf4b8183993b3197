import { windBands } from '@/patterns/strategyQuery';
import { FishingStyle, Season, WaterClarity } from '@/patterns/vocabulary';

export const seasons = Object.values(Season);
export const clarities = Object.values(WaterClarity);
export const styles = [FishingStyle.Shallow, FishingStyle.Offshore];
export const bands = Object.values(windBands);
export const yesOrNo = ['Yes', 'No'];

/** Every choice of one value from each list, as rows with the lists' names as columns. */
export function combine<Lists extends Record<string, readonly unknown[]>>(lists: Lists) {
  let rows: object[] = [{}];
  for (const [column, values] of Object.entries(lists)) {
    rows = rows.flatMap((row) => values.map((value) => ({ ...row, [column]: value })));
  }
  return rows as { [Column in keyof Lists]: Lists[Column][number] }[];
}
