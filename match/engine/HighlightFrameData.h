#pragma once
// One frame of a match, 1/30 of a second of football: the footballers, the ball, the tactics and the state of
// play. Teams are 0 for the home side and 1 for the away side.
//
// The simulation makes a frame from the one before (MatchHighlightData). From then on it never changes, and
// any thread may read it.

#include "match/base/MatchRandom.h"
#include "match/engine/BallController.h"
#include "match/engine/FootballerController.h"
#include "match/engine/PlayStates.h"
#include "match/engine/SimulationData.h"
#include "match/engine/SimulationTeamData.h"

class MatchHighlightSaveData;

class HighlightFrameData {
public:
    static constexpr int teamSize = 11;
    using Team = std::array<FootballerController, teamSize>;

    // What is worked out once a frame for each footballer.
    struct FootballerDataCache {
        int8_t closestOpponentIndex = -1; // in the array of the other team
        Fix distanceToClosestOpponent = Fix::MaxValue;
        Fix distanceToBall;
        Fix opponentPressure01;
    };

    // A foul for which live play still has to be stopped.
    struct QueuedFoul {
        MatchEvent playType; // Foul or Offside
        FootballerHandle offender;
        FixVec2 position;
    };

    // When the halves started and ended; MaxValue until then.
    struct HalfTimeStamps {
        Fix firstHalfStart = Fix::MaxValue, firstHalfEnd = Fix::MaxValue;
        Fix secondHalfStart = Fix::MaxValue, secondHalfEnd = Fix::MaxValue;
    };

    Fix timeStamp; // match minutes; it runs on through stoppage time and the break
    int frameCount = 0;
    int64_t randomSampleAmount = 0; // draws of the match up to the end of this frame

    std::array<Team, 2> footballers; // by the slot in which they started; a substitute takes over the place
    std::vector<std::shared_ptr<FootballerController>> subbedFootballers;
    BallController ballController;
    std::array<std::shared_ptr<SimulationTeamData>, 2> teamData;
    AnyPlayState playState;
    std::vector<QueuedFoul> queuedFouls;
    std::array<uint32_t, 2> possession{}; // frames of live play in which the team had the ball
    HalfTimeStamps halfTimeStamps;
    // The home team's eleven, then the away team's, as they were when the frame started.
    std::array<FootballerController*, 2 * teamSize> allFootballers{};

    // The steps in which a frame is made.
    void SetupFirstFrame(MatchHighlightSaveData& ioSaveData);
    void StartFrame(const HighlightFrameData& inPrevious, MatchHighlightSaveData& ioSaveData);
    void OnStart(); // due orders, then what the footballers read
    void OnSimUpdate();
    void RecordKickOffHighlights(); // three minutes into each half
    void OnExit();

    // Random numbers, and the events of the match: only while the frame is being made.
    MatchRandom& GetRandom();
    Fix GetRandom01() { return GetRandom().GetRandom01(); }
    bool GetCoinFlip() { return GetRandom().GetCoinFlip(); }

    // The reference holds until the frame is done.
    SimulationData& RecordEvent(MatchEvent inEvent, int inTeam = -1, FootballerHandle inFootballer = {});
    SimulationData& RecordEvent(MatchEvent inEvent, const FootballerController& inController);
    const SimulationData& GetEvent(int inIndex) const;
    SimulationData& ChangeEvent(int inIndex);
    // The events of this frame, at any time.
    bool HasMatchEvent(MatchEvent inEvent) const { return mMatchEvents >> Number(inEvent) & 1; }
    int GetFirstEvent() const { return mFirstEvent; }
    int GetEventCount() const { return mEventCount; }

    const MatchInputs& GetInputs() const { return *mInputs; }
    const MatchClub& GetClub(int inTeam) const { return mInputs->clubs[inTeam]; }
    MatchHighlightSaveData& GetSaveData() const; // throws once the frame is done

    void QueueFoul(const QueuedFoul& inFoul) { queuedFouls.push_back(inFoul); }
    void OnAnyTeamOrdersApplied();
    // The team's tactics, to be changed: the first call in a frame gives it a copy of its own.
    SimulationTeamData& ChangeTeamData(int inTeam);
    // The new footballer takes the place in the array; the one who goes off is kept in subbedFootballers.
    FootballerController& Substitute(int inTeam, int inIndex, int inNewId, FixVec2 inPosition);
    void OnHalfTimeTactic(const HalfTimeTacticEntry& inEntry, int inTeam);

    // Footballers. Null if there is none.
    const FootballerController* GetFootballer(FootballerHandle inFootballer) const; // substituted ones too
    FootballerController* GetFootballer(FootballerHandle inFootballer);
    // Looks only among the eleven: null for a substituted footballer.
    FootballerController* GetFootballerOnPitch(FootballerHandle inFootballer);
    const FootballerController* GetFootballerOnPitch(FootballerHandle inFootballer) const;
    // Looks among those on the pitch first, then among the substituted ones.
    PlayerData* GetPlayerData(FootballerHandle inFootballer);
    const FootballerController* GetGoalkeeper(int inTeam) const;
    const FootballerController* GetClosestOpponent(const FootballerController& inController) const;
    // Whether his manager has asked before this frame to substitute him.
    bool IsMarkedForSubstitution(FootballerHandle inFootballer) const;

    // Worked out at the start of the frame. Distances are in widths of the pitch.
    Fix GetDistance(const FootballerController& inFrom, const FootballerController& inTo) const {
        return mDistances[inFrom.distanceCacheIndex][inTo.distanceCacheIndex];
    }
    const FootballerDataCache& GetDataCache(const FootballerController& inController) const {
        return mFootballersCache[inController.team][inController.cacheIndex];
    }
    const std::array<FootballerDataCache, teamSize>& GetDataCacheArray(int inTeam) const {
        return mFootballersCache[inTeam];
    }
    // The value with the bonuses from his team's tactics.
    Fix GetBonusValue(const FootballerController& inController, Fix inValue, BonusKey inKey) const {
        return teamData[inController.team]->GetBonusManager().GetBonusValueFixedPoint(inValue, inKey);
    }
    // Indices into the team's array.
    int GetClosestFootballerToBall(int inTeam) const { return mClosestFootballerToBall[inTeam]; }
    // -1 unless the ball is high.
    int GetClosestFootballerToBallTargetPosition(int inTeam) const { return mClosestToBallTarget[inTeam]; }
    // The x of the rearmost footballer apart from the goalkeeper, never beyond the halfway line.
    Fix GetOffsideLine(int inTeam) const { return mOffsideLine[inTeam]; }
    // Whether the team defends x = 1.
    bool IsInvertedPitchPosition(int inTeam) const { return (inTeam == 0) == mIsSecondHalf; }

    // Time and score.
    bool IsSecondHalf() const { return mIsSecondHalf; }
    // As the clock shows it, from 45 on in the second half.
    Fix GetActualTimeStamp() const;
    // The stoppage time of a half, 1 to 5 minutes.
    Fix GetExtraTime(int inHalf) const { return FixMath::Min(5, 1 + mStoppages[inHalf]); }
    int GetGoals() const;
    // More than 2 for a team that is behind by two goals or more, a large negative number for the others.
    int GetGoalDelta(int inTeam) const;
    // The user's team is buffed and not leading yet: it gets everything right and the other one nothing.
    bool PlayerRequiresWin() const;
    float GetPossession01ForTeam(int inTeam) const;

    struct MentalityTimer {
        Fix timeRemaining, maxTime;
    };
    MentalityTimer GetMentalityTimer(int inMentality, int inTeam) const;
    // The one among these substitutes who fits the footballer's position best; -1 for none.
    int GetSuggestedSub(int inTeam, int inFootballerId, std::span<const int32_t> inSubstitutes) const;

private:
    void AddOrders();
    void CalculateCacheData();
    void CalculateOffsideLine(int inTeam);
    void CalculateDistances();
    void CalculateFootballersCache(int inTeam);

    std::array<bool, 2> mHasOwnTeamData{};
    std::shared_ptr<const MatchInputs> mInputs;
    MatchHighlightSaveData* mSaveData = nullptr; // while the frame is made

    bool mIsSecondHalf = false;
    std::array<Fix, 2> mStoppages;           // minutes lost in each half
    std::array<Fix, 2> mAttackMentalityTime; // minutes left
    std::array<Fix, 2> mDefenseMentalityTime;
    std::array<bool, 2> mHasKickOffHighlight{};
    uint64_t mMatchEvents = 0; // a bit for each kind
    int mFirstEvent = 0;
    int mEventCount = 0;

    std::array<std::array<Fix, 2 * teamSize>, 2 * teamSize> mDistances;
    std::array<std::array<FootballerDataCache, teamSize>, 2> mFootballersCache;
    std::array<int, 2> mClosestFootballerToBall{};
    std::array<int, 2> mClosestToBallTarget{};
    std::array<Fix, 2> mOffsideLine;
};
