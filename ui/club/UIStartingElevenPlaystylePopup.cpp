#include "ui/club/UIStartingElevenPlaystylePopup.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/Game.h"
#include "app/SaveData.h"
#include "app/UISetters.h"
#include "club/Team.h"
#include "club/TeamManager.h"
#include "club/TeamUserData.h"
#include "economy/CareerXPManager.h"
#include "match/session/TacticsDatabases.h"
#include "platform/ui/PageCarousel.h"

COMPONENT_TYPE(UIStartingElevenPlaystylePopup)

using namespace GameUtility;

namespace {

constexpr int32_t lockedText = 10001540; // with the experience that is still needed

bool IsUnlocked(const Playstyle& inPlaystyle) {
    const auto& unlocked = BaseGameManager::GetTeam().data->teamUserData->unlockedPlaystyles;
    return std::ranges::find(unlocked, inPlaystyle.id) != unlocked.end();
}

std::string GetName(const Playstyle& inPlaystyle) { return Localisation::Localise(inPlaystyle.nameID); }

}

void UIStartingElevenPlaystylePopup::Created() {
    AddOnClickListener(closeButtons, [this] { Hide(); });
    activeButton->onClick.ListenAlways([this] { OnConfirmPlaystyle(); });
    playstyleScroll->onPage.ListenAlways([this](int32_t page) { OnSelectionPageChanged(page); });
}

void UIStartingElevenPlaystylePopup::SetupPlaystyle(int32_t inPlaystyleID) {
    mPlaystyles.clear();
    for (const Playstyle& playstyle : Databases::Get().playstylesDatabase->playstyles)
        mPlaystyles.push_back(&playstyle);
    std::ranges::stable_sort(mPlaystyles, {}, &Playstyle::id);
    auto chosen = std::ranges::find(mPlaystyles, inPlaystyleID, &Playstyle::id);
    mPlaystyleIndex = chosen == mPlaystyles.end() ? 0 : static_cast<int32_t>(chosen - mPlaystyles.begin());
    mCurrentPlaystyle = mPlaystyles.at(static_cast<size_t>(mPlaystyleIndex));
    SetTextOptional(topLevelPlaystyleLabel, GetName(*mCurrentPlaystyle));
    for (size_t i = 0; i < std::min(mPlaystyles.size(), playStyleCarouselDotLocked.size()); i++)
        SetActive(playStyleCarouselDotLocked[i], !IsUnlocked(*mPlaystyles[i]));
    Refresh();
}

void UIStartingElevenPlaystylePopup::OnSelectionPageChanged(int32_t inPage) {
    if (mPlaystyles.empty()) return; // the first page comes before it is set up
    mPlaystyleIndex = std::clamp(inPage, 0, static_cast<int32_t>(mPlaystyles.size()) - 1);
    Refresh();
}

void UIStartingElevenPlaystylePopup::Refresh() {
    const Playstyle& shown = *mPlaystyles.at(static_cast<size_t>(mPlaystyleIndex));
    SetTextOptional(currentPlaystyleLabel, GetName(shown));
    SetTextOptional(currentPlaystyleDescription, Localisation::Localise(shown.description));
    SetTextOptional(currentIdealForLabel, Localisation::Localise(shown.idealPosition));
    std::vector<std::string> lines = GetShortDescriptions(shown);
    lines.resize(currentShortDescription.size()); // those of the last style go
    for (size_t i = 0; i < lines.size(); i++) {
        SetTextOptional(currentShortDescription[i], lines[i]);
        ForEach(currentShortDescription[i],
                [&](Label& label) { SetActive(label.GetObject().Parent(), !lines[i].empty()); });
    }
    SetActive(cardChanceContainers, true, shown.cardChanceLevel - 1);
    SetActive(injuryChanceContainers, true, shown.injuryChanceLevel - 1);
    playstyleScroll->SetPage(mPlaystyleIndex);

    bool isUnlocked = IsUnlocked(shown);
    SetActive(lockedContainers, !isUnlocked);
    SetActive(activeButton, isUnlocked);
    const TeamManager& teams = *Game::instance->teamManager;
    SetActive(newContainer, teams.HasNewPlaystyle() && teams.NewPlaystyleID() == shown.id);
    SetActive(playStyleContainers, true, mPlaystyleIndex);
    activeButton->SetInteractable(&shown != mCurrentPlaystyle);
    if (!isUnlocked) {
        int32_t missing = Game::instance->careerXPManager->GetXPRequiredToNextRewardOfType(
            CareerXPRewardType::Playstyle, shown.id);
        StringVariableParser::intValue1 = missing;
        SetTextOptional(lockedXPRequiredLabel, Localisation::Localise(lockedText));
        SetActive(lockedLabelContainer, missing > 0);
    }
    RefreshSelectedDots();
}

void UIStartingElevenPlaystylePopup::RefreshSelectedDots() {
    auto chosen = std::ranges::find(mPlaystyles, mCurrentPlaystyle);
    SetActive(playStyleCarouselDotEnabled, true, static_cast<int32_t>(chosen - mPlaystyles.begin()));
}

void UIStartingElevenPlaystylePopup::OnConfirmPlaystyle() {
    mCurrentPlaystyle = mPlaystyles.at(static_cast<size_t>(mPlaystyleIndex));
    SetTextOptional(topLevelPlaystyleLabel, GetName(*mCurrentPlaystyle));
    OnSelectPlaystyle(mCurrentPlaystyle->id);
    activeButton->SetInteractable(false);
    RefreshSelectedDots();
}

void UIStartingElevenPlaystylePopup::Hide() {
    UISquadScreenPopup::Hide();
    if (Game::IsActive()) Game::instance->teamManager->ResetNewPlaystyleNotification();
}
