/*
 * Stages a goal, from the word over the celebration and the new score to a replay. A pause event
 * of the match leads to Setup, which fills the widgets and starts the routine Celebrate; this runs
 * the later stages in order, waiting between them. Meanwhile the match timer is slowed or paused
 * under InputSource::UIEvent. mHoldsClock is true from Setup until Close, which lets the timer go
 * on from whatever stage was reached. Close is called at the end of the routine, by the close
 * buttons, on exit and when the widget is disabled.
 */
#include "ui/match/UIMatchScreenTransitionGoal.h"

#include "club/Team.h"
#include "data/DebugUtility.h"
#include "data/DesignData.h"
#include "data/Localisation.h"
#include "data/TimeFormat.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasParticles.h"
#include "platform/ui/Label.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/HapticManager.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIMatchScreenTransitionGoal)

using InputSource = GameTimer::InputSource;

namespace {

constexpr float secondsInNet = 0.3f; // the ball is seen there first
constexpr float secondsShown = 4;
constexpr float secondsOfJoy = 2.7f; // then in the stadium, before the match is held; less if it runs faster

// One of ten sentences; in some the name comes last.
std::string Describe(const Footballer& inScorer) {
    constexpr int32_t firstText = 10001492, texts = 10;
    int32_t text = firstText + EngineRandom::Range(0, texts);
    std::string words = Localisation::Localise(text), name = inScorer.GetLastName();
    // The localised text lacks the name, which is joined on here: 10001495 gives the words and
    // then the name, 10001492 the name and then the words.
    bool isNameLast = text == 10001495 || text == 10001498 || text == 10001499;
    return isNameLast ? words + " " + name : name + " " + words;
}

}

void UIMatchScreenTransitionGoal::Created() {
    UIBase::Created();
    // Close returns at once if no goal is being shown, so a press at another time changes nothing.
    for (auto& button : closeButtons)
        button->onClick.ListenAlways([this] { Close(); });
}

void UIMatchScreenTransitionGoal::OnEnter() {
    UIBase::OnEnter();
    MatchManager& match = CurrentMatch::Get();
    word->SetActive(false);
    GameUtility::SetActive(contents, false);
    GameUtility::ForEach(homeTeamWidgets, [&](UITeamData& data) { data.Setup(match.GetTeamByID(0)); });
    GameUtility::ForEach(awayTeamWidgets, [&](UITeamData& data) { data.Setup(match.GetTeamByID(1)); });
    // The listener uses this widget, and OnExit ends it. Goals passed while the user skips to the
    // end aren't staged.
    mOnPause = match.OnMatchPauseEvent.Listen([this](const SimulationData& inEvent) {
        if (inEvent.matchEvent == MatchEvent::Goal && !CurrentMatch::Get().IsSkipToEnd()) Setup(inEvent);
    });
}

void UIMatchScreenTransitionGoal::OnExit() {
    UIBase::OnExit();
    // Ended before Close, so that no further goal can start a celebration on a screen that has
    // been left.
    mOnPause.End();
    Close();
}

void UIMatchScreenTransitionGoal::Setup(const SimulationData& inGoal) {
    auto scorer = CurrentMatch::FindFootballer(inGoal.footballer);
    // Leaves before mHoldsClock is set and the timer is touched, so the match simply goes on if
    // the widget is hidden or the scorer isn't found.
    if (!GetObject().IsActiveWithParents() || !scorer) return;
    mScoringTeam = inGoal.team;
    mGoalTime = inGoal.timeStamp.ToFloat();
    mIsOwn = CurrentMatch::FindTeam(inGoal.team)->isPlayerTeam;
    playerData->Setup(scorer);
    if (scoringTeamData) scoringTeamData->Setup(*CurrentMatch::FindTeam(inGoal.team));
    // inGoal.team is the team that gets the goal, the footballer's team the one he plays for. If
    // an opponent scores an own goal, isOwnGoal and mIsOwn are both true, and the user's
    // celebration is shown.
    bool isOwnGoal = inGoal.footballer.team != inGoal.team;
    GameUtility::SetActive(ownGoalContainer, isOwnGoal);
    GameUtility::SetActive(penaltyContainer, inGoal.isEventDuringPenalty);
    goalDescription->GetObject().SetActive(!isOwnGoal);
    goalDescription->SetText(Describe(*scorer));
    timeLabel->SetText(GameUtility::FormatTimeToString(
        CurrentMatch::GetSimulated().GetTimeForUI(inGoal.timeStamp).ToFloat()));
    ShowAssist(inGoal);
    ShowScore(inGoal.team);

    // Set even when the timer runs on, since Close does nothing without it. With 3D players the
    // match isn't paused yet, because they celebrate in the stadium first; Celebrate slows it down
    // later.
    mHoldsClock = true;
    if (!GraphicsQualityManager::use3DPlayers) CurrentMatch::Get().gameTimer.Pause(InputSource::UIEvent);
    // A second goal may come while the first is still shown; two routines would then work on the
    // same widgets.
    mCelebration.Stop();
    mCelebration = StartRoutine(Celebrate());
}

// The assist is recorded in the same moment, just before the goal.
void UIMatchScreenTransitionGoal::ShowAssist(const SimulationData& inGoal) {
    const SimulatedMatch& match = CurrentMatch::GetSimulated();
    std::shared_ptr<Footballer> helper;
    // Looks through the events with the goal's time stamp, starting at the index that FindEvent
    // returns. If none of them is an assist, helper stays null and the assist is hidden.
    for (int i = match.FindEvent(inGoal.timeStamp);
         i < match.events.Size() && match.events[i].timeStamp == inGoal.timeStamp; i++)
        if (match.events[i].matchEvent == MatchEvent::Assist)
            helper = CurrentMatch::FindFootballer(match.events[i].footballer);
    GameUtility::SetActive(assistData, helper != nullptr);
    if (helper && assistData) assistData->Setup(helper);
}

void UIMatchScreenTransitionGoal::ShowScore(int inScoringTeam) {
    const SimulatedMatch& match = CurrentMatch::GetSimulated();
    Fix now = CurrentMatch::Get().GetEndOfMoment();
    for (int team : {0, 1}) {
        auto index = static_cast<size_t>(team);
        // The count has to include the goal being shown, as the old score is derived from it. If
        // the home team makes it 2:1, its labels read 1 and 2, while those of the away team both
        // read 1.
        int goals = match.GetMatchEventCount(team, 0, now, MatchEvent::Goal);
        bool hasScored = team == inScoringTeam;
        oldScoreLabels.at(index)->SetText(std::to_string(goals - hasScored));
        newScoreLabels.at(index)->SetText(std::to_string(goals));
        const UIColors& colours = UIColors::Instance();
        newScoreLabels.at(index)->SetColour(!hasScored ? colours.financialNeutralColor
                                            : mIsOwn   ? colours.greenColour
                                                       : colours.redColour);
    }
}

// Close can stop this at each co_await, so a stage must not leave anything behind that Close
// doesn't undo.
Routine UIMatchScreenTransitionGoal::Celebrate() {
    co_await Seconds(secondsInNet);
    ShowWord();
    GameTimer& timer = CurrentMatch::Get().gameTimer;
    // Skipped without 3D players. With them, joy grows by the pace: at double speed, watched
    // closely, 2.7 is reached after 1.35 seconds.
    for (float joy = 0; GraphicsQualityManager::use3DPlayers && joy < secondsOfJoy;) {
        co_await NextFrame();
        float pace = timer.speed == GameTimer::Speed::Double ? 2 : 1; // the user may change it meanwhile
        if (!timer.isWatchedClosely) pace /= GameTimer::closePace; // else they would be back for the kick-off
        joy += Clock::FrameSeconds() * pace;
    }
    timer.isInSlowMotion = GraphicsQualityManager::use3DPlayers;
    if (!timer.isInSlowMotion) timer.Pause(InputSource::UIEvent);
    GameUtility::SetActive(contents, true);
    goalScoreAnimators.at(static_cast<size_t>(mScoringTeam))->Play("Change");
    co_await Seconds(secondsShown / 2);
    if (confetti) confetti->Stop(); // so that none of it falls over the replay
    co_await Seconds(secondsShown / 2);
    // Asked only now, so a speed that the user chose during the celebration counts.
    if (HasTimeForReplay()) {
        co_await Wipe();
        word->SetActive(false);
        GameUtility::SetActive(contents, false);
        // With 3D players the timer was only in slow motion until here; the replay needs the match
        // to stand still.
        CurrentMatch::Get().gameTimer.Pause(InputSource::UIEvent);
        co_await PlayAgain();
        co_await Wipe();
    }
    Close();
}

void UIMatchScreenTransitionGoal::ShowWord() {
    word->SetActive(true);
    GameUtility::SetActive(ownContainers, mIsOwn);
    GameUtility::SetActive(opponentContainers, !mIsOwn);
    HapticManager::Vibrate(HapticManager::MMVibration::Medium);
    if (!mIsOwn || !confetti) return;
    const Team& team = *CurrentMatch::FindTeam(mScoringTeam);
    // The colours are set before the confetti starts, so that it comes in those of the scoring
    // club.
    confetti->colours = {team.GetTeamColor(false), team.GetTeamColor(true)};
    confetti->Play();
}

// Not for users who hurry through the match, or have an opponent waiting.
bool UIMatchScreenTransitionGoal::HasTimeForReplay() const {
    const MatchManager& match = CurrentMatch::Get();
    return DebugUtility::enableHighlights && match.gameTimer.speed == GameTimer::Speed::Normal &&
           !match.IsShowingLiveStatus();
}

// The emblem of the scoring club sweeps across and covers everything.
Routine UIMatchScreenTransitionGoal::Wipe() {
    constexpr float seconds = 0.25f;
    // Without an animator there is no wait either, and the picture cuts straight over.
    if (!wipe) co_return;
    Team& team = *CurrentMatch::FindTeam(mScoringTeam);
    GameUtility::ForEach(wipeTeamData, [&](UITeamData& data) { data.Setup(team); });
    GameUtility::SetColor(wipeColour, team.GetTeamColor(false));
    wipe->Play("Wipe");
    // The caller changes the picture as soon as this returns, so the wipe has to cover it within
    // this quarter of a second.
    co_await Seconds(seconds);
}

Routine UIMatchScreenTransitionGoal::PlayAgain() {
    constexpr float minutesBefore = 0.8f, minutesAfter = 0.15f;
    float minutesPerSecond =
        MatchHighlightManager::plainPace * PlayFabInterfaces::DesignData::Instance().replaySpeed;
    GameUtility::SetActive(replayContainer, true);
    GameUtility::SetActive(scoringTeamData, true);
    // A goal at minute 30 is replayed from 29.2 to 30.15, one at 0.5 from 0. The end lies at least
    // 0.15 after the start, so the completion below never divides by zero.
    float start = std::max(0.0f, mGoalTime - minutesBefore), end = mGoalTime + minutesAfter;
    for (float time = start; time < end; time += minutesPerSecond * Clock::FrameSeconds()) {
        CurrentMatch::Get().matchHighlightManager.ShowReplay(
            time, CurrentMatch::GetSimulated().GetFrame(Fix::FromFloat(time)),
            (time - start) / (end - start));
        co_await NextFrame();
    }
    if (GraphicsQualityManager::use3DPlayers) co_await PassCelebration();
}

// Lets the rest of the celebration pass unseen, behind the last picture of the replay.
Routine UIMatchScreenTransitionGoal::PassCelebration() {
    constexpr float longest = 2;  // seconds
    constexpr float ahead = 0.1f; // minutes by which frames are found early
    MatchManager& match = CurrentMatch::Get();
    match.gameTimer.isInSlowMotion = false;
    match.gameTimer.Play(InputSource::UIEvent);
    // The match runs at its usual pace until the frame found is no longer part of the celebration,
    // there is no frame, or two seconds are over. At minute 31 the frame of 30.9 is examined. The
    // timer is left running for the second wipe.
    for (float passed = 0; passed < longest; passed += Clock::FrameSeconds()) {
        FramePtr frame =
            CurrentMatch::GetSimulated().GetFrame(Fix::FromFloat(match.GetCurrentTime() - ahead));
        if (!frame || frame->playState->playType != MatchEvent::GoalCelebration) break;
        co_await NextFrame();
    }
}

// Close calls this whether or not a replay was reached. The containers are hidden in either case;
// the rest needs an active match and a running replay.
void UIMatchScreenTransitionGoal::EndReplay() {
    GameUtility::SetActive(replayContainer, false);
    GameUtility::SetActive(scoringTeamData, false);
    if (!CurrentMatch::IsActive()) return;
    MatchManager& match = CurrentMatch::Get();
    if (!match.matchHighlightManager.IsPlayingReplay()) return;
    match.matchHighlightManager.EndHighlight();
    // Hands over the frame of the match at once, in place of the last one of the replay.
    match.matchHighlightManager.OnNewFrame(match.GetCurrentFrame());
}

// Already true in the first 0.3 seconds, when nothing can be seen yet.
bool UIMatchScreenTransitionGoal::IsShown() const { return mHoldsClock; }

void UIMatchScreenTransitionGoal::Close() {
    // Clears the flag and goes on only if it was set, so OnExit followed by Disabled closes once.
    // A second pass would play the timer again, though something else might have paused it by
    // then.
    if (!std::exchange(mHoldsClock, false)) return;
    if (confetti) { // none of it falls over what is opened instead
        confetti->Stop();
        confetti->Clear();
    }
    word->SetActive(false);
    GameUtility::SetActive(contents, false);
    EndReplay();
    // The match may be over and gone when the widget is disabled.
    if (CurrentMatch::IsActive()) {
        CurrentMatch::Get().gameTimer.isInSlowMotion = false;
        CurrentMatch::Get().gameTimer.Play(InputSource::UIEvent);
    }
    // Comes last, because Celebrate itself calls Close at its end and this stops the routine that
    // is running.
    mCelebration.Stop();
}

void UIMatchScreenTransitionGoal::Disabled() {
    // Hiding the widget doesn't have to go through OnExit; without this call the match could stay
    // paused.
    UIBase::Disabled();
    Close();
}
