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

// The hub of a career: the next match of the league, the table around the user's club, and how the club
// stands. It owns nothing: all is read from the career's records whenever it is entered.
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

    // What the season is at: the next match, with one of these,
    std::vector<Ref<Object>> regularLeagueContainers, endLeagueContainer; // the star league is the last one
    Ref<Object> playLeaguePlayoffContainer, playStarLeaguePlayoffContainer;
    // or one of these instead.
    Ref<Object> leagueReviewContainer, seasonEndReviewContainer, startSeasonContainer,
        startStarSeasonContainer;
    std::vector<Ref<UILeagueMatchRewardWidget>> leagueRewardsWidget; // what the next matches bring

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

    // What waits: a match against a friend, which has its time, or the first of these that there is, else a
    // friends' tournament that is over, new likes of the stadium, what is being built there, or the last
    // post.
    struct HomeScreenNotificationData {
        NotificationsManager::Notification notification = NotificationsManager::Notification::Count;
        Ref<Object> container;
        RECORD(HomeScreenNotificationData, notification, container)
    };
    std::vector<HomeScreenNotificationData> notifications;
    Ref<Object> friendsLeaguePlayNowContainer, friendsLeagueCompleteContainer, stadiumLikesContainer;
    std::vector<Ref<Button>> friendsButtons;
    Ref<Button> inviteButton;
    Ref<Button> deletionButton; // before all others: where the user can still keep his club
    Ref<UIHomeScreenStadiumWidget> stadiumWidget;
    Ref<UIHomeScreenInboxWidget> inboxWidget;
    Ref<UIHomeScreenStoreButton> storeButton;
    Ref<Button> trainingCompleteButton, scoutingCompleteButton, vipRewardAvailableButton,
        stadiumJobFinishedButton, stadiumCollectionAvailableButton;
    Ref<UIVideoRewardEntry> videoRewardEntry, topRewardEntry; // for an advert: the next prize, the last one
    Ref<Button> legendBundleButton;
    Ref<Label> legendBundleTimerLabel;

    // Whoever comes from a match hears of a superstar's last matches first, and of injuries at the next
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
    void CheckInjured(); // tells once who was injured in a match
    void ShowSeason();
    void ShowTable(const Standings& inStandings);
    void ShowNextMatch(const MatchData& inMatch, const Standings& inStandings);
    void ShowPreviousMatch(const Standings& inStandings);
    void ShowClub();
    void ShowObjectives();
    void ShowFriends();
    void ShowWhatWaits();
    void ShowPastime(bool inIsShown); // while nothing does: the ground, the last post and the store, in turn

    void OnLeagueReviewButton();
    void OnPlayLeagueMatchButton();
    void OnStartSeasonButton();

    // When it was entered
    bool mHasNewLikes = false;
    bool mHasFootballersOnSale = false;
    double mEnterTime = 0;                         // game seconds
    SquadManager::Footballers mInjuredFootballers; // that the user was told of
};
