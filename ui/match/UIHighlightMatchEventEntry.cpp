/*
 * Puts marks for the noteworthy events of a match on a time line. On each update the widget walks
 * from mNextEvent to the end of the current moment and gives every event that has an icon to an
 * entry of the list. The entry places itself by its share of the whole time and keeps the frame,
 * which a click passes to onPress.
 */
#include "ui/match/UIHighlightMatchEventEntry.h"

#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/ui/Rectangle.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIHighlightMatchEventEntry)
COMPONENT_TYPE(UIMatchTimelineWidget)

namespace {

// Null for events that aren't worth a mark.
const char* GetIcon(MatchEvent inEvent) {
    switch (inEvent) {
    case MatchEvent::Goal:
        return "icons/goal";
    case MatchEvent::YellowCard:
        return "icons/yellow-card";
    case MatchEvent::SecondYellow:
        return "icons/second-yellow";
    case MatchEvent::RedCard:
        return "icons/red-card";
    case MatchEvent::Penalty:
        return "icons/penalty";
    case MatchEvent::MajorInjury:
        return "icons/injury";
    case MatchEvent::Substitution:
        return "icons/substitution";
    default:
        return nullptr;
    }
}

}

void UIHighlightMatchEventEntry::Created() {
    GameUtility::AddOnClickListener(button, [this] { OnButtonClick(); });
}

void UIHighlightMatchEventEntry::Setup(FramePtr inFrameData, const SimulationData& inData, float inMaxTime) {
    // Minute 45 of 100 gives 0.45; anything past inMaxTime stays at 1.
    float share = std::clamp(inData.timeStamp.ToFloat() / inMaxTime, 0.0f, 1.0f);
    if (slider)
        slider->SetShare(share);
    else
        Rectangle::Of(GetObject()).SetAnchors({share, 0.5f});
    if (const char* picture = GetIcon(inData.matchEvent)) icon->SetPicture(Sprite(picture));
    mFrame = std::move(inFrameData);
    GetObject().SetActive(true);
}

void UIHighlightMatchEventEntry::OnButtonClick() {
    if (onPress) onPress(mFrame);
}

void UIMatchTimelineWidget::OnEnter() {
    UIBase::OnEnter();
    eventList->HideAllEntries();
    // Starting at 0 again makes the next update rebuild the hidden list from the first event.
    mNextEvent = 0;
}

void UIMatchTimelineWidget::OnUpdate() {
    constexpr float longest = 100; // minutes; the end isn't known yet
    UIBase::OnUpdate();
    const SimulatedMatch& match = CurrentMatch::GetSimulated();
    int end = match.FindEvent(CurrentMatch::Get().GetEndOfMoment());
    // The index also moves past events without an icon, so each event is looked at once in a
    // visit.
    for (; mNextEvent < end; mNextEvent++) {
        const SimulationData& event = match.events[mNextEvent];
        if (GetIcon(event.matchEvent))
            eventList->GetOrCreateNextItem<UIHighlightMatchEventEntry>()->Setup(
                match.GetFrame(event.timeStamp), event, longest);
    }
}
