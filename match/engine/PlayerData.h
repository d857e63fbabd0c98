#pragma once
// What the match knows of one footballer: his slot, form, injury, cards, minutes and statistics.

#include "match/base/Fix.h"
#include "match/base/MatchEvent.h"

class HighlightFrameData;
struct FootballerController;
class MatchHighlightSaveData;
class SimulationTeamData;
struct MatchFootballer;

struct PlayerData {
    CLASS_ENUM(Injury, None, Minor, Major)

    int16_t footballerDatabaseID = -1;
    uint8_t yellowCards = 0;
    uint8_t redCard = 0; // above 0 he is sent off
    uint8_t goalsScored = 0;
    uint8_t shots = 0; // off target
    uint8_t shotsOnTarget = 0;
    uint8_t attackStoped = 0;
    uint8_t assists = 0;
    uint8_t goalKeeperSave = 0;
    Fix minutesPlayed;
    Fix form = 6; // a whole number from 1 to 10
    Injury injury = Injury::None;
    bool isOnPitch = false;
    bool isVisible = true; // not while he is in the tunnel
    bool isCaptain = false;
    bool isDebuffed = false;       // out of form in this match
    int8_t formationPosition = -1; // his slot; 0 is the goalkeeper's
    int8_t previousFormationPosition = -1;
    Fix baseForm = 1; // before it is rounded and capped
    Fix previousInjuryCheckTime;

    void SetFormationPosition(int inSlot);
    // Called when he enters the match; the team's tactics in the frame influence his form. Nearly always
    // draws one random number.
    void Setup(const MatchFootballer& inFootballer, int inTeam, HighlightFrameData& ioFrame);
    // Sets the form with which he would enter the match in his slot.
    void SetStartForm(const MatchFootballer& inFootballer, const SimulationTeamData& inTeamData,
                      const MatchHighlightSaveData& inSaveData);
    void SetInjury(Injury inInjury);
    // Called after orders of either team: he may be out of position now.
    void UpdateFormOnChanges(const MatchFootballer& inFootballer, const HighlightFrameData& inFrame,
                             int inTeam);
    // One frame on the pitch. Every ten minutes a minor injury heals or gets worse, by chance.
    void OnUpdate(HighlightFrameData& ioFrame, const FootballerController& inController);
    void Count(MatchEvent inEvent);

    bool IsOutOfTheMatch() const { return redCard || !isOnPitch; }
    bool IsVisible() const { return !redCard && isOnPitch && isVisible; }
    bool IsSentOff() const { return redCard; }
    Fix TargetInjuryCheckTime() const { return previousInjuryCheckTime + 10; }
};
