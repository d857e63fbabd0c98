#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;
class UITeamData;
struct MatchHistoryEntry;

// A past match in the list, with buttons for its figures and its replay.
class UIMatchHistoryScreenMatchEntry : public Component {
public:
    COMPONENT(UIMatchHistoryScreenMatchEntry, Component, teamScoreLabel, penaltiesResultLabel, teamData,
              dateLabel, watchMatchbutton, viewMatchStatsButton, forfeitContainer)
    Required<Label> teamScoreLabel;
    Ref<Label> penaltiesResultLabel;       // hidden without a shoot-out
    std::vector<Ref<UITeamData>> teamData; // home first
    Ref<Label> dateLabel;
    Ref<Button> watchMatchbutton; // hidden without a replay, after a forfeit, and once it proves too old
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

// Makes a button open that screen.
class UIMatchHistoryButton : public Component {
public:
    COMPONENT(UIMatchHistoryButton, Component)

protected:
    void Created() override;
};
