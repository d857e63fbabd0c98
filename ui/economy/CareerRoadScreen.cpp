/*
 * Shows the career rewards as a scrolling list in reverse order, so that row 0 is the furthest
 * step. OnEnter fills mSteps and the list and glides to the current step, and OnClaimed does the
 * same after a claim. OnUpdate keeps checking where the current row lies and offers a button to
 * return to it when it is out of sight.
 */
#include "ui/economy/CareerRoadScreen.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/NumberFormat.h"
#include "platform/ui/Animator.h"
#include "ui/economy/UICareerRoadRewardEntry.h"
#include "ui/framework/InfiniteScrollVAV.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(CareerRoadScreen)

using Sight = InfiniteScrollVAV::Sight;
using StepState = CareerXPUserData::StepState;

namespace {

constexpr int32_t continueText = 10001196;
constexpr int32_t homeText = 10001398;

const CareerXPUserData& GetRoadData() { return *BaseGameManager::GetTeam().data->careerXPUserData; }

void ShowPopup(const Ref<Button>& outButton, bool inIsShown) {
    if (!outButton) return;
    Object& object = outButton->GetObject();
    Animator& animator = object.Get<Animator>();
    // After its outro a button stays active, so the animator has to tell whether it counts as
    // shown. Thanks to this, the call from OnUpdate starts an animation only when something
    // changes.
    bool isShown = object.IsActive() && !animator.IsIn("Outro");
    if (isShown == inIsShown) return;
    object.SetActive(true);
    animator.Play(inIsShown ? "Intro" : "Outro");
}

}

void CareerRoadScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(recenterButton, [this] { OnRecenterButton(); });
    GameUtility::AddOnClickListener(recenterButtonTop, [this] { OnRecenterButton(); });
}

void CareerRoadScreen::OnEnter() {
    // What follows reads the running game and its team, so nothing is set up without them.
    if (!Game::IsActive())
        return DebugUtility::LogExceptionSilent("Entered Career road screen with Game inactive.");
    UIScreen::OnEnter();
    bool isAfterMatch = Game::instance->gameStateManager->DidComeFromMatchSimulationState();
    UIManager::instance->navigation->bottomBar->SetContinueButtonLabel(
        Localisation::Localise(isAfterMatch ? continueText : homeText), false);
    ShowTitle();
    SetupData(true);
    // Hides both buttons at once, without the outro, until OnUpdate knows where the current row
    // is.
    GameUtility::SetActive(recenterButton, false);
    GameUtility::SetActive(recenterButtonTop, false);
    // Glides to the current step from the one before it.
    infiniteScroll->JumpTo(std::min(GetCurrentRow() + 1, static_cast<int32_t>(mSteps.size()) - 1));
    // With 30 rows and the current one at 12, the jump goes to 13 and this glides up to 12. At row
    // 29 there is no earlier step, so the list stays there.
    infiniteScroll->GlideTo(GetCurrentRow());
    uiServices.playSound("VerticalScrollStadium");
}

void CareerRoadScreen::ShowTitle() {
    constexpr int32_t missingText = 10086250;
    auto progress = GetRoadData().GetProgress();
    // If 500 points are needed and 380 are there, the subtitle gets 120. It stays empty if none
    // are needed.
    std::string missing = GameUtility::ConvertToNumberWithCommas(progress.needed - progress.xp);
    UIManager::instance->navigation->bottomBar->SetTitle(
        Localisation::Localise("VAV_F_Tutorial_10000148"),
        progress.needed > 0 ? Localisation::Localise(missingText, {.stringValue1 = missing}) : "");
}

void CareerRoadScreen::SetupData(bool inFillsTrack) {
    const CareerXPUserData& data = GetRoadData();
    const CareerXPDatabase& road = *Databases::Get().careerXPDatabase;
    mSteps.clear();
    // Generated steps follow those of the database and so come first here. Three steps D0 to D2
    // and two generated ones G0 and G1 give the rows G1, G0, D2, D1, D0.
    if (data.generatedContentActive)
        for (size_t i = data.generatedRewardEntries.size(); i > 0; i--)
            mSteps.push_back(data.GetGeneratedStep(i - 1));
    mSteps.insert(mSteps.end(), road.data.rbegin(), road.data.rend());
    std::vector<float> heights;
    for (const auto& step : mSteps)
        heights.push_back(UICareerRoadRewardEntry::GetHeight(step));
    // Rows look up their step in mSteps by index, so whoever changes mSteps must call Setup again
    // with the new heights.
    infiniteScroll->Setup(heights, [this, inFillsTrack](Object& row, int32_t index) {
        row.Get<UICareerRoadRewardEntry>().Setup(mSteps.at(static_cast<size_t>(index)), inFillsTrack);
    });
}

// The lowest that isn't claimed; at the very end the last one.
int32_t CareerRoadScreen::GetCurrentRow() const {
    const CareerXPDatabase& road = *Databases::Get().careerXPDatabase;
    // Searches from the bottom, where the earliest steps are. The signed size makes the index -1
    // for an empty list, so the loop is skipped. Row 0 needs no test, as it is the result if all
    // others are claimed.
    for (auto i = std::ssize(mSteps) - 1; i > 0; i--)
        if (GetRoadData().GetState(mSteps[static_cast<size_t>(i)], road) != StepState::Claimed)
            return static_cast<int32_t>(i);
    return 0;
}

void CareerRoadScreen::OnUpdate() {
    UIScreen::OnUpdate();
    // GetCurrentRow gives 0 even for an empty list, which has no such row.
    if (mSteps.empty()) return;
    Sight sight = infiniteScroll->Find(GetCurrentRow());
    ShowPopup(recenterButtonTop, sight == Sight::Above);
    ShowPopup(recenterButton, sight == Sight::Below);
}

void CareerRoadScreen::OnRecenterButton() { infiniteScroll->GlideTo(GetCurrentRow()); }

void CareerRoadScreen::OnClaimed() {
    // The rows are rebuilt first, so that the glide ends at the step that is current after the
    // claim.
    SetupData(false);
    infiniteScroll->GlideTo(GetCurrentRow());
}
