/*
 * Runs the main screen of an event: joining, buying back in, playing, claiming prizes and
 * unlocking premium items. The screen keeps only the run's ID and looks the run up whenever it
 * needs it. OnEnter picks a run and hands it to ShowRun, which fills the shared parts, sets the
 * state, and then lists either the matches or a preview of the prizes. Button handlers send
 * requests to the events manager, whose callbacks refresh the screen, so that the new data passes
 * through the same path. OnUpdate keeps the countdown going and reacts when the event starts or
 * ends.
 */
#include "ui/competitions/events/EventsScreen.h"

#include "backend/AppNotifications.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/EventsManager.h"
#include "data/MonthDay.h"
#include "data/TimeFormat.h"
#include "net/online/NetworkManager.h"
#include "platform/ui/Animator.h"
#include "ui/competitions/events/EventLook.h"
#include "ui/competitions/events/EventsResultsScreen.h"
#include "ui/competitions/events/FindingPlayersScreen.h"
#include "ui/competitions/events/UIEventsScreenMatchEntry.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/economy/UIVipDialogBox.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/ScrollToBehaviourVAV.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"
#include "ui/transfers/SuperstarsContractScreen.h"
#include <algorithm>

COMPONENT_TYPE(EventsScreen)

using Screen = UIManager::Screen;

namespace {

constexpr int32_t joinText = 10012013, buyBackText = 10012012, wonText = 10012002, endsText = 10012003,
                  startsText = 10012004, playText = 10012014, datesText = 10012018;

EventsManager& Events() { return *Game::instance->eventsManager; }

// Fills only the field that belongs to the cost's type: an HC cost of 50 gives influence 50 and
// leaves money at its default. Any other type leaves both at their defaults.
UIFinancesButton::Price GetPrice(const RewardItemData& inCost) {
    UIFinancesButton::Price price;
    if (inCost.itemType == RewardItemType::SC) price.money = inCost.amount;
    if (inCost.itemType == RewardItemType::HC) price.influence = inCost.amount;
    return price;
}

// Returns the refresh as a callback instead of doing it, for requests and dialogs that finish
// later.
auto Refresh() {
    return [] { UIManager::instance->RefreshCurrentScreen(false); };
}

}

void EventsScreen::EnterScreen() {
    // The ID is copied out of the run, so the callback below does not depend on this pointer still
    // being valid when it is called.
    const EventUserData* run = Events().GetMostRecentActiveEvent();
    std::string id = run ? run->uniqueID : "";
    UIManager::instance->ChangeScreen<EventsScreen>(true, [id](EventsScreen& screen) { screen.Setup(id); });
}

void EventsScreen::EnterPostMatchScreen() {
    // The match data is captured by value, so the screen gets the result as it was at this call.
    UIManager::instance->ChangeScreen<EventsScreen>(false,
                                                    [match = Events().postMatchData](EventsScreen& screen) {
                                                        screen.PostMatchSetup(match.uniqueID, match.isWin);
                                                    });
}

void EventsScreen::Setup(const std::string& inUniqueID) {
    mUniqueID = inUniqueID;
    // Drops a loss that was noted but not yet animated, as it need not belong to the run now being
    // opened.
    mIsPostMatchLoss = false;
}

void EventsScreen::PostMatchSetup(const std::string& inUniqueID, bool inIsWin) {
    mUniqueID = inUniqueID;
    // Only noted here. ShowRun starts the animation, once it knows how many tokens are left.
    mIsPostMatchLoss = !inIsWin;
}

// Null if the user data has no run with this ID. Callers look it up anew instead of keeping the
// pointer, because requests can change the data in between.
const EventUserData* EventsScreen::GetRun() const { return Events().GetUserData().GetEvent(mUniqueID); }

void EventsScreen::OnStart() {
    UIScreen::OnStart();
    matchesGrid->HidePrefab();
    winsGrid->HidePrefab();
    previewGrid->HidePrefab();
    GameUtility::AddOnClickListener(playButton, [this] { OnPlayButton(); });
    GameUtility::AddOnClickListener(vipButton, [] { UIVipDialogBox::Open(Refresh()); });
    GameUtility::AddOnClickListener(notifyMeButton, [] {
        App::instance->notifications->SetNotificationEnabled(
            true, AppNotifications::NotificationEnableSource::EventsScreen);
        UIManager::instance->RefreshCurrentScreen(true);
    });
}

void EventsScreen::OnEnter() {
    UIScreen::OnEnter();
    // Right after a match the back button is still disabled. From here it leads to the club.
    UIManager::instance->navigation->bottomBar->SetBackButtonInteractable(true);
    UIManager::instance->navigation->bottomBar->ShowTab(Screen::CompetitionScreen);
    // A claim that led to the results screen leaves this set. Without the reset, the screen would
    // later stay open after the event's end.
    mIsClaimingRewards = false;
    // Opened by a tab or a link, it shows what is on.
    if (!GetRun())
        if (const EventUserData* next = Events().GetMostRecentActiveEvent()) mUniqueID = next->uniqueID;
    // Looked up again, since the ID may just have changed. It can still be null if no event is on.
    const EventUserData* run = GetRun();
    GameUtility::SetActive(eventContainer, run != nullptr);
    GameUtility::SetActive(noEventContainer, !run);
    if (run) ShowRun(*run);
}

// Also runs on a refresh, so everything that depends on the run has to be set both ways here,
// shown as well as hidden.
void EventsScreen::ShowRun(const EventUserData& inRun) {
    const EventsDatabaseEntry& event = EventsManager::GetEntry(inRun);
    GameUtility::SetTextOptional(eventNames, event.GetName());
    ShowEventLook(event, eventGradients, eventBanners);
    GameUtility::SetActive(vipButton, !EventsManager::HasVIPPass());
    GameUtility::SetActive(notificationDisabledContainers, !App::instance->notifications->IsEnabled());
    for (auto& button : joinEventButtons)
        if (button)
            button->Setup(Localisation::Localise(joinText), GetPrice(event.entryCost),
                          [this] { Events().RequestJoinEvent(mUniqueID, Refresh()); });
    // The price depends on the wins so far, so it is worked out again each time the run is shown.
    if (buybackButton)
        buybackButton->Setup(Localisation::Localise(buyBackText),
                             GetPrice(event.GetBuybackCost(inRun.currentWins)),
                             [this] { Events().RequestEventBuyback(mUniqueID, Refresh()); });

    // A run is done when its wins reach the match count, such as 7 wins in an event of 7. Neither
    // playing nor buying back is offered then, whatever tokens are left.
    bool hasJoined = inRun.HasJoined(), isDone = inRun.currentWins >= event.GetMatchCount();
    GameUtility::SetActive(notJoinedEventContainers, !hasJoined);
    GameUtility::SetActive(joinedEventContainers, hasJoined);
    // The opposite of the token test for playButton below: a joined, unfinished run offers either
    // the buyback or the next match, but not both.
    GameUtility::SetActive(buybackContainer, hasJoined && !isDone && inRun.remainingTokens < 1);
    // The two lists go in pairs: with 3 tokens and 2 remaining, slots 0 and 1 show the token and
    // slot 2 shows the lost one. lostTokens must be at least as long as tokens, or at() throws.
    for (size_t i = 0; i < tokens.size(); i++) {
        bool isLeft = static_cast<int32_t>(i) < inRun.remainingTokens;
        GameUtility::SetActive(tokens[i], isLeft);
        GameUtility::SetActive(lostTokens.at(i), !isLeft);
    }
    // Clears the flag as it reads it, so a later refresh does not play the animation again. The
    // remaining count is also the index of the token just lost: going from 3 to 2 loses the one at
    // index 2. The clamp keeps a negative count from becoming a huge index.
    if (std::exchange(mIsPostMatchLoss, false))
        StartRoutine(ShowLoss(static_cast<size_t>(std::max(0, inRun.remainingTokens))));
    GameUtility::SetActive(playButton, hasJoined && !isDone && inRun.remainingTokens > 0);
    // The next match is the one after the wins: with 3 wins the button names match 4. A lost match
    // does not raise the number, so it is played again.
    GameUtility::SetTextOptional(playButtonLabel,
                                 Localisation::Localise(playText, {.intValue1 = inRun.currentWins + 1}));
    GameUtility::SetTextOptional(winsLabel,
                                 Localisation::Localise(wonText, {.intValue1 = std::max(0, inRun.currentWins),
                                                                  .intValue2 = event.GetMatchCount()}));
    // Has to come before the lists and the countdown, which depend on mState. OnUpdate uses the
    // same strict comparison to notice the start. If the two differed, it could ask for a refresh
    // that leaves the state as it was, and do so again every frame.
    SetState(TimeManager::UTCNow().ticks > inRun.startDateUTC ? State::Active : State::PreEvent);
    if (mState == State::Active)
        ShowMatches(inRun);
    else
        ShowPreview(inRun);
}

// Tokens are lost starting with the last. The animation can only play once the screen has enabled it.
Routine EventsScreen::ShowLoss(size_t inToken) {
    // A count beyond the list, or a slot without an animator, just means no animation.
    if (inToken >= lossTransition.size() || !lossTransition[inToken]) co_return;
    while (!lossTransition[inToken]->IsEnabled())
        co_await NextFrame();
    lossTransition[inToken]->Play("Loss");
}

void EventsScreen::SetState(State inState) {
    mState = inState;
    GameUtility::SetActive(preEventContainers, inState == State::PreEvent);
    GameUtility::SetActive(activeContainers, inState == State::Active);
}

void EventsScreen::ShowMatches(const EventUserData& inRun) {
    const EventsDatabaseEntry& event = EventsManager::GetEntry(inRun);
    // Entries are reused from one call to the next. All are hidden first and those needed are
    // switched on again, so none is left over from a longer event.
    matchesGrid->HideAllEntries();
    winsGrid->HideAllEntries();
    Ref<UIEventsScreenMatchEntry> toCollect, next;
    // Counts from 1 up to and including the last match, as wins and claimed rewards use the same
    // numbers.
    for (int32_t match = 1; match <= event.GetMatchCount(); match++) {
        auto* mark = winsGrid->GetOrCreateNextItem<UIEventsScreenWinState>();
        mark->Setup(match, inRun.currentWins, match == event.GetMatchCount());
        mark->GetObject().SetActive(true);

        auto* entry = matchesGrid->GetOrCreateNextItem<UIEventsScreenMatchEntry>();
        entry->Setup(
            match, inRun, event, [this](int32_t claimed) { OnClaimRewardButton(claimed); },
            [this](int32_t unlocked) { OnUnlockPremiumButton(unlocked); });
        entry->GetObject().SetActive(true);
        using enum UIEventsScreenMatchEntry::State;
        // Keeps the first match with something to collect, while next can match only one entry,
        // the one right after the wins.
        if (entry->CurrentState() == Played_Collect && !toCollect) toCollect = entry;
        if (entry->CurrentState() == NextMatch) next = entry;
    }
    // Holds for one refresh only. The entries are already up to date here, so just the scrolling
    // is left out.
    if (std::exchange(mStays, false)) return;
    scrollBehaviour->OnEnter();
    // A waiting prize goes before the next match: with 4 wins and the prize of match 2 not
    // collected, the list scrolls to match 2 and not to 5. If there is neither, no target is set.
    if (Ref<UIEventsScreenMatchEntry> target = toCollect ? toCollect : next)
        scrollBehaviour->SetScrollTarget(*target->GetObject().Find<Rectangle>(),
                                         ScrollToBehaviourVAV::Mode::Vertical);
}

void EventsScreen::ShowPreview(const EventUserData& inRun) {
    const EventsDatabaseEntry& event = EventsManager::GetEntry(inRun);
    GameUtility::SetTextOptional(
        eventDate, Localisation::Localise(
                       datesText, {.stringValue1 = Localisation::GetMonthDay(DateTime(inRun.startDateUTC)),
                                   .stringValue2 = Localisation::GetMonthDay(DateTime(inRun.endDateUTC))}));
    previewGrid->HideAllEntries();
    // Leaves out random prizes: which kit or badge the user gets is only drawn after the win.
    auto add = [&](const RewardItemData& reward, int32_t match) {
        auto drawn = inRun.GetDrawnReward(reward, match);
        if (!drawn) return;
        auto* item = previewGrid->GetOrCreateNextItem<UIRewardItem>();
        item->Setup(*drawn);
        item->GetObject().SetActive(true);
    };
    // The final prize is listed first and counts as one for the last match, the number under which
    // its draw is looked up.
    if (inRun.finalReward) add(*inRun.finalReward, event.GetMatchCount());
    // Holds pointers, so the reward tables are not copied. The VIP table follows the standard one,
    // and only for users who have the pass.
    std::vector lists = {&event.rewards};
    if (EventsManager::HasVIPPass()) lists.push_back(&event.vipRewards);
    // Goes through the rows of all matches, unlike the results screen, which takes only the last.
    // Each reward keeps its row's match number, which GetDrawnReward needs.
    for (const auto* rows : lists)
        for (const EventsRewardData& row : *rows)
            for (const RewardItemData& reward : row.rewards)
                add(reward, row.match);
}

// The same labels serve both countdowns. Only the text around the time changes with mState.
void EventsScreen::ShowTime(TimeSpan inTime) {
    std::string left = GameUtility::GetShortTimeSpanString(inTime);
    int32_t text = mState == State::PreEvent ? startsText : endsText;
    GameUtility::SetTextOptional(timeLabels, Localisation::Localise(text, {.stringValue1 = left}));
}

void EventsScreen::OnUpdate() {
    UIScreen::OnUpdate();
    scrollBehaviour->OnUpdate();
    BaseGameManager::GetTeam().squadManager.RecoverWhenDue(nullptr); // as FixtureScreen does for others
    // Looked up every frame, as the run may disappear from the user data while the screen is open.
    const EventUserData* run = GetRun();
    if (!run) return;
    DateTime now = TimeManager::UTCNow();
    // The refresh leads back to ShowRun, which sets the state to Active, so this does not fire
    // again.
    if (mState == State::PreEvent && now.ticks > run->startDateUTC)
        return UIManager::instance->RefreshCurrentScreen(true);
    // Leaving while a claim is under way would take the user away just before its answer opens the
    // results screen.
    if (run->IsOver(now) && !mIsClaimingRewards)
        return UIManager::instance->ChangeScreen(Screen::HomeScreen, true);
    ShowTime(DateTime(mState == State::PreEvent ? run->startDateUTC : run->endDateUTC) - now);
}

void EventsScreen::OnPlayButton() {
    const EventUserData* run = GetRun();
    // Checked again at the press, because the run may have changed since the button was shown.
    if (!run || !run->HasJoined() || run->remainingTokens <= 0) return;
    App::instance->networkManager->SetMatchType(MatchType::TournamentEventMatch);
    // The callback may run after this method has returned, so it takes copies of the ID and the
    // match number. With 2 wins that number is 3. StartEventMatch goes before the screen change,
    // because the next screen's Setup asks the manager for the current event.
    SuperstarsContractScreen::BeforeMatch([id = mUniqueID, match = run->currentWins + 1] {
        Events().StartEventMatch(id);
        UIManager::instance->ChangeScreen<FindingPlayersScreen>(
            true, [=](FindingPlayersScreen& screen) { screen.Setup(match, id); });
    });
}

void EventsScreen::OnClaimRewardButton(int32_t inMatch) {
    const EventUserData* run = GetRun();
    if (!run) return;
    // Set before the request is sent, so that OnUpdate does not leave for the home screen while
    // the answer is on its way.
    mIsClaimingRewards = true;
    // False if only the VIP prize is left, after buying a pass: the user has already seen the results screen.
    bool isLast = inMatch == EventsManager::GetEntry(*run).GetMatchCount() &&
                  std::ranges::count(run->claimedRewards, inMatch) == 0;
    // isLast is worked out before this call, as the claim itself may add the match to
    // claimedRewards. The callback holds a Ref to the screen and checks it, since the screen may
    // be gone when the answer comes.
    Events().RequestClaimEventMatchReward(mUniqueID, inMatch, [self = Ref(*this), isLast, id = mUniqueID] {
        if (!self) return;
        if (isLast)
            return UIManager::instance->ChangeScreen<EventsResultsScreen>(
                true, [id](EventsResultsScreen& screen) { screen.Setup(id); });
        // After any other claim the user stays here, so the end of the event may close the screen
        // again. mStays is set before the refresh, which uses it up.
        self->mIsClaimingRewards = false;
        self->mStays = true;
        UIManager::instance->RefreshCurrentScreen(false);
    });
}

// Before the user buys a pack, a dialog shows what may be in it.
void EventsScreen::OnUnlockPremiumButton(int32_t inMatch) {
    constexpr int32_t boughtText = 10018520;
    const EventUserData* run = GetRun();
    const EventsPremiumUnlock* unlock =
        run ? EventsManager::GetEntry(*run).GetPremiumUnlock(inMatch) : nullptr;
    // Covers both a run that is gone and a match without a premium item.
    if (!unlock) return;
    // Captures by value, because the pack dialog may call it long after this method has returned.
    auto buy = [self = Ref(*this), id = mUniqueID, inMatch] {
        Events().RequestUnlockEventPremium(id, inMatch, [self, id, inMatch] {
            if (self) self->mStays = true;
            UIManager::instance->RefreshCurrentScreen(false);
            // The callback is not told whether the purchase went through, so the user data is
            // asked: the message appears only if the match is now among the unlocked ones.
            const EventUserData* bought = Events().GetUserData().GetEvent(id);
            if (bought && std::ranges::count(bought->unlockedPremiums, inMatch) > 0)
                UISmallInfoDialogBox::Show(Localisation::Localise(boughtText));
        });
    };
    // Only the first item is described to the user. The list must not be empty, or at() throws.
    const RewardItemData& item = unlock->unlocks.at(0);
    // Anything but a pack is bought at once, without the dialog.
    if (item.itemType != RewardItemType::Pack) return buy();
    UIFinancesButton::Price price = GetPrice(unlock->cost);
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>();
    dialog->Show(item.itemID, item.amount,
                 [buy, dialog = Ref(*dialog)] {
                     if (dialog) dialog->Hide();
                     buy();
                 },
                 {.money = price.money, .influence = price.influence, .discount = unlock->localisationValue});
}

UIManager::NavigationResult EventsScreen::OnBackButton() { return OnContinueButton(); }

// Both buttons lead to the home screen, whichever screen the user came from.
UIManager::NavigationResult EventsScreen::OnContinueButton() {
    UIManager::instance->ChangeScreen(Screen::HomeScreen, false);
    return UIManager::NavigationResult::HandledByScreen;
}
