/*
 * Works out a footballer's form at the start and keeps it, his minutes, injuries and statistics up
 * to date. Setup derives baseForm and form from his overall, fitness, position and buffs; later
 * changes of position round and cap baseForm again, while an injury overwrites both. OnUpdate
 * counts the minutes and decides how a minor injury turns out.
 */
#include "match/engine/PlayerData.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/MatchHighlightSaveData.h"
#include "match/engine/SimDesignData.h"

namespace {

// Where a footballer's overall lies among those of both clubs: 1 to 8 up to the average, 8 to 10 above.
Fix GetOverallForm(Fix inOverall, const MatchHighlightSaveData& inSaveData) {
    // Two straight lines meet at the average. With 60, 70 and 80 as lowest, average and highest,
    // an overall of 65 gives 4.5 and one of 75 gives 9.
    Fix highest = inSaveData.GetHighestOverall(), lowest = inSaveData.GetLowestOverall();
    Fix average = inSaveData.GetAverageOverall();
    if (inOverall > average) return FixMath::Lerp(8, 10, (inOverall - average) / (highest - average));
    return FixMath::Lerp(1, 8, (inOverall - lowest) / (average - lowest));
}

Fix RoundForm(Fix inForm, Fix inCap) { return FixMath::Clamp(FixMath::Round(inForm), 1, inCap); }

bool IsOutOfPosition(const MatchFootballer& inFootballer, int inSlot, const SimulationTeamData& inTeamData) {
    return !inFootballer.CanPlay(inTeamData.GetFormationData(inSlot).slotPosition);
}

// The best form that he can have, however good he is. Whoever starts injured stays weak, or nobody would wait
// for his recovery.
Fix GetFormCap(const MatchFootballer& inFootballer, bool inIsOutOfPosition) {
    // Comes first, so an injured footballer is held to 2 even when he is also out of position.
    if (inFootballer.fitness == MatchFootballer::Fitness::Injured) return 2;
    return inFootballer.fitness == MatchFootballer::Fitness::Critical || inIsOutOfPosition ? 4 : 10;
}

}

// A negative slot means that he is off the pitch.
void PlayerData::SetFormationPosition(int inSlot) {
    previousFormationPosition = formationPosition;
    formationPosition = static_cast<int8_t>(inSlot);
    isOnPitch = formationPosition >= 0;
}

// The slot must be set beforehand, because the form depends on whether he can play there.
void PlayerData::Setup(const MatchFootballer& inFootballer, int inTeam, HighlightFrameData& ioFrame) {
    footballerDatabaseID = static_cast<int16_t>(inFootballer.id);
    const SimulationTeamData& teamData = *ioFrame.teamData[inTeam];
    bool isNormalized = ioFrame.GetInputs().normalizedFormAndNoOutOfPositionPenalties;

    // The trend changes nothing, but its draw counts: without it all later ones would shift.
    if (isNormalized || inFootballer.formTrend != MatchFootballer::Form::Count) ioFrame.GetRandom01();
    SetStartForm(inFootballer, teamData, ioFrame.GetSaveData());
    // Applies an injury he already has to the form just computed, so it has to come second.
    SetInjury(injury);
}

void PlayerData::SetStartForm(const MatchFootballer& inFootballer, const SimulationTeamData& inTeamData,
                              const MatchHighlightSaveData& inSaveData) {
    Fix modifier = 0, cap = 10;
    if (!inSaveData.inputs->normalizedFormAndNoOutOfPositionPenalties) {
        bool isOutOfPosition = IsOutOfPosition(inFootballer, formationPosition, inTeamData);
        cap = GetFormCap(inFootballer, isOutOfPosition);
        if (isOutOfPosition || inFootballer.fitness == MatchFootballer::Fitness::Low) modifier = -2;
        // Replaces the -2 above rather than adding to it.
        if (inFootballer.fitness == MatchFootballer::Fitness::Critical) modifier = -4;
    }
    // A buff wins if he has both.
    isDebuffed = !inTeamData.HasFormBuff(inFootballer.id) && inTeamData.HasFormDebuff(inFootballer.id);
    Fix buff = isDebuffed ? -2 : inTeamData.HasFormBuff(inFootballer.id) ? 2 : 0;

    Fix overall = Fix::FromFloat(inFootballer.overall);
    // Kept without rounding or cap, so that a later change of position can start from it. A raw
    // form of 7, out of position and debuffed, gives 7 - 2 - 2 = 3.
    baseForm = GetOverallForm(overall, inSaveData) + modifier + buff;
    form = RoundForm(baseForm, cap);
}

// An injury can only lower the form, and overwriting baseForm makes the loss last through later
// changes of position. Passing None clears the injury but gives no form back.
void PlayerData::SetInjury(Injury inInjury) {
    injury = inInjury;
    if (injury == Injury::None) return;
    form = baseForm = FixMath::Min(form, injury == Injury::Minor ? 7 : 4);
    // Starts the wait for the next check from now.
    if (injury == Injury::Minor) previousInjuryCheckTime = minutesPlayed;
}

void PlayerData::UpdateFormOnChanges(const MatchFootballer& inFootballer, const HighlightFrameData& inFrame,
                                     int inTeam) {
    // Without a slot there is no position to compare him with.
    if (formationPosition < 0) return;
    bool hasCap = !inFrame.GetInputs().normalizedFormAndNoOutOfPositionPenalties;
    bool isOutOfPosition = IsOutOfPosition(inFootballer, formationPosition, *inFrame.teamData[inTeam]);
    form = RoundForm(baseForm, hasCap ? GetFormCap(inFootballer, isOutOfPosition) : 10);
}

void PlayerData::OnUpdate(HighlightFrameData& ioFrame, const FootballerController& inController) {
    // Minutes stand still while the halves start and end.
    MatchEvent playType = ioFrame.playState->playType;
    // Relies on the order of MatchEvent: the starts and ends of the halves must stay together
    // between these two values.
    if (playType < MatchEvent::FirstHalfStart || playType > MatchEvent::SecondHalfEnd)
        minutesPlayed += SimDesignData::perUpdateMinutePlayed;

    if (minutesPlayed <= TargetInjuryCheckTime()) return;
    // Moves on even when nothing is wrong with him, so checks keep their spacing.
    previousInjuryCheckTime = minutesPlayed;
    // A footballer about to be substituted keeps his minor injury, and no random number is drawn
    // for him.
    if (injury != Injury::Minor || ioFrame.IsMarkedForSubstitution(inController.GetHandle())) return;
    bool hasRecovered = ioFrame.GetRandom01() < SimDesignData::injuryRecoveryChance;
    ioFrame.RecordEvent(hasRecovered ? MatchEvent::InjuryRecovery : MatchEvent::MajorInjury, inController);
    SetInjury(hasRecovered ? Injury::None : Injury::Major);
}

// Keeps his own totals; events without a case are ignored. A second yellow counts as a yellow card
// here, and redCard rises only with a RedCard event.
void PlayerData::Count(MatchEvent inEvent) {
    switch (inEvent) {
    case MatchEvent::AttacksStopped:
        attackStoped++;
        break;
    case MatchEvent::Shot:
        shots++;
        break;
    case MatchEvent::ShotOnTarget:
        shotsOnTarget++;
        break;
    case MatchEvent::YellowCard:
    case MatchEvent::SecondYellow:
        yellowCards++;
        break;
    case MatchEvent::RedCard:
        redCard++;
        break;
    case MatchEvent::Goal:
        goalsScored++;
        break;
    case MatchEvent::GoalKeeperSave:
        goalKeeperSave++;
        break;
    case MatchEvent::Assist:
        assists++;
        break;
    default:
        break;
    }
}
