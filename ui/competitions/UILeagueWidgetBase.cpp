/*
 * Runs the card of one competition, from entering it to collecting its prizes. Setup fetches the
 * competition's data, SetCompetitionStatus derives a single state from it, and SetState shows the
 * containers of that state and fills them. The methods share mCompetitionData, which can be null
 * while the user has no part in the competition, so those that use it unchecked rely on the state
 * having been chosen from it. The buttons' handlers pass requests to the league manager or open
 * other screens, and after a claim the card is set up again from fresh data.
 */
#include "ui/competitions/UILeagueWidgetBase.h"

#include "app/FrontendState.h"
#include "app/PostCompetitionMatchState.h"
#include "backend/AppNotifications.h"
#include "backend/LeaderboardManager.h"
#include "backend/TimeManager.h"
#include "backend/contract/FootballerFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/RoundText.h"
#include "data/CompetitionsDesignData.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "economy/FinancesManager.h"
#include "economy/StoreManager.h"
#include "economy/StoreUserData.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Clock.h"
#include "ui/competitions/CompetitionScreen.h"
#include "ui/competitions/CupScreen.h"
#include "ui/competitions/FixtureScreen.h"
#include "ui/competitions/GroupStageScreen.h"
#include "ui/competitions/TournamentResultsScreen.h"
#include "ui/competitions/UICompetitionPrizeEntry.h"
#include "ui/competitions/UICompetitionPrizesDialogBox.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIFixtureEntry.h"
#include "ui/competitions/leaderboards/UILeaderBoardEntry.h"
#include "ui/dialogs/NotificationDialogs.h"
#include "ui/economy/PackRevealScreen.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/economy/UIVipDialogBox.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeagueWidgetBase)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;
using enum CompetitionsDatabase::Competition;

namespace {

LeagueManager& GetManager() { return *Game::instance->leagueManager; }

}

// The listeners are attached once, while Setup can run many times. Handlers that depend on the
// competition read it at the click, not here.
void UILeagueWidgetBase::Created() {
    GameUtility::AddOnClickListener(playButton, [this] { OnPlayButton(); });
    GameUtility::AddOnClickListener(viewDrawButtons, [this] { OnViewDrawButton(); });
    GameUtility::AddOnClickListener(viewPrizesButtons, [this] { OnViewPrizeButton(); });
    GameUtility::AddOnClickListener(revealResultsButton, [this] { OnRevealResultsButton(); });
    GameUtility::AddOnClickListener(collectEntryRewardButton, [this] { OnCollectEntryRewardButton(); });
    GameUtility::AddOnClickListener(collectRewardsButton, [this] { OnCollectCompetitionRewardButton(); });
    GameUtility::AddOnClickListener(notifyMeButton, [] {
        App::instance->notifications->SetNotificationEnabled(
            true, AppNotifications::NotificationEnableSource::CompetitionScreen);
        UIManager::instance->RefreshCurrentScreen(true);
    });
    GameUtility::AddOnClickListener(VIPMoreInfoButton, [] {
        UIVipDialogBox::Open([] { UIManager::instance->RefreshCurrentScreen(true); });
    });
}

// Can be called again at any time to show the card anew, as happens after a claim. The competition
// has to be chosen before, since each step below depends on it.
void UILeagueWidgetBase::Setup() {
    // The start of a refresh just switches the card to its loading state; new data is read by the
    // next Setup. Events of other competitions are ignored.
    mOnRefresh = GetManager().OnCompetitionRefreshCallback.Listen([this](Competition refreshed) {
        if (refreshed == competition) SetState(State::LoadingNewData);
    });
    // Fetched before ShowQualification and SetCompetitionStatus, which both read it.
    mCompetitionData = GetManager().GetCompetition(competition);
    competitionsData->Setup(competition);
    ShowQualification();
    // The same condition locks the enter button in SetupEntryFee, so the notice and the button
    // agree.
    SetActive(VIPDisableContainers,
              competition == VIPLeague && !Game::instance->storeManager->GetUserData().isVIPpassActive);
    SetActive(notifyMeContainer, !App::instance->notifications->IsEnabled());
    ShowPrizes();
    SetCompetitionStatus();
}

// The month's best by reputation play in the next elite league. Once the month is over, that is settled.
void UILeagueWidgetBase::ShowQualification() {
    constexpr int32_t placeText = 10022208, amongBestText = 10011013, isInText = 10029100;
    if (competition != EliteLeague) return; // the others are open to everybody
    // Positions count from 0. If there were 100 qualifying places, position 99 would be the last
    // to qualify, and the label would call it the 100th.
    const auto& own = Game::instance->leaderboardManager->tables.playerReputationEntry;
    bool isAmongBest = own && own->position < UILeaderBoardEntry::GetQualifyingPlaces();
    // True from the moment the user has a place in a league until that league starts. After the
    // start the card goes back to the current ranking, which is about the league after it. A
    // settled place wins over the ranking: the text then says that the user is in, and their rank
    // is hidden.
    bool isIn = !OnlyWatches() && mCompetitionData &&
                DateTime(mCompetitionData->startTimeUTC) > TimeManager::UTCNow();
    SetActive(qualifyingContainer, isIn || isAmongBest);
    SetTextOptional(qualifyingContainer, Localisation::Localise(isIn ? isInText : amongBestText));
    SetActive(notQualifyingContainer, !isIn && !isAmongBest);
    SetActive(currentQualificationLabel, !isIn && own.has_value());
    if (!own) return;
    SetTextOptional(
        currentQualificationLabel,
        Localisation::Localise(placeText, {.stringValue1 = GameUtility::FormatPosition(own->position + 1)}));
}

// The card's state

bool UILeagueWidgetBase::OnlyWatches() const {
    // Without an elite league of their own, the user can follow the matches but has none to play.
    // Callers treat this like missing data, even if mCompetitionData is set.
    return competition == EliteLeague && !GetManager().GetLeagueData()->eliteLeagueData;
}

void UILeagueWidgetBase::SetCompetitionStatus() {
    constexpr int32_t notTakingPartText = 10001453, knockoutText = 10001341, groupsText = 10001342;
    const auto& refreshed = GetManager().competitionsBeingRefreshed;
    // Tested first, because data that is being replaced shouldn't decide the state.
    if (std::ranges::find(refreshed, competition) != refreshed.end()) return SetState(State::LoadingNewData);
    // Nothing to play or collect here, so the card offers entry and counts down to the next start.
    // For the elite league that is the start for those who qualify.
    if (!mCompetitionData || !mCompetitionData->IsSetup() || OnlyWatches()) {
        SetActive(containersForWhenNotKnockout, true);
        SetActive(containersForWhenKnockout, false);
        SetTextOptional(knockedOutRoundLabel, Localisation::Localise(notTakingPartText));
        SetTextOptional(competitionsData->currentRoundLabels,
                        Localisation::Localise(competition == Cup ? knockoutText : groupsText));
        SetState(State::PreTournament);
        return CountDown(OnlyWatches() ? UILeaderBoardEntry::GetTimeToQualifiedStart()
                                       : CompetitionDataBase::GetTimeToNewCompetitionInstance(competition),
                         nextCupTimer);
    }
    const CompetitionDataBase& data = *mCompetitionData;
    const MatchData* next = data.GetNextPlayerMatchData();
    const MatchData* unseen = data.GetUnseenMatchResults().match;
    bool isOut = data.IsFinishedForPlayer();
    // The order of these tests is the priority. Unclaimed prizes come before an unseen result, and
    // an unseen result before the outcome or the next fixture, so that neither of those gives the
    // result away. A user who is out and has claimed everything falls through to the outcome.
    if (isOut && !data.hasClaimedRewards) {
        SetState(State::ClaimRewards);
    } else if (unseen) {
        SetTextOptional(revealRoundLabel, GetRoundText(data, *unseen));
        SetState(State::ResultsAvailable);
    } else if (isOut || data.IsFinished()) {
        ShowOutcome(data.GetClassification() == CompetitionsDatabase::Classification::Champion);
    } else if (next) {
        ShowFixture(*next);
    }
    // While the user is still playing, the timer runs to the end of their next match, not to its
    // start. Someone who is out of the elite league has no such match to wait for and sees the
    // time to the next qualified start instead.
    CountDown(isOut && competition == EliteLeague ? UILeaderBoardEntry::GetTimeToQualifiedStart()
                                                  : data.GetTimeSpanToMatchEnd(next),
              nextCupTimer);
}

// A champion gets the containers for users who weren't knocked out, anyone else the other set. The
// state is the one from before a tournament, so the options for entering appear together with the
// outcome.
void UILeagueWidgetBase::ShowOutcome(bool inIsChampion) {
    const CompetitionDataBase& data = *mCompetitionData;
    SetActive(containersForWhenKnockout, !inIsChampion);
    SetActive(containersForWhenNotKnockout, inIsChampion);
    std::string round = GetClassificationText(data.GetClassification(), data.GetMaxRoundNumber());
    SetTextOptional(knockedOutRoundLabel, round);
    SetTextOptional(competitionsData->currentRoundLabels, round);
    SetState(State::PreTournament);
}

void UILeagueWidgetBase::ShowFixture(const MatchData& inNext) {
    const CompetitionDataBase& data = *mCompetitionData;
    SetActive(containersForWhenNotKnockout, true);
    SetActive(containersForWhenKnockout, false);
    SetTextOptional(competitionsData->currentRoundLabels, GetRoundText(data, inNext));
    // After the groups a fixture counts as begun even if its r is 0, which would otherwise look
    // like a competition that hasn't started.
    bool isGroupDone = data.HasGroupStage() && !data.IsPlayerInGroupStage();
    // The career's cup needs no entry, so even its first round is shown a day ahead, like any other round.
    bool hasBegun = competition == Cup || inNext.r != 0 || isGroupDone || data.IsNextFixtureToday();
    // Filled before the state is chosen, so the fixture is ready in both. An opening match of the
    // Champions Cup that is due tomorrow gives PreTournament; once it's due today, or r is above
    // 0, the state is Fixture.
    nextFixture->Setup(&inNext, {}, competition);
    SetState(hasBegun ? State::Fixture : State::PreTournament);
}

// Each state's number is the index of its container. The containers for the time before a
// competition are a second level: they are hidden here for every state, and SetPreCompetitionState
// brings one back. Without that, one could stay visible after the card has moved on to a fixture.
void UILeagueWidgetBase::SetState(State inState) {
    mState = inState;
    SetActive(stateContainers, true, Number(inState));
    SetActive(preCompetitionStateContainers, false);
    SetActive(followContainer,
              inState == State::PreTournament && mCompetitionData && mCompetitionData->IsSetup());
    switch (inState) {
    case State::PreTournament:
        return SetPreCompetitionState();
    case State::Fixture:
        return ShowPlayWindow();
    case State::ResultsAvailable: {
        // Shows who played, but not the result.
        MatchData match = *mCompetitionData->GetUnseenMatchResults().match;
        // The match is a copy, so clearing this leaves the competition's own match intact for the
        // reveal. Reading it needs an unseen match to exist, which SetCompetitionStatus has
        // checked before it chooses this state.
        match.h = nullptr;
        return matchResultsFixture->Setup(&match, {}, competition);
    }
    case State::ClaimRewards:
        return ShowRewards();
    default:
        return;
    }
}

// Before the first match

PreCompetitionState UILeagueWidgetBase::GetPreCompetitionState(Competition inCompetition) {
    // Count stands for "no such state" and makes the caller show none of the containers. The elite
    // league has no stored state and is given as not entered, as is the Super League Cup while it
    // has no user data.
    const NextCompetitionStates& next = *GetManager().GetLeagueData()->nextCompetitionStates;
    switch (inCompetition) {
    case Cup: // the tutorial leads to the first one
        return GetManager().GetLeagueData()->careerCupData ? PreCompetitionState::Entered
                                                           : PreCompetitionState::Count;
    case SuperCup:
        return next.superCupState;
    case ChampionsCup:
        return next.championsCupState;
    case VIPLeague:
        return next.vipLeagueState;
    case EliteLeague:
        return PreCompetitionState::NotEntered;
    case SuperLeagueCup: {
        const SuperLeagueCupUserData* data = GetManager().GetSuperLeagueCupUserData();
        return data ? data->preCompetitionState : PreCompetitionState::NotEntered;
    }
    default:
        return PreCompetitionState::Count;
    }
}

void UILeagueWidgetBase::SetPreCompetitionState() {
    PreCompetitionState state = GetPreCompetitionState(competition);
    // SetState has already hidden the containers, so leaving here shows none of them and doesn't
    // touch the enter button.
    if (state == PreCompetitionState::Count) return;
    SetActive(preCompetitionStateContainers, true, Number(state));
    SetupEntryFee();
}

void UILeagueWidgetBase::SetupEntryFee() {
    constexpr int32_t enterText = 10001451;
    const auto* entry = Databases::Get().competitionsDatabase->GetCompetitionEntry(Number(competition));
    if (!entry || !enterCompetitionButton) return;
    UIFinancesButton::Price price;
    // Fees of several types end up in one price on one button: Money "500" and Influence "20" set
    // money to 500 and influence to 20. The amounts are stored as text and have to be whole
    // numbers, as std::stoi throws if it finds no number. Types not named here add nothing to the
    // price.
    for (const auto& fee : entry->entryFee) {
        int32_t amount = std::stoi(fee.itemString);
        if (fee.itemType == CompetitionsDatabase::ItemType::SuperLeagueCupTicket) price.tickets = amount;
        if (fee.itemType == CompetitionsDatabase::ItemType::Influence) price.influence = amount;
        if (fee.itemType == CompetitionsDatabase::ItemType::Money) price.money = amount;
    }
    SetActive(entryFeeContainers, !entry->entryFee.empty());
    enterCompetitionButton->Setup(Localisation::Localise(enterText), price, [this] { OnEnterCompetition(); });
    bool needsPass = competition == VIPLeague && !Game::instance->storeManager->GetUserData().isVIPpassActive;
    // Without the pass the button stays visible with its price but can't be pressed.
    enterCompetitionButton->SetInteractable(!needsPass);

    std::string pack = entry->GetEntryPack();
    // The reward for entering is optional; without a pack its container and picture are hidden,
    // and the text needs no update.
    SetActive(entryRewardContainer, !pack.empty());
    SetActive(entryRewardSprite, !pack.empty());
    if (pack.empty()) return;
    SetTextOptional(entryRewardText, GameUtility::GetFootballerPackName(pack));
    GameUtility::SetSpriteOptional(entryRewardSprite, GameUtility::GetFootballerPackSprite(pack));
}

// The next match

void UILeagueWidgetBase::SetPlayStatus(PlayStatus inStatus) {
    // The status picks the container and also unlocks the button, which works in the Now status
    // alone. An open window with an unknown opponent therefore still can't be played.
    mPlayStatus = inStatus;
    SetActive(playContainers, true, Number(inStatus));
    GameUtility::SetInteractable(playButton, inStatus == PlayStatus::Now);
}

void UILeagueWidgetBase::ShowPlayWindow() {
    constexpr int32_t playLiveText = 10001392, playText = 10001420;
    constexpr int32_t todayText = 10001408, tomorrowText = 10001409, minutesText = 10001463;
    const CompetitionDataBase& data = *mCompetitionData;
    const MatchData* next = data.GetNextPlayerMatchData();
    std::string opponent = next ? next->GetOpponentID(data.playerID) : ""; // empty until the draw
    // Whether a match is live depends on the opponent, so the question isn't asked before the draw
    // and the plain text is used.
    bool isLive = !opponent.empty() &&
                  NetworkManager::IsPlayedLive(NetworkManager::GetNetworkMatchType(competition), opponent);
    SetTextOptional(playButtonLabels, Localisation::Localise(isLive ? playLiveText : playText));
    TimeSpan toStart = data.GetTimeSpanToMatchStart(next);
    // The window is open when the fixture is due today and its start has passed; the label then
    // counts down to the end. In the other cases it counts down to the start, and the Tomorrow
    // status covers a start later today too.
    if (data.IsNextFixtureToday() && toStart <= TimeSpan()) {
        SetPlayStatus(opponent.empty() ? PlayStatus::UnkownOpponent : PlayStatus::Now);
        return CountDown(data.GetTimeSpanToMatchEnd(next), timeToNextMatchLabel);
    }
    SetPlayStatus(PlayStatus::Tomorrow);
    DateTime now = Clock::DeviceUtcNow() + Clock::DeviceOffsetFromUtc(); // in the user's time zone
    constexpr TimeSpan clockError = TimeSpan::Seconds(60); // what opens at midnight is tomorrow's
    bool isByTheDay = PlayFabInterfaces::CompetitionsDesignData::Instance().matchPlayWindowInDays == 1;
    // At 10:00 with 13 h 59 min 30 s to go, the start falls on 23:59:30. The extra minute moves it
    // to 00:00:30, so the text says tomorrow. With 5 hours to go it stays on the same date and
    // says today. If the window isn't exactly one day long, the minutes are given instead.
    int32_t text = !isByTheDay                                         ? minutesText
                   : (now + toStart + clockError).Date() == now.Date() ? todayText
                                                                       : tomorrowText;
    // Fractions are dropped: 90 seconds count as 1 minute.
    auto minutes = static_cast<int32_t>(toStart.TotalMinutes());
    SetTextOptional(tomorrowLabel, Localisation::Localise(text, {.intValue1 = minutes}));
    CountDown(toStart, timeToNextMatchLabel);
}

void UILeagueWidgetBase::CountDown(TimeSpan inTime, const Ref<Label>& inLabel) {
    if (!inLabel) return;
    auto getText = GameUtility::GetShortTimeSpanString;
    // The label's parent is switched, so whatever surrounds the time goes with it. Zero or
    // negative time hides it and starts no timer.
    inLabel->GetObject().Parent()->SetActive(inTime > TimeSpan());
    if (inTime <= TimeSpan()) return;
    // Captures nothing, because the card, the hub or the game may be gone when the time runs out.
    // The hub is looked up at that moment and told only if it's there.
    auto refresh = [] {
        auto* hub = UIManager::instance ? UIManager::instance->GetScreen<CompetitionScreen>() : nullptr;
        if (Game::IsActive() && hub) hub->OnCountdownEnd();
    };
    GameUtility::AutoUpdateTimer(inTime, refresh, getText, {inLabel});
}

// Prizes

void UILeagueWidgetBase::ShowRewards() {
    using enum CompetitionsDatabase::Classification;
    constexpr int32_t outText = 10001462;
    constexpr std::pair<CompetitionsDatabase::Classification, int32_t> texts[] = {{Champion, 10001457},
                                                                                  {Round1, 10001458},
                                                                                  {Round2, 10001459},
                                                                                  {Round3, 10001460},
                                                                                  {GroupStage, 10001461}};
    const CompetitionDataBase& data = *mCompetitionData;
    auto place = data.GetClassification();
    // Five classifications have a sentence of their own. For the others, the general text is
    // followed by the name of the round of the user's last match, so that match has to exist.
    auto text = std::ranges::find(texts, place, [](const auto& row) { return row.first; });
    SetTextOptional(knockedOutText,
                    text != std::end(texts)
                        ? Localisation::Localise(text->second)
                        : Localisation::Localise(outText) + " " +
                              GetRoundText(data.GetPreviousPlayerMatch()->r, data.GetMaxRoundNumber()));
    SetTextOptional(competitionsData->currentRoundLabels, ""); // said below
    if (!rewardsGrid) return;
    // Entries of an earlier call are hidden first and then reused, so a competition without prizes
    // leaves an empty grid and not the old contents.
    rewardsGrid->HideAllEntries();
    const auto* entry = Databases::Get().competitionsDatabase->GetCompetitionEntry(competition);
    if (!entry) return;
    for (const auto& item : entry->GetReward(place).GetSortedData()) {
        auto* shown = rewardsGrid->GetOrCreateNextItem<UICompetitionsRewardsEntry>();
        shown->Setup(item.itemType, item.itemString);
        // The places of money and influence are remembered for OnCollectCompetitionRewardButton,
        // which lets the particles start there.
        if (item.itemType == CompetitionsDatabase::ItemType::Money)
            mMoneyReward = Rectangle::Of(shown->GetObject());
        if (item.itemType == CompetitionsDatabase::ItemType::Influence)
            mInfluenceReward = Rectangle::Of(shown->GetObject());
    }
}

void UILeagueWidgetBase::ShowPrizes() {
    if (!prizeGrid) return;
    prizeGrid->HideAllEntries();
    const auto* entry = Databases::Get().competitionsDatabase->GetCompetitionEntry(competition);
    if (!entry) return;
    // Taken from the whole list, since a single prize can't tell how many rounds there are.
    int32_t maxRound = GetMaxRound(entry->rewards);
    for (const auto& reward : entry->rewards)
        prizeGrid->GetOrCreateNextItem<UICompetitionPrizeEntry>()->Setup(reward, maxRound);
}

// The user's requests

void UILeagueWidgetBase::OnEnterCompetition() {
    // Entering waits for the callback of the dialog. It takes a copy of the competition and not
    // the card, so it still works if the card is gone by then.
    UIPushNotificationsDialogBox::AskFirst(competition, [kind = competition] {
        GetManager().EnterCompetition(kind, [] { UIManager::instance->RefreshCurrentScreen(true); });
    });
}

void UILeagueWidgetBase::OnPlayButton() {
    // Set before the fixture screen opens, so the screen and what follows already work with the
    // right kind of match.
    App::instance->networkManager->SetMatchType(NetworkManager::GetNetworkMatchType(competition));
    UIManager::instance->ChangeScreen<FixtureScreen>(
        true, [kind = competition](FixtureScreen& screen) { screen.SetupCompetition(kind); });
}

void UILeagueWidgetBase::OnViewDrawButton() {
    if (!mCompetitionData) return;
    auto setup = [kind = competition](auto& screen) { screen.SetupCompetition(kind); };
    // While the groups are still being played, they are shown also to users who aren't in one.
    auto matches = GetManager().GetCompetitionSharedData(competition);
    // The group screen needs shared match data and a player who hasn't left the groups. In the
    // other cases, including missing data, the cup screen opens. The one generic lambda sets up
    // either screen.
    if (matches && !matches->HasLeftGroup(mCompetitionData->playerID))
        UIManager::instance->ChangeScreen<GroupStageScreen>(true, setup);
    else
        UIManager::instance->ChangeScreen<CupScreen>(true, setup);
}

void UILeagueWidgetBase::OnViewPrizeButton() { UICompetitionPrizesDialogBox::Show(competition); }

// Goes through the same screens as after a match, and then back to here.
void UILeagueWidgetBase::OnRevealResultsButton() {
    // Both states get their data before the change of state, which comes last: one learns which
    // competition to show, the other where to go afterwards.
    GameStateManager& states = *Game::instance->gameStateManager;
    states.GetState<FrontendState>()->SetNextScreen(UIManager::Screen::CompetitionScreen);
    App::instance->networkManager->SetMatchType(NetworkManager::GetNetworkMatchType(competition));
    states.GetState<PostCompetitionMatchState>()->Setup({}, competition);
    states.ChangeState(GameState::State::PostMatchCompetitionState);
}

// If the squad is full, the user first has to make room in the pack's dialog.
void UILeagueWidgetBase::OnCollectEntryRewardButton() {
    const auto* entry = Databases::Get().competitionsDatabase->GetCompetitionEntry(Number(competition));
    std::string pack = entry ? entry->GetEntryPack() : "";
    if (pack.empty()) return;
    if (BaseGameManager::GetTeam().squadManager.IsSquadFull()) {
        auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>();
        // The dialog's action runs this method from the start again, so the squad is checked once
        // more and the dialog returns if it's still full. The card and the dialog are tested
        // first, as either may have disappeared in the meantime.
        return dialog->Show(pack, 1,
                            [self = Ref(*this), dialog = Ref(*dialog)] {
                                if (dialog) dialog->Hide();
                                if (self) self->OnCollectEntryRewardButton();
                            },
                            {});
    }
    // The card is set up again even if the result holds no pack. The pack's name and the result
    // are copied into the next lambda, so the reveal opens even when the card no longer exists.
    GetManager().ClaimEntryReward(competition, [self = Ref(*this), pack](const auto& result) {
        if (self) self->Setup();
        if (result->packResult.empty()) return;
        UIManager::instance->ChangeScreen<PackRevealScreen>(
            true, [=](PackRevealScreen& screen) { screen.AddFootballerPackReveal(pack, result); });
    });
}

namespace {

// The hub's top bar is updated with the card, since a claim can change what both show. Without an
// open hub just the card changes.
void ShowAnew(UILeagueWidgetBase& inCard) {
    inCard.Setup();
    if (auto* hub = UIManager::instance->GetScreen<CompetitionScreen>()) hub->UpdateTogglesTopBar();
}

// The next Elite League may already be running when the prizes of the last one are collected. Its matches
// arrive a moment later.
Routine ShowNextEliteLeague(UILeagueWidgetBase& inCard) {
    auto isOnItsWay = [] {
        const auto& next = GetManager().GetLeagueData()->eliteLeagueData;
        return next && !next->isReady;
    };
    // Looks again in each frame and stops when the matches are ready or there is no next league.
    // In that second case the loop doesn't run at all and the card is shown anew at once.
    while (isOnItsWay())
        co_await NextFrame();
    ShowAnew(inCard);
}

}

// Money and influence fly from where they are shown.
void UILeagueWidgetBase::OnCollectCompetitionRewardButton() {
    // A champion is sent to the results screen, and nothing is claimed here. The others claim on
    // the card itself.
    if (mCompetitionData->GetClassification() == CompetitionsDatabase::Classification::Champion)
        return UIManager::instance->ChangeScreen<TournamentResultsScreen>(
            true, [kind = competition](TournamentResultsScreen& screen) { screen.SetupCompetition(kind); });
    // The starting points are handed over before the claim, so they are in place when the money
    // and influence arrive.
    Game::instance->financesManager->SetParticleTranforms(mMoneyReward, {}, mInfluenceReward);
    GetManager().ClaimCompetitionRewards(competition, [self = Ref(*this)] {
        if (!self) return;
        ShowAnew(*self);
        // The card has just been shown with what is known now; the routine shows it a second time
        // once the next league's matches are there. It runs on the card, whose existence was
        // checked above.
        if (self->competition == EliteLeague) self->StartRoutine(ShowNextEliteLeague(*self));
    });
}
