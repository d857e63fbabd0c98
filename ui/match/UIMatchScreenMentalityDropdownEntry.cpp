/*
 * Runs one mentality toggle, with a countdown for mentalities 0 and 4. Setup must come first,
 * since the mentality decides whether the entry is timed; UpdateTimer then refreshes the minutes
 * left, the colour and whether the toggle can be pressed. IsUsedUp relies on the minutes that
 * UpdateTimer stored last.
 */
#include "ui/match/UIMatchScreenMentalityDropdownEntry.h"

#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/ui/Animator.h"
#include "ui/framework/UIAudioTrigger.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

#include <cmath>
#include <fmt/format.h>

COMPONENT_TYPE(UIMatchScreenMentalityDropdownEntry)

void UIMatchScreenMentalityDropdownEntry::Setup(int32_t inMentality) {
    mMentality = inMentality;
    GameUtility::SetActive(timeFillContainer, IsTimed());
}

void UIMatchScreenMentalityDropdownEntry::IgnoreSound() {
    if (audioTrigger) audioTrigger->IgnoreNextPlayCall();
}

// A toggle that was on before isn't heard when it comes back into view.
void UIMatchScreenMentalityDropdownEntry::Enabled() {
    if (toggle->Value()) IgnoreSound();
}

void UIMatchScreenMentalityDropdownEntry::SwitchOn() {
    // Has to be checked before SetValue, while the toggle still shows its old value.
    if (!toggle->Value() && IsOn()) IgnoreSound();
    toggle->SetValue(true);
}

void UIMatchScreenMentalityDropdownEntry::UpdateTimer(int inTeam, bool inIsLocked) {
    // Looks ahead to the time when an order that is given now takes effect.
    constexpr float ahead = 1.2f, fewMinutes = 5, someMinutes = 10;
    if (!IsTimed()) return toggle->SetInteractable(!inIsLocked);
    FramePtr frame =
        CurrentMatch::GetSimulated().GetFrame(Fix::FromFloat(CurrentMatch::Get().GetCurrentTime() + ahead));
    // Without a frame the minutes, the colours and the button stay as they were.
    if (!frame) return;
    auto timer = frame->GetMentalityTimer(mMentality, inTeam);
    mTimer = timer.timeRemaining.ToFloat();
    // Rounds up: 4.2 minutes left read 5', and 0' appears only once nothing is left.
    GameUtility::SetTextOptional(timeLabel, fmt::format("{:.0f}'", std::ceil(mTimer)));
    GameUtility::SetImageFillAmount(timeFill, mTimer > 0 ? mTimer / timer.maxTime.ToFloat() : 0);
    // Amber can't be seen on the button that is lit.
    const UIColors& colours = UIColors::Instance();
    // With 7 minutes left the fill is yellow while the toggle is off and green while it is on;
    // with 4 left it is red either way.
    GameUtility::SetColor(timeFill, mTimer < fewMinutes                        ? colours.redColour
                                    : mTimer < someMinutes && !toggle->Value() ? colours.yellowColour
                                                                               : colours.greenColour);
    toggle->SetInteractable(mTimer > 0 && !inIsLocked);
}

bool UIMatchScreenMentalityDropdownEntry::IsUsedUp() const {
    // mTimer starts at 0, so a timed toggle that is on counts as used up until UpdateTimer has
    // read a frame.
    return IsTimed() && toggle->Value() && mTimer <= 0;
}
