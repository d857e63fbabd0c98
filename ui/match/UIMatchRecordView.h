#pragma once

#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchStatistics.h"
#include "platform/base/Colour.h"
#include "platform/scene/Component.h"

class Footballer;
class GridList;
class Image;
class Label;
class Slider;
class Team;
class Toggle;
class UIPlayerData;
class UITeamData;

// A statistic of both clubs.
class UIMatchHistoryScreenStatsEntry : public Component {
public:
    COMPONENT(UIMatchHistoryScreenStatsEntry, Component, matchEventLabel, matchEventHomeCountLabel,
              matchEventAwayCountLabel, homeSlider, awaySlider)
    Required<Label> matchEventLabel, matchEventHomeCountLabel, matchEventAwayCountLabel;
    Ref<Slider> homeSlider, awaySlider;

    void Setup(MatchStat inStat, float inHome, float inAway);
    void SetupColours(const Colour& inHome, const Colour& inAway);
};

// How somebody has played.
class UIMatchHistoryScreenPlayerMatchEntry : public Component {
public:
    COMPONENT(UIMatchHistoryScreenPlayerMatchEntry, Component, playerData, rateLabel, rateBacking)
    Required<UIPlayerData> playerData;
    Ref<Label> rateLabel;
    Ref<Image> rateBacking;

    void Setup(const std::shared_ptr<Footballer>& inFootballer,
               const MatchHistoryEntry::PlayerMatchData& inData);
};

// Who came on, for whom, and when.
class UIMatchHistoryScreenSubstitutesEntry : public Component {
public:
    COMPONENT(UIMatchHistoryScreenSubstitutesEntry, Component, inPlayerName, playerNameLabel, timeStampLabel)
    Required<Label> inPlayerName, playerNameLabel; // the second one went off
    Required<Label> timeStampLabel;

    void Setup(const std::string& inComing, const std::string& inLeaving, float inMinute);
};

// A match of the past: what has happened, how everybody has played, and all figures.
class UIMatchRecordView : public Component {
public:
    CLASS_ENUM(Mode, Overview, PlayerStats, MatchStats)
    using Teams = std::array<std::shared_ptr<Team>, 2>;

    COMPONENT(UIMatchRecordView, Component, homeTeamData, awayTeamData, scoreText, halfTimeScoreLabel,
              penaltiesResultLabel, penaltiesResultContainer, scorersGridList, substitutesGridList,
              teamStatsList, matchStatsList, mainStatsList, statsToDisplay, modeToggles, modeContainers,
              noEventsContainer)
    Required<UITeamData> homeTeamData, awayTeamData;
    Required<Label> scoreText;
    std::vector<Ref<Label>> halfTimeScoreLabel; // home first, like all pairs here
    Ref<Label> penaltiesResultLabel;
    Ref<Object> penaltiesResultContainer;
    std::vector<Ref<GridList>> scorersGridList;     // of UIPostMatchEventEntry: goals, cards, injuries
    std::vector<Ref<GridList>> substitutesGridList; // of UIMatchHistoryScreenSubstitutesEntry
    std::vector<Ref<GridList>> teamStatsList;       // of UIMatchHistoryScreenPlayerMatchEntry
    Required<GridList> matchStatsList;              // of UIMatchHistoryScreenStatsEntry
    Ref<GridList> mainStatsList;                    // the first few of them, below the events
    std::vector<MatchStat> statsToDisplay;
    std::vector<Ref<Toggle>> modeToggles; // by Mode
    std::vector<Ref<Object>> modeContainers;
    Ref<Object> noEventsContainer;

    // The teams are for the footballers' names and looks. Null if unknown: they get a default look then.
    void Show(const MatchHistoryEntry& inEntry, const Teams& inTeams);

protected:
    void Created() override;

private:
    void OnModeChanged(Mode inMode, bool inValue);
    void ShowMainStats(const MatchHistoryEntry& inEntry);
    void ShowStats(const MatchHistoryEntry& inEntry, GridList& ioList, size_t inCount);
    void ShowTeam(const MatchHistoryEntry& inEntry, const std::shared_ptr<Team>& inTeam, int inIndex);
    void ShowEvents(const MatchHistoryEntry& inEntry, const Teams& inTeams, int inIndex);
    void ShowSubstitutes(const MatchHistoryEntry& inEntry, const std::shared_ptr<Team>& inTeam, int inIndex);
};
