#include "ui/shell/tutorial/UITutorialDragCard.h"

#include "app/Game.h"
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
        if (auto* screen = ui.GetScreen<SquadScreen>()) find(*screen);
    } else if (auto* screen = ui.GetScreen<MatchScreen>()) {
        find(*screen->squadWidget);
    }
}

void UITutorialDragCard::LateStep() {
    if (!mOrigin || !mDestination) Setup();
    if (!mOrigin || !mDestination || seconds <= 0) return;
    float time = mElapsedTime / seconds;
    glm::vec2 from = mOrigin->Position(), way = mDestination->Position() - from;
    cardContainer->SetPosition(from + way * glm::vec2(movementHorizontal.At(time), movementVertical.At(time)));
    mElapsedTime = std::fmod(mElapsedTime + Clock::FrameSeconds(), seconds);
}
