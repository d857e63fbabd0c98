/*
 * Shows short messages about match events and about footballers who reach top form. Events arrive
 * in two ways: the match reports some through OnMatchPauseEvent, while LookForMoreMessages scans
 * the time passed since the last update for the others and feeds them into the same method.
 * LookForTopForm adds its own message when nothing else is on show. All of them share one contents
 * object and one timer, so a new message replaces the old one and OnUpdate hides it after the set
 * duration.
 */
#include "ui/match/UIMatchScreenMessageWidget.h"

#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/base/Clock.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/HapticManager.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIMatchScreenMessageWidget)

void UIMatchScreenMessageWidget::OnEnter() {
    UIBase::OnEnter();
    contents->SetActive(false);
    // Scanning starts from here, so events from before the screen was entered aren't announced.
    mTime = CurrentMatch::Get().GetEndOfMoment();
    // No real minute equals -1, so the first look for top form isn't held back.
    mMinute = -1;
    mInTopForm.clear();
    mOnPause = CurrentMatch::Get().OnMatchPauseEvent.Listen(
        [this](const SimulationData& inEvent) { OnMatchPauseEvent(inEvent); });
}

void UIMatchScreenMessageWidget::OnExit() {
    UIBase::OnExit();
    // The listener captures this widget, so it is ended as soon as the screen is left.
    mOnPause.End();
}

UIMatchScreenMessageWidget::MatchMessage UIMatchScreenMessageWidget::GetMessageType(MatchEvent inEvent) {
    switch (inEvent) {
    case MatchEvent::FirstHalfStart:
        return MatchMessage::KickOff;
    case MatchEvent::FirstHalfEnd:
        return MatchMessage::HalfTime;
    case MatchEvent::SecondHalfEnd:
        return MatchMessage::FullTime;
    case MatchEvent::ExtraTime:
        return MatchMessage::StoppageTime;
    case MatchEvent::Woodwork:
        return MatchMessage::HitWoodwork;
    case MatchEvent::RedCard:
        return MatchMessage::RedCard;
    case MatchEvent::Goal:
        return MatchMessage::Goal;
    case MatchEvent::Penalty:
        return MatchMessage::Penalty;
    case MatchEvent::Substitution:
        return MatchMessage::Substitution;
    case MatchEvent::TacticalChange:
        return MatchMessage::TacticalChange;
    case MatchEvent::HalfTimeAction:
        return MatchMessage::HalfTimeAction;
    case MatchEvent::OutOfPhysical:
        return MatchMessage::OutOfPhysical;
    // Events without a message of their own end up here, and None is the last value of the enum.
    default:
        return MatchMessage::None;
    }
}

void UIMatchScreenMessageWidget::OnMatchPauseEvent(const SimulationData& inEvent) {
    constexpr int firstHalfEnd = 70; // match time; any later event belongs to the second half
    // A message may still cover the place of the comment on the final whistle.
    if (inEvent.matchEvent == MatchEvent::SecondHalfEnd) contents->SetActive(false);
    // The enum value is the index into messageContainers, so the two must keep the same order. A
    // value past the end of the list or a container without children means that there is nothing
    // to show.
    auto message = static_cast<size_t>(GetMessageType(inEvent.matchEvent));
    if (message >= messageContainers.size() || messageContainers[message]->ChildCount() == 0 ||
        CurrentMatch::Get().IsSkipToEnd())
        return;
    GameUtility::SetActive(messageContainers, true, static_cast<int32_t>(message));
    SetupTeamData(CurrentMatch::FindTeam(inEvent.team));
    if (inEvent.matchEvent == MatchEvent::ExtraTime) {
        const SimulatedMatch& match = CurrentMatch::GetSimulated();
        // An event at 46 gets the stoppage time of the first half, one at 91 that of the second.
        Fix minutes =
            inEvent.timeStamp > firstHalfEnd ? match.GetSecondHalfExtraTime() : match.GetFirstHalfExtraTime();
        // Rounds down to whole minutes: 3.7 becomes +3'.
        GameUtility::SetTextOptional(stoppageTimeLabel,
                                     fmt::format("+{:.0f}'", std::floor(minutes.ToFloat())));
    }
    // The top form message lies in the same contents and may still be on from before.
    GameUtility::SetActive(topFormContainer, false);
    Show();
}

// Stoppage time and shots against the woodwork: the match reports neither, as the clock doesn't slow down.
void UIMatchScreenMessageWidget::LookForMoreMessages() {
    const SimulatedMatch& match = CurrentMatch::GetSimulated();
    Fix now = CurrentMatch::Get().GetEndOfMoment();
    // If the match time hasn't moved on, there is no new stretch to search, and mTime keeps its
    // value.
    if (now <= mTime) return;
    Fix before = std::exchange(mTime, now);
    // Compares both ends of the stretch, so the message comes once on entering stoppage time and
    // not on every update during it.
    if (bool isStoppage = match.IsInInjuryTime(now); isStoppage != match.IsInInjuryTime(before)) {
        contents->SetActive(false); // the comment on the whistle comes there
        if (isStoppage) OnMatchPauseEvent({.matchEvent = MatchEvent::ExtraTime, .timeStamp = now});
    }
    // The stretch runs from the old time up to the new one, and the next begins where this one
    // ended, so no event is announced twice.
    for (int i = match.FindEvent(before), end = match.FindEvent(now); i < end; i++)
        if (match.events[i].matchEvent == MatchEvent::Woodwork) OnMatchPauseEvent(match.events[i]);
}

void UIMatchScreenMessageWidget::Show() {
    contents->SetActive(true);
    // Restarts the countdown, so a message that replaces another still gets its full time.
    mTimer = 0;
}

void UIMatchScreenMessageWidget::OnTopFormReached(const std::shared_ptr<Footballer>& inFootballer) {
    constexpr int32_t topFormText = 10001491;
    GameUtility::SetActive(messageContainers, false);
    GameUtility::SetActive(topFormContainer, true);
    GameUtility::SetTextOptional(
        topFormDescription,
        Localisation::Localise(topFormText, {.stringValue1 = inFootballer->GetLastName()}));
    GameUtility::ForEach(topFormPlayerData, [&](UIPlayerData& data) { data.Setup(inFootballer); });
    SetupTeamData(inFootballer->GetTeam());
    Show();
    HapticManager::Vibrate(HapticManager::MMVibration::Medium);
}

// Once for each of the user's footballers, as soon as his card shows top form.
void UIMatchScreenMessageWidget::LookForTopForm() {
    constexpr float topForm = 10;
    const MatchManager& match = CurrentMatch::Get();
    auto minute = static_cast<int>(match.GetCurrentTime());
    FramePtr frame = match.GetCurrentFrame();
    bool isOver = frame && frame->timeStamp >= frame->halfTimeStamps.secondHalfEnd;
    // The exchange comes last on purpose: the minute counts as looked at only if the other checks
    // pass. If a message covers the place early in minute 30 and goes before 31, the form is still
    // checked in minute 30.
    if (!frame || isOver || match.IsSkipToEnd() || contents->IsActive() ||
        std::exchange(mMinute, minute) == minute)
        return;
    for (const FootballerController& each : frame->footballers.at(match.GetTeamID(match.GetPlayerTeam()))) {
        auto footballer = CurrentMatch::FindFootballer(each.GetHandle());
        // The insertion has to stay the last condition. It records only footballers who have
        // reached top form, and it fails for those who have had their message already.
        if (each.playerData.IsOutOfTheMatch() || !footballer ||
            UIPlayerData::GetFormForUI(footballer.get(), &each.playerData) < topForm ||
            !mInTopForm.insert(footballer->databaseId).second)
            continue;
        return OnTopFormReached(footballer); // the next one follows a minute later
    }
}

void UIMatchScreenMessageWidget::SetupTeamData(const Team* inTeam) {
    // Without a team the backings turn neutral and the name is emptied, so nothing remains of the
    // previous message's team.
    GameUtility::SetColor(colouredBackings, inTeam ? inTeam->GetTeamColor(false) : neutralColor);
    GameUtility::SetName(teamName, inTeam ? inTeam->GetName() : "");
}

void UIMatchScreenMessageWidget::OnUpdate() {
    UIBase::OnUpdate();
    // Events come before top form: once one of them has filled the contents, LookForTopForm holds
    // back.
    LookForMoreMessages();
    LookForTopForm();
    // The timer runs only while a message is shown, and on unscaled time, so the speed of the
    // match doesn't change how long it can be read.
    if (contents->IsActive() && (mTimer += Clock::UnscaledFrameSeconds()) > duration)
        contents->SetActive(false);
}
