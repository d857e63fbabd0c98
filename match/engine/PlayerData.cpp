#include "match/engine/PlayerData.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/MatchHighlightSaveData.h"
#include "match/engine/SimDesignData.h"

namespace {

// Where a footballer's overall lies among those of both clubs: 1 to 8 up to the average, 8 to 10 above.
Fix GetOverallForm(Fix inOverall, const MatchHighlightSaveData& inSaveData) {
    Fix highest = inSaveData.GetHighestOverall(), lowest = inSaveData.GetLowestOverall();
    Fix average = inSaveData.GetAverageOverall();
    if (inOverall > average) return FixMath::Lerp(8, 10, (inOverall - average) / (highest - average));
    return FixMath::Lerp(1, 8, (inOverall - lowest) / (average - lowest));
}

Fix RoundForm(Fix inForm, Fix inCap) { return FixMath::Clamp(FixMath::Round(inForm), 1, inCap); }

bool IsOutOfPosition(const MatchFootballer& inFootballer, int inSlot, const SimulationTeamData& inTeamData) {
    return !inFootballer.CanPlay(inTeamData.GetFormationData(inSlot).slotPosition);
}

}

void PlayerData::SetFormationPosition(int inSlot) {
    previousFormationPosition = formationPosition;
    formationPosition = static_cast<int8_t>(inSlot);
    isOnPitch = formationPosition >= 0;
}

void PlayerData::Setup(const MatchFootballer& inFootballer, int inTeam, HighlightFrameData& ioFrame) {
    footballerDatabaseID = static_cast<int16_t>(inFootballer.id);
    const SimulationTeamData& teamData = *ioFrame.teamData[inTeam];
    bool isNormalized = ioFrame.GetInputs().normalizedFormAndNoOutOfPositionPenalties;

    // The trend changes nothing, but its draw counts: without it all later ones would shift.
    if (isNormalized || inFootballer.formTrend != MatchFootballer::Form::Count) ioFrame.GetRandom01();
    SetStartForm(inFootballer, teamData, ioFrame.GetSaveData());
    SetInjury(injury);
}

void PlayerData::SetStartForm(const MatchFootballer& inFootballer, const SimulationTeamData& inTeamData,
                              const MatchHighlightSaveData& inSaveData) {
    Fix modifier = 0, cap = 10;
    if (!inSaveData.inputs->normalizedFormAndNoOutOfPositionPenalties) {
        if (IsOutOfPosition(inFootballer, formationPosition, inTeamData)) {
            cap = 4;
            modifier = -2;
        }
        switch (inFootballer.fitness) {
        case MatchFootballer::Fitness::Low:
            modifier = -2;
            break;
        case MatchFootballer::Fitness::Critical:
            cap = 4;
            modifier = -4;
            break;
        case MatchFootballer::Fitness::Injured:
            cap = 2;
            break;
        default:
            break;
        }
    }
    isDebuffed = !inTeamData.HasFormBuff(inFootballer.id) && inTeamData.HasFormDebuff(inFootballer.id);
    Fix buff = isDebuffed ? -2 : inTeamData.HasFormBuff(inFootballer.id) ? 2 : 0;

    Fix overall = Fix::FromFloat(inFootballer.overall);
    baseForm = GetOverallForm(overall, inSaveData) + modifier + buff;
    form = RoundForm(baseForm, cap);
}

void PlayerData::SetInjury(Injury inInjury) {
    injury = inInjury;
    if (injury == Injury::None) return;
    form = baseForm = FixMath::Min(form, injury == Injury::Minor ? 7 : 4);
    if (injury == Injury::Minor) previousInjuryCheckTime = minutesPlayed;
}

void PlayerData::UpdateFormOnChanges(const MatchFootballer& inFootballer, const HighlightFrameData& inFrame,
                                     int inTeam) {
    if (formationPosition < 0) return;
    bool isCapped = !inFrame.GetInputs().normalizedFormAndNoOutOfPositionPenalties &&
                    (inFootballer.fitness == MatchFootballer::Fitness::Critical ||
                     IsOutOfPosition(inFootballer, formationPosition, *inFrame.teamData[inTeam]));
    form = RoundForm(baseForm, isCapped ? 4 : 10);
}

void PlayerData::OnUpdate(HighlightFrameData& ioFrame, const FootballerController& inController) {
    // Minutes stand still while the halves start and end.
    MatchEvent playType = ioFrame.playState->playType;
    if (playType < MatchEvent::FirstHalfStart || playType > MatchEvent::SecondHalfEnd)
        minutesPlayed += SimDesignData::perUpdateMinutePlayed;

    if (minutesPlayed <= TargetInjuryCheckTime()) return;
    previousInjuryCheckTime = minutesPlayed;
    if (injury != Injury::Minor || ioFrame.IsMarkedForSubstitution(inController.GetHandle())) return;
    bool hasRecovered = ioFrame.GetRandom01() < SimDesignData::injuryRecoveryChance;
    ioFrame.RecordEvent(hasRecovered ? MatchEvent::InjuryRecovery : MatchEvent::MajorInjury, inController);
    SetInjury(hasRecovered ? Injury::None : Injury::Major);
}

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
