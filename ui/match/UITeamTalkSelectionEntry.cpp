/*
 * Sets up one team talk in a list and reports to the owner when it is selected or unselected.
 * Setup stores the talk's ID and the callbacks, explains what is missing and makes the toggle
 * usable only if the club has unlocked the talk. The listener from Created reads those members
 * when the toggle changes, so a later Setup takes effect without registering again.
 */
#include "ui/match/UITeamTalkSelectionEntry.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamManager.h"
#include "club/TeamUserData.h"
#include "data/NumberFormat.h"
#include "economy/CareerXPManager.h"
#include "match/base/Tactics.h"
#include "ui/framework/UIInfoPopoutButton.h"
#include "ui/framework/UISetters.h"
#include "ui/match/UIHalfTimeOptionEntry.h"

COMPONENT_TYPE(UITeamTalkSelectionEntry)

void UITeamTalkSelectionEntry::Created() {
    toggleEntry->onChange.ListenAlways([this](bool isOn) {
        const OnSelect& react = isOn ? mOnSelected : mOnUnselected;
        if (react) react(mID);
    });
}

void UITeamTalkSelectionEntry::Disabled() {
    // The marker for a new talk counts as seen once the entry goes away with it showing. The game
    // may already be gone by then, hence the check before its instance is used.
    if (newContainer && newContainer->IsActive() && Game::IsActive())
        Game::instance->teamManager->ResetNewTeamTalkNotification();
}

void UITeamTalkSelectionEntry::Setup(const HalfTimeTacticEntry& inTalk, OnSelect inOnSelected,
                                     OnSelect inOnUnselected) {
    constexpr int32_t missingText = 10001540, otherRewardsText = 10001541, uncollectedText = 10032803;
    mID = inTalk.id;
    mOnSelected = std::move(inOnSelected);
    mOnUnselected = std::move(inOnUnselected);
    int32_t xp = Game::instance->careerXPManager->GetXPRequiredToNextRewardOfType(
        CareerXPRewardType::TeamTalk, inTalk.id);
    // 1 or more is an amount still to earn, and -1 picks the text about other rewards. Anything
    // else, such as 0, gets the uncollected text.
    int32_t id = xp >= 1 ? missingText : xp == -1 ? otherRewardsText : uncollectedText;
    std::string text =
        Localisation::Localise(id, {.stringValue1 = GameUtility::ConvertToNumberWithCommas(xp)});
    if (infoButton) infoButton->text = text;
    GameUtility::SetTextOptional(lockedLabel, text);
    halfTimeOptionEntry->Setup(inTalk);
    const auto& unlocked = BaseGameManager::GetTeam().data->teamUserData->unlockedHalfTimeTactics;
    bool isUnlocked = std::ranges::find(unlocked, inTalk.id) != unlocked.end();
    GameUtility::SetActive(lockedContainer, !isUnlocked);
    GameUtility::SetActive(availableContainer, isUnlocked);
    toggleEntry->SetInteractable(isUnlocked);
    const TeamManager& teams = *Game::instance->teamManager;
    GameUtility::SetActive(newContainer, teams.HasNewTeamTalk() && teams.NewTeamTalkID() == mID);
    GetObject().SetActive(true);
}
