/*
 * Adds to the match event entries what goes beyond their base: which containers show, whose data
 * they hold and when they close early. Each Setup runs the base Setup, which activates the entry
 * and starts its timer, and refines the result from the event, the current frame or the team's
 * order. The kick-off entry stops the match clock until it is disabled, and the minor injury entry
 * follows its footballer on each step until the outcome is known.
 */
#include "ui/match/UIMatchEventEntries.h"

#include "club/Team.h"
#include "data/Databases.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrders.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "match/simulation/SimulationManager.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchScreenMinorInjuryEntry.h"

COMPONENT_TYPE(UIMatchEventEntryKickOff)
COMPONENT_TYPE(UIMatchEventEntryHalfTime)
COMPONENT_TYPE(UIMatchEventEntryInjury)
COMPONENT_TYPE(UIMatchEventEntryYellowCard)
COMPONENT_TYPE(UIMatchEventEntryRedCard)
COMPONENT_TYPE(UIMatchEventEntryGoal)
COMPONENT_TYPE(UIMatchEventEntryPenalty)
COMPONENT_TYPE(UIMatchEventEntrySubstituition)
COMPONENT_TYPE(UIMatchEventEntryPlayingStyleChange)
COMPONENT_TYPE(UIMatchEventEntryTacticalPauseFinished)
COMPONENT_TYPE(UIMatchEventEntryMinorInjury)
COMPONENT_TYPE(UIMatchEventEntryMajorInjury)

using InputSource = GameTimer::InputSource;

namespace {

// The footballer's data in this frame; null if he isn't in it.
const PlayerData* FindPlayerData(const FramePtr& inFrame, FootballerHandle inFootballer) {
    // The result points into the frame, so callers hold their FramePtr in a local variable while
    // they use it.
    const FootballerController* found = inFrame ? inFrame->GetFootballer(inFootballer) : nullptr;
    return found ? &found->playerData : nullptr;
}

}

// Kick-off

void UIMatchEventEntryKickOff::Setup(const SimulationData& inSimData) {
    UIMatchEventEntry::Setup(inSimData);
    MatchManager& match = CurrentMatch::Get();
    match.gameTimer.Pause(InputSource::UIEvent);
    // A kick-off at minute 1 puts the clock at 0.75; one at 0 stays at 0, as the time must not
    // become negative.
    Fix start = std::max(Fix(), inSimData.timeStamp - lead);
    match.SetCurrentTime(start.ToFloat());
    // The time must be set first, because the current frame depends on it.
    match.matchHighlightManager.OnNewFrame(match.GetCurrentFrame());
}

void UIMatchEventEntryKickOff::Disabled() {
    UIMatchEventEntry::Disabled();
    // The entry may also be disabled when the match is already gone, and then there is no clock to
    // start.
    if (CurrentMatch::IsActive()) CurrentMatch::Get().gameTimer.Play(InputSource::UIEvent);
}

// Injuries and cards

void UIMatchEventEntryInjury::Setup(const SimulationData& inSimData) {
    UIMatchEventEntry::Setup(inSimData);
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    const PlayerData* data = FindPlayerData(frame, inSimData.footballer);
    GameUtility::SetActive(minorInjuryContainer, data && data->injury == PlayerData::Injury::Minor);
    GameUtility::SetActive(majorInjuryContainer, data && data->injury == PlayerData::Injury::Major);
}

void UIMatchEventEntryRedCard::Setup(const SimulationData& inSimData) {
    UIMatchEventEntry::Setup(inSimData);
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    const PlayerData* data = FindPlayerData(frame, inSimData.footballer);
    // If the footballer isn't in the frame, the card is shown as a straight red.
    bool hadTwoYellows = data && data->yellowCards == 2;
    GameUtility::SetActive(twoYellowsContainer, hadTwoYellows);
    GameUtility::SetActive(straightRedContainer, !hadTwoYellows);
}

void UIMatchEventEntryMinorInjury::Setup(const SimulationData& inSimData) {
    // Must be set before the base Setup starts the timer. The long time keeps the entry open until
    // FollowFootballer shortens it.
    turnOffTimer = 1000;
    UIMatchEventEntry::Setup(inSimData);
    mFootballer = inSimData.footballer;
    if (injuryEntry) injuryEntry->Setup(mFootballer);
    SetStage(Stage::Potential);
}

void UIMatchEventEntryMinorInjury::SetStage(Stage inStage) {
    mStage = inStage;
    GameUtility::SetActive(potentialInjuryContainer, inStage == Stage::Potential);
    GameUtility::SetActive(injuredContainer, inStage == Stage::Injured);
    GameUtility::SetActive(fitContainer, inStage == Stage::Fit);
}

void UIMatchEventEntryMinorInjury::CloseIn(float inSeconds) {
    turnOffTimer = inSeconds;
    SetTimer();
}

void UIMatchEventEntryMinorInjury::Step() {
    UIMatchEventEntry::Step();
    // The base step may have closed the entry, so its state is asked afterwards. Past the
    // Potential stage the closing timer must run undisturbed.
    if (IsActive() && mStage == Stage::Potential && CurrentMatch::IsActive()) FollowFootballer();
}

bool UIMatchEventEntryMinorInjury::IsToBeSubstituted() const {
    const Team* team = CurrentMatch::FindTeam(mFootballer.team);
    if (!team || !team->isPlayerTeam) return false;
    return std::ranges::any_of(team->squadManager.GetSubstitutions(), [&](const auto& inOrder) {
        return inOrder->targetDatabaseID == mFootballer.id;
    });
}

void UIMatchEventEntryMinorInjury::FollowFootballer() {
    if (IsToBeSubstituted()) {
        // Set directly, because SetStage would hide all three containers: the present view stays
        // for the last quarter of a second.
        mStage = Stage::Leaving;
        return CloseIn(0.25f);
    }
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    const PlayerData* data = FindPlayerData(frame, mFootballer);
    if (!data) return;
    if (!data->isOnPitch) {
        // The stage remains Potential here, so this line is reached on every step. The test lets
        // the timer restart just once: 1000 is above 2, but after CloseIn 2 is not.
        if (turnOffTimer > animationTimeWhenClosing) CloseIn(animationTimeWhenClosing);
        return;
    }
    // Still undecided. Of the other states, Major counts as injured and whatever remains as fit.
    if (data->injury == PlayerData::Injury::Minor) return;
    SetStage(data->injury == PlayerData::Injury::Major ? Stage::Injured : Stage::Fit);
    CloseIn(animationTimeWhenClosing);
}

// Changes

void UIMatchEventEntrySubstituition::Setup(const SimulationData& inSimData) {
    UIMatchEventEntry::Setup(inSimData);
    // If both clubs make a change, the user's comes on top: it is the one that the stadium shows.
    if (const Team* team = CurrentMatch::FindTeam(inSimData.team); team && team->isPlayerTeam)
        GetObject().SetSiblingIndex(GetObject().Parent()->ChildCount());
    // Null if the event has no order or one of another kind; the footballers' views then stay as
    // the base left them.
    auto* order = dynamic_cast<const SubstitutionOrder*>(inSimData.teamOrder.get());
    auto show = [&](const Ref<UIPlayerData>& inView, int32_t inId) {
        // The handle holds 16-bit IDs, so the order's IDs must fit into that.
        auto footballer = CurrentMatch::FindFootballer({inSimData.team, static_cast<int16_t>(inId)});
        if (inView && footballer) inView->Setup(footballer);
    };
    if (!order) return;
    show(targetPlayerData, order->targetDatabaseID);
    show(newPlayerData, order->newDatabaseID);
}

void UIMatchEventEntryPlayingStyleChange::Setup(const SimulationData& inSimData) {
    UIMatchEventEntry::Setup(inSimData);
    auto* order = dynamic_cast<const TacticsChangeOrder*>(inSimData.teamOrder.get());
    const Playstyle* style =
        order && order->isPlayStyle ? Databases::Get().playstylesDatabase->GetPlaystyle(order->id) : nullptr;
    if (style) return GameUtility::SetTextOptional(playingStyleLabel, Localisation::Localise(style->nameID));
    // For a change that isn't a known play style, the expired timer makes the base step close the
    // entry at once, or as soon as no other entry covers it.
    mInternalTimer = 0;
    UIMatchEventEntry::Step();
}
