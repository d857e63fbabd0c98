/*
 * Shows one order of a manager with its icon, texts and progress, and lets the entry in a club's
 * header leave by itself. Setup stores the order and fills the widgets; from then on Step moves
 * the fill amount each time it runs. The header's entry adds a timer that Setup restarts, a notice
 * for orders that fail, and an outro after which the object is inactive and can be used for
 * another order.
 */
#include "ui/match/UIMatchScreenTeamOrderEntry.h"

#include "club/Team.h"
#include "data/Databases.h"
#include "match/engine/StrategyOrders.h"
#include "match/session/MatchManager.h"
#include "match/session/OrderTexts.h"
#include "platform/base/Clock.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Image.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIHighlightMatchOrderEntry)
COMPONENT_TYPE(UIMatchScreenTeamOrderEntry)

namespace {

// The result is an index into iconContainers, whose order has to match. Types without an icon of
// their own leave the switch and get the last one, 6.
int32_t GetIcon(const BaseStrategyOrder& inOrder) {
    switch (inOrder.GetOrderType()) {
    case OrderType::SubstitutionOrder:
        return 0;
    case OrderType::TacticsChangeOrder:
        return static_cast<const TacticsChangeOrder&>(inOrder).isFormation ? 1 : 2;
    case OrderType::StrategyChangeOrder:
        return 3;
    case OrderType::SwapPlayersOrder:
        return 4;
    case OrderType::AddMatchEventOrder:
        return 5;
    case OrderType::HalfTimeTacticOrder:
    case OrderType::SetTeamRoleOrder:
    case OrderType::AddInjuryOrder:
    case OrderType::AddCardOrder:
        break;
    }
    return 6;
}

}

void UIHighlightMatchOrderEntry::Setup(OrderPtr inOrder) {
    // Stored first, as everything below reads mOrder, including the lambda. It must not be null.
    mOrder = std::move(inOrder);
    GetObject().SetActive(true);
    GameUtility::SetActive(iconContainers, true, GetIcon(*mOrder));
    if (teamBacking) teamBacking->SetColour(CurrentMatch::FindTeam(mOrder->teamID)->GetTeamColor(false));
    auto getLastName = [this](int32_t inId) {
        auto footballer =
            CurrentMatch::FindFootballer({static_cast<int8_t>(mOrder->teamID), static_cast<int16_t>(inId)});
        // A footballer who can't be found gives an empty name.
        return footballer ? footballer->GetLastName() : "";
    };
    Databases& databases = Databases::Get();
    std::string details = OrderTexts::GetDescription(*mOrder, databases, getLastName);
    std::string text = OrderTexts::GetTitle(*mOrder, databases);
    GameUtility::SetTextOptional(description, details);
    GameUtility::SetTextOptional(title, text);
    // A tactic has nothing but its name, and for a swap the two names say enough.
    GameUtility::SetActive(title, text != details && mOrder->GetOrderType() != OrderType::SwapPlayersOrder);
    GameUtility::SetTextOptional(titles, text);
}

bool UIHighlightMatchOrderEntry::IsShown(const BaseStrategyOrder& inOrder) {
    switch (inOrder.GetOrderType()) {
    case OrderType::AddInjuryOrder:
    case OrderType::AddCardOrder:
    case OrderType::HalfTimeTacticOrder:
        return false;
    case OrderType::AddMatchEventOrder:
        // Of the added match events only the end of a tactical pause is announced.
        return static_cast<const AddMatchEventOrder&>(inOrder).matchEvent == MatchEvent::TacticalPauseEnd;
    default:
        return true;
    }
}

float UIHighlightMatchOrderEntry::GetProgress() const {
    // Without an active match an order counts as done, so its entry doesn't wait for a clock that
    // is gone.
    return CurrentMatch::IsActive() ? mOrder->GetExecutionTime01(CurrentMatch::Get().GetCurrentTime()) : 1;
}

void UIHighlightMatchOrderEntry::Step() {
    // There is no order before the first Setup.
    if (mOrder) GameUtility::SetImageFillAmount(fillAmount, GetProgress());
}

void UIMatchScreenTeamOrderEntry::Setup(OrderPtr inOrder, bool inIsBrief) {
    UIHighlightMatchOrderEntry::Setup(std::move(inOrder));
    // When the match is skipped, the sounds of a whole half would come within a second.
    if (!CurrentMatch::IsActive() || !CurrentMatch::Get().IsSkipToEnd())
        AudioManager::Get().Play(AudioManager::Sound::TacticsNotification);
    // The newest order goes before its siblings.
    GetObject().SetSiblingIndex(0);
    // Entries are used again, so time and failure of the previous order must not carry over.
    mTimer = 0;
    mHasFailed = false;
    mIsBrief = inIsBrief;
}

void UIMatchScreenTeamOrderEntry::Step() {
    UIHighlightMatchOrderEntry::Step();
    if (!Order()) return;
    if (!mHasFailed && CurrentMatch::IsActive() && Order()->HasFailed(CurrentMatch::Get().GetCurrentTime())) {
        constexpr int32_t tooLateText = 10008006;
        mHasFailed = true;
        // The failure is reported once, and the timer starts again so that the notice gets its
        // full time.
        mTimer = 0;
        GameUtility::SetTextOptional(description, Localisation::Localise(tooLateText));
        GameUtility::SetActive(title, false); // there is no room for both
    }
    // With the default times a brief entry stays 4 seconds whatever its progress. Any other stays
    // at least 10: if its order is done after 3 seconds it waits for the 10, if after 25 it stays
    // for 25.
    if (mIsBrief ? mTimer < briefTimeInSeconds : mTimer < timeAliveInSeconds || GetProgress() < 1) {
        mTimer += Clock::FrameSeconds();
    } else if (!animator->IsIn("Outro")) {
        // Started once; the following steps find the outro running and wait for its end before
        // they hide the object.
        animator->Play("Outro");
    } else if (animator->Time() >= 1) {
        GetObject().SetActive(false);
    }
}
