#pragma once
// The tactics of one team in a match. Frames share one state until an order changes it: then the frame copies
// the state and the order changes the copy, so that older frames keep theirs.

#include "match/base/BonusManager.h"
#include "match/base/MatchClub.h"
#include "match/base/Pitch.h"
#include "match/engine/PlayerData.h"

class HighlightFrameData;

class SimulationTeamData {
public:
    // The state at kick-off, with up to two footballers out of form and up to two in top form. At least two
    // draws.
    SimulationTeamData(const MatchInputs& inInputs, int inTeam, HighlightFrameData& ioFrame);
    // A copy may be changed in one frame, as the original could.
    SimulationTeamData(const SimulationTeamData& inOther);
    SimulationTeamData& operator=(const SimulationTeamData&) = delete;

    // What orders change.
    void SetPlayStyle(const HighlightFrameData& inFrame, int inId);
    void SetStrategy(const HighlightFrameData& inFrame, TeamStrategy inStrategy, int inOption);
    void SetFormation(const HighlightFrameData& inFrame, int inId);
    void SetMentality(const HighlightFrameData& inFrame, int inId);
    void SetHalfTimeTactic(HighlightFrameData& ioFrame, int inId);
    void SetTeamRole(const HighlightFrameData& inFrame, TeamRole inRole, int inFootballerId);

    const Formation& GetFormation() const { return *mFormation; }
    const Formation::FootballerData& GetFormationData(int inSlot) const {
        return mFormation->positionData.at(inSlot);
    }
    const Playstyle& GetPlayStyle() const { return *mPlayStyle; }
    const HalfTimeTacticEntry* GetHalfTimeTactic() const { return mHalfTimeTactic; } // null before the talk
    const BonusManager& GetBonusManager() const { return mBonusManager; }
    // Of the talk that counts now: what the one before kick-off brought is over with the next.
    bool HasTalkEffect(BonusKey inKey) const { return mBonusManager.GetBonusValueFixedPoint(0, inKey) > 0; }
    std::span<const int32_t> GetStrategies() const { return mStrategies; } // the option of each TeamStrategy
    Pitch::PassZone GetPassingZone() const;
    // 0 attacks and 4 defends with everybody, each for a limited time; 2 is balanced.
    int GetMentalityID() const { return mInputs.isMentalityIgnored ? 2 : mMentality; }
    // The one whose time runs, even where it is ignored.
    int GetChosenMentality() const { return mMentality; }

    bool HasFormBuff(int inFootballerId) const { return Contains(mFootballersFormBuff, inFootballerId); }
    bool HasFormDebuff(int inFootballerId) const { return Contains(mFootballersFormDebuff, inFootballerId); }

    int GetFootballerIDFromTeamRole(TeamRole inRole) const { return mTeamRoles.at(Number(inRole)); }
    // Among the footballers of the frame; -1 if nobody there has the role.
    int GetFootballerFromTeamRole(TeamRole inRole, const HighlightFrameData& inFrame) const;

    int GetAmountOfRedCards(const HighlightFrameData& inFrame) const;
    std::vector<int> GetFootballersOnPitch(const HighlightFrameData& inFrame) const; // ids, as below
    std::vector<int> GetFootballersOFInjuryType(const HighlightFrameData& inFrame,
                                                PlayerData::Injury inType) const;
    std::vector<int> GetFootballerIDsOfPositionType(const HighlightFrameData& inFrame,
                                                    std::span<const GeneralPosition> inPositions) const;
    // The sum over them, each for the slot that he fills, as the game shows it.
    float GetSquadOverall(const HighlightFrameData& inFrame) const;

private:
    static bool Contains(const std::vector<int>& inIds, int inId) {
        return std::ranges::find(inIds, inId) != inIds.end();
    }
    template <class Test> std::vector<int> Find(const HighlightFrameData& inFrame, Test inTest) const;
    void SetDirty(const HighlightFrameData& inFrame);
    void CalculateBonusesFromStrategies();

    const MatchInputs& mInputs; // kept alive by the frames that have this
    int mTeam;
    const Formation* mFormation;
    const Playstyle* mPlayStyle;
    const HalfTimeTacticEntry* mHalfTimeTactic = nullptr;
    int mMentality;
    std::vector<int32_t> mStrategies;
    std::array<int32_t, Number(TeamRole::Count)> mTeamRoles;
    std::vector<int> mFootballersFormDebuff;
    std::vector<int> mFootballersFormBuff;
    BonusManager mBonusManager;
    Fix mChangedTimeStamp = -1; // of the one frame that may change this; none yet
};
