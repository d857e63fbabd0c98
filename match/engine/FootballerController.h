#pragma once
// One footballer in one frame. He is plain data with all his behaviours: the next frame starts with a copy.

#include "match/base/FootballerHandle.h"
#include "match/base/Formation.h"
#include "match/engine/AIController.h"
#include "match/engine/PlayerData.h"
#include "match/engine/SteeringController.h"

class HighlightFrameData;

struct FootballerController {
    enum class State : uint8_t { None, Defense, Offence, Tackled, Tackle, Count };

    PlayerData playerData;
    int8_t team = -1;
    int8_t cacheIndex = 0;         // his place in his team's array at the start of the frame
    int8_t distanceCacheIndex = 0; // the same among all 22
    State state = State::Count;
    bool isOffside = false;
    FixVec2 offsidePosition; // where he was when that was judged

    FixVec2 position;
    FixVec2 forward;       // where he moves, of length 1 or 0
    FixVec2 facingForward; // where he looks, which may differ from where he moves

    Fix changeStateCooldown; // seconds
    Fix statsPenalty;        // a factor: 1, or 0 if he plays out of position
    Fix calculatedMoveSpeed; // in pitches a second
    Fix modifiedPressuringDistance;
    Fix bonus;     // added to his stat
    Fix formBonus; // also added, if his form is at least formBonusCondition
    Fix formBonusCondition;

    AIController aiController;
    SteeringController steeringController;

    // Called when he enters the match, after his player data was set up.
    void Setup(HighlightFrameData& ioFrame);
    void OnAnyTeamOrdersApplied(HighlightFrameData& ioFrame);
    // Copies everything from the frame before, except for the form bonus.
    void StartFrame(const FootballerController& inPrevious);
    void OnUpdate(HighlightFrameData& ioFrame);

    // Also switches the steering behaviours on and off that belong to the state.
    void SetState(State inState);
    void SetPosition(FixVec2 inPosition) { position = inPosition; }

    FootballerHandle GetHandle() const { return {team, playerData.footballerDatabaseID}; }
    bool IsGoalKeeper() const { return playerData.formationPosition == 0; }
    // 0.1 to 1, and a little more with bonuses.
    Fix GetStat01() const;
    // In pitches a second. Depends on where he looks and what he does.
    Fix GetMoveSpeed(const HighlightFrameData& inFrame) const;
    // As if his team defended x = 0.
    FixVec2 GetNonInvertedPosition(const HighlightFrameData& inFrame) const;
    bool IsInConeOfVision(const HighlightFrameData& inFrame, const FootballerController& inOther) const;
    // His slot in the formation.
    const Formation::FootballerData& GetFootballerData(const HighlightFrameData& inFrame) const;

private:
    void CalculateStats(HighlightFrameData& ioFrame);
    void UpdateState(HighlightFrameData& ioFrame);
    void Move(const HighlightFrameData& inFrame);
    State GetTargetState(const HighlightFrameData& inFrame) const;
    FixVec2 CalculateIdealFacingDirection(const HighlightFrameData& inFrame) const;

    // His slot, remembered once orders were applied in this frame. Under older rules it stays as it is even
    // if a later order of the same frame changes the formation.
    const Formation::FootballerData* mFootballerData = nullptr;
};
