/*
 * Works out the figures and marks of the match statistics from the simulated events and frames.
 * The counts are made anew each time for a stretch of time, such as the current half or the last
 * minutes, and then handed to labels, sliders and marks. Views that cover both halves turn places
 * round after the break; the figures for one half work out instead which end a club attacks. The
 * shot marks go through BringNear and then FindFreePlace, which needs the places already taken, so
 * their order matters.
 */
#include "ui/match/UIStatsOverlays.h"

#include "club/Team.h"
#include "data/NumberFormat.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulationManager.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIRunOfPlay.h"

#include <glm/common.hpp>
#include <numeric>

COMPONENT_TYPE(UIStatsOverlayBase)
COMPONENT_TYPE(UIMatchStatsEntry)
COMPONENT_TYPE(UIMatchPossessionEntry)
COMPONENT_TYPE(UIMatchBarsWidget)
COMPONENT_TYPE(UIMatchBallAreaEntry)
COMPONENT_TYPE(UIShotPositioningEntry)
COMPONENT_TYPE(UIShotPositioningWidget)
COMPONENT_TYPE(UIMatchShotsOnTargetEntry)
COMPONENT_TYPE(UIStatPair)

namespace {

constexpr MatchEventSet allShots = {MatchEvent::Shot, MatchEvent::ShotOnTarget};

// After the break both teams play towards the other end. Whatever covers both halves keeps the home club's
// end on the left, as it was at kick-off.
bool HaveChangedEnds(Fix inTime) {
    const auto& frames = CurrentMatch::GetSimulated().frames;
    // The last frame is asked for the end of the first half. Without frames nobody has changed
    // ends, and a moment exactly at the end still belongs to the first half.
    return !frames.IsEmpty() && inTime > frames.Last().data->halfTimeStamps.firstHalfEnd;
}

// Calls the function for each frame of the last minutes, with its time.
template <class Function> void ForEachFrame(float inMinutes, Function inFunction) {
    const auto& frames = CurrentMatch::GetSimulated().frames;
    float now = CurrentMatch::Get().GetCurrentTime();
    // One past the index found, so that the loop starts after the beginning of the stretch.
    auto find = [](float time) { return SimulatedMatch::GetIndexBefore(Fix::FromFloat(time)) + 1; };
    // The clock may point past the frames there are, so the end is cut to the last one.
    int last = std::min(find(now), frames.Size() - 1);
    for (int i = find(now - inMinutes); i <= last; i++)
        inFunction(frames[i], SimulatedMatch::GetTimeStamp(i));
}

// Shots far beside or above the goal are shown a little beyond its frame.
float BringNear(float inPlace) {
    constexpr float reach = 0.1f;
    // -0.5 becomes -0.05, and a distance of 1 or more ends at -0.1. On the other side 3 becomes
    // 1.1, while places from 0 to 1 stay as they are.
    if (inPlace < 0) return -reach * std::min(-inPlace, 1.0f);
    return inPlace > 1 ? 1 + reach * std::min(inPlace - 1, 1.0f) : inPlace;
}

// Two shots at one place would look like one: the later mark moves along the goal, or up beside it.
glm::vec2 FindFreePlace(glm::vec2 inPlace, const std::vector<glm::vec2>& inTaken) {
    constexpr glm::vec2 step = {0.07f, 0.22f}; // some three quarters of a mark
    // Takes inPlace by reference, so each round of the loop below tests the place it has moved to.
    auto isCovered = [&](glm::vec2 taken) {
        glm::vec2 way = glm::abs(taken - inPlace);
        // A little less than a step, or rounding could make a mark exactly one step away look
        // covered.
        return way.x < step.x * 0.99f && way.y < step.y * 0.99f;
    };
    bool isWide = inPlace.x < 0 || inPlace.x > 1;
    // Beside the goal the mark goes up, within it towards the middle and on. If 0.3 and 0.37 are
    // taken at the same height, a third shot at 0.3 ends at 0.44.
    glm::vec2 way = isWide ? glm::vec2(0, step.y) : glm::vec2(inPlace.x < 0.5f ? step.x : -step.x, 0);
    // This ends because the place moves on in one direction and the list of taken places doesn't
    // grow meanwhile.
    while (std::ranges::any_of(inTaken, isCovered))
        inPlace += way;
    return inPlace;
}

}

void UIStatsOverlayBase::OnEnter() {
    MatchManager& match = CurrentMatch::Get();
    GameUtility::SetColor(homeTeamBackings, match.GetTeamByID(0).GetTeamColor(false));
    GameUtility::SetColor(awayTeamBackings, match.GetTeamByID(1).GetTeamColor(false));
}

void UIStatPair::Show(int inHome, int inAway) {
    int values[] = {inHome, inAway};
    auto sum = static_cast<float>(inHome + inAway);
    for (size_t i = 0; i < std::size(values); i++) {
        if (i < labels.size()) GameUtility::SetTextOptional(labels[i], std::to_string(values[i]));
        // 3 against 1 gives 0.75 and 0.25. With nothing on either side both sliders stand in the
        // middle, which also avoids a division by zero.
        if (i < sliders.size())
            GameUtility::SetSliderOptional(sliders[i], sum > 0 ? static_cast<float>(values[i]) / sum : 0.5f);
    }
}

void UIMatchStatsEntry::OnEnter() {
    UIStatsOverlayBase::OnEnter();
    for (size_t i = 0; i < teamNamesShortHand.size(); i++) {
        Team& team = CurrentMatch::Get().GetTeamByID(static_cast<int>(i));
        GameUtility::SetTextOptional(teamNamesShortHand[i], team.GetShortName());
        GameUtility::SetColor(teamNamesShortHand[i], UIColors::GetLightOrDarkColor(team.GetTeamColor(false)));
    }
}

void UIMatchStatsEntry::OnUpdate() {
    constexpr int32_t firstHalfText = 10001504, secondHalfText = 10001505;
    constexpr MatchEventSet passes = {MatchEvent::Pass, MatchEvent::LongBall, MatchEvent::Corner,
                                      MatchEvent::ThroughtPass};
    const SimulatedMatch& match = CurrentMatch::GetSimulated();
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    if (!frame) return;
    Fix now = CurrentMatch::Get().GetEndOfMoment();
    // While the teams walk to the tunnel, the figures are still those of the first half.
    bool isSecondHalf = frame->IsSecondHalf() && frame->playState->playType != MatchEvent::FirstHalfEnd;
    // The figures begin again with each half, so the first half counts from zero and the second
    // from the end of the first.
    Fix start = isSecondHalf ? frame->halfTimeStamps.firstHalfEnd : Fix(0);
    GameUtility::SetTextOptional(halfTimeLabel,
                                 Localisation::Localise(isSecondHalf ? secondHalfText : firstHalfText));

    std::array<int, 2> touches{}, intoBox{};
    // The loop stops at the first event that isn't before the end of the moment, so it relies on
    // the events being in order of time. What the simulation knows beyond that stays hidden.
    for (int i = match.FindEvent(start); i < match.events.Size() && match.events[i].timeStamp < now; i++) {
        const SimulationData& event = match.events[i];
        // A negative team would be no index into the arrays below.
        if (event.team < 0 || !passes.Contains(event.matchEvent)) continue;
        // The home club attacks x = 1 in the first half.
        bool attacksOne = (event.team == 0) != isSecondHalf;
        auto team = static_cast<size_t>(event.team);
        // Pitch::GetOpponentArea can't be used: at a corner the ball lies on the lines, and an area includes
        // only two of its lines.
        touches[team] += (event.ballPosition.x >= 0.5) == attacksOne;
        // A pass is recorded before the ball has its new target. The kick that follows knows it.
        if (i + 1 == match.events.Size() || match.events[i + 1].matchEvent != MatchEvent::BallKick) continue;
        const FixVec3& target = match.events[i + 1].ballTargetPosition;
        // The area lies on the ground, so the height of the target is left out.
        intoBox[team] += Pitch::GetPenaltyArea(attacksOne).Contains({target.x, target.z});
    }
    // Holds the figures up to the start of the half, which count() takes off those of the whole
    // match: 9 shots now and 5 before the break show as 4.
    mBefore.Update(match, start);
    auto count = [&](int inTeam, MatchEventSet inEvents) {
        return CurrentMatch::Get().GetStatistics().GetCount(inTeam, inEvents) -
               mBefore.GetCount(inTeam, inEvents);
    };
    shots->Show(count(0, allShots), count(1, allShots));
    shotsOnTarget->Show(count(0, MatchEvent::ShotOnTarget), count(1, MatchEvent::ShotOnTarget));
    touchesInOppositionArea->Show(touches[0], touches[1]);
    passesIntoBox->Show(intoBox[0], intoBox[1]);
}

void UIMatchPossessionEntry::OnUpdate() {
    std::array<float, 2> held{};
    ForEachFrame(showForPreviousTimeInMinutes, [&](const SimulatedMatch::Frame& frame, Fix) {
        // Frames in which neither club has the ball have a negative number and are left out of the
        // sum.
        if (frame.possession >= 0) held.at(static_cast<size_t>(frame.possession))++;
    });
    float sum = held[0] + held[1];
    // If nobody had the ball in these minutes, both get half.
    float share = sum > 0 ? held[0] / sum : 0.5f;
    GameUtility::SetSliderOptional(homeSlider, share);
    GameUtility::SetSliderOptional(awaySlider, 1 - share);
    if (possessionLabels.size() < 2) return;
    GameUtility::SetTextOptional(possessionLabels[0], GameUtility::FormatPercent(share));
    GameUtility::SetTextOptional(possessionLabels[1], GameUtility::FormatPercent(1 - share));
}

UIMatchBarsWidget::Thirds UIMatchBarsWidget::CountEvents(Fix inMin, Fix inMax) {
    constexpr float goalWeight = 10;
    const SimulatedMatch& match = CurrentMatch::GetSimulated();
    // Each part starts with one event, so the sum in toShares can't be zero, and a single event
    // early on doesn't take the whole bar. Without events each part gets a third.
    Thirds thirds = {1, 1, 1};
    for (int i = match.FindEvent(inMin); i < match.events.Size() && match.events[i].timeStamp < inMax; i++) {
        Fix x = match.events[i].ballPosition.x;
        if (HaveChangedEnds(match.events[i].timeStamp)) x = 1 - x;
        // The outer parts are a fifth of the pitch each and the middle has the rest. An event at x
        // = 0.1 after the break has become 0.9 and counts for the right.
        thirds[x < 0.2   ? 0
               : x < 0.8 ? 1
                         : 2] += match.events[i].matchEvent == MatchEvent::Goal ? goalWeight : 1;
    }
    return thirds;
}

void UIMatchBarsWidget::OnUpdate() {
    Fix now = CurrentMatch::Get().GetEndOfMoment();
    auto toShares = [](Thirds thirds) {
        float sum = std::accumulate(thirds.begin(), thirds.end(), 0.0f);
        for (float& third : thirds)
            third /= sum;
        return thirds;
    };
    // The first stretch runs from before the current moment to minutesIntoTheFuture after it; the
    // second starts at the moment itself. Both are turned into shares, so stretches of different
    // lengths can be compared by the arrows of the bars.
    Thirds past = toShares(
        CountEvents(now - Fix::FromFloat(minutesIntoThePast), now + Fix::FromFloat(minutesIntoTheFuture)));
    Thirds future = toShares(CountEvents(now, now + Fix::FromFloat(momentumMinutesIntoTheFuture)));
    for (size_t i = 0; i < past.size(); i++) {
        if (i < actionLabels.size())
            GameUtility::SetTextOptional(actionLabels[i], GameUtility::FormatPercent(past[i]));
        if (i < barEntries.size())
            barEntries[i]->Setup(past[i], future[i], static_cast<UIMatchBarEntry::PitchPosition>(i));
    }
    // Above 0.5 there was more play at the away club's end. Shares of 0.2, 0.5 and 0.3 give 0.6.
    mMomentumValue = 0.5f - past[0] + past[2];
    GameUtility::SetSliderOptional(teamAMomentumSlider, mMomentumValue);
}

void UIMatchBallAreaEntry::OnUpdate() {
    std::array<float, 3> ticks{};
    float sum = 0;
    ForEachFrame(showForPreviousTimeInMinutes, [&](const SimulatedMatch::Frame& frame, Fix time) {
        // The wait for a penalty would outweigh minutes of football.
        if (frame.ball < 0) return;
        Fix x = HaveChangedEnds(time) ? 1 - frame.ball : frame.ball;
        // The outer areas are wider here than in the bars: a ball at 0.25 counts for the left,
        // where CountEvents would put it in the middle.
        ticks[x < 0.3 ? 0 : x > 0.7 ? 2 : 1]++;
        sum++;
    });
    for (size_t i = 0; i < nameLabels.size(); i++)
        nameLabels[i]->SetText(UIMatchBarEntry::GetName(static_cast<UIMatchBarEntry::PitchPosition>(i)));
    // Without frames the whole share goes to the middle, so that the three still add up to 1.
    auto getShare = [&](size_t area) { return sum > 0 ? ticks[area] / sum : area == 1 ? 1 : 0; };
    GameUtility::SetSliderOptional(homeTeamSlider, getShare(0));
    GameUtility::SetSliderOptional(awayTeamSlider, getShare(2));
    GameUtility::SetTextOptional(homeTeamPercentageLabel, GameUtility::FormatPercent(getShare(0)));
    GameUtility::SetTextOptional(neutralAreaPercentageLabel, GameUtility::FormatPercent(getShare(1)));
    GameUtility::SetTextOptional(awayTeamPercentageLabel, GameUtility::FormatPercent(getShare(2)));
}

// Shots

void UIShotPositioningEntry::Setup(const MatchStatistics::Shot& inShot) {
    const auto& events = CurrentMatch::GetSimulated().events;
    // A negative end means that the shot has no event that ended it at the goal. It must be
    // checked before it is used as an index.
    bool isOnTarget = inShot.end >= 0,
         isGoal = isOnTarget && events[inShot.end].matchEvent == MatchEvent::Goal;
    // A goal is marked where the ball was at the event that ended the shot, other shots where the
    // ball was aimed.
    const SimulationData& shown = events[isGoal ? inShot.end : inShot.event];
    const FixVec3& ball = isGoal ? shown.ballPosition : shown.ballTargetPosition;
    float across = ball.z.ToFloat(), width = Pitch::goalWidth01.ToFloat();
    if (shown.team == 1) across = 1 - across;
    // From places on the pitch to places in the goal: 0 and 1 are the posts, and a height of 1 is
    // the bar. If the goal were 0.1 wide, 0.475 would become 0.25.
    glm::vec2 place = {(across - (0.5f - width / 2)) / width, (ball.y / Pitch::goalHeight).ToFloat()};
    // A shot that was aimed at the goal but blocked or deflected is shown beside it.
    if (!isOnTarget && place.x >= 0 && place.x <= 1 && place.y <= 1) place.x = place.x < 0.5f ? -1 : 2;
    // The -1 and 2 set above become -0.1 and 1.1 here, just beside the posts.
    Rectangle::Of(GetObject()).SetAnchors({BringNear(place.x), BringNear(place.y)});
    GetObject().SetActive(true);
    // Exactly one of the three is shown, as the conditions exclude each other. The others must be
    // switched off, since a mark can have shown another shot before.
    goalContainer->SetActive(isGoal);
    saveContainer->SetActive(isOnTarget && !isGoal);
    missContainer->SetActive(!isOnTarget);
}

void UIShotPositioningWidget::Setup(int inTeam) {
    GameUtility::ForEach(teamData,
                         [&](UITeamData& ioData) { ioData.Setup(CurrentMatch::Get().GetTeamByID(inTeam)); });
    ballGridlist->HideAllEntries();
    std::vector<glm::vec2> places;
    for (const MatchStatistics::Shot& shot : CurrentMatch::Get().GetStatistics().GetShots(inTeam)) {
        auto* mark = ballGridlist->GetOrCreateNextItem<UIShotPositioningEntry>();
        mark->Setup(shot);
        auto& disc = Rectangle::Of(mark->GetObject());
        // Setup has put the mark at its own place, which is read back here and moved if an earlier
        // mark covers it. So the first shot stays and later ones give way.
        places.push_back(FindFreePlace(disc.AnchorMin(), places));
        disc.SetAnchors(places.back());
    }
}

void ShowShotsOnPitch(GridList& ioList) {
    constexpr float farSide = 0.716f; // its length relative to the near side
    MatchManager& match = CurrentMatch::Get();
    ioList.HideAllEntries();
    for (int team : {0, 1})
        for (const SimulationData& shot :
             CurrentMatch::GetSimulated().GetMatchEvents(team, match.GetEndOfMoment(), allShots)) {
            auto& disc = *ioList.GetOrCreateNextItem<Image>();
            float x = shot.ballPosition.x.ToFloat(), z = shot.ballPosition.z.ToFloat();
            // Both coordinates turn, as the teams have changed ends by half a turn; with x alone
            // the shot would move to the other wing.
            if (HaveChangedEnds(shot.timeStamp)) x = 1 - x, z = 1 - z;
            // The picture of the pitch narrows towards the far side, z = 0. There a shot at x = 0
            // stands at 0.142 across, while at z = 1 it stands at 0.
            float width = 1 + (farSide - 1) * (1 - z);
            Rectangle::Of(disc.GetObject()).SetAnchors({(x - 0.5f) * width + 0.5f, 1 - z});
            disc.SetColour(match.GetTeamByID(team).GetTeamColor(false));
            disc.GetObject().SetActive(true);
        }
}

void UIMatchShotsOnTargetEntry::OnUpdate() {
    // A widget's index is its team, home first. The marks are set up again at each update, so new
    // shots appear by themselves.
    for (int team = 0; team < std::ssize(widgets); team++)
        widgets[static_cast<size_t>(team)]->Setup(team);
}
