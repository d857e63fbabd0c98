/*
 * Fills an image by the minutes a footballer has left until his injury check, redrawing only when
 * his minutes played have changed.
 */
#include "ui/match/UIMatchScreenMinorInjuryEntry.h"

#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "platform/scene/Object.h"
#include "platform/ui/Image.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIMatchScreenMinorInjuryEntry)

void UIMatchScreenMinorInjuryEntry::Setup(FootballerHandle inFootballer) {
    mFootballer = inFootballer;
    // Forces a redraw at the next refresh, even if the new footballer has played as long as the
    // previous one.
    mTimePlayed = Fix::MinValue;
    GetObject().SetActive(true);
}

void UIMatchScreenMinorInjuryEntry::Refresh() {
    constexpr float minutesBetweenChecks = 10;
    FramePtr frame = CurrentMatch::IsActive() ? CurrentMatch::Get().GetCurrentFrame() : FramePtr();
    const FootballerController* found = frame ? frame->GetFootballer(mFootballer) : nullptr;
    if (!found || found->playerData.minutesPlayed == mTimePlayed) return;
    mTimePlayed = found->playerData.minutesPlayed;
    float left = (found->playerData.TargetInjuryCheckTime() - mTimePlayed).ToFloat();
    // With 4 minutes left the fill is 0.4; 12 minutes are capped at 1, and an overdue check gives
    // 0.
    matchInjuryImage->SetFill(std::clamp(left / minutesBetweenChecks, 0.0f, 1.0f));
}
