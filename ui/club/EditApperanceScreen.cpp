/*
 * Keeps two sets of IDs for emblem, home kit and away kit: the saved ones and the ones now
 * selected. Entering copies the club's looks into both; a tap changes only the selected set and
 * redraws what depends on it, and the difference between the sets decides whether there is
 * anything to save. RefreshList builds the full lists, GetCurrentSelection picks a page and
 * SetupPips fills the grids from it, in that order. Leaving starts a chain of saves, SaveEmblem,
 * then SaveKits, then OnSaved, or FoundClub in a new career, where each step waits for the one
 * before.
 */
#include "ui/club/EditApperanceScreen.h"

#include "backend/PlayfabAccountManager.h"
#include "backend/ProfaneUtility.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "competitions/TweetManager.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "platform/base/RandomUtility.h"
#include "platform/ui/TextInput.h"
#include "ui/club/CreateTeamScreen.h"
#include "ui/club/NationallySelectDialogBox.h"
#include "ui/club/UILookSelectionEntry.h"
#include "ui/club/UITeamData.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/club/kitscene/KitView.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

#include <algorithm>
#include <cmath>

COMPONENT_TYPE(EditApperanceScreen)

using PlayFabInterfaces::DesignData;

namespace {

constexpr int32_t mostPips = 20;    // with more pages, only their number is shown
constexpr float shortestSwipe = 60; // device pixels

const TeamCustomisationUserData& GetLooks() {
    return *BaseGameManager::GetTeam().data->teamCustomisationUserData;
}

bool HasGifts() { return App::instance->playfabAccountManager->IsPreRegisteredUser(); }

// What the club owns, the newest first.
std::vector<int32_t> GetOwned(const TeamCustomisationUserData::Ids& inUnlocked,
                              const std::vector<int32_t>& inGifts, bool inIsNewCareer) {
    // Gifts are appended before the list is reversed, so they end up in front. Unlocked 1, 2, 3
    // with gifts 9 and 2 becomes 9, 3, 2, 1: gift 2 is already there and is not added again. A
    // missing list counts as empty. A new career leaves the gifts out here, because they have
    // their own places on the screen.
    std::vector<int32_t> ids = inUnlocked.value_or(std::vector<int32_t>());
    if (HasGifts() && !inIsNewCareer)
        for (int32_t gift : inGifts)
            if (std::ranges::find(ids, gift) == ids.end()) ids.push_back(gift);
    std::ranges::reverse(ids);
    return ids;
}

// An ID that is not in the list gives 0, which leads callers to the first page.
template <class Entries> int32_t PlaceOf(const Entries& inEntries, int32_t inID) {
    auto found = std::ranges::find_if(inEntries, [&](const auto* entry) { return entry->ID == inID; });
    return found == inEntries.end() ? 0 : static_cast<int32_t>(found - inEntries.begin());
}

}

void EditApperanceScreen::OnStart() {
    UIScreen::OnStart();
    for (auto* button : {&backButton, &saveButton})
        (*button)->onClick.ListenAlways([] { uiServices.onBackButton(); });
    leftButton->onClick.ListenAlways([this] { TurnPage(-1); });
    rightButton->onClick.ListenAlways([this] { TurnPage(1); });
    // The index is cast to Mode, so the toggles must stand in the order of the enum. Only
    // switching on is handled, because the toggle that goes on already says which mode is wanted.
    for (size_t i = 0; i < navigationToggles.size(); i++)
        navigationToggles[i]->onChange.ListenAlways([this, i](bool isOn) {
            if (isOn) ChangeMode(static_cast<Mode>(i));
        });
    kitsHomeToggle->onChange.ListenAlways([this](bool isOn) {
        if (isOn) ChangeKitsMode(KitsMode::Home);
    });
    kitsAwayToggle->onChange.ListenAlways([this](bool isOn) {
        if (isOn) ChangeKitsMode(KitsMode::Away);
    });
    tutorialConfirmButton->onClick.ListenAlways([this] { OnTutorialConfirmButton(); });
    teamName->onChange.ListenAlways([this](const std::string&) { CheckName(); });
    GameUtility::AddOnClickListener(nationalityButton, [this] {
        auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<NationallySelectDialogBox>();
        if (dialog) dialog->Show([this] { UpdateFlag(); });
    });
    // The counts are written into translated sentences, so they have to be composed again in the
    // new language.
    mLanguageChange = Localisation::OnLanguageChange.Listen([this] { ShowCounts(); });
}

void EditApperanceScreen::OnEnter() {
    // Must be known before anything else here, since the panels, the lists and the saving all
    // depend on it.
    mIsNewCareer = Game::instance->gameStateManager->GetState() == GameState::State::NewGameState;
    SetupNewCareer();
    UIScreen::OnEnter();
    const TeamCustomisationUserData& looks = GetLooks();
    mOriginalEmblemID = mSelectedEmblemID = looks.selectedEmblemID;
    mOriginalKitID = mSelectedKitID = looks.selectedKitStyleID;
    mOriginalAwayKitID = mSelectedAwayKitID = looks.selectedAwayKitStyleID;
    // A user who has only been to the store, to get the influence that a kit costs, finds that kit again.
    const TeamCustomisationManager& manager = *Game::instance->teamCustomisationManager;
    // Coming back from the store keeps the side and the page, unless a new item is waiting to be
    // shown. The selections themselves are read from the saved looks again in either case.
    bool isBack = UIManager::instance->PreviousScreen() == UIManager::Screen::StoreScreen &&
                  !manager.HasNewKit() && !manager.HasNewBadge();
    if (!isBack) kitsHomeToggle->SetValue(true);
    // OnExit has cleared this flag, while the away side may still be in view after a visit to the
    // store.
    TeamCustomisationManager::isAwayKitInView = mKitsMode == KitsMode::Away;
    // ShowLooks turns to the page of the current choice, so the old page is noted first and
    // restored by the difference. If the user was on page 3 and the choice is on page 0, TurnPage
    // gets 3.
    int32_t page = PageIndex();
    ShowLooks();
    if (isBack) TurnPage(page - PageIndex());
}

void EditApperanceScreen::ShowLooks() {
    // What is new comes first.
    const TeamCustomisationManager& manager = *Game::instance->teamCustomisationManager;
    if (manager.HasNewKit() || manager.HasNewBadge()) {
        mMode = manager.HasNewKit() ? Mode::Kits : Mode::Emblems;
        // The mode is set before the toggle, so ChangeMode finds nothing to change when the toggle
        // reports back. Otherwise it would turn pages in lists that RefreshList has yet to
        // rebuild.
        navigationToggles.at(Number(mMode))->SetValue(true);
    }
    ShowSide();
    // The order matters: places are looked up in the fresh lists, the grids are filled for the
    // page found, and the notification is cleared last because GetCurrentSelection still asks for
    // the new item.
    RefreshList();
    GetCurrentSelection();
    SetupPips();
    ForgetNew();
}

// Clears the notification. The new item itself stays marked until the user turns the page.
void EditApperanceScreen::ForgetNew() const {
    TeamCustomisationManager& manager = *Game::instance->teamCustomisationManager;
    // Clears only the kind in view. If a kit and an emblem are both new, the emblem stays new
    // until the user switches to the emblems.
    mMode == Mode::Kits ? manager.ResetNewKitNotification() : manager.ResetNewBadgeNotification();
}

void EditApperanceScreen::OnExit() {
    UIScreen::OnExit();
    TeamCustomisationManager::isAwayKitInView = false;
}

// A new career

void EditApperanceScreen::SetupNewCareer() {
    for (auto* object : {&tutorialPanel, &teamNameEntryWidget})
        GameUtility::SetActive(*object, mIsNewCareer);
    GameUtility::SetActive(homeAwayContainer, !mIsNewCareer);
    GameUtility::SetActive(objectsToDisable, !mIsNewCareer);
    // In later visits the gifts are part of the normal lists, through GetOwned.
    for (auto* gifts : {&preRegKitContainers, &preRegEmblemContainers})
        GameUtility::SetActive(*gifts, mIsNewCareer && HasGifts());
    if (!mIsNewCareer) return;
    // Kept so that the confirm button can tell a suggested name from one the user typed.
    mInitialTeamName = CreateTeamScreen::DrawName();
    teamName->SetText(mInitialTeamName);
    CheckName();
    UpdateFlag();
}

// Also serves as the failure callback of the saves: it makes the confirm button usable again after
// OnTutorialConfirmButton has switched it off.
void EditApperanceScreen::CheckName() {
    std::string problem = ProfaneUtility::DescribeProblem(teamName->Text());
    tutorialConfirmButton->SetInteractable(problem.empty());
    GameUtility::SetActive(invalidNameContainer, !problem.empty());
    GameUtility::SetTextOptional(invalidNameReason, problem);
}

void EditApperanceScreen::UpdateFlag() { NationallySelectDialogBox::ShowOwnFlag(flag); }

// Saving the name founds the club, so it comes last. A user who keeps the suggested name is asked about it
// once.
void EditApperanceScreen::OnTutorialConfirmButton() {
    TutorialManager& tutorial = *Game::instance->tutorialManager;
    if (teamName->Text() == mInitialTeamName &&
        !tutorial.IsBranchCompleted(TutorialManager::teamNameBranch)) {
        tutorial.ShowSetTeamNamePrompt();
        // With the prompt open, this press ends here and the user has to confirm again. If no
        // tutorial is showing, the press goes on to save.
        if (tutorial.IsAnyTutorialShowing()) return;
    }
    tutorial.SetBranchComplete(TutorialManager::teamNameBranch);
    // Stops a second press from starting the chain of saves again while the first is still
    // running.
    tutorialConfirmButton->SetInteractable(false);
    SaveEmblem();
}

// The choice

int32_t EditApperanceScreen::GetSelectedKitID() const {
    return mKitsMode == KitsMode::Away ? mSelectedAwayKitID : mSelectedKitID;
}

// Writes to the side in view and redraws only what depends on the kit. The lists and the page stay
// as they are.
void EditApperanceScreen::SelectKit(int32_t inID) {
    (mKitsMode == KitsMode::Away ? mSelectedAwayKitID : mSelectedKitID) = inID;
    RefreshEmblemGrid();
    ShowChosen();
    ShowChange();
}

// A bought kit is worn at once. Other choices still wait to be saved.
void EditApperanceScreen::OnKitPurchased() {
    // A saved ID that differs from the remembered one is the purchase, and it becomes both
    // original and selected, so it doesn't count as an unsaved change. Say home 3 was saved, home
    // 5 is selected and away kit 7 is bought: away becomes 7 in both sets, while home stays at 5
    // and still waits to be saved.
    auto wear = [](int32_t kit, int32_t& original, int32_t& selected) {
        if (std::exchange(original, kit) != kit) selected = kit;
    };
    wear(GetLooks().selectedKitStyleID, mOriginalKitID, mSelectedKitID);
    wear(GetLooks().selectedAwayKitStyleID, mOriginalAwayKitID, mSelectedAwayKitID);
    // The lists are built anew because the purchase changes which kits are owned and which are
    // locked.
    ShowLooks();
    // The emblem in the top bar takes on the kit's colours.
    if (UIManager::instance->CurrentScreen() == this) RefreshNavigation();
}

void EditApperanceScreen::SelectEmblem(int32_t inID) {
    mSelectedEmblemID = inID;
    ShowChosen();
    ShowChange();
}

void EditApperanceScreen::ChangeMode(Mode inMode) {
    // Switching to the mode already in view does nothing, so the page the user has turned to is
    // kept.
    if (std::exchange(mMode, inMode) == inMode) return;
    if (inMode == Mode::Emblems) kitView->ShowFront();
    GetCurrentSelection();
    SetupPips();
    ForgetNew();
}

void EditApperanceScreen::ChangeKitsMode(KitsMode inMode) {
    bool isAway = inMode == KitsMode::Away;
    // Emblems are shown in the colours of the home kit.
    if (isAway) navigationToggles.at(Number(Mode::Kits))->SetValue(true);
    // Set before the early return below, so that the toggle is right even when the side stays the
    // same.
    navigationToggles.at(Number(Mode::Emblems))->SetInteractable(!isAway);
    if (std::exchange(mKitsMode, inMode) == inMode) return;
    TeamCustomisationManager::isAwayKitInView = isAway;
    ShowSide();
    GetCurrentSelection();
    SetupPips();
}

// Shows the chosen home or away kit, which may not be saved yet.
void EditApperanceScreen::ShowSide() {
    bool isHome = mKitsMode == KitsMode::Home;
    // Setup only gets the team, which knows nothing of unsaved choices. ShowChosen has to come
    // after it to put them on top.
    uiTeamData->Setup(BaseGameManager::GetTeam(), isHome);
    GameUtility::SetTextOptional(kitsModeLabel, Localisation::Localise(isHome ? 10005507 : 10005508));
    ShowChosen();
}

void EditApperanceScreen::ShowChosen() {
    Databases& databases = Databases::Get();
    const auto* kit = databases.teamKitDatabase->GetEntry(GetSelectedKitID());
    const auto* emblem = databases.teamEmblemDatabase->GetEntry(mSelectedEmblemID);
    // Without a valid kit and emblem, for instance while an ID is still -1, the picture stays as
    // it was.
    if (!kit || !emblem) return;
    kitView->Show(*kit, *emblem);
    // The emblem takes the home kit's colours even while the away kit is in view, hence
    // mSelectedKitID and not GetSelectedKitID.
    if (uiTeamData->uiTeamEmblemWidget)
        uiTeamData->uiTeamEmblemWidget->SetupWidget(*emblem,
                                                    databases.teamKitDatabase->GetEntry(mSelectedKitID));
}

// The lists

void EditApperanceScreen::RefreshList() {
    const TeamCustomisationUserData& looks = GetLooks();
    Databases& databases = Databases::Get();
    const DesignData& design = DesignData::Instance();
    // Owned items come first, then the locked ones, but the count covers only what is owned. Owned
    // 9 and 3 with locked 9 and 12 gives 9, 3, 12 and a count of 2. The check for doubles is
    // needed because a gift can be in the owned list without being among the saved unlocks. A new
    // career lists no locked items.
    auto list = [&](auto& database, const std::vector<int32_t>& owned, int32_t& outCount) {
        outCount = static_cast<int32_t>(owned.size());
        auto entries = database.GetEntries(owned);
        if (mIsNewCareer) return entries;
        for (const auto* locked : database.GetLockedEntries(looks))
            if (std::ranges::find(owned, locked->ID) == owned.end()) entries.push_back(locked);
        return entries;
    };
    mTeamKits = list(*databases.teamKitDatabase,
                     GetOwned(looks.unlockedKitStyleIDs, design.preRegistrationKitIDs, mIsNewCareer),
                     mUnlockedKitCount);
    mTeamEmblems = list(*databases.teamEmblemDatabase,
                        GetOwned(looks.unlockedEmblemIDs, design.preRegistrationEmblemIDs, mIsNewCareer),
                        mUnlockedBadgeCount);
    ShowCounts();
}

void EditApperanceScreen::ShowCounts() {
    auto show = [](const auto& labels, int32_t count, int32_t text) {
        GameUtility::SetTextOptional(labels, Localisation::Localise(text, {.intValue1 = count}));
    };
    show(kitsAvailableLabel, mUnlockedKitCount, 10001414);
    show(emblemsAvailableLabel, mUnlockedBadgeCount, 10001415);
}

// Rounds up: with 4 to a page, 8 items need 2 pages and 9 need 3. An empty list still has one
// page, which keeps the upper bound of the clamps on the page index from falling below 0.
int32_t EditApperanceScreen::PageCount() const {
    bool areKits = mMode == Mode::Kits;
    auto count = static_cast<int32_t>(areKits ? mTeamKits.size() : mTeamEmblems.size());
    int32_t perPage = areKits ? kitsPerPage : emblemsPerPage;
    return std::max(1, (count + perPage - 1) / perPage);
}

// Turns to the page of the current choice, or of a new item that the user hasn't seen yet.
void EditApperanceScreen::GetCurrentSelection() {
    const TeamCustomisationManager& looks = *Game::instance->teamCustomisationManager;
    int32_t kit = looks.HasNewKit() ? looks.GetNewKitID() : GetSelectedKitID();
    int32_t emblem = looks.HasNewBadge() ? looks.GetNewBadgeID() : mSelectedEmblemID;
    // Whole division turns a place into a page: with 4 to a page, the item at place 6 is on page
    // 1, the second one.
    if (mMode == Mode::Kits)
        mKitPagingIndex = PlaceOf(mTeamKits, kit) / kitsPerPage;
    else
        mEmblemPagingIndex = PlaceOf(mTeamEmblems, emblem) / emblemsPerPage;
}

// PageIndex returns a reference, so the exchange stores the new page for the current mode. At
// either end the clamp gives the same page again and nothing is redrawn.
void EditApperanceScreen::TurnPage(int32_t inPages) {
    int32_t page = std::clamp(PageIndex() + inPages, 0, PageCount() - 1);
    if (std::exchange(PageIndex(), page) != page) SetupPips();
}

void EditApperanceScreen::DragEnded(const PointerEvent& inEvent) {
    float way = inEvent.position.x - inEvent.pressedAt.x;
    // Moving left, a negative way, leads to the next page. The distance must be more than the
    // limit, so exactly 60 pixels does nothing.
    if (std::abs(way) > shortestSwipe) TurnPage(way < 0 ? 1 : -1);
}

void EditApperanceScreen::SetupPips() {
    int32_t pages = PageCount();
    int32_t& page = PageIndex();
    // Written back through the reference, because a rebuilt list can have fewer pages than before.
    // Only the current mode's page is corrected here.
    page = std::clamp(page, 0, pages - 1);
    leftButton->SetInteractable(page > 0);
    rightButton->SetInteractable(page < pages - 1);
    GameUtility::SetTextOptional(pipLabel, fmt::format("{}/{}", page + 1, pages));
    if (pipsGrid) {
        pipsGrid->HideAllEntries();
        // The second condition is the same in every round: 20 pages get 20 pips, 21 pages get
        // none.
        for (int32_t i = 0; i < pages && pages <= mostPips; i++) {
            auto* pip = pipsGrid->GetOrCreateNextItem<Object>();
            pip->Child(0).SetActive(i != page);
            pip->Child(1).SetActive(i == page);
            pip->SetActive(true);
        }
    }
    // Both grids are filled in either mode, since each entry also shows the choice and colours of
    // the moment.
    SetupKits();
    SetupEmblems();
    ShowChange();
}

void EditApperanceScreen::SetupKits() {
    kitGrid->HideAllEntries();
    kits.clear();
    auto first = static_cast<size_t>(mKitPagingIndex * kitsPerPage);
    // The last page may be partly filled. With 9 kits and 4 to a page, page 2 starts at 8 and ends
    // at 9, so it holds one entry. A page beyond the end leaves the grid empty.
    for (size_t i = first; i < std::min(first + static_cast<size_t>(kitsPerPage), mTeamKits.size()); i++)
        SetupKit(*kitGrid->GetOrCreateNextItem<UIKitSelectionEntry>(), *mTeamKits[i]);
    if (!mIsNewCareer || !HasGifts()) return;
    auto gifts = Databases::Get().teamKitDatabase->GetEntries(DesignData::Instance().preRegistrationKitIDs);
    // Gifts fill prepared places, so the shorter of the two lists sets the limit.
    for (size_t i = 0; i < std::min(gifts.size(), preRegKitEntries.size()); i++)
        SetupKit(*preRegKitEntries[i], *gifts[i]);
}

void EditApperanceScreen::SetupKit(UIKitSelectionEntry& outEntry, const TeamKitDatabaseEntry& inKit) {
    using Tag = UIKitSelectionEntry::Tag;
    // The tags follow the selection, saved or not. With kit 3 chosen for home and kit 5 for away,
    // the home side tags kit 5 as Away and the away side tags kit 3 as Home.
    bool isHome = mKitsMode == KitsMode::Home;
    // Marks the kit that is worn in the other kind of match.
    Tag tag = isHome && inKit.ID == mSelectedAwayKitID ? Tag::Away
              : !isHome && inKit.ID == mSelectedKitID  ? Tag::Home
                                                       : Tag::None;
    kits.emplace_back(outEntry);
    outEntry.onSelect = [this](int32_t id) { SelectKit(id); };
    outEntry.onPurchase = [this](int32_t id) {
        Game::instance->teamCustomisationManager->PurchaseKit(id, TeamCustomisationManager::ShowHomeKit(),
                                                              Then(&EditApperanceScreen::OnKitPurchased));
    };
    outEntry.Setup(inKit, inKit.ID == GetSelectedKitID(), nullptr,
                   isHome ? uiTeamData->uiTeamEmblemWidget.Find() : nullptr, tag);
}

void EditApperanceScreen::SetupEmblems() {
    emblemGrid->HideAllEntries();
    emblems.clear();
    auto first = static_cast<size_t>(mEmblemPagingIndex * emblemsPerPage);
    for (size_t i = first; i < std::min(first + static_cast<size_t>(emblemsPerPage), mTeamEmblems.size());
         i++)
        SetupEmblem(*emblemGrid->GetOrCreateNextItem<UIEmblemSelectionEntry>(), *mTeamEmblems[i]);
    if (!mIsNewCareer || !HasGifts()) return;
    auto gifts =
        Databases::Get().teamEmblemDatabase->GetEntries(DesignData::Instance().preRegistrationEmblemIDs);
    for (size_t i = 0; i < std::min(gifts.size(), preRegEmblemEntries.size()); i++)
        SetupEmblem(*preRegEmblemEntries[i], *gifts[i]);
}

void EditApperanceScreen::SetupEmblem(UIEmblemSelectionEntry& outEntry,
                                      const TeamEmblemDatabaseEntry& inEmblem) {
    // Gift entries are collected as well, so RefreshEmblemGrid recolours them together with those
    // in the grid.
    emblems.emplace_back(outEntry);
    outEntry.onSelect = [this](int32_t id) { SelectEmblem(id); };
    outEntry.Setup(inEmblem, inEmblem.ID == mSelectedEmblemID, uiTeamData->uiTeamEmblemWidget.Find(), nullptr,
                   GetSelectedKitID());
}

void EditApperanceScreen::RefreshEmblemGrid() {
    for (auto& entry : emblems)
        entry->UpdateColour(GetSelectedKitID());
}

// Saving

bool EditApperanceScreen::HasEmblemChanged() const {
    // An ID of -1 means that nothing has been chosen, so it never counts as a change.
    return mSelectedEmblemID != -1 && mSelectedEmblemID != mOriginalEmblemID;
}

bool EditApperanceScreen::HasKitChanged() const {
    return (mSelectedKitID != -1 && mSelectedKitID != mOriginalKitID) ||
           (mSelectedAwayKitID != -1 && mSelectedAwayKitID != mOriginalAwayKitID);
}

bool EditApperanceScreen::HasToSave() const {
    return !mIsNewCareer && (HasEmblemChanged() || HasKitChanged());
}

void EditApperanceScreen::ShowChange() {
    bool hasChanged = HasEmblemChanged() || HasKitChanged();
    saveButton->GetObject().SetActive(hasChanged);
    backButton->GetObject().SetActive(!hasChanged);
}

UIManager::NavigationResult EditApperanceScreen::OnBackButton() {
    if (!HasToSave()) return UIScreen::OnBackButton();
    // Drops a destination left from an earlier attempt to leave by the bars, so that OnSaved goes
    // to the club screen instead.
    mGoOn = nullptr;
    SaveEmblem();
    return UIManager::NavigationResult::HandledByScreen;
}

// The user may also leave by the bars.
bool EditApperanceScreen::AllowScreenChange(std::function<void()> inOnAllowScreenChange) {
    // Without an active game, or with nothing to save, the change may happen at once. Otherwise it
    // is refused for now, and OnSaved carries it out through mGoOn after the last save.
    if (!Game::IsActive() || !HasToSave()) return true;
    mGoOn = std::move(inOnAllowScreenChange);
    SaveEmblem();
    return false;
}

std::function<void()> EditApperanceScreen::Then(void (EditApperanceScreen::*inStep)()) {
    // The callbacks can run long after this call, so they hold a Ref that is tested first, not a
    // bare pointer.
    return [self = Ref(*this), inStep] {
        if (self) (*self.*inStep)();
    };
}

void EditApperanceScreen::SaveEmblem() {
    // An unchanged emblem is skipped and the chain moves straight on. If a save fails, CheckName
    // runs instead of the next step and the chain ends. The original IDs stay untouched until
    // OnSaved, which needs them to see what has changed.
    if (!HasEmblemChanged()) return SaveKits();
    Game::instance->teamCustomisationManager->SetNewEmblemSelection(
        mSelectedEmblemID, Then(&EditApperanceScreen::SaveKits), Then(&EditApperanceScreen::CheckName));
}

void EditApperanceScreen::SaveKits() {
    auto next = mIsNewCareer ? &EditApperanceScreen::FoundClub : &EditApperanceScreen::OnSaved;
    if (!HasKitChanged()) return (this->*next)();
    // Both kits are sent even if only one of them differs.
    Game::instance->teamCustomisationManager->SetNewKitSelection(
        mSelectedKitID, mSelectedAwayKitID, Then(next), Then(&EditApperanceScreen::CheckName));
}

void EditApperanceScreen::FoundClub() {
    Game::instance->teamCustomisationManager->FoundTeam(
        teamName->Text(),
        [] { UIManager::instance->ChangeScreen(UIManager::Screen::StadiumUpgradeScreen, true); },
        Then(&EditApperanceScreen::CheckName));
}

void EditApperanceScreen::OnSaved() {
    using enum SourceEnum::Source;
    // Has to be worked out before the originals are overwritten, as the comparison would then find
    // no change. Only an emblem gives the badge tweet, only a kit gives the kit tweet, and with
    // both a coin decides.
    bool isAboutBadge = HasEmblemChanged() && (!HasKitChanged() || RandomUtility::GetCoinFlip());
    mOriginalEmblemID = mSelectedEmblemID;
    mOriginalKitID = mSelectedKitID;
    mOriginalAwayKitID = mSelectedAwayKitID;
    // By now originals and selections agree, so if the requested change asks AllowScreenChange
    // again, it is let through. The exchange empties mGoOn first, so the request runs once. This
    // way out shows no tweet.
    if (auto goOn = std::exchange(mGoOn, nullptr)) return goOn();
    TweetManager::ShowTweet(isAboutBadge ? TeamBadgeChange : TeamKitChange, [self = Ref(*this)] {
        UIManager& ui = *UIManager::instance;
        // Taken off the back stack so that going back from the club screen doesn't lead here
        // again.
        if (self) ui.RemoveFromBackStack(self.Find());
        ui.ChangeScreen(UIManager::Screen::ClubScreen, true);
    });
}
