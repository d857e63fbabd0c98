/*
 * Runs the lobby of a tournament among friends until it starts. Open hands over the tournament,
 * and Setup draws the players, the bots and the continue button from mTournamentData. Later
 * changes, whether by this user or others, arrive through Refresh, which fetches the tournament
 * again by its ID and then redraws, goes on to the started tournament, or leaves the screen if the
 * user is no longer in it. The bot toggle is local to the screen: its bots are just rows and a
 * number until OnContinueButton passes the count on.
 */
#include "ui/competitions/friends/FriendsTournamentLobbyScreen.h"

#include "app/AppStateManager.h"
#include "backend/DynamicLinkManager.h"
#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/Shown.h"
#include "career/App.h"
#include "career/Game.h"
#include "data/OnlinePlayDesignData.h"
#include "platform/device/Device.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Toggle.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/friends/FriendsScreen.h"
#include "ui/competitions/friends/UIInviteFriendsToLeagueDialogBox.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"

COMPONENT_TYPE(UIFriendTournamentData)
COMPONENT_TYPE(UITournamentPlayerEntry)
COMPONENT_TYPE(FriendsTournamentLobbyScreen)
SHOWS(TournamentLobby, inLobby) { FriendsTournamentLobbyScreen::Open(inLobby.tournament); }

using GameUtility::SetActive;
using InviteState = LeagueInvite::State;

namespace {

const std::string& GetUser() { return App::instance->playfabAccountManager->clientPlayfabID; }
FriendsManager& Friends() { return *Game::instance->friendsManager; }

}

void UIFriendTournamentData::Setup(const FriendsLeagueSharedData& inData) {
    constexpr int32_t leagueText = 10004481, cupText = 10001399, singleText = 10023632,
                      twoLegsText = 10023633;
    constexpr int32_t knockoutText = 10001341, groupsText = 10001342;
    if (competitionsData) competitionsData->Setup(CompetitionsDatabase::Competition::FriendsCompetition);
    // The type decides which format counts: a league reads leagueFormat and ignores cupFormat, a
    // cup the other way round.
    bool isLeague = inData.type == TournamentType::League;
    int32_t format = isLeague ? (inData.leagueFormat == LeagueFormat::SingleMatch ? singleText : twoLegsText)
                              : (inData.cupFormat == CupFormat::Knockout ? knockoutText : groupsText);
    GameUtility::SetName(nameLabel, inData.name);
    GameUtility::SetTextOptional(typeLabel, Localisation::Localise(isLeague ? leagueText : cupText) + " · " +
                                                Localisation::Localise(format));
}

// A club

void UITournamentPlayerEntry::Created() {
    // The IDs are read at the click, so a row that has been reused for another player removes the
    // one it shows now. The callback looks up the lobby instead of holding on to the row, which
    // may have changed by then.
    GameUtility::AddOnClickListener(kickPlayerButton, [this] {
        Friends().KickPlayerFromLeague(mTournamentID, mPlayfabID, [] {
            if (auto* lobby = UIManager::instance->GetScreen<FriendsTournamentLobbyScreen>())
                lobby->Refresh();
        });
    });
}

// A null inInvite makes the row a bot. Otherwise it is a club that is invited or has joined, and
// mPlayfabID and mWasInvited keep what the row showed for the next call.
void UITournamentPlayerEntry::Setup(const LeagueInvite* inInvite, const FriendsLeagueData& inData,
                                    int32_t inIndex) {
    GetObject().SetActive(true);
    GameUtility::SetTextOptional(numberLabel, std::to_string(inIndex + 1));
    bool isInvited = inInvite && inInvite->state == InviteState::Invited;
    std::string player = inInvite ? inInvite->playfabID : "";
    // Plays when the same row showed this player as invited and the invitation is no longer open.
    // It has to come before the fields below are overwritten; a player who moves to another row
    // gets no animation.
    if (revealAnimator && !player.empty() && player == mPlayfabID && mWasInvited && !isInvited)
        revealAnimator->Play("GenericReveal");
    mTournamentID = inData.groupID;
    mPlayfabID = player;
    mWasInvited = isInvited;
    SetActive(botContainer, !inInvite);
    SetActive(clubContainer, inInvite != nullptr);
    SetActive(invitedContainer, isInvited);
    SetActive(regularContainer, inInvite && !isInvited && !inInvite->isHost);
    SetActive(hostContainer, inInvite && inInvite->isHost);
    // For the host's eyes, on all clubs but the host's own; an open invitation can be withdrawn
    // this way too.
    SetActive(kickPlayerButton, inInvite && !inInvite->isHost && inData.IsHost());
    if (teamData && inInvite) teamData->Setup(player, true);
}

// The lobby

void FriendsTournamentLobbyScreen::Open(const std::shared_ptr<FriendsLeagueData>& inData) {
    // OnEnter draws from mTournamentData, so it is set as part of the screen change.
    UIManager::instance->ChangeScreen<FriendsTournamentLobbyScreen>(
        true, [inData](FriendsTournamentLobbyScreen& screen) { screen.mTournamentData = inData; });
}

// Leaves or calls off the tournament, depending on the user's part in it, and asks first if there
// is something to give up. It works from inData alone, not from the lobby's own tournament, and
// inThen is passed on to the manager's call.
void FriendsTournamentLobbyScreen::Leave(const FriendsLeagueData& inData, std::function<void()> inThen) {
    constexpr int32_t leaveTitle = 10001432, cancelTitle = 10001433, freesPlaceText = 10001660,
                      noWayBackText = 10001661, leaveDeed = 10023645, callOffDeed = 10039006;
    const FriendsLeagueSharedData* shared = inData.sharedData.get();
    const LeagueInvite* own = shared ? shared->GetPlayerInvite(GetUser()) : nullptr;
    bool isIn = own && own->state == InviteState::Accepted;
    bool isLobby = isIn && shared->state == TournamentState::InvitingPlayers;
    // Calling off is for the host and ends with the lobby: once the tournament runs, the host
    // leaves like anybody else.
    bool isCancelled = isLobby && own->isHost;
    // Holds copies, as it may run from the dialog long after inData is gone.
    auto leave = [=, id = inData.groupID] {
        isCancelled ? Friends().OnCancelLeague(id, inThen) : Friends().OnLeaveLeague(id, inThen);
    };
    // Nothing to confirm for a user who hasn't accepted, or when the tournament is over. isIn must
    // be tested first, since shared may be null without it.
    if (!isIn || shared->state == TournamentState::Canceled || inData.IsFinished()) return leave();
    // The tournament may start before the user confirms. Then there's more to give up, and the dialog asks
    // again.
    auto confirm = [=, id = inData.groupID, before = shared->state] {
        auto now = Friends().GetTournamentData(id);
        now && now->sharedData && now->sharedData->state != before ? Leave(*now, inThen) : leave();
    };
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    // A guest in the lobby is told that a place becomes free; a host who calls off, and anyone in
    // a later state, that there is no way back.
    dialog->Setup(UIConfirmDialogBox::Icon::DeviceWarning,
                  Localisation::Localise(isCancelled ? cancelTitle : leaveTitle),
                  Localisation::Localise(isLobby && !isCancelled ? freesPlaceText : noWayBackText), confirm,
                  nullptr);
    dialog->NameDeed(isCancelled ? callOffDeed : leaveDeed);
    dialog->Show();
}

void FriendsTournamentLobbyScreen::OnStart() {
    UIScreen::OnStart();
    // Changing to the friends screen would leave this lobby on the back stack, so it is taken off
    // afterwards. The Ref is needed because the manager may answer after the screen is gone.
    auto goBack = [self = Ref(*this)] {
        UIManager::instance->ChangeScreen<FriendsScreen>(false);
        if (self) UIManager::instance->RemoveFromBackStack(self.Find());
    };
    // Both buttons do the same, as Leave finds out by itself whether to cancel or to leave.
    for (auto& button : {cancelLeagueButton, leaveLeagueButton})
        button->onClick.ListenAlways([=, this] { Leave(*mTournamentData, goBack); });
    shareInviteButton->onClick.ListenAlways([this] {
        // The share sheet opens once the link has been made, not at the click.
        MakeLink([](const std::string& text) {
            constexpr int32_t subjectText = 10001431;
            Device::Share({.subject = Localisation::Localise(subjectText), .text = text},
                          [](Device::ShareResult, const std::string&) {});
        });
    });
    copyInviteLinkButton->onClick.ListenAlways(
        [this] { MakeLink([](const std::string& text) { Device::SetClipboard(text); }); });
    invitePlayerButton->onClick.ListenAlways([this] {
        UIManager::instance->dialogBoxManager->GetDialog<UIInviteFriendsToLeagueDialogBox>()->Show(
            UIInviteFriendsToLeagueDialogBox::Mode::InviteToLeague, mTournamentData);
    });
    // The bots change the rows, the texts and whether the tournament can start, so everything is
    // drawn again.
    fillWithBotsToggle->onChange.ListenAlways([this](bool) { Setup(mTournamentData); });
}

void FriendsTournamentLobbyScreen::OnEnter() {
    UIScreen::OnEnter();
    // Each visit begins without bots. A normal SetValue could set off the listener and draw the
    // lobby twice.
    fillWithBotsToggle->SetValueSilently(false);
    Setup(mTournamentData);
}

// Other screens use the same continue button.
void FriendsTournamentLobbyScreen::OnExit() {
    UIScreen::OnExit();
    // Setup may have disabled it while there were too few clubs.
    UIManager::instance->navigation->bottomBar->SetContinueButtonInteractable(true);
}

void FriendsTournamentLobbyScreen::Setup(std::shared_ptr<FriendsLeagueData> inData) {
    // Data without the shared part leaves the screen and mTournamentData as they were. GetBotCount
    // and GetBotsText rely on this, since they use sharedData without a check.
    if (!inData || !inData->sharedData) return;
    // inData is a copy of the pointer, so callers may pass mTournamentData itself.
    mTournamentData = std::move(inData);
    const FriendsLeagueSharedData& shared = *mTournamentData->sharedData;
    tournamentUIData->Setup(shared);
    playerGridList->HideAllEntries();
    int32_t row = 0;
    // Invitations in other states get no row and no number. The bots go on counting from there:
    // after 3 clubs the first bot has index 3 and reads as 4.
    for (const LeagueInvite& invite : shared.invites)
        if (invite.state == InviteState::Invited || invite.state == InviteState::Accepted)
            playerGridList->GetOrCreateNextItem<UITournamentPlayerEntry>()->Setup(&invite, *mTournamentData,
                                                                                  row++);
    int32_t bots = GetBotCount();
    for (int32_t i = 0; i < bots; i++)
        playerGridList->GetOrCreateNextItem<UITournamentPlayerEntry>()->Setup(nullptr, *mTournamentData,
                                                                              row++);

    constexpr int32_t startText = 10023636;
    bool isHost = mTournamentData->IsHost();
    SetActive(hostOnlyContainers, isHost);
    SetActive(guestOnlyContainers, !isHost);
    SetActive(inviteFriendEntryContainer, isHost || shared.invitation == Invitation::AllUsers);
    GameUtility::SetTextOptional(botsLabel, GetBotsText());
    // Open invitations are included here, while GetBotCount leaves them out: 3 players and 2
    // invited show as 5.
    teamInvitedsLabel->SetText(
        fmt::format("{}/{}", shared.GetPlayerCount() + shared.GetPlayerCount(InviteState::Invited),
                    PlayFabInterfaces::FriendsDesignData::Instance().maxPlayersInFriendsLeague));
    UIBottomBar& bar = *UIManager::instance->navigation->bottomBar;
    bar.SetContinueButtonActive(isHost);
    bar.SetContinueButtonLabel(Localisation::Localise(startText), false);
    // Counts the bots as well, so the toggle alone can enable the button.
    bar.SetContinueButtonInteractable(CanStartLeague(*mTournamentData));
}

// Up to the next power of two.
int32_t FriendsTournamentLobbyScreen::GetBotCount() const {
    if (!fillWithBotsToggle->Value()) return 0;
    constexpr uint32_t leastInGroups = 4, leastElsewhere = 2;
    const FriendsLeagueSharedData& shared = *mTournamentData->sharedData;
    auto players = static_cast<uint32_t>(shared.GetPlayerCount());
    // 5 players make 8 places and so 3 bots; 4 players need none. A single player gets 3 bots with
    // a group stage, where 4 places are the least, and 1 bot otherwise. std::bit_ceil takes
    // unsigned numbers only, hence the casts.
    uint32_t places =
        std::bit_ceil(std::max(players, mTournamentData->HasGroupStage() ? leastInGroups : leastElsewhere));
    return static_cast<int32_t>(places - players);
}

std::string FriendsTournamentLobbyScreen::GetBotsText() const {
    constexpr int32_t botsText = 10023634, noBotsText = 10023635, clubsNeededText = 10086481;
    const FriendsLeagueSharedData& shared = *mTournamentData->sharedData;
    const auto& design = PlayFabInterfaces::FriendsDesignData::Instance();
    int32_t players = shared.GetPlayerCount(), bots = GetBotCount(), needed = players;
    // 5 players with 3 bots give the numbers 3 and 8.
    if (bots > 0) return Localisation::Localise(botsText, {.intValue1 = bots, .intValue2 = players + bots});
    // Looks for the smallest number of clubs that can start, beginning with those present. If 3
    // can't start but 4 can, the text asks for 4; if the present number is enough, needed stays
    // equal to players. The search ends at the maximum even if that can't start either. This is
    // also reached with the toggle on when no bots are needed.
    while (needed < design.maxPlayersInFriendsLeague && !shared.CanStart(needed, design))
        needed++;
    return Localisation::Localise(needed > players ? clubsNeededText : noBotsText, {.intValue1 = needed});
}

// The bots are worked out from mTournamentData, so inData has to be the same tournament, with its
// shared part present.
bool FriendsTournamentLobbyScreen::CanStartLeague(const FriendsLeagueData& inData) const {
    return inData.sharedData->CanStart(inData.sharedData->GetPlayerCount() + GetBotCount(),
                                       PlayFabInterfaces::FriendsDesignData::Instance());
}

UIManager::NavigationResult FriendsTournamentLobbyScreen::OnContinueButton() {
    // Starting doesn't change the screen by itself: Refresh goes on once the tournament is Active.
    Friends().OnStartLeague(mTournamentData->groupID, GetBotCount(), [self = Ref(*this)] {
        if (self) self->Refresh();
    });
    return UIManager::NavigationResult::HandledByScreen;
}

bool FriendsTournamentLobbyScreen::IsOutdated() const {
    // The manager no longer has this tournament, so there is nothing to come back to.
    return mTournamentData && !Friends().GetTournamentData(mTournamentData->groupID);
}

// Nothing leads back here: it has started.
void FriendsTournamentLobbyScreen::GoToTournament() {
    UIManager::instance->RemoveFromBackStack(this);
    // Refresh stores the new data before it calls this, so the started tournament is the one that
    // opens.
    mTournamentData->GoToScreen(true, false);
}

// Changes by the other users

void FriendsTournamentLobbyScreen::OnUpdate() {
    UIScreen::OnUpdate();
    // This is how a guest learns of new players, a removal or the start without touching anything.
    if (Friends().ShouldRefresh())
        Friends().RefreshData([self = Ref(*this)] {
            if (self && self->GetObject().IsActive()) self->Refresh();
        });
}

void FriendsTournamentLobbyScreen::OnRefreshButton() {
    UIScreen::OnRefreshButton();
    bool isRefreshing = Friends().RefreshData([self = Ref(*this)] {
        // The dialog has to go even if the user has left the lobby meanwhile.
        UILoadingDialogBox::HideDialog();
        if (self && self->GetObject().IsActive()) self->Refresh();
    });
    if (isRefreshing) UILoadingDialogBox::ShowDialog();
}

void FriendsTournamentLobbyScreen::Refresh() {
    // Several callbacks end up here, some after the user has moved on; going back from another
    // screen would then be wrong.
    if (UIManager::instance->CurrentScreen() != this || !mTournamentData) return;
    auto data = Friends().GetTournamentData(mTournamentData->groupID);
    // Null if the tournament is gone, has no shared part or has no invitation for this user; all
    // three are treated as having left.
    const LeagueInvite* own =
        data && data->sharedData ? data->sharedData->GetPlayerInvite(GetUser()) : nullptr;
    bool isCancelled = own && data->sharedData->state == TournamentState::Canceled;
    if (!own || own->state != InviteState::Accepted || isCancelled) {
        constexpr int32_t cancelledText = 10023637, removedText = 10023638;
        // Goes back first, so that the message below appears over the screen the user returns to.
        App::instance->appStateManager->OnBackButton();
        UIManager::instance->RemoveFromBackStack(this);
        if (!own) return; // the user has left by choice
        return UISmallInfoDialogBox::Show(Localisation::Localise(isCancelled ? cancelledText : removedText));
    }
    // Stored before the check, as GoToTournament opens mTournamentData.
    mTournamentData = data;
    if (data->sharedData->state == TournamentState::Active) return GoToTournament();
    Setup(data);
}

// Makes an invitation to this tournament and passes the finished, localised text with name and
// address to inThen. It needs the shared part of mTournamentData.
void FriendsTournamentLobbyScreen::MakeLink(std::function<void(const std::string& text)> inThen) {
    const FriendsLeagueSharedData& shared = *mTournamentData->sharedData;
    DynamicLinkInterfaces::InviteFriendToLeagueLink link;
    link.PF_id = GetUser();
    link.T_ID = mTournamentData->groupID;
    link.nm = shared.name;
    link.t = shared.type;
    link.cF = shared.cupFormat;
    link.lF = shared.leagueFormat;
    // The name is copied into the callback, because a refresh may replace the tournament before
    // the link is ready.
    App::instance->dynamyLinkManager->CreateLink(
        DynamicLinkManager::LinkMessageType::FriendLeagueInvite, link,
        [name = shared.name, then = std::move(inThen)](const std::string& address) {
            constexpr int32_t invitationText = 10001430;
            then(Localisation::Localise(invitationText, {.stringValue1 = name, .stringValue2 = address}));
        });
}
