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
    // The state at kick-off, with up to two footballers out of form and up to two in top form. Draws at least
    // two random numbers.
    SimulationTeamData(const MatchInputs& inInputs, int inTeam, HighlightFrameData& ioFrame);
    // Like the original, a copy may be changed in one frame only.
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
    // Whether the current talk has this effect: those of the talk before kick-off end with the one at
    // half-time.
    bool HasTalkEffect(BonusKey inKey) const { return mBonusManager.GetBonusValueFixedPoint(0, inKey) > 0; }
    std::span<const int32_t> GetStrategies() const { return mStrategies; } // the option of each TeamStrategy
    Pitch::PassZone GetPassingZone() const;
    // 0 attacks and 4 defends with everybody, each for a limited time; 2 is balanced.
    int GetMentalityID() const { return mInputs.isMentalityIgnored ? 2 : mMentality; }
    // The mentality that the manager has chosen: its time runs even where mentalities are ignored.
    int GetChosenMentality() const { return mMentality; }

    bool HasFormBuff(int inFootballerId) const { return Contains(mFootballersFormBuff, inFootballerId); }
    bool HasFormDebuff(int inFootballerId) const { return Contains(mFootballersFormDebuff, inFootballerId); }

    int GetFootballerIDFromTeamRole(TeamRole inRole) const { return mTeamRoles.at(Number(inRole)); }
    // The id of the footballer with the role; -1 if he is not among the eleven in the frame.
    int GetFootballerFromTeamRole(TeamRole inRole, const HighlightFrameData& inFrame) const;

    int GetAmountOfRedCards(const HighlightFrameData& inFrame) const;
    std::vector<int> GetFootballersOnPitch(const HighlightFrameData& inFrame) const; // ids, as below
    std::vector<int> GetFootballersOFInjuryType(const HighlightFrameData& inFrame,
                                                PlayerData::Injury inType) const;
    std::vector<int> GetFootballerIDsOfPositionType(const HighlightFrameData& inFrame,
                                                    std::span<const GeneralPosition> inPositions) const;
    // The sum over those on the pitch, as the game shows it. Footballers out of position add nothing.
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
    Fix mChangedTimeStamp = -1; // of the one frame that may change this; -1 for none yet
};
