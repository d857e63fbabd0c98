#pragma once

#include "ui/framework/UIBase.h"

#include <vector>

class GridList;
class Image;
class Label;
class Slider;
class UIMatchBarsWidget;
class UIShotPositioningWidget;
class UIStatsRowEntry;

// Statistics that are always in sight, as after the final whistle. A scene has as many as it has room for.
class UIMatchScreenStatsWidget : public UIBase {
public:
    COMPONENT(UIMatchScreenStatsWidget, UIBase, statsRowEntry, matchBarsWidget, teamAColorBackings,
              teamBColorBackings, possessionLabels, possessionSlider, shotPositioningWidgets,
              shotPositioningList)
    std::vector<Ref<UIStatsRowEntry>> statsRowEntry;
    Ref<UIMatchBarsWidget> matchBarsWidget;
    std::vector<Ref<Image>> teamAColorBackings, teamBColorBackings;
    std::vector<Ref<Label>> possessionLabels; // home and away
    Ref<Slider> possessionSlider;
    std::vector<Ref<UIShotPositioningWidget>> shotPositioningWidgets; // home and away
    Ref<GridList> shotPositioningList; // of images, on a pitch drawn in perspective

    void OnEnter() override;
    void OnUpdate() override;

private:
    float mTime = -1; // of the match, at the last update
};
