/*
 * Shows one received notification, full screen or as a small banner, and turns the user's reaction
 * into accepting or rejecting it. Show stores it in mNotification first, because ShowMatch,
 * ShowLeague and ShowRequests read it from there to fill or hide their own parts. Single
 * notifications end in Answer. Friend requests instead become rows in mEntries, which gather
 * answers until Step finds them complete and Withdraw sends them. For a tournament invitation that
 * finds no free slot, LeaveChosen can free one and run Show again.
 */
#include "ui/competitions/friends/UIPushNotificationDialogBox.h"

#include "app/AppStateManager.h"
#include "backend/FriendsManager.h"
#include "backend/ProfaneUtility.h"
#include "backend/PushNotificationManager.h"
#include "backend/ReceivedNotification.h"
#include "backend/Shown.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/CompetitionData.h"
#include "competitions/LeagueManager.h"
#include "competitions/RoundText.h"
#include "data/TimeFormat.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Text.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Toggle.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIFixtureEntry.h"
#include "ui/competitions/friends/FriendsScreen.h"
#include "ui/competitions/friends/FriendsTournamentLobbyScreen.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/GridList.h"
#include "ui/framework/HapticManager.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIBanner.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIFriendInviteNotificationEntry)
COMPONENT_TYPE(UIPushNotificationDialogBox)
SHOWS(MessageToAnswer, inAny) {
    // A null message takes back whatever the dialog is showing, and friend requests already
    // answered in it are still sent.
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPushNotificationDialogBox>();
    inAny.message ? dialog->Show(inAny.message) : dialog->Withdraw();
}

using GameUtility::SetActive;
using PushNotificationInterfaces::MatchInviteNotification;
using EntryState = UIFriendInviteNotificationEntry::State;

// A request

void UIFriendInviteNotificationEntry::Created() {
    // The buttons only change the state. Nothing is sent before ApplyState, which the dialog calls
    // when it closes.
    addButton->onClick.ListenAlways([this] { SetState(State::Accepted); });
    declineButton->onClick.ListenAlways([this] { SetState(State::Rejected); });
}

// The grid reuses its rows, so the state has to be set back to Unresolved. An answer left from an
// earlier request would otherwise count for this one, and Step could close the dialog at once.
void UIFriendInviteNotificationEntry::Setup(std::shared_ptr<ReceivedNotification> inNotification) {
    GetObject().SetActive(true);
    mNotification = std::move(inNotification);
    teamData->Setup(mNotification->GetData().senderPlayfabID, true);
    SetState(State::Unresolved);
}

void UIFriendInviteNotificationEntry::SetState(State inState) {
    mState = inState;
    buttonsContainer->SetActive(inState == State::Unresolved);
    addedContainer->SetActive(inState == State::Accepted);
    rejectedContainer->SetActive(inState == State::Rejected);
}

// Sends the answer at most once, since the notification is taken out of the row and a second call
// finds null. A state other than Accepted rejects, Unresolved too, so the caller must check
// IsResolved first.
void UIFriendInviteNotificationEntry::ApplyState() {
    auto notification = std::exchange(mNotification, nullptr);
    if (!notification) return;
    App::instance->pushNotifications->Resolve(*notification);
    mState == State::Accepted ? notification->OnAccept() : notification->OnReject();
}

// The dialog

void UIPushNotificationDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(acceptButton, [this] { Answer(true); });
    GameUtility::AddOnClickListener(declineButton, [this] { Answer(false); });
    acceptAllButton->onClick.ListenAlways([this] { AnswerAll(EntryState::Accepted); });
    rejectAllButton->onClick.ListenAlways([this] { AnswerAll(EntryState::Rejected); });
    leaveCompetitionButton->onClick.ListenAlways([this] { LeaveChosen(); });
}

void UIPushNotificationDialogBox::Show(std::shared_ptr<ReceivedNotification> inNotification) {
    mNotification = std::move(inNotification);
    // This refers into the notification's data, which mNotification keeps alive while the dialog
    // is being filled.
    const std::string& sender = mNotification->GetData().senderPlayfabID;
    titleText->SetText(mNotification->GetHeader());
    GameUtility::SetTextOptional(descriptionLabel, mNotification->GetDescription());
    GameUtility::SetTextOptional(acceptLabel, mNotification->GetAcceptButtonText());
    SetActive(declineButton, mNotification->ShowDeclineButton());
    SetActive(teamData, !sender.empty());
    if (!sender.empty())
        for (auto& view : teamData)
            view->Setup(sender, true);

    bool isFullScreen = mNotification->IsFullScreen();
    fullScreenNotificationContainer->SetActive(isFullScreen);
    smallNotificationContainer->SetActive(!isFullScreen);
    ShowMatch();
    ShowLeague();
    ShowRequests();
    HapticManager::Vibrate(HapticManager::MMVibration::Medium);
    Show();
    // Only the banner closes by itself. A full screen notification waits for an answer.
    if (!isFullScreen) StartRoutine(CloseBanner());
}

// Both ways of showing a match are hidden first, so returning early, without an invitation or
// without a match to show, leaves nothing over from the previous notification.
void UIPushNotificationDialogBox::ShowMatch() {
    competitionContainer->SetActive(false);
    SetActive(friendlyMatchFixtureEntry, false);
    const auto* invite = mNotification->GetMatchInvite();
    if (!invite) return;
    // A friendly match has no stored record, so its data is put together here, with the sender as
    // x and the user as y.
    if (invite->matchType == MatchType::FriendlyMatch) {
        MatchData match;
        match.x = invite->senderPlayfabID;
        match.y = BaseGameManager::GetTeam().GetPlayfabID();
        return friendlyMatchFixtureEntry->Setup(&match, {},
                                                CompetitionsDatabase::Competition::FriendsCompetition);
    }
    // The invitation names its tournament, as the user may be looking at another one.
    auto competition = NetworkManager::FindCompetition(invite->matchType);
    // Several leagues among friends can exist side by side, so the group ID picks the right one.
    // Other types are found by their competition.
    std::shared_ptr<CompetitionDataBase> record =
        invite->matchType == MatchType::FriendLeagueMatch
            ? Game::instance->friendsManager->GetTournamentData(invite->sharedGroupID)
            : Game::instance->leagueManager->GetCompetition(competition);
    // Without a record, or without a next match against the sender, the competition part stays
    // hidden and only the general texts remain.
    const MatchData* match = record ? record->GetNextPlayerMatchData(invite->senderPlayfabID) : nullptr;
    if (!match) return;
    competitionContainer->SetActive(true);
    competitionsData->Setup(*record);
    fixtureEntry->Setup(match, {}, competition);
    roundLabel->SetText(GetRoundText(*record, match->r));
    GameUtility::AutoUpdateTimer(record->GetTimeSpanToMatchEnd(match), nullptr,
                                 GameUtility::GetShortTimeSpanString, {timerLabels.Find()});
}

void UIPushNotificationDialogBox::ShowLeague() {
    const auto* invite = mNotification->GetLeagueInvite();
    const FriendsManager& friends = *Game::instance->friendsManager;
    // Places only matter for a tournament that the user isn't in yet. With no empty slot but data
    // already known for this tournament ID, isFull is false and the invitation can still be
    // accepted.
    bool isFull = invite && friends.GetEmptyTournamentSlotCount() == 0 &&
                  !friends.GetTournamentData(invite->tournamentID);
    leagueInviteNotification->SetActive(invite);
    slotsFullContainer->SetActive(isFull);
    // This runs for other kinds of notification too, where isFull is false, and so enables buttons
    // that an earlier full invitation had disabled.
    for (auto& button : acceptButton)
        button->SetInteractable(!isFull);
    if (!invite) return;
    constexpr size_t longestName = 50;
    FriendsLeagueSharedData tournament;
    // The name is shortened before it goes through the profanity check, which fills in
    // tournament.name. If it fails the first test, the tournament keeps its default name.
    if (ProfaneUtility::KeepsItsPlace(invite->name)) // anybody can make a link
        ProfaneUtility::IsProfaneName(Text::First(invite->name, longestName), tournament.name);
    tournament.type = invite->type;
    tournament.cupFormat = invite->cupFormat;
    tournament.leagueFormat = invite->leagueFormat;
    tournamentData->Setup(tournament);
    // LeaveChosen uses mSelectedSlot as an index, and -1 would make at() throw. The button
    // therefore stays disabled until a toggle has set a slot.
    mSelectedSlot = -1;
    leaveCompetitionButton->SetInteractable(false);
    tournamentTogglesGrid->HideAllEntries();
    // The list is filled only if there is no place. Otherwise the loop ends before its first pass
    // and the rows stay hidden.
    for (int32_t i = 0; isFull && i < std::ssize(friends.GetLeagues()); i++) {
        // Must be read before the next line, which may add the row. With three rows from an
        // earlier showing, 0 to 2 are reused and 3 is new. Only new rows get a listener, as a
        // reused one still has its own. The captured index stays right because the grid hands out
        // its rows in the same order.
        bool isNew = i >= tournamentTogglesGrid->ItemCount();
        auto* entry = tournamentTogglesGrid->GetOrCreateNextItem<UITournamentToggleEntry>();
        entry->Setup(friends.GetLeagues()[static_cast<size_t>(i)].get(), i, false);
        // Clears a choice left from the last showing without running the listener.
        entry->toggle->SetValueSilently(false);
        if (isNew)
            entry->toggle->onChange.ListenAlways([this, i](bool isOn) {
                // Switching off doesn't touch the slot, so the order of the two events doesn't
                // matter. Going from 0 to 2, the slot ends as 2 whether 0 reports off before or
                // after 2 reports on.
                if (isOn) mSelectedSlot = i;
                leaveCompetitionButton->SetInteractable(mSelectedSlot >= 0);
            });
    }
}

// Leaves the chosen tournament, which frees a slot, and shows the invitation again.
void UIPushNotificationDialogBox::LeaveChosen() {
    auto league = Game::instance->friendsManager->GetLeagues().at(static_cast<size_t>(mSelectedSlot));
    if (!league) return;
    FriendsTournamentLobbyScreen::Leave(*league, [self = Ref(*this)] {
        // The screen below may show the tournament that the user has just left.
        const UIScreen* screen = UIManager::instance->CurrentScreen();
        if (screen && screen->IsOutdated()) App::instance->appStateManager->OnBackButton();
        // The dialog may be gone or its notification answered by now. Showing it again makes
        // ShowLeague count the slots afresh, so the accept buttons work once a slot is free.
        if (self && self->mNotification) self->Show(self->mNotification);
    });
}

void UIPushNotificationDialogBox::ShowRequests() {
    bool isRequest = mNotification->IsFriendRequest();
    friendInvitesContainer->SetActive(isRequest);
    SetActive(questionContainers, !isRequest);
    // For other kinds of notification the list stays empty, which tells Step and OnCloseButton
    // that there are no rows to wait for.
    mEntries.clear();
    if (!isRequest) return;
    // The request that opened the dialog comes first, followed by the other pending ones that are
    // still valid.
    std::vector requests = {mNotification};
    for (const auto& each : App::instance->pushNotifications->GetNotifications())
        if (each->IsFriendRequest() && !each->IsInvalid()) requests.push_back(each);
    friendsNotificationsGrid->HideAllEntries();
    for (const auto& each : requests) {
        auto* entry = friendsNotificationsGrid->GetOrCreateNextItem<UIFriendInviteNotificationEntry>();
        entry->Setup(each);
        mEntries.emplace_back(*entry);
    }
    // Answering all at once is offered from two requests on.
    multipleInvitesContainer->SetActive(requests.size() > 1);
}

// Keeps the answers already given and fills in the rest. Sending is left to the next Step, which
// then finds all rows resolved.
void UIPushNotificationDialogBox::AnswerAll(EntryState inState) {
    for (auto& each : mEntries)
        if (!each->IsResolved()) each->SetState(inState);
}

void UIPushNotificationDialogBox::Step() {
    UIDialogBox::Step();
    // The test for an empty list is needed because all_of is true for one, which would close a
    // dialog without friend requests at once. With two of three rows answered, it stays open.
    if (mEntries.empty() ||
        !std::ranges::all_of(mEntries, [](const auto& each) { return each->IsResolved(); }))
        return;
    App::instance->pushNotifications->ResolveShown();
    // The rows hold their own pointers to the requests, so the answers can still be sent. An
    // Answer that comes later finds nothing to reject.
    mNotification = nullptr;
    Withdraw();
}

void UIPushNotificationDialogBox::Withdraw() {
    Hide();
    // The list is emptied before anything is sent, so a callback that leads back here can't send
    // the answers twice. Rows without an answer are dropped without accepting or rejecting them.
    for (auto& each : std::exchange(mEntries, {}))
        if (each->IsResolved()) each->ApplyState();
}

// Closing the dialog declines, for friend requests all those without an answer. Only an invitation to a
// tournament stays open.
void UIPushNotificationDialogBox::OnCloseButton() {
    // Neither OnAccept nor OnReject is called here, so closing is not an answer.
    if (mNotification && mNotification->GetLeagueInvite()) {
        Hide();
        return App::instance->pushNotifications->ResolveShown();
    }
    if (mEntries.empty()) return Answer(false);
    // Step sees the completed answers, then closes the dialog and sends them.
    AnswerAll(EntryState::Rejected);
}

void UIPushNotificationDialogBox::Answer(bool isAccepted) {
    Hide();
    App::instance->pushNotifications->ResolveShown();
    // Taking the notification out first means that it is answered once, even if the banner's
    // routine gets here after a button did. It also lets the callback show another notification
    // without that one being cleared afterwards.
    auto notification = std::exchange(mNotification, nullptr);
    if (!notification) return;
    App::instance->pushNotifications->Resolve(*notification);
    isAccepted ? notification->OnAccept() : notification->OnReject();
}

// The banner

Routine UIPushNotificationDialogBox::CloseBanner() {
    // The time of an animation state reaches 1 when it has played through, so each loop waits for
    // the end of one.
    smallNotificationAnimator->Play("In");
    while (smallNotificationAnimator->Time() < 1)
        co_await NextFrame();
    // A swipe may already have started the way out, which must not begin again.
    if (!smallNotificationAnimator->IsIn(UIBanner::outState))
        smallNotificationAnimator->Play(UIBanner::outState);
    while (smallNotificationAnimator->Time() < 1)
        co_await NextFrame();
    // A banner that went away without an answer counts as declined. After a tap on a button,
    // mNotification is null and nothing more is sent.
    Answer(false);
}
