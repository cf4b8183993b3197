/*
 * Builds the sections of pattern options for the selected lake, tells which choice is selected and
 * writes new choices to the UI store. The sections are computed from the lake and its species,
 * while the choices themselves live in the store and not here. Null stands for no particular
 * choice and is labeled "Any" or "Forecast". isSelected and the style rows must agree on what null
 * means for a lake, so both ask knowsSections.
 */
import { makeAutoObservable } from 'mobx';
import type { PatternOptionSet } from '@/patterns/patternOptions';
import { FishingStyle, Season, Species, WaterLevelCategory, WindSpeedCategory } from '@/patterns/vocabulary';
import type { UIStore } from '@/stores/ui/UIStore';
import { HelpPanel } from '@/stores/ui/vocabulary';
import { seasonTextWithRanges } from '../reference/seasonText';

type Field = keyof PatternOptionSet;

interface Row<Value> {
  value: Value;
  text: string;
  isDisabled?: boolean;
}

/** One option with its choices, in order. */
export interface OptionSection<Name extends Field = Field> {
  title: string;
  field: Name;
  /** What explains it. Developers need none. */
  help?: HelpPanel;
  rows: readonly Row<PatternOptionSet[Name]>[];
}

/**
 * The type parameter checks that the rows fit their field. The cast then widens the result, so
 * that sections of different fields fit in one array.
 */
const section = <Name extends Field>(section: OptionSection<Name>) => section as unknown as OptionSection;
/**
 * Takes pairs: rows([true, 'Yes'], [null, 'Forecast']) gives two objects with value and text.
 */
const rows = <Value>(...values: [value: Value, text: string][]) => values.map(([value, text]) => ({ value, text }));
/** Choices whose stored value is also what the user reads. */
const named = <Value extends string>(...values: Value[]) => values.map((value) => ({ value, text: value }));

const { High, Normal, Low } = WaterLevelCategory;
const supportedSpecies = [Species.LargemouthBass, Species.SmallmouthBass, Species.SpottedBass];
const seasons = [Season.PreSpawn, Season.Spawn, Season.PostSpawn, Season.Summer, Season.Fall, Season.Winter];
const isActive = rows([true, 'Active'], [false, 'Disabled']);

/**
 * Built once at load, because these depend on neither the lake nor the store. The effectiveness
 * rows run from 0 to 10, which makes eleven.
 */
const developerSections = [
  section({
    title: 'Wind Speed',
    field: 'wind',
    rows: [
      ...named(WindSpeedCategory.Low, WindSpeedCategory.Medium, WindSpeedCategory.High),
      ...rows([null, 'Forecast']),
    ],
  }),
  section({ title: 'Sunny', field: 'sunny', rows: rows([true, 'Yes'], [false, 'No'], [null, 'Forecast']) }),
  section({
    title: 'Effectiveness',
    field: 'minEffectiveness',
    rows: Array.from({ length: 11 }, (_, value) => ({ value, text: String(value) })),
  }),
  section({ title: 'Lake Characteristics Filter', field: 'isLakeCharacteristicsFilterActive', rows: isActive }),
  section({ title: 'Dynamic Filter', field: 'isDynamicFilterActive', rows: isActive }),
];

/** What an angler sees on the water and the forecast doesn't know. Each choice counts at once. */
export class PatternOptionsContentVM {
  constructor(readonly ui: UIStore) {
    // Getters become computed values. Methods such as isHere and isSelected become auto actions,
    // whose reads are still tracked when a getter or a render calls them.
    makeAutoObservable(this, {}, { autoBind: true, deep: false });
  }

  /**
   * A species that the lake lacks stays in the list as disabled, so the list keeps its length and
   * order.
   */
  get species(): OptionSection {
    return section({
      title: 'Species',
      field: 'species',
      help: HelpPanel.PatternOptionsSpecies,
      rows: supportedSpecies.map((value) => ({ value, text: value, isDisabled: !this.isHere(value) })),
    });
  }
  private isHere(species: Species) {
    return this.ui.speciesForSelectedLake.includes(species);
  }
  /**
   * Null when all supported species are here. If only Largemouth is here, the other two are joined
   * as "Smallmouth Bass and Spotted Bass".
   */
  get notAllSpeciesOnThisLakeText(): string | null {
    const missing = supportedSpecies.filter((species) => !this.isHere(species));
    return missing.length ? `Fennick options not supported for ${missing.join(' and ')} on this lake.` : null;
  }

  /**
   * Computed again when the lake changes: its latitude goes into the season texts, and its section
   * map decides whether the style has an "Any" row. Without a lake the latitude is undefined.
   */
  get sections(): OptionSection[] {
    const { selectedLake } = this.ui;
    const { Shallow, Offshore } = FishingStyle;
    return [
      section({
        title: 'Season',
        field: 'season',
        help: HelpPanel.PatternOptionsSeason,
        rows: seasons.map((value) => ({ value, text: seasonTextWithRanges(value, selectedLake?.location.latitude) })),
      }),
      section({
        title: 'Fishing Style',
        field: 'style',
        help: HelpPanel.PatternOptionsFishingStyle,
        rows: [...named(Shallow, Offshore), ...(this.knowsSections ? rows([null, 'Any']) : [])],
      }),
      section({
        title: 'Wind Protected Area',
        field: 'windProtected',
        help: HelpPanel.PatternOptionsWindProtectedArea,
        rows: rows([true, 'Wind Protected'], [false, 'Wind Blown']),
      }),
      section({
        title: 'Aquatic Vegetation',
        field: 'vegetation',
        help: HelpPanel.PatternOptionsAquaVegetation,
        rows: rows([true, 'Aquatic Vegetation'], [false, 'No Aquatic Vegetation']),
      }),
      this.species,
      section({
        title: 'Lake Level',
        field: 'lakeLevel',
        help: HelpPanel.PatternOptionsLakeLevel,
        rows: [...named(High, Normal, Low), ...rows([null, 'Any'])],
      }),
    ];
  }
  get developerSections(): OptionSection[] {
    return this.ui.isDeveloperModeEnabled ? developerSections : [];
  }

  /** Elsewhere no style means the shallows. */
  private get knowsSections() {
    // No lake counts as a lake without sections.
    return this.ui.selectedLake?.hasSectionOfLakeMap ?? false;
  }
  isSelected(field: Field, value: unknown): boolean {
    // Undefined becomes null, to match the rows whose value is null. False and 0 pass through ??,
    // so "Wind Blown" isn't mistaken for no choice.
    const chosen = this.ui.patternOptions[field] ?? null;
    // On a lake without sections an unset style compares as Shallow, so that row is selected
    // although the store holds nothing. With sections it stays null and "Any" is selected.
    return (field === 'style' && chosen === null && !this.knowsSections ? FishingStyle.Shallow : chosen) === value;
  }

  select<Name extends Field>(field: Name, value: PatternOptionSet[Name]) {
    // Also what is selected already: picked by hand, the calendar's season or a stand-in for the species stays.
    const { season, ...others } = { ...this.ui.patternOptions, [field]: value };
    // patternOptions always shows some season here, so only chosenOptions can tell whether the
    // user picked it.
    const isSeasonPicked = field === 'season' || this.ui.chosenOptions.season !== undefined;
    // A season from the calendar is left out of the update. If a species is picked in December,
    // Winter isn't saved, and in July the calendar can supply Summer.
    this.ui.updatePatternOptions(isSeasonPicked ? { season, ...others } : others);
  }
}
