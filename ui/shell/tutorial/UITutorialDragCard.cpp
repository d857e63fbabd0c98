#include "ui/shell/tutorial/UITutorialDragCard.h"

#include "app/BaseGameManager.h"
#include "app/Game.h"
#include "club/FormationFit.h"
#include "club/Team.h"
#include "platform/base/Clock.h"
#include "platform/ui/Rectangle.h"
#include "ui/club/SquadScreen.h"
#include "ui/framework/UIManager.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/UIMatchScreenSquadWidget.h"

#include <cmath>

COMPONENT_TYPE(UITutorialDragCard)

void UITutorialDragCard::Setup() {
    mOrigin = mDestination = nullptr;
    mElapsedTime = 0;
    if (!Game::IsActive()) return;
    auto find = [this](auto& squad) {
        mOrigin = squad.FindUITransformForFootballerInSubs(originFootballerID);
        mDestination = squad.FindUITransformForFootballerInPitch(destinationFootballerID);
    };
    const UIManager& ui = *UIManager::instance;
    if (type == TutorialDragType::SquadScreen) {
        auto* screen = ui.GetScreen<SquadScreen>();
        if (screen) originFootballerID == -1 ? FindBetterEleven(*screen) : find(*screen);
    } else if (auto* screen = ui.GetScreen<MatchScreen>()) {
        find(*screen->squadWidget);
    }
}

// Of those who can be seen on the bench.
void UITutorialDragCard::FindBetterEleven(const SquadScreen& inScreen) {
    const Team& team = BaseGameManager::GetTeam();
    const auto& eleven = team.squadManager.GetStartingEleven();
    auto overall = [](const auto& footballer) { return footballer->GetOverallForUI(OverallType::Database); };
    int32_t best = 0;
    for (const auto* bench :
         {&team.squadManager.GetSubFootballers(), &team.squadManager.GetReserveFootballers()})
        for (const auto& footballer : *bench) {
            Rectangle* card = inScreen.FindUITransformForFootballerInSubs(footballer->databaseId);
            for (int32_t slot = 0; card && slot < std::ssize(eleven); slot++) {
                const auto& starter = eleven[static_cast<size_t>(slot)];
                if (!starter || IsOutOfPosition(*team.GetFormation(), footballer.get(), slot) ||
                    overall(footballer) - overall(starter) <= best)
                    continue;
                best = overall(footballer) - overall(starter);
                mOrigin = *card;
                mDestination = inScreen.FindUITransformForFootballerInPitch(starter->databaseId);
            }
        }
}

void UITutorialDragCard::LateStep() {
    if (!mOrigin || !mDestination) Setup();
    cardContainer->GetObject().SetActive(mOrigin && mDestination);
    if (!mOrigin || !mDestination || seconds <= 0) return;
    float time = mElapsedTime / seconds;
    glm::vec2 from = mOrigin->Position(), way = mDestination->Position() - from;
    cardContainer->SetPosition(from +
                               way * glm::vec2(movementHorizontal.At(time), movementVertical.At(time)));
    mElapsedTime = std::fmod(mElapsedTime + Clock::FrameSeconds(), seconds);
}
