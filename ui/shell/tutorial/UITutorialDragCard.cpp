/*
 * Plays a looping demonstration of dragging one footballer's card onto another's. Setup has to
 * come first: it keeps the step and, if the step names nobody, writes a suggested swap into it.
 * From then on LateStep searches for the two cards until both are found, fits the walls around the
 * first and moves the container between them. DragForPlayer carries out the same swap through
 * whichever screen type selects.
 */
#include "ui/shell/tutorial/UITutorialDragCard.h"

#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/FormationFit.h"
#include "club/Team.h"
#include "match/session/MatchManager.h"
#include "platform/base/Clock.h"
#include "platform/scene/Object.h"
#include "platform/ui/Animator.h"
#include "ui/club/SquadScreen.h"
#include "ui/club/UISquadReserveListWidget.h"
#include "ui/framework/UIManager.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/UIMatchScreenSquadWidget.h"
#include "ui/shell/tutorial/TutorialStep.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <tuple>

COMPONENT_TYPE(UITutorialDragCard)

namespace {

struct Advice {
    int32_t coming = -1, leaving = -1; // nobody
};

// Ordered from worst to best, because FindBetterEleven compares these values inside a tuple.
enum Fit { NotHisLine, NotHisPosition, Fits };

Fit GetFit(const Footballer& inFootballer, FootballerPosition inPosition) {
    const auto& data = inFootballer.GetData();
    if (data.Prefers(inPosition)) return Fits;
    bool isHisLine = std::ranges::any_of(data.preferedPosition, [&](FootballerPosition own) {
        return GetGeneralPosition(own) == GetGeneralPosition(inPosition);
    });
    return isHisLine ? NotHisPosition : NotHisLine;
}

// Injured footballers are replaced first, if necessary by somebody out of position, because no match can
// start with them.
Advice FindBetterEleven(const Team& inTeam) {
    const SquadManager& squad = inTeam.squadManager;
    const auto& eleven = squad.GetStartingEleven();
    auto overall = [](const auto& footballer) { return footballer->GetOverallForUI(OverallType::Database); };
    auto isInjured = [](const auto& footballer) {
        return footballer->GetUserData()->fitness == FootballerFitness::Injured;
    };
    Advice advice;
    // Compared from left to right, with this start as the bar to beat. For a healthy starter,
    // (false, Fits, 3) passes but (false, NotHisPosition, 20) doesn't; for an injured one even
    // (true, NotHisLine, -5) beats it.
    std::tuple best(false, Fits, 0); // replaces an injured one, fit for the position, gain in overall
    for (const auto* bench : {&squad.GetSubFootballers(), &squad.GetReserveFootballers()})
        for (const auto& footballer : *bench)
            for (int32_t slot = 0; slot < std::ssize(eleven) && !isInjured(footballer); slot++) {
                const auto& starter = eleven[static_cast<size_t>(slot)];
                if (!starter) continue;
                std::tuple gain(isInjured(starter),
                                GetFit(*footballer, GetPositionFromPositionId(*inTeam.GetFormation(), slot)),
                                overall(footballer) - overall(starter));
                // On a tie the earlier candidate stays, so a substitute is preferred to an equal
                // reserve.
                if (gain <= best) continue;
                best = gain;
                advice = {footballer->databaseId, starter->databaseId};
            }
    return advice;
}

}

void UITutorialDragCard::Setup(TutorialStep& ioStep) {
    mStep = ioStep;
    mElapsedTime = 0;
    // Stays set once it is true. The advice overwrites the step's -1, so a later Setup couldn't
    // tell otherwise that the swap has to be worked out anew.
    mIsAdvice |= ioStep.targetFootballerID == -1;
    if (!Game::IsActive()) return;
    if (mIsAdvice) {
        Advice advice = FindBetterEleven(BaseGameManager::GetTeam());
        // Both ids are -1 if no swap passes the bar; FindCards then leaves the cards null and
        // DragForPlayer returns at once.
        ioStep.targetFootballerID = advice.coming;
        ioStep.footballerToSwapID = advice.leaving;
    }
    FindCards();
}

void UITutorialDragCard::FindCards() {
    origin = destination = nullptr;
    if (!mStep || mStep->targetFootballerID == -1 || !Game::IsActive()) return;
    auto find = [this](auto& squad, const Team& team) {
        auto cardOf = [](Rectangle* outline) { return outline ? outline->Above() : nullptr; };
        origin = cardOf(squad.FindUITransformForFootballerInSubs(mStep->targetFootballerID));
        destination = cardOf(squad.FindUITransformForFootballerInPitch(mStep->footballerToSwapID));
        auto footballer = team.squadManager.GetFootballer(mStep->targetFootballerID);
        // He has no card among the substitutes, so the reserve list is asked to show his line;
        // origin stays null for now and LateStep searches again.
        if (!origin && footballer) squad.reservePlayerList->ShowLineOf(*footballer);
    };
    const UIManager& ui = *UIManager::instance;
    if (type == TutorialDragType::SquadScreen) {
        if (auto* screen = ui.GetScreen<SquadScreen>()) find(*screen, BaseGameManager::GetTeam());
    } else if (auto* screen = ui.GetScreen<MatchScreen>()) {
        find(*screen->squadWidget, Game::instance->matchManager->GetPlayerTeam());
    }
}

void UITutorialDragCard::DragForPlayer() {
    if (!mStep || mStep->targetFootballerID == -1) return;
    const UIManager& ui = *UIManager::instance;
    if (type == TutorialDragType::SquadScreen) {
        if (auto* screen = ui.GetScreen<SquadScreen>())
            screen->Drop(mStep->targetFootballerID, mStep->footballerToSwapID);
    } else if (auto* screen = ui.GetScreen<MatchScreen>()) {
        screen->squadWidget->Drop(mStep->targetFootballerID, mStep->footballerToSwapID);
        screen->squadWidget->OnApplyChanges();
    }
}

bool UITutorialDragCard::IsDragging() const {
    const UIManager& ui = *UIManager::instance;
    if (type == TutorialDragType::SquadScreen) {
        const auto* screen = ui.GetScreen<SquadScreen>();
        return screen && screen->IsDragging();
    }
    const auto* screen = ui.GetScreen<MatchScreen>();
    return screen && screen->squadWidget->IsDragging();
}

Area UITutorialDragCard::AreaOf(const Rectangle& inCard) const {
    const Rectangle& own = Rectangle::Of(GetObject());
    // Corners 0 and 2 lie diagonally opposite, so they serve as min and max in this object's own
    // coordinates.
    auto corners = inCard.Corners();
    return {own.PointFromWorld(corners[0]), own.PointFromWorld(corners[2])};
}

void UITutorialDragCard::PlaceWalls() const {
    if (walls.size() != 4) return;
    // The walls above and below take the full width, those at the sides only the height of the
    // hole. With all from (0, 0) to (100, 100) and a hole from (40, 30) to (60, 50), the left wall
    // runs from (0, 30) to (40, 50).
    Area all = Rectangle::Of(GetObject()).Own(), hole = origin ? AreaOf(*origin) : Area();
    const Area areas[] = {{{all.min.x, hole.max.y}, all.max},
                          {all.min, {all.max.x, hole.min.y}},
                          {{all.min.x, hole.min.y}, {hole.min.x, hole.max.y}},
                          {{hole.max.x, hole.min.y}, {all.max.x, hole.max.y}}};
    for (size_t i = 0; i < walls.size(); i++) {
        // The destination is outside the hole, so the walls go away while the user drags.
        walls[i]->GetObject().SetActive(!IsDragging());
        walls[i]->SetAnchors({0, 0});
        walls[i]->SetOffsets(areas[i].min - all.min, areas[i].max - all.min);
    }
}

void UITutorialDragCard::LateStep() {
    if (!origin || !destination) FindCards();
    PlaceWalls();
    cardContainer->GetObject().SetActive(origin && destination);
    // A duration of 0 would divide by zero below.
    if (!origin || !destination || seconds <= 0) return;
    // While the user is dragging, the hand waits at the destination.
    float time = IsDragging() ? 1 : mElapsedTime / seconds;
    if (animator) animator->PlayAgain(time);
    // Each axis has its own curve, so the path can bend: shares of 0.5 and 0.8 mean half the way
    // across and 80% of the way up or down.
    glm::vec2 share(movementHorizontal.At(time), movementVertical.At(time));
    cardContainer->SetPosition(glm::mix(origin->Position(), destination->Position(), share));
    glm::vec2 size = glm::mix(AreaOf(*origin).Size(), AreaOf(*destination).Size(), share);
    cardContainer->SetPreferredWidth(size.x);
    cardContainer->SetPreferredHeight(size.y);
    // Carries the surplus into the next repetition: with 2 seconds, 1.99 + 0.03 gives 0.02.
    mElapsedTime = std::fmod(mElapsedTime + Clock::FrameSeconds(), seconds);
}
