#pragma once

#include "career/NotificationsManager.h"
#include "club/SquadManager.h"
#include "ui/framework/UIScreen.h"

class Button;
class Label;
class UIFixtureEntry;
class UIHomeScreenCompetitionsButton;
class UIHomeScreenEventsWidget;
class UIHomeScreenInboxWidget;
class UIHomeScreenMatchPreparationWidget;
class UIHomeScreenSponsorWidget;
class UIHomeScreenStadiumWidget;
class UIHomeScreenStoreButton;
class UILeagueMatchRewardWidget;
class UILeagueTeamEntry;
class UILegendsWidget;
class UIMatchPrizePackWidget;
class UIMatchRewardsWidget;
class UIPacksWidget;
class UIPrizeShotWidget;
class UIRecentForm;
class UITeamData;
class UITeamStatisticWidget;
class UIVideoRewardEntry;
struct LeagueStandingsEntry;
struct MatchData;

// The hub of a career: the next match of the league, the table around the user's club, and the state of the
// club. It stores nothing itself: everything is read from the career's records whenever it is entered.
class HomeScreen : public UIScreen {
public:
    COMPONENT(HomeScreen, UIScreen, teamStatisticsWidgets, teamData, leagueReviewButton,
              seasonEndReviewButton, playLeagueMatchButtons, startSeasonButton, viewLeagueScreenButton,
              leagueTeamEntries, currentFixture, fixtureRoundLabel, fixturePlaceLabel, fixtureForm,
              previousFixture, regularLeagueContainers, endLeagueContainer, playLeaguePlayoffContainer,
              playStarLeaguePlayoffContainer, leagueReviewContainer, seasonEndReviewContainer,
              startSeasonContainer, startStarSeasonContainer, leagueRewardsWidget,
              competitionFeaturesContainers, legendsWidget, packsWidget, prizeShotWidget, sponsorWidget,
              matchPrizePackWidget, matchRewardsWidget, videoRewardEntry, topRewardEntry, legendBundleButton,
              legendBundleTimerLabel, competitionButton, eventsWidget, matchPreparationWidget, notifications,
              friendsLeaguePlayNowContainer, friendsLeagueCompleteContainer, friendsButtons, inviteButton,
              deletionButton, stadiumLikesContainer, stadiumWidget, storeButton, inboxWidget,
              trainingCompleteButton, scoutingCompleteButton, vipRewardAvailableButton,
              stadiumJobFinishedButton, stadiumCollectionAvailableButton)

    std::vector<Ref<UITeamStatisticWidget>> teamStatisticsWidgets; // by TeamStatisticsHelper::Statistic
    Required<UITeamData> teamData;

    Ref<Button> leagueReviewButton, seasonEndReviewButton;
    std::vector<Ref<Button>> playLeagueMatchButtons, startSeasonButton, viewLeagueScreenButton;

    std::vector<Ref<UILeagueTeamEntry>> leagueTeamEntries; // three
    std::vector<Ref<UIFixtureEntry>> currentFixture;
    Ref<Label> fixtureRoundLabel, fixturePlaceLabel;
    std::vector<Ref<UIRecentForm>> fixtureForm; // of the home team, then of the other one
    Ref<UIFixtureEntry> previousFixture;        // the last result

    // The state of the season. Before a match one of these is shown;
    std::vector<Ref<Object>> regularLeagueContainers, endLeagueContainer; // the star league is the last one
    Ref<Object> playLeaguePlayoffContainer, playStarLeaguePlayoffContainer;
    // otherwise one of these.
    Ref<Object> leagueReviewContainer, seasonEndReviewContainer, startSeasonContainer,
        startStarSeasonContainer;
    std::vector<Ref<UILeagueMatchRewardWidget>> leagueRewardsWidget; // the rewards for the next matches

    Ref<UILegendsWidget> legendsWidget;
    Ref<UIPacksWidget> packsWidget;
    Ref<UIPrizeShotWidget> prizeShotWidget;
    Ref<UIHomeScreenSponsorWidget> sponsorWidget;
    Ref<UIMatchPrizePackWidget> matchPrizePackWidget;
    Ref<UIMatchRewardsWidget> matchRewardsWidget;
    Ref<UIHomeScreenCompetitionsButton> competitionButton;
    std::vector<Ref<Object>> competitionFeaturesContainers; // only with online competitions
    Ref<UIHomeScreenEventsWidget> eventsWidget;
    Ref<UIHomeScreenMatchPreparationWidget> matchPreparationWidget;

    // One line about what waits for the user, by priority: a match among friends that is due today, the first
    // of these notifications that applies, a finished friends' tournament, new likes of the stadium. If
    // nothing waits, see ShowPastime.
    struct HomeScreenNotificationData {
        NotificationsManager::Notification notification = NotificationsManager::Notification::Count;
        Ref<Object> container;
        RECORD(HomeScreenNotificationData, notification, container)
    };
    std::vector<HomeScreenNotificationData> notifications;
    Ref<Object> friendsLeaguePlayNowContainer, friendsLeagueCompleteContainer, stadiumLikesContainer;
    std::vector<Ref<Button>> friendsButtons;
    Ref<Button> inviteButton;
    Ref<Button> deletionButton; // shown before all others: lets the user cancel the deletion of the club
    Ref<UIHomeScreenStadiumWidget> stadiumWidget;
    Ref<UIHomeScreenInboxWidget> inboxWidget;
    Ref<UIHomeScreenStoreButton> storeButton;
    Ref<Button> trainingCompleteButton, scoutingCompleteButton, vipRewardAvailableButton,
        stadiumJobFinishedButton, stadiumCollectionAvailableButton;
    Ref<UIVideoRewardEntry> videoRewardEntry, topRewardEntry; // for adverts: the next prize, the last one
    Ref<Button> legendBundleButton;
    Ref<Label> legendBundleTimerLabel;

    // After a match, superstar contracts that are about to end are reported first, and injuries on the next
    // visit.
    static void CheckExpiredContracts();

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;

private:
    static inline bool showExpiredContracts = false;
    using Standings = std::vector<LeagueStandingsEntry>;

    void OnSessionStart();
    void ShowLeftMatch();
    void CheckInjured(); // reports each injury from a match once
    void ShowSeason();
    void ShowTable(const Standings& inStandings);
    void ShowNextMatch(const MatchData& inMatch, const Standings& inStandings);
    void ShowPreviousMatch(const Standings& inStandings);
    void ShowClub();
    void ShowObjectives();
    void ShowFriends();
    void ShowWhatWaits();
    void ShowPastime(bool inIsShown); // while nothing waits: the stadium, the last post or the store in turn

    void OnLeagueReviewButton();
    void OnPlayLeagueMatchButton();
    void OnStartSeasonButton();

    // When it was entered
    bool mHasNewLikes = false;
    bool mHasFootballersOnSale = false;
    double mEnterTime = 0;                         // game seconds
    SquadManager::Footballers mInjuredFootballers; // those already reported to the user
};
