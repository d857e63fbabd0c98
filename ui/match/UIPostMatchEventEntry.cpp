/*
 * Builds a line about a footballer in steps. SetupForMatch replaces the name, time and icon; the
 * other two methods read the time label's text back and write it again with something added, so
 * they must come after it.
 */
#include "ui/match/UIPostMatchEventEntry.h"

#include "data/GameTexts.h"
#include "data/TimeFormat.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

#include <fmt/format.h>

COMPONENT_TYPE(UIPostMatchEventEntry)

void UIPostMatchEventEntry::SetupForMatch(MatchEvent inEvent, const std::string& inLastName, float inTime) {
    GetObject().SetActive(true);
    nameLabel->SetText(inLastName);
    GameUtility::SetTextOptional(timeLabel, GameUtility::FormatTimeToString(inTime));
    if (!eventImage) return;
    // The sprites are ordered by the event's number; at() throws if the list is too short.
    const Sprite& icon = UIColors::Instance().matchEvemtSprites.at(static_cast<size_t>(Number(inEvent)));
    eventImage->SetPicture(icon);
    eventImage->SetColour(icon.TakesInk() ? Tint(Ink::Second)
                                          : Tint(Colour{1, 1, 1})); // cards have colours of their own
}

void UIPostMatchEventEntry::SetupExtraGoal(float inTime) {
    if (timeLabel)
        timeLabel->SetText(
            GameUtility::Enumerate(timeLabel->Text(), GameUtility::FormatTimeToString(inTime)));
}

// Call it right after the minute it belongs to, before SetupExtraGoal adds another, as the note
// goes behind the whole text so far.
void UIPostMatchEventEntry::SetAffixes(bool inIsOwnGoal, bool inIsPenalty) {
    constexpr int32_t ownGoalText = 10001488, penaltyText = 10001489;
    if (!timeLabel || (!inIsOwnGoal && !inIsPenalty)) return;
    // Isolated, or an Arabic text would reverse the order of the minutes.
    timeLabel->SetText(fmt::format("\u2066{} \u2068{}\u2069", timeLabel->Text(),
                                   Localisation::Localise(inIsOwnGoal ? ownGoalText : penaltyText)));
}
