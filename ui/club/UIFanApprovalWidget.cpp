/*
 * Shows how content the fans are, in words and in a matching colour, and below which place they
 * expect in the current league. Setup reads everything afresh and keeps nothing.
 */
#include "ui/club/UIFanApprovalWidget.h"

#include "career/Game.h"
#include "club/PlayerUserData.h"
#include "competitions/LeagueManager.h"
#include "data/NumberFormat.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIFanApprovalWidget)

namespace {

using FanApproval = PlayerUserData::FanApproval;

// The variable exists only so that the texts are registered during static initialisation, before
// Setup passes the bare enum value as a text.
[[maybe_unused]] const bool approvals = GameUtility::SetAttributes<FanApproval, LocalisationIDAttribute>({
    {FanApproval::Low, {"VAV_F_Frontend_10009020"}},
    {FanApproval::Good, {"VAV_F_Frontend_10009021"}},
    {FanApproval::High, {"VAV_F_Frontend_10009022"}},
});

}

void UIFanApprovalWidget::Setup(const PlayerUserData& inPlayerUserData) {
    constexpr int32_t target = 10001595;
    FanApproval approval = inPlayerUserData.GetFanApproval();
    GameUtility::SetTextOptional(approvalRatingLabel, approval);
    // The colours must be in the order of the enum, one for each value, or at() throws.
    GameUtility::SetColor(approvalRatingLabel,
                          UIColors::Instance().fanApprovalColours.at(static_cast<size_t>(Number(approval))));

    const auto* league = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
    GameUtility::SetActive(leagueTargetPositionLabel, league != nullptr);
    if (!league) return;
    // The target counts from 0, so 3 is shown as the ordinal of 4.
    GameUtility::SetTextOptional(
        leagueTargetPositionLabel,
        Localisation::Localise(
            target, {.stringValue1 = GameUtility::GetOrdinalText(inPlayerUserData.leagueTargetPosition + 1),
                     .stringValue2 = Localisation::Localise(league->nameID)}));
}
