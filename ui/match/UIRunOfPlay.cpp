/*
 * Turns the events of the simulated match into an attack and a defence value for each club, a row
 * of pips for stretches of five minutes, and bars for the parts of the pitch. The simulation
 * already knows events ahead of the clock, so the values can rise before an attack is seen. Both
 * widgets compare the clock with the time they stored last and count again only when it has moved.
 * On entering, the values start from zero, while the pips are made anew and the next update fills
 * those already passed.
 */
#include "ui/match/UIRunOfPlay.h"

#include "club/Team.h"
#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/base/Clock.h"
#include "platform/ui/Animator.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIMatchScreenSwingOMeterWidget)
COMPONENT_TYPE(UIPossessionPip)
COMPONENT_TYPE(UIPossessionPipsWidget)
COMPONENT_TYPE(UIMatchBarEntry)

namespace {

// What raises a club's value, and by how much each time.
struct EventWeight {
    MatchEvent event;
    float weight;
    // Also the index into the changes that CountEvents collects: 0 for attack, 1 for defence.
    bool isDefense;
};
// TeamData::counted has one number for each row here, in the same order.
constexpr EventWeight eventWeights[] = {
    {MatchEvent::Shot, 0.2f, false},
    {MatchEvent::ShotOnTarget, 0.2f, false},
    {MatchEvent::Goal, 0.5f, false},
    {MatchEvent::AttacksStopped, 0.2f, true},
};

constexpr int minutesAhead = 5; // an attack counts before it has come to its end

constexpr MatchEventSet chances = {MatchEvent::Goal, MatchEvent::Shot, MatchEvent::ShotOnTarget,
                                   MatchEvent::CounterAttack};

float GetThreat(float inHome, float inAway) {
    float home = std::clamp(inHome, 0.1f, 1.0f), away = std::clamp(inAway, 0.1f, 1.0f);
    // The limits and the added halves keep the share away from both ends: 1 against 0.1 gives 1.5
    // / 2.1, about 0.71, and equal values give 0.5.
    return (home + 0.5f) / (home + away + 1);
}

}

// Swing-o-meter

void UIMatchScreenSwingOMeterWidget::Pin::Add(float inChange) {
    // Each change queues the value it led to, so that the slider shows the steps and not just the
    // last one. At 0.9 a goal's 0.5 queues 1.
    value = std::clamp(value + inChange, 0.0f, 1.0f);
    waiting.push_back(value);
}

void UIMatchScreenSwingOMeterWidget::Pin::Move(float inStep) {
    // The loss over time lowers the value without queueing it. Once the queue is empty, the
    // difference is caught up here.
    if (waiting.empty() && std::abs(value - shown) > 0.001f) waiting.push_back(value);
    // The timer runs only while something waits, and one value leaves the queue each time it
    // reaches 1.
    if (waiting.empty() || (timer += inStep) < 1) return;
    timer = 0;
    shown = waiting.front();
    waiting.pop_front();
}

void UIMatchScreenSwingOMeterWidget::OnEnter() {
    UIBase::OnEnter();
    GameUtility::SetColor(teamABackings, CurrentMatch::Get().GetTeamByID(0).GetTeamColor(false));
    GameUtility::SetColor(teamBBackings, CurrentMatch::Get().GetTeamByID(1).GetTeamColor(false));
    for (int i : {0, 1}) {
        TeamData& team = mTeamData[static_cast<size_t>(i)];
        team = {};
        team.counted.assign(std::size(eventWeights), 0);
        // After an interruption only new events count, not everything that has happened before.
        team.time = CurrentMatch::Get().GetCurrentTime() - minutesAhead;
        // With the time set five minutes back, this counts up to the current minute. At the next
        // update the clock differs from that time, so the events of the five minutes ahead are
        // counted as new.
        CountEvents(i);
        // The count above has raised the pins as well. They go back to zero, but the counted
        // numbers stay as the base.
        team.attack = team.defense = {};
    }
}

void UIMatchScreenSwingOMeterWidget::OnUpdate() {
    constexpr float lossPerMinute = 0.05f;
    UIBase::OnUpdate();
    float now = CurrentMatch::Get().GetCurrentTime();
    for (int i : {0, 1}) {
        TeamData& team = mTeamData[static_cast<size_t>(i)];
        if (now != team.time) {
            // The new time must be stored before CountEvents reads it. A minute costs 0.05, so the
            // 0.5 of a goal is gone after ten; a jump back in time costs as much as one forward.
            float loss = lossPerMinute * std::abs(now - std::exchange(team.time, now));
            for (Pin* pin : {&team.attack, &team.defense})
                pin->value = std::max(0.0f, pin->value - loss);
            CountEvents(i);
        }
        // Outside the check of the time, so that waiting values are still shown while the match
        // clock stands still.
        for (Pin* pin : {&team.attack, &team.defense})
            pin->Move(Clock::FrameSeconds() * pinMovementSpeed);
        const auto& icons = i == 0 ? attackIconsTeamA : attackIconsTeamB;
        // Rounded down: a value of 0.5 lights 2 of 5 icons. The icons follow the value at once,
        // while the slider below waits for the queue.
        auto lit = static_cast<size_t>(team.attack.value * static_cast<float>(icons.size()));
        for (size_t icon = 0; icon < icons.size(); icon++)
            GameUtility::SetActive(icons[icon], icon < lit);
    }
    GameUtility::SetSliderOptional(goalThreatSlider,
                                   GetThreat(mTeamData[0].attack.shown, mTeamData[1].attack.shown));
}

void UIMatchScreenSwingOMeterWidget::CountEvents(int inTeam) {
    TeamData& team = mTeamData[static_cast<size_t>(inTeam)];
    float changes[] = {0, 0};
    for (size_t i = 0; i < team.counted.size(); i++) {
        int count = CurrentMatch::GetSimulated().GetMatchEventCount(
            inTeam, Fix::FromFloat(team.time) + minutesAhead, eventWeights[i].event);
        // When the clock jumps back the count falls, say from 3 to 1. That adds nothing, but 1 is
        // stored, so a later 2 counts as one more event.
        int more = count - std::exchange(team.counted[i], count);
        changes[eventWeights[i].isDefense] += eventWeights[i].weight * static_cast<float>(std::max(0, more));
    }
    if (changes[0] > 0) team.attack.Add(changes[0]);
    if (changes[1] > 0) team.defense.Add(changes[1]);
}

float UIMatchScreenSwingOMeterWidget::GetGoalThreatValue() const {
    // Takes the values themselves, so it can be ahead of the slider, which takes the shown ones.
    return GetThreat(GetAttackValue(0), GetAttackValue(1));
}

// Pips

void UIPossessionPip::ActivateForTeam(const Team* inTeam) {
    if (inTeam) {
        fill->SetColour(inTeam->GetTeamColor(false));
    } else {
        GameUtility::SetColor(backingsTeamA, CurrentMatch::Get().GetTeamByID(0).GetTeamColor(false));
        GameUtility::SetColor(backingsTeamB, CurrentMatch::Get().GetTeamByID(1).GetTeamColor(false));
    }
    mState = inTeam ? "Activate" : "ActivateDraw";
    animator->Play(mState);
}

void UIPossessionPip::Step() {
    // An empty state means that the pip hasn't been activated yet, and then it is left alone.
    if (!mState.empty() && animator->IsIn("Empty")) animator->Play(mState, 1);
}

void UIPossessionPipsWidget::OnEnter() {
    UIBase::OnEnter();
    for (auto& pip : possessionPips)
        pip->GetObject().Destroy();
    possessionPips.clear();
    // Pips still to come are shown empty, or early in a match there would be nothing to see.
    constexpr int matchMinutes = 90;
    // Makes 18 pips, for the starts 0, 5 and so on up to 85.
    for (int time = 0; time < matchMinutes; time += minutesPerPip)
        AddPip();
    // From zero, the next update runs through the pips that have already passed. On entering at
    // minute 23 it activates the first four.
    mCurrentTime = 0;
    GameUtility::SetImageFillAmount(currentFill, 0);
}

void UIPossessionPipsWidget::AddPip() {
    Object& pip = pipPrefab->CopyTo(*pipPrefab->Parent());
    pip.SetActive(true);
    possessionPips.push_back(pip.Get<UIPossessionPip>());
}

// The clock may pass several at once.
void UIPossessionPipsWidget::OnUpdate() {
    UIBase::OnUpdate();
    float now = CurrentMatch::Get().GetCurrentTime();
    float before = std::exchange(mCurrentTime, now);
    if (now == before) return;
    auto countPips = [](float time) { return static_cast<int>(time / minutesPerPip); };
    // Only the part after the last full pip: at minute 23 that is 4.6 - 4, so 0.6 of the image.
    GameUtility::SetImageFillAmount(currentFill, now / minutesPerPip - static_cast<float>(countPips(now)));
    // A pip is decided once its five minutes are over. If the clock goes back the loop doesn't
    // run, and the pips stay as they are.
    for (int pip = countPips(before); pip < countPips(now); pip++) {
        // Extra time needs more than the 18 pips made at the start: minute 95 completes the
        // nineteenth.
        while (std::ssize(possessionPips) <= pip)
            AddPip();
        possessionPips[static_cast<size_t>(pip)]->ActivateForTeam(FindTeamForPip(pip));
    }
}

const Team* UIPossessionPipsWidget::FindTeamForPip(int inPip) {
    auto count = [&](int team) {
        // Pip 3 stands for minutes 15 to 20.
        return CurrentMatch::GetSimulated().GetMatchEventCount(team, inPip * minutesPerPip,
                                                               (inPip + 1) * minutesPerPip, chances);
    };
    int home = count(0), away = count(1);
    return home == away ? nullptr : &CurrentMatch::Get().GetTeamByID(home > away ? 0 : 1);
}

// Thirds

std::string UIMatchBarEntry::GetName(PitchPosition inPosition) {
    constexpr int32_t ownThirdText = 10037000, otherThirdText = 10037001, midfieldText = 10037002;
    if (inPosition == PitchPosition::Midfield) return Localisation::Localise(midfieldText);
    return Localisation::Localise(IsOwnEnd(inPosition) ? ownThirdText : otherThirdText);
}

bool UIMatchBarEntry::IsOwnEnd(PitchPosition inPosition) {
    bool isUserAtHome = CurrentMatch::Get().GetTeamByID(0).isPlayerTeam;
    return inPosition == (isUserAtHome ? PitchPosition::TeamAArea : PitchPosition::TeamBArea);
}

void UIMatchBarEntry::Setup(float inPastPercentage, float inFuturePercentage, PitchPosition inPosition) {
    GameUtility::SetSliderOptional(slider, inPastPercentage);
    GameUtility::SetTextOptional(label, GameUtility::FormatPercent(inPastPercentage));
    GameUtility::SetTextOptional(nameLabel, GetName(inPosition));
    // With equal shares both arrows are hidden. Midfield isn't the user's own end, so a rise there
    // gets the positive colour.
    upArrow->GetObject().SetActive(inPastPercentage < inFuturePercentage);
    downArrow->GetObject().SetActive(inFuturePercentage < inPastPercentage);
    bool isOwnEnd = IsOwnEnd(inPosition);
    upArrow->SetColour(isOwnEnd ? negativeColor : positiveColor);
    downArrow->SetColour(isOwnEnd ? positiveColor : negativeColor);
}
