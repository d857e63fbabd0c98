/*
 * Turns match events into sounds, entries and a line of text. Events arrive in three ways, from
 * OnUpdate in normal play, from new frames during a highlight and from orders that add an event,
 * and all end in the Comment that takes a single event. It plays the sound, looks for a free entry
 * and then decides whether the present line may be replaced. mPreviousTime separates what is done
 * from what is to come: OnEnter sets it, and OnUpdate only moves it forward. The subscriptions
 * last from OnEnter to OnExit.
 */
#include "ui/match/UIMatchScreenCommentaryWidget.h"

#include "club/Team.h"
#include "data/DebugUtility.h"
#include "data/TimeFormat.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrders.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchTexts.h"
#include "match/session/OrderTexts.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/ui/Animator.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchEventEntries.h"

RECORD_TYPE(UIMatchScreenCommentaryWidget::UIMatchEventModeArray)
RECORD_TYPE(UIMatchScreenCommentaryWidget::UIMentalityElement)
COMPONENT_TYPE(UIMatchScreenCommentaryWidget)

namespace {

constexpr size_t eitherClub = 0; // in matchEventModes; the clubs follow

constexpr int allOutAttack = 0, parkTheBus = 4; // mentalities

constexpr float secondsToRead = 2;

// Everyday events can wait until a line has been read, a goal can't.
int GetImportance(MatchEvent inEvent) {
    using enum MatchEvent;
    constexpr MatchEventSet great = {Goal, RedCard, FirstHalfEnd};
    constexpr MatchEventSet rare = {FirstHalfStart, SecondHalfStart, ExtraTime,   Penalty,     YellowCard,
                                    GoalKeeperSave, Woodwork,        MinorInjury, MajorInjury, Substitution};
    constexpr MatchEventSet notable = {Shot,     ShotOnTarget,  GoalkeeperSweep, Foul,        Offside,
                                       FreeKick, BallOutCorner, Corner,          HitCrossbar, TacticalChange};
    // The last case is a bool that becomes 1 or 0. Comment asks for a higher number, not an equal
    // one: a goal (3) replaces the line of a shot (1) at once, but a second goal has to wait for
    // the first.
    return inEvent == SecondHalfEnd  ? 4
           : great.Contains(inEvent) ? 3
           : rare.Contains(inEvent)  ? 2
                                     : notable.Contains(inEvent);
}

// Tactics with which a team starts, or which it merely keeps, are no news.
bool IsNoNews(const SimulationData& inEvent) {
    if (inEvent.matchEvent != MatchEvent::TacticalChange) return false;
    const auto& frames = CurrentMatch::GetSimulated().frames;
    // The kick-off time is read from the newest simulated frame. While there are no frames, only
    // the comparison with the orders below decides.
    if (!frames.IsEmpty() && inEvent.timeStamp < frames.Last().data->halfTimeStamps.firstHalfStart)
        return true;
    const auto& match = CurrentMatch::Get().GetSimulationManager().GetSaveData();
    return inEvent.teamOrder && OrderTexts::IsRepeated(*inEvent.teamOrder, match);
}

// An event without a club is grey, whatever its kind. Otherwise the kind comes first: cards and
// set pieces have their own colours, and only the rest wears the club's.
Colour GetBackingColour(const SimulationData& inEvent) {
    constexpr Colour grey{0.5f, 0.5f, 0.5f};
    const Team* team = CurrentMatch::FindTeam(inEvent.team);
    if (!team) return grey;
    switch (inEvent.matchEvent) {
    case MatchEvent::YellowCard:
    case MatchEvent::SecondYellow:
        return UIColors::Instance().yellowColour;
    case MatchEvent::RedCard:
        return UIColors::Instance().redColour;
    case MatchEvent::Penalty:
    case MatchEvent::FreeKick:
        return grey;
    default:
        return team->GetTeamColor(false);
    }
}

}

void UIMatchScreenCommentaryWidget::OnEnter() {
    UIBase::OnEnter();
    GameUtility::SetActive(commentaryContainer, false);
    GameUtility::SetActive(homeMentalityContainer, false);
    GameUtility::SetActive(awayMentalityContainer, false);
    MatchManager& match = CurrentMatch::Get();
    // What happened before the widget was entered gets no line; ShowKnocks alone looks further
    // back.
    mPreviousTime = Fix::FromFloat(match.GetCurrentTime());
    // Entering again with the same match keeps the known goals, so none gets a second entry. For
    // another match the timer starts at its limit, which lets the first line through whatever
    // importance the last one had.
    if (mMatch.Find() != &match) {
        mMatch = match;
        mGoalsData.clear();
        mLineTime = secondsToRead;
        ShowKnocks();
    }
    // New frames are also reported in normal play, where OnUpdate finds them anyway. A replay shows most of
    // them several times, and a kick that is heard three times at once rattles.
    mOnNewFrame =
        match.matchHighlightManager.OnNewHighlightFrame.Listen([this](const FramePtr& inFrame, bool) {
            if (!inFrame || !CurrentMatch::Get().matchHighlightManager.IsActive()) return;
            // Compares with the frame before and stores the new time in one go: frames stamped 10,
            // 10, 10 and 11 are commented on twice, not four times.
            if (std::exchange(mReplayedTime, inFrame->timeStamp) != inFrame->timeStamp)
                SetCommentary(inFrame);
        });
    // The match only has the end of a time-out when the clock is already past it, and OnUpdate doesn't look
    // back: so it is shown when it is ordered.
    mOnOrder = match.OnOrderAddedEvent.Listen([this](const BaseStrategyOrder& inOrder) {
        if (auto* end = dynamic_cast<const AddMatchEventOrder*>(&inOrder))
            Comment({.matchEvent = end->matchEvent,
                     .team = static_cast<int8_t>(end->teamID),
                     .timeStamp = end->GetTimeStamp()});
    });
}

// After an interruption this shows again which footballers play on with a minor injury.
void UIMatchScreenCommentaryWidget::ShowKnocks() {
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    const SimulatedMatch match = CurrentMatch::GetSimulated();
    std::set<std::pair<int, int>> footballers; // each is shown with his latest injury only
    // Runs backwards from the present, so the first injury found for a footballer is his latest.
    // Without a frame the loop doesn't start.
    for (int i = match.FindEvent(mPreviousTime) - 1; frame && i >= 0; i--) {
        const SimulationData& event = match.events[i];
        if (event.matchEvent != MatchEvent::MinorInjury) continue;
        const FootballerController* found = frame->GetFootballer(event.footballer);
        // The frame tells how he is now: if he has left the pitch, or his injury is no longer a
        // minor one, the old event is out of date.
        if (!found || !found->playerData.isOnPitch || found->playerData.injury != PlayerData::Injury::Minor)
            continue;
        // Calls SetupMatchEvents rather than Comment, so old injuries bring back their entries
        // without a sound or a line.
        if (footballers.emplace(event.footballer.team, event.footballer.id).second) SetupMatchEvents(event);
    }
}

void UIMatchScreenCommentaryWidget::OnExit() {
    UIBase::OnExit();
    // The listeners hold this widget and would go on commenting after it has been left.
    mOnNewFrame.End();
    mOnOrder.End();
}

void UIMatchScreenCommentaryWidget::SetActive(bool inValue) {
    mIsActive = inValue;
    contents->SetActive(inValue);
}

void UIMatchScreenCommentaryWidget::OnUpdate() {
    UIBase::OnUpdate();
    MatchManager& match = CurrentMatch::Get();
    mLineTime += Clock::FrameSeconds();
    Fix now = match.GetEndOfMoment();
    bool isBreak = match.GetMatchState() == MatchManager::MatchState::HalfTime;
    if (isBreak) GameUtility::SetActive(commentaryContainer, false); // the second half begins without a line
    if (GetObject().IsActiveWithParents()) {
        UpdateOpponentMentality();
        // During a highlight the frames do the commenting. The time below moves on all the same,
        // also while the widget is hidden, so those events aren't told afterwards.
        if (!match.matchHighlightManager.IsActive() && now > mPreviousTime) CommentUntil(now);
    }
    // The kick-off puts the clock back: it must not be commented on again and again.
    mPreviousTime = std::max(mPreviousTime, now);
}

// The opponent's mentality

void UIMatchScreenCommentaryWidget::UpdateOpponentMentality() {
    MatchManager& match = CurrentMatch::Get();
    const Team* opponent = match.GetOpponent(match.GetPlayerTeam());
    if (!opponent) return;
    int team = match.GetTeamID(*opponent);
    auto data = match.GetLatestTeamData(*opponent);
    // Without data, -1 matches neither extreme and hides everything.
    int mentality = data ? data->GetMentalityID() : -1;
    const UIMentalityElement& attack = team == 0 ? homeAllOutAttackMentality : awayAllOutAttackMentality;
    const UIMentalityElement& defence = team == 0 ? homeParkTheBusMentality : awayParkTheBusMentality;
    GameUtility::SetActive(team == 0 ? homeMentalityContainer : awayMentalityContainer,
                           mentality == allOutAttack || mentality == parkTheBus);
    GameUtility::SetActive(attack.container, mentality == allOutAttack);
    GameUtility::SetActive(defence.container, mentality == parkTheBus);
    if (mentality == allOutAttack) attack.OnUpdate(mentality, team);
    if (mentality == parkTheBus) defence.OnUpdate(mentality, team);
}

void UIMatchScreenCommentaryWidget::UIMentalityElement::OnUpdate(int inID, int inTeamID) const {
    constexpr float lookAhead = 1.2f, fewMinutes = 5, someMinutes = 10;
    Fix time = Fix::FromFloat(CurrentMatch::Get().GetCurrentTime() + lookAhead);
    FramePtr frame = CurrentMatch::GetSimulated().GetFrame(time);
    // If the match isn't simulated that far yet, the timer keeps what it showed before.
    if (!frame) return;
    auto timer = frame->GetMentalityTimer(inID, inTeamID);
    float left = timer.timeRemaining.ToFloat();
    const UIColors& colours = UIColors::Instance();
    const Colour& colour = left < fewMinutes    ? colours.redColour
                           : left < someMinutes ? colours.yellowColour
                                                : colours.greenColour;
    GameUtility::SetTextOptional(timeLabel, std::to_string(timer.timeRemaining.ToInt()));
    GameUtility::SetColor(timeLabel, colour);
    // With 6 minutes left of 15 the bar is filled to 0.4 and is yellow. With nothing left there is
    // no division, so maxTime may then be 0.
    GameUtility::SetImageFillAmount(timeFill, left > 0 ? left / timer.maxTime.ToFloat() : 0);
    GameUtility::SetColor(timeFill, colour);
}

// Runs after the entries' own steps, in which they close. Earlier, their background would stay for a frame
// without them, and flash up dark.
void UIMatchScreenCommentaryWidget::UpdateBackings() {
    for (auto* backings : {&homeMatchEventBackings, &awayMatchEventBackings}) {
        if (backings->empty()) continue;
        const Object& parent = *backings->front()->Parent();
        bool hasEntry = false;
        // Starts at 1 to pass over the background: counted as an entry, it would keep itself
        // visible. Only the parent of the first backing is searched, for the whole list.
        for (size_t i = 1; i < parent.ChildCount(); i++)
            hasEntry |= parent.Child(i).IsActive();
        GameUtility::SetActive(*backings, hasEntry);
    }
}

// Events

void UIMatchScreenCommentaryWidget::SetCommentary(const FramePtr& inFrame) {
    // A frame names its events by their place in the match's list: first event 40 and a count of 3
    // mean 40 to 42, as the end is exclusive.
    if (inFrame) Comment(inFrame->GetFirstEvent(), inFrame->GetFirstEvent() + inFrame->GetEventCount());
}

// The kick-off is announced early, at the time where the clock waits for it; announced again when it is
// taken, it would be seen twice.
void UIMatchScreenCommentaryWidget::CommentUntil(Fix inTime) {
    constexpr Fix lead = UIMatchEventEntryKickOff::lead;
    const SimulatedMatch match = CurrentMatch::GetSimulated();
    // Looks ahead by the lead, or an early kick-off would not be found in time. Other events in
    // that stretch fail the test below and wait for their own step.
    int end = match.FindEvent(inTime + lead);
    for (int i = match.FindEvent(mPreviousTime); i < end; i++) {
        const SimulationData& event = match.events[i];
        Fix time = event.matchEvent == MatchEvent::FirstHalfStart ? event.timeStamp - lead : event.timeStamp;
        // The start counts and the end doesn't, so an event on the border belongs to one step
        // only. With a lead of 2, a kick-off at 10 counts as 8: the step from 7 to 9 announces it,
        // and the one from 9 to 11 passes over it.
        if (time >= mPreviousTime && time < inTime) Comment(i, i + 1);
    }
}

void UIMatchScreenCommentaryWidget::Comment(int inFirstEvent, int inLastEvent) {
    // A copy, because an entry may change the match and with it the list.
    SharedList<SimulationData> events = CurrentMatch::GetSimulated().events;
    for (int i = inFirstEvent; i < std::min(inLastEvent, events.Size()); i++) {
        try {
            // Caught for each event, so one that fails doesn't take the rest of the frame with it.
            Comment(events[i]);
        } catch (const std::exception& error) {
            DebugUtility::LogExceptionSilent(error);
        }
    }
}

void UIMatchScreenCommentaryWidget::Comment(const SimulationData& inEvent) {
    MatchManager& match = CurrentMatch::Get();
    // Comes before the tests for visibility and news, so the match is heard even while the
    // contents are hidden.
    if (!match.IsSkipToEnd()) AudioManager::Get().MatchEffects(inEvent.matchEvent);
    if (!contents->IsActiveWithParents()) return;
    if (IsNoNews(inEvent)) return;
    // Entries don't depend on the line: an event whose text is dropped below still gets its entry.
    SetupMatchEvents(inEvent);
    // A line stays long enough to be read, unless something more important happens.
    int importance = GetImportance(inEvent.matchEvent);
    // A line that may not be shown is dropped, not kept for later.
    if (mLineTime < secondsToRead && importance <= mLineImportance) return;
    std::string text = MatchTexts::GetDescription(inEvent, match.GetTeams());
    if (text.empty()) return;
    ShowLine(text, inEvent);
    mLineTime = 0;
    mLineImportance = importance;
}

void UIMatchScreenCommentaryWidget::SetupMatchEvents(const SimulationData& inEvent) {
    // The entries for either club have to be tried first, as they tell whether a goal is known. An
    // event without a club ends here.
    if (!SetupForEitherClub(inEvent) || inEvent.team < 0) return;
    auto mode = static_cast<size_t>(inEvent.team) + 1;
    if (mode >= matchEventModes.size()) return;
    std::string key = UIMatchEventEntry::GetDataKey(inEvent);
    for (auto& entry : matchEventModes[mode].matchEventEntries) {
        if (entry->SimDataKey() == key)
            return Log::Warning(fmt::format("Duplicated handling of simulation data: {}-{}",
                                            inEvent.timeStamp.ToText(), NameOf(inEvent.matchEvent)));
        // Takes the first hidden entry of this kind. If all are in use, the event goes without.
        if (!entry->IsActive() && entry->GetMatchEvent() == inEvent.matchEvent) return entry->Setup(inEvent);
    }
}

// False for a goal that has been handled already.
bool UIMatchScreenCommentaryWidget::SetupForEitherClub(const SimulationData& inEvent) {
    if (matchEventModes.empty()) return true;
    using Mode = UIMatchEventEntry::Mode;
    Mode otherClub = inEvent.team == 0 ? Mode::AwayTeamOnly : Mode::HomeTeamOnly;
    bool isGoal = inEvent.matchEvent == MatchEvent::Goal;
    for (auto& entry : matchEventModes[eitherClub].matchEventEntries) {
        if (entry->IsActive() || entry->GetMatchEvent() != inEvent.matchEvent) continue;
        // Only goals are kept out of the other club's entries; for other kinds the first free
        // entry will do.
        if (isGoal && entry->mode == otherClub) continue;
        // The goal is remembered only once an entry is free for it. If none was, a later replay of
        // its frame can still show it.
        if (isGoal && !mGoalsData.insert(UIMatchEventEntry::GetDataKey(inEvent)).second) return false;
        entry->Setup(inEvent);
        break;
    }
    return true;
}

void UIMatchScreenCommentaryWidget::ShowLine(const std::string& inText, const SimulationData& inEvent) {
    GameUtility::SetActive(commentaryContainer, true);
    commentaryAnimator->Play("CommentaryFlash");
    Colour colour = GetBackingColour(inEvent);
    commentaryBacking->SetColour(colour);
    GameUtility::SetColor(additionalCommentaryImages, colour);
    commentaryDescription->SetText(inText);
    GameUtility::SetTextOptional(commentaryTime,
                                 GameUtility::FormatTimeToString(CurrentMatch::GetMinuteForUI(inEvent)));
    GameUtility::SetColor(commentaryTime, UIColors::GetLightOrDarkColor(colour));
}
