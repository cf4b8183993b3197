import { reaction, runInAction } from 'mobx';
import { mapLayers } from '../mapLayers';
import { Basemap } from '../mapVocabulary';
import type { FeatureName } from '../tooltipFeatures';
import type { ToolTipStore } from '../ToolTipStore';
import { membersOf } from './members';
import type { UIStore } from './UIStore';
import { MapSubPanel, Panels } from '../panels';
import { Route } from './vocabulary';

/** A panel has settled after this many milliseconds. */
const OPENING_DELAY = 500;
const CLOSING_DELAY = 300;
/** After the feature tour the screen gets a moment of rest. */
const AFTER_TOUR_DELAY = 800;

type Step = (tooltips: ToolTipStore) => void;

const explainChart: Step = (tooltips) => {
  tooltips.clearNonModalTooltipsForModal('chartModal');
  tooltips.tryAutoInvokeChartModal();
};

/** What explains a panel once it is open. */
const explanations: Partial<Record<Panels, Step>> = {
  [Panels.LAKE_LEVEL_CHART]: explainChart,
  [Panels.CURRENT_FLOW_CHART]: explainChart,
  [Panels.GENERATION_RELEASES]: (tooltips) => {
    tooltips.clearNonModalTooltipsForModal('generationReleasesModal');
    tooltips.tryAutoInvokeGenerationReleases(true);
  },
  [Panels.WEATHER_MODAL]: (tooltips) => {
    tooltips.clearNonModalTooltipsForModal('weatherModal');
    tooltips.tryAutoInvokeWeather(true);
  },
};

/** The sequences that go on, at the lake search, when the panel that they led into closes. */
const interruptedBy: Partial<Record<Panels, FeatureName>> = {
  [Panels.PATTERN_OPTIONS]: 'baitTool',
  [Panels.LAKE_LEVEL_CHART]: 'chartModal',
  [Panels.CURRENT_FLOW_CHART]: 'chartModal',
  [Panels.WEATHER_MODAL]: 'weather',
};

export const tooltipMembers = membersOf<UIStore>()({
  /** Starts the guided tooltips of what opens, and continues those that a panel has interrupted. */
  startTooltipReactions(): void {
    const later = (delay: number, step: Step) => {
      const { toolTipStore } = this;
      if (toolTipStore) setTimeout(() => runInAction(() => step(toolTipStore)), delay);
    };

    /** Nothing starts before it is known what the user has seen. */
    const tabInFront = () => (this.toolTipStore?.isLoaded ? this.activeTab : null);
    const showsReleases = () => tabInFront() === Route.Home && this.hasGenerationSchedules;

    reaction(tabInFront, (tab) => {
      if (tab !== Route.Weather) return;
      later(OPENING_DELAY, (store) => {
        if (this.activeTab === tab) store.tryAutoInvokeWeather(false);
      });
    });

    reaction(
      () => this.activePanel,
      (panel, previous) => {
        const explain = panel && explanations[panel];
        if (explain) {
          later(OPENING_DELAY, (store) => {
            if (this.activePanel === panel) explain(store);
          });
        }
        this.toolTipStore?.clearTooltipsOfClosedSheet();

        const feature = previous && interruptedBy[previous];
        const tooltips = this.toolTipStore;
        if (
          feature &&
          feature !== (panel && interruptedBy[panel]) &&
          tooltips?.isAutoInvokedSequence &&
          tooltips.currentAutoInvokedFeature === feature &&
          !tooltips.nonCoreTooltipsSeen.lakeSearch
        ) {
          later(CLOSING_DELAY, () => tooltips.showNextTooltipInAutoSequence(feature, 0));
        }

        if (previous === Panels.GET_TO_KNOW_ORVEL && panel === null) {
          later(AFTER_TOUR_DELAY, (store) => {
            if (this.activePanel === null && showsReleases()) store.tryAutoInvokeGenerationReleases(false);
          });
        }
      },
    );

    // A layer is explained as soon as nothing lies over it. The tooltips about patterns lead to the best area.
    const shownLayer = () => {
      const { selectedMapLayer: layer } = this.mapStore;
      const hasResults = !mapLayers[layer].isAdvice || this.bestAreaResults !== null;
      const isThere = hasResults && this.selectedBasemap !== Basemap.SatelliteOnly;
      return tabInFront() === Route.Map && !this.isTabCovered && isThere ? layer : null;
    };
    reaction(shownLayer, (layer) => {
      if (!layer) return;
      later(OPENING_DELAY, (tooltips) => {
        if (shownLayer() !== layer) return;
        const feature = mapLayers[layer].tooltips;
        if (feature) tooltips.tryAutoInvokeFeature(feature);
        else if (tooltips.activeTooltipId) tooltips.hideAllVisibleTooltips();
      });
    });

    reaction(
      () => [tabInFront(), this.inflowGenerationSchedules, this.outflowGenerationSchedule],
      () => {
        if (showsReleases()) later(OPENING_DELAY, (tooltips) => tooltips.tryAutoInvokeGenerationReleases(false));
      },
    );

    reaction(
      () => this.activeMapSubPanel,
      (_, previous) => {
        const { isAutoInvokedSequence, currentAutoInvokedFeature } = this.toolTipStore ?? {};
        const isInterrupted =
          currentAutoInvokedFeature === 'tournamentPatterns' || currentAutoInvokedFeature === 'bestAreas';
        if (previous !== MapSubPanel.PatternOptions || !isAutoInvokedSequence || !isInterrupted) return;
        later(CLOSING_DELAY, (tooltips) => {
          const feature = tooltips.currentAutoInvokedFeature;
          if (feature) tooltips.showNextTooltipInAutoSequence(feature, tooltips.currentAutoInvokedTooltipIndex + 1);
        });
      },
    );
  },
});
