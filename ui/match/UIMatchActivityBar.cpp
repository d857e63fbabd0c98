/*
 * Keeps a value that rises with the home club's events and falls with the away club's, and eases
 * two opposite sliders towards it. In normal play OnUpdate counts the events since the last
 * update; during a highlight the listener from OnEnter counts those of each new frame instead.
 * Both ways lead through UpdateBarValues.
 */
#include "ui/match/UIMatchActivityBar.h"

#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIMatchActivityBar)

float UIMatchActivityBar::GetBarChangeValue(MatchEvent inEvent) {
    // The sign is seen from the team of the event: fouls and cards count against it. Kinds not
    // listed leave the bar alone.
    switch (inEvent) {
    case MatchEvent::Goal:
        return 0.1f;
    case MatchEvent::Shot:
    case MatchEvent::ShotOnTarget:
    case MatchEvent::GoalKeeperSave:
        return 0.05f;
    case MatchEvent::Dribble:
        return 0.02f;
    case MatchEvent::Pass:
    case MatchEvent::LongBall:
    case MatchEvent::Cross:
    case MatchEvent::Tackle:
    case MatchEvent::ThroughtPass:
        return 0.01f;
    case MatchEvent::Foul:
    case MatchEvent::YellowCard:
        return -0.02f;
    case MatchEvent::RedCard:
        return -0.03f;
    default:
        return 0;
    }
}

void UIMatchActivityBar::OnEnter() {
    UIBase::OnEnter();
    // Below 0 means that no update has run yet: the first one counts all events from minute 0, but
    // skips the drift to the middle.
    mCurrentTime = -1;
    mHomeScoreValue = mCurrentHomeSliderValue = 0.5f;
    MatchManager& match = CurrentMatch::Get();
    GameUtility::SetColor(homeBackings, match.GetTeamByID(0).GetTeamColor(false));
    GameUtility::SetColor(awayBackings, match.GetTeamByID(1).GetTeamColor(false));
    // New frames are also reported in normal play, where OnUpdate finds them anyway.
    mOnNewFrame = match.matchHighlightManager.OnNewHighlightFrame.Listen([this](const FramePtr& inFrame,
                                                                                bool) {
        if (inFrame && CurrentMatch::Get().matchHighlightManager.IsActive())
            UpdateBarValues(inFrame->GetFirstEvent(), inFrame->GetFirstEvent() + inFrame->GetEventCount());
    });
}

void UIMatchActivityBar::OnExit() {
    UIBase::OnExit();
    mOnNewFrame.End();
}

void UIMatchActivityBar::UpdateBarValues(int inFirstEvent, int inLastEvent) {
    constexpr float least = 0.02f;
    // A replay would count its events a second time.
    if (CurrentMatch::Get().matchHighlightManager.IsPlayingReplay()) return;
    const SimulatedMatch& match = CurrentMatch::GetSimulated();
    for (int i = inFirstEvent; i < std::min(inLastEvent, match.events.Size()); i++) {
        const SimulationData& event = match.events[i];
        if (event.matchEvent == MatchEvent::HalfTimePlayersReady) mHomeScoreValue = 0.5f;
        // A home goal takes 0.5 to 0.6, and an away shot then takes it to 0.55. Events with a
        // negative team belong to neither club.
        if (event.team >= 0)
            mHomeScoreValue +=
                event.team == 0 ? GetBarChangeValue(event.matchEvent) : -GetBarChangeValue(event.matchEvent);
    }
    mHomeScoreValue = std::clamp(mHomeScoreValue, least, 1 - least);
}

void UIMatchActivityBar::OnUpdate() {
    constexpr float returnPerMinute = 0.01f, speed = 2; // a second
    UIBase::OnUpdate();
    MatchManager& match = CurrentMatch::Get();
    float now = match.GetCurrentTime();
    // While the time stands still there is nothing new to count.
    if (!match.matchHighlightManager.IsActive() && now > mCurrentTime) {
        const SimulatedMatch& simulated = CurrentMatch::GetSimulated();
        UpdateBarValues(simulated.FindEvent(Fix::FromFloat(std::max(0.0f, mCurrentTime))),
                        simulated.FindEvent(Fix::FromFloat(now)));
        FramePtr frame = match.GetCurrentFrame();
        // Only live play brings the value back: 10 match minutes take 0.6 to 0.5.
        if (mCurrentTime >= 0 && frame && frame->playState->playType == MatchEvent::LiveMatch)
            mHomeScoreValue =
                Maths::MoveTowards(mHomeScoreValue, 0.5f, returnPerMinute * (now - mCurrentTime));
    }
    // Kept up during highlights too, so that normal play goes on from here and doesn't count their
    // events again.
    mCurrentTime = now;
    // Unscaled time makes the movement independent of the game's speed; the whole width takes half
    // a second.
    mCurrentHomeSliderValue =
        Maths::MoveTowards(mCurrentHomeSliderValue, mHomeScoreValue, speed * Clock::UnscaledFrameSeconds());
    homeSlider->SetValue(mCurrentHomeSliderValue);
    awaySlider->SetValue(1 - mCurrentHomeSliderValue);
}
