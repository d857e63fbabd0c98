#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;
class UITeamData;
struct MatchHistoryEntry;

// A match of the past in a list, with the ways to its figures and to its replay.
class UIMatchHistoryScreenMatchEntry : public Component {
public:
    COMPONENT(UIMatchHistoryScreenMatchEntry, Component, teamScoreLabel, penaltiesResultLabel, teamData,
              dateLabel, watchMatchbutton, viewMatchStatsButton, forfeitContainer)
    Required<Label> teamScoreLabel;
    Ref<Label> penaltiesResultLabel;       // hidden if there were none
    std::vector<Ref<UITeamData>> teamData; // home first
    Ref<Label> dateLabel;
    Ref<Button> watchMatchbutton; // hidden where nothing was saved, or by a version that played otherwise
    Ref<Button> viewMatchStatsButton;
    Ref<Object> forfeitContainer;

    void Setup(std::shared_ptr<const MatchHistoryEntry> inEntry);

protected:
    void Created() override;

private:
    void OnWatchMatchButton();
    void OnViewMatchStatsButton();

    std::shared_ptr<const MatchHistoryEntry> mCurrentMatchEntry;
};

// The last matches that were played on this device, the newest first.
class MatchHistoryScreen : public UIScreen {
public:
    COMPONENT(MatchHistoryScreen, UIScreen, matches, emptyContainer)
    Required<GridList> matches; // of UIMatchHistoryScreenMatchEntry
    Ref<Object> emptyContainer;

    void OnEnter() override;
};

// On a button that leads there.
class UIMatchHistoryButton : public Component {
public:
    COMPONENT(UIMatchHistoryButton, Component)

protected:
    void Created() override;
};
