/*
 * Fills the screen for play with friends: tabs and cards for the user's tournaments, and a short
 * list of friends. Setup rebuilds the tournaments and ShowFriends the friends, both from what the
 * managers already hold, so entering shows the known state at once and the answers to the requests
 * draw it again. Tab n and card n stand for the same page, which lets the toggles and the carousel
 * drive each other.
 */
#include "ui/competitions/friends/FriendsScreen.h"

#include "app/AppStateManager.h"
#include "backend/FriendsManager.h"
#include "backend/PushNotificationManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "economy/FreeRewardManager.h"
#include "net/online/NetworkManager.h"
#include "platform/ui/PageCarousel.h"
#include "platform/ui/TextInput.h"
#include "platform/ui/Toggle.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIMissedResultsDialogBox.h"
#include "ui/competitions/friends/UIAddFriendsDialogBox.h"
#include "ui/competitions/friends/UIFriendEntry.h"
#include "ui/competitions/friends/UIInviteFriendsToLeagueDialogBox.h"
#include "ui/competitions/friends/UILeagueWidgetFriends.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UITopBar.h"

COMPONENT_TYPE(UITournamentToggleEntry)
COMPONENT_TYPE(FriendsScreen)

using GameUtility::SetActive;

// A null inData is a free slot. Data without sharedData still counts as occupied, but gets a
// numbered label in place of a name and no competition details.
void UITournamentToggleEntry::Setup(const FriendsLeagueData* inData, int32_t inIndex, bool isPlayable) {
    constexpr int32_t slotText = 10001435, newText = 10004410;
    GetObject().SetActive(true);
    bool isTaken = inData && inData->sharedData;
    // The index counts from 0 and the label from 1, so slot 2 reads as 3.
    if (isTaken)
        GameUtility::SetName(std::vector{Ref<Label>(*tournamentNameLabel)}, inData->sharedData->name);
    else
        tournamentNameLabel->SetText(
            Localisation::Localise(inData ? slotText : newText, {.intValue1 = inIndex + 1}));
    SetActive(emptySlotContainer, !inData);
    SetActive(playNowContainer, isPlayable);
    SetActive(hostOnlyContainer, isTaken && inData->IsHost());
    SetActive(competitionData, isTaken);
    if (competitionData && isTaken) competitionData->Setup(inData->GetCompetition());
}

void FriendsScreen::OnStart() {
    UIScreen::OnStart();
    challengeFriendButton->onClick.ListenAlways([] {
        UIManager::instance->dialogBoxManager->GetDialog<UIInviteFriendsToLeagueDialogBox>()->Show(
            UIInviteFriendsToLeagueDialogBox::Mode::ChallengeToMatch);
    });
    addFriendButton->onClick.ListenAlways(
        [] { UIManager::instance->dialogBoxManager->GetDialog<UIAddFriendsDialogBox>()->Show(); });
    joinButton->onClick.ListenAlways(
        [this] { App::instance->networkManager->JoinMatchByCode(codeInputField->Text()); });
    // Swiping to a card switches on its tab. The tab's own listener then finds the carousel on
    // that page already and does nothing, so the two don't call each other in a circle.
    scrollRect->onPage.ListenAlways([this](int32_t page) {
        if (auto* tab = toggleGrid->FindItem<UITournamentToggleEntry>(page)) tab->toggle->SetValue(true);
    });
}

void FriendsScreen::OnEnter() {
    UIScreen::OnEnter();
    // Holds while this screen is open; OnExit sets it back to Normal.
    Game::instance->matchMode = Game::MatchMode::Friends;
    Setup();
    ShowFriends();
    // The friends' clubs may have new names, and somebody may have joined by the user's link.
    auto show = [self = Ref(*this)] {
        // The answer may come after the user has left or the screen has been destroyed.
        if (!self || !self->GetObject().IsActive()) return;
        self->Setup();
        self->ShowFriends();
    };
    // Both requests use the same callback, so the screen may be drawn twice. That does no harm, as
    // each run hides all entries first.
    Game::instance->friendsManager->RefreshFriendsList(show);
    Game::instance->freeRewardManager->RequestFreeRewardUserData(show);
    ShowMissedResults();
    AskForNotifications();
}

void FriendsScreen::OnExit() {
    UIScreen::OnExit();
    // Leaving may also happen when there is no game any more.
    if (Game::instance) Game::instance->matchMode = Game::MatchMode::Normal;
}

void FriendsScreen::Setup() {
    const auto& leagues = Game::instance->friendsManager->GetLeagues();
    // The user's tournaments, followed by one free slot.
    std::vector<int32_t> slots;
    // Pages and slots are different numbers: with leagues {A, null, B, null} the slots become {0,
    // 2, 1}, so page 1 shows slot 2 and the last page the first free slot.
    for (int32_t slot = 0; slot < std::ssize(leagues); slot++)
        if (leagues[static_cast<size_t>(slot)]) slots.push_back(slot);
    // Taken before the free slot is added, or it would be true without a tournament.
    bool hasTournament = !slots.empty();
    if (auto free = std::ranges::find(leagues, nullptr); free != leagues.end())
        slots.push_back(static_cast<int32_t>(free - leagues.begin()));

    toggleGrid->HideAllEntries();
    tournamentEntryGrid->HideAllEntries();
    for (int32_t page = 0; page < std::ssize(slots); page++) {
        int32_t slot = slots[static_cast<size_t>(page)];
        const auto& league = leagues[static_cast<size_t>(slot)];
        auto* card = tournamentEntryGrid->GetOrCreateNextItem<UILeagueWidgetFriends>();
        card->GetObject().SetActive(true);
        card->Setup(league);
        // Asked before the tab is fetched, since that may add one. A reused tab has its listener
        // already, and as tabs are handed out in order, the captured page stays right.
        bool isNew = page >= toggleGrid->ItemCount();
        auto* tab = toggleGrid->GetOrCreateNextItem<UITournamentToggleEntry>();
        tab->Setup(league.get(), slot, card->CanPlay());
        if (isNew)
            tab->toggle->onChange.ListenAlways([this, page](bool isOn) {
                if (isOn && scrollRect->Page() != page) scrollRect->GoTo(page);
            });
    }
    toggleGrid->GetObject().SetActive(hasTournament);
    tournamentsContainer->SetSiblingIndex(hasTournament ? 0 : SIZE_MAX);
    // A later Setup, such as after a refresh, ends here and leaves the page alone.
    if (std::exchange(mIsPlaced, true) || slots.empty()) return;
    // The page comes first, so that the listener of the tab has no reason to scroll.
    scrollRect->SetPage(0);
    toggleGrid->Get<UITournamentToggleEntry>(0)->toggle->SetValue(true);
}

void FriendsScreen::OnUpdate() {
    UIScreen::OnUpdate();
    // Asked on each update; the manager decides when it is time. The friends list isn't redrawn
    // here.
    if (Game::instance->friendsManager->ShouldRefresh())
        Game::instance->friendsManager->RefreshData([self = Ref(*this)] {
            if (self && self->GetObject().IsActive()) self->Setup();
        });
}

void FriendsScreen::OnRefreshButton() {
    UIScreen::OnRefreshButton();
    bool isRefreshing = Game::instance->friendsManager->RefreshData([self = Ref(*this)] {
        // Hidden before the check, so that the loading dialog also goes away when the screen has
        // been left.
        UILoadingDialogBox::HideDialog();
        if (self && self->GetObject().IsActive()) self->Setup();
    });
    // Without a refresh under way no callback would hide the dialog again.
    if (isRefreshing) UILoadingDialogBox::ShowDialog();
}

void FriendsScreen::ShowMissedResults() {
    UIMissedResultsDialogBox::TryShow(UIMissedResultsDialogBox::Mode::Friends);
}

// Without notifications nobody can invite the user.
void FriendsScreen::AskForNotifications() {
    constexpr int32_t titleText = 10001427, questionText = 10001659, turnOnText = 10039001;
    if (!App::instance->pushNotifications->RequiresPushNotificationSetup()) return;
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    // The first callback registers for notifications, the second one, for declining, leaves the
    // screen.
    dialog->Setup(
        UIConfirmDialogBox::Icon::OnlinePlay, Localisation::Localise(titleText),
        Localisation::Localise(questionText),
        [] {
            UILoadingDialogBox::ShowDialog();
            App::instance->pushNotifications->RegisterForPushNotifications(
                [] { UILoadingDialogBox::HideDialog(); });
        },
        [] { App::instance->appStateManager->OnBackButton(); });
    dialog->NameDeed(turnOnText);
    dialog->Show();
}

void FriendsScreen::ShowFriends() {
    constexpr int32_t onlineText = 10021003;
    constexpr size_t mostRows = 6, few = 1;
    const FriendsManager& manager = *Game::instance->friendsManager;
    std::vector<FriendInfo> friends = manager.GetFriendsByLogin();
    friendsGrid->HideAllEntries();
    // With 9 friends there are 6 rows, while the online label below still counts all 9.
    for (size_t i = 0; i < std::min(mostRows, friends.size()); i++)
        friendsGrid->GetOrCreateNextItem<UIFriendEntry>()->Setup(friends[i]);
    SetActive(friendsContainer, !friends.empty());
    SetActive(noFriendsContainer, friends.empty());
    bool hasReward = Game::instance->freeRewardManager->HasUnclaimedReferralReward();
    SetActive(collectRewardContainer, hasReward);
    // Shown with no friend or one, but an unclaimed reward takes precedence. Without friends it
    // appears together with noFriendsContainer.
    SetActive(fewFriendsContainer, friends.size() <= few && !hasReward);
    SetActive(onlineLabel, !friends.empty());
    int32_t online = manager.GetAmountOfOnlineFriends();
    GameUtility::SetTextOptional(
        onlineLabel, Localisation::Localise(onlineText, {.intValue1 = online,
                                                         .intValue2 = static_cast<int32_t>(friends.size())}));
    UIManager::instance->navigation->topBar->ShowOnlineFriends(online);
}
