/*
 * Leads a new user through choosing a kit and an emblem, seeing them together and naming the club.
 * SetStep shows a step and fills it, and the buttons move by one in the numbers of TeamStep, so
 * the order of that enum is the order of the steps. The choices stay in mSelectedKitID and
 * mSelectedEmblemID until the name is confirmed. Then emblem, kit and name are saved in a chain,
 * where each save starts after the one before has succeeded, and a failure gives the continue
 * button back through CheckName.
 */
#include "ui/club/CreateTeamScreen.h"

#include "backend/ProfaneUtility.h"
#include "backend/SaveData.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/FootballStats.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamUserData.h"
#include "data/Databases.h"
#include "economy/SponsorDatabase.h"
#include "platform/base/Log.h"
#include "platform/ui/TextInput.h"
#include "ui/club/NationallySelectDialogBox.h"
#include "ui/club/UIKitMakerWidget.h"
#include "ui/club/UILookSelectionEntry.h"
#include "ui/club/UITeamData.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/dialogs/UIBackupSaveDialog.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UISetters.h"

#include <algorithm>

COMPONENT_TYPE(CreateTeamScreen)

namespace {

constexpr int32_t firstSponsor = 169;

// Needs a team that already has customisation data, since the pointer is followed unchecked. The
// result refers to the record itself, so later calls see what has been saved meanwhile.
TeamCustomisationUserData& GetLooks() { return *BaseGameManager::GetTeam().data->teamCustomisationUserData; }

// A record may lack its lists.
std::vector<int32_t> GetKits() { return GetLooks().unlockedKitStyleIDs.value_or(std::vector<int32_t>()); }
std::vector<int32_t> GetEmblems() { return GetLooks().unlockedEmblemIDs.value_or(std::vector<int32_t>()); }

// Shows the kit with a sponsor's name on the chest.
void ShowKit(UIKitMakerWidget& outWidget, int32_t inKitID) {
    // An ID that the database doesn't know leaves the widget with the kit it had.
    if (const auto* kit = Databases::Get().teamKitDatabase->GetEntry(inKitID)) outWidget.Setup(*kit, true);
    const auto& sponsors = Databases::Get().sponsorDatabase->sponsors;
    auto sponsor = std::ranges::find(sponsors, firstSponsor, &SponsorDatabaseEntry::ID);
    if (sponsor != sponsors.end()) outWidget.SetPotentialSponsor(*sponsor, inKitID);
}

// The kit is passed along because the emblem is drawn in its colours.
void ShowEmblem(UITeamEmblemWidget& outWidget, int32_t inEmblemID, int32_t inKitID) {
    Databases& databases = Databases::Get();
    if (const auto* emblem = databases.teamEmblemDatabase->GetEntry(inEmblemID))
        outWidget.SetupWidget(*emblem, databases.teamKitDatabase->GetEntry(inKitID));
}

}

// Draws until a name passes the filter. There is no limit to the attempts, so the source has to
// hold at least one acceptable name.
std::string CreateTeamScreen::DrawName() {
    std::string name;
    do
        name = FootballStats::GetRandomName();
    while (ProfaneUtility::IsAllowableUserName(name) != ProfaneUtility::Result::Okay);
    return name;
}

void CreateTeamScreen::OnStart() {
    UIScreen::OnStart();
    // SetStep shows this button only for Emblem and Reveal, so the number can't fall below the
    // first step.
    backButton->onClick.ListenAlways([this] { SetStep(static_cast<TeamStep>(Number(mStep) - 1)); });
    continueButton->onClick.ListenAlways([this] { OnContinueButtonLocal(); });
    leftKitButton->onClick.ListenAlways([this] { TurnKitPage(-1); });
    rightKitButton->onClick.ListenAlways([this] { TurnKitPage(1); });
    nationalityButton->onClick.ListenAlways([this] { OnNationalityButton(); });
    teamName->onChange.ListenAlways([this](const auto&) { CheckName(); });
}

void CreateTeamScreen::OnEnter() {
    UIScreen::OnEnter();
    // A user who was interrupted after naming the club finds that name again.
    const std::string& name = BaseGameManager::GetTeam().data->teamUserData->name;
    // DescribeProblem gives an empty text for a name that can be used.
    teamName->SetText(ProfaneUtility::DescribeProblem(name).empty() ? name : DrawName());
    // Starting from the stored choices means that whatever the user leaves alone is skipped when
    // saving.
    mSelectedEmblemID = GetLooks().selectedEmblemID;
    mSelectedKitID = GetLooks().selectedKitStyleID;
    uiTeamData->Setup(BaseGameManager::GetTeam(), true);
    // Comes last, because filling the kit step reads the selected IDs and draws on the team widget
    // set up above.
    SetStep(TeamStep::Kit);
}

UIManager::NavigationResult CreateTeamScreen::OnBackButton() {
    // These two steps have no way back within the screen, so the base class decides. SetStep hides
    // the back button for the same two.
    if (mStep == TeamStep::Kit || mStep == TeamStep::NameYourClub) return UIScreen::OnBackButton();
    SetStep(static_cast<TeamStep>(Number(mStep) - 1));
    return UIManager::NavigationResult::HandledByScreen;
}

void CreateTeamScreen::SetStep(TeamStep inStep) {
    mStep = inStep;
    Log::Info("CreateTeam Step: " + NameOf(inStep));
    bool hasWayBack = inStep == TeamStep::Emblem || inStep == TeamStep::Reveal;
    GameUtility::SetActive(backButton, hasWayBack);
    if (hasWayBack)
        GameUtility::SetTextOptional(
            backButtonLabel, Localisation::Localise(inStep == TeamStep::Emblem ? 10000553 : 10002186));
    bool isChoice = inStep == TeamStep::Kit || inStep == TeamStep::Emblem;
    GameUtility::SetTextOptional(continueButtonLabel, Localisation::Localise(isChoice ? 10000566 : 10001196));
    // Has to come before the switch: in the naming step CheckName may disable the button again.
    continueButton->SetInteractable(true);
    // Ends the block of the step before, which would otherwise lift the new one too early. With
    // steps at 0 and 0.3 seconds, the old routine would unblock input at 0.4 instead of 0.7.
    StopRoutines();
    StartRoutine(BlockForAMoment());
    // Both lists are indexed by the step's number, so their order in the scene has to follow
    // TeamStep.
    GameUtility::SetActive(containers, true, Number(inStep));
    GameUtility::SetActive(pageContainers, true, Number(inStep));
    switch (inStep) {
    case TeamStep::Kit:
        SetupKits();
        break;
    case TeamStep::Emblem:
        SetupEmblems();
        break;
    case TeamStep::Reveal:
        Reveal();
        break;
    case TeamStep::NameYourClub:
        // The step has its own badge, which must be redrawn on entry, as the emblem and the kit
        // may have changed since.
        ShowEmblem(*badge, mSelectedEmblemID, mSelectedKitID);
        UpdateFlag();
        CheckName();
        break;
    }
}

// Keeps a double tap from skipping a step.
Routine CreateTeamScreen::BlockForAMoment() {
    constexpr double doubleTap = 0.4;
    inputBlocker->SetActive(true);
    co_await RealSeconds(doubleTap);
    inputBlocker->SetActive(false);
}

void CreateTeamScreen::OnContinueButtonLocal() {
    if (mStep != TeamStep::NameYourClub) return SetStep(static_cast<TeamStep>(Number(mStep) + 1));
    // Prevents a second tap from starting a second save while the first is on its way. CheckName
    // enables the button again after a failure.
    continueButton->SetInteractable(false);
    SaveEmblem();
}

void CreateTeamScreen::TurnKitPage(int32_t inPages) {
    // The index may leave the range here, and SetupButtons brings it back before it is used.
    mKitPagingIndex += inPages;
    SetupKits();
}

// Kits

void CreateTeamScreen::SelectKit(int32_t inID) {
    // Set before the drawing, since ShowChosenKit reads the member.
    mSelectedKitID = inID;
    ShowChosenKit();
    UIKitSelectionEntry::ShowColours(*uiTeamData, inID);
}

// Shows the badge in the colours of the kit, too.
void CreateTeamScreen::ShowChosenKit() {
    UIKitMakerWidget* kit = uiTeamData->kitMaker.Find();
    if (!kit) return;
    ShowKit(*kit, mSelectedKitID);
    if (kit->badge) ShowEmblem(*kit->badge, mSelectedEmblemID, mSelectedKitID);
}

void CreateTeamScreen::SetupKits() {
    // Has to run first: it clamps the page index, and a negative one would turn into a huge place
    // in the cast below.
    SetupButtons();
    ShowChosenKit();
    auto kits = Databases::Get().teamKitDatabase->GetEntries(GetKits());
    for (size_t i = 0; i < kitSelections.size(); i++) {
        // If a page held 6 kits, the third entry on the second page would show place 1 * 6 + 2 =
        // 8, the ninth kit.
        size_t place = static_cast<size_t>(mKitPagingIndex * kitsPerPage) + i;
        UIKitSelectionEntry& entry = *kitSelections[i];
        // The last page may be partly filled, and its spare entries are hidden. They are switched
        // on again when a fuller page is shown.
        entry.GetObject().SetActive(place < kits.size());
        if (place >= kits.size()) continue;
        entry.onSelect = [this](int32_t id) { SelectKit(id); };
        entry.Setup(*kits[place], kits[place]->ID == mSelectedKitID, uiTeamData->kitMaker.Find(),
                    uiTeamData->uiTeamEmblemWidget.Find(), UIKitSelectionEntry::Tag::None);
    }
}

void CreateTeamScreen::SetupButtons() {
    auto count = static_cast<int32_t>(GetKits().size());
    // Rounds up: with 6 kits to a page, 13 kits give (13 + 5) / 6 = 3 pages. No kits would give 0,
    // and the minimum of 1 keeps the upper bound of the clamp from falling below the lower one.
    int32_t pages = std::max(1, (count + kitsPerPage - 1) / kitsPerPage);
    mKitPagingIndex = std::clamp(mKitPagingIndex, 0, pages - 1);
    leftKitButton->SetInteractable(mKitPagingIndex > 0);
    rightKitButton->SetInteractable(mKitPagingIndex < pages - 1);
    // The index counts from 0, the label from 1.
    GameUtility::SetTextOptional(pipLabel, fmt::format("{}/{}", mKitPagingIndex + 1, pages));
}

// Emblems

void CreateTeamScreen::SetupEmblems() {
    // Emblems have no pages: entry i shows emblem i, and entries without one are hidden.
    auto emblems = Databases::Get().teamEmblemDatabase->GetEntries(GetEmblems());
    UIKitMakerWidget* kit = uiTeamData->kitMaker.Find();
    for (size_t i = 0; i < emblemSelections.size(); i++) {
        UIEmblemSelectionEntry& entry = *emblemSelections[i];
        entry.GetObject().SetActive(i < emblems.size());
        if (i >= emblems.size()) continue;
        entry.onSelect = [this](int32_t id) { SelectEmblem(id); };
        // The entry gets both places where the emblem appears, the team's own widget and the badge
        // on the kit. The latter is null if there is no kit widget or it has no badge.
        entry.Setup(*emblems[i], emblems[i]->ID == mSelectedEmblemID, uiTeamData->uiTeamEmblemWidget.Find(),
                    kit ? kit->badge.Find() : nullptr, mSelectedKitID);
    }
}

void CreateTeamScreen::Reveal() {
    // This step draws on a kit widget of its own, so it has to be given both choices again.
    ShowKit(*kitReveal, mSelectedKitID);
    if (kitReveal->badge) ShowEmblem(*kitReveal->badge, mSelectedEmblemID, mSelectedKitID);
}

// Name and country

void CreateTeamScreen::OnNationalityButton() {
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<NationallySelectDialogBox>();
    // The flag is redrawn by the dialog's callback, as the choice isn't known yet when Show is
    // called.
    if (dialog) dialog->Show([this] { UpdateFlag(); });
}

void CreateTeamScreen::UpdateFlag() { NationallySelectDialogBox::ShowOwnFlag(flag); }

void CreateTeamScreen::CheckName() {
    std::string problem = ProfaneUtility::DescribeProblem(teamName->Text());
    // The name can also change in other steps, as when OnEnter fills it in, and a bad name must
    // not block their continue button.
    if (mStep == TeamStep::NameYourClub) continueButton->SetInteractable(problem.empty());
    GameUtility::SetActive(invalidNameContainer, !problem.empty());
    GameUtility::SetTextOptional(invalidNameReason, problem);
}

// Saving. After a failure the user can confirm again: what was saved by then counts as unchanged, and is
// skipped.

std::function<void()> CreateTeamScreen::Then(void (CreateTeamScreen::*inStep)()) {
    // The answer may arrive after the screen is gone. The reference is then empty and the chain
    // ends there, instead of calling into a destroyed screen.
    return [self = Ref(*this), inStep] {
        if (self) (*self.*inStep)();
    };
}

void CreateTeamScreen::SaveEmblem() {
    // With the emblem unchanged and a new kit, this goes straight to SaveKit, which sends the kit
    // and leaves the name to its callback. With neither changed, only the name is sent.
    if (mSelectedEmblemID == GetLooks().selectedEmblemID) return SaveKit();
    Game::instance->teamCustomisationManager->SetNewEmblemSelection(
        mSelectedEmblemID, Then(&CreateTeamScreen::SaveKit), Then(&CreateTeamScreen::CheckName));
}

void CreateTeamScreen::SaveKit() {
    if (mSelectedKitID == GetLooks().selectedKitStyleID) return SaveName();
    Game::instance->teamCustomisationManager->SetNewKitSelection(
        mSelectedKitID, -1, Then(&CreateTeamScreen::SaveName), Then(&CreateTeamScreen::CheckName));
}

// The last step: naming the club founds it.
void CreateTeamScreen::SaveName() {
    // Unlike the saves before, success doesn't go through the screen, so the tutorial and the game
    // go on even if the screen no longer exists. The game continues only from the callback of the
    // backup offer.
    Game::instance->teamCustomisationManager->FoundTeam(
        teamName->Text(),
        [] {
            Game::instance->tutorialManager->OnClubFounded();
            UIBackupSaveDialog::Offer([] { Game::instance->gameStateManager->OnContinueButton(); });
        },
        Then(&CreateTeamScreen::CheckName));
}
