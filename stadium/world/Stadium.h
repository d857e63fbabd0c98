#pragma once
// One club's stadium, as the builder, the screens before a match and the 3D scene see it. It only refers to
// the club, so a record that an answer has replaced is seen at once.

#include "platform/base/Colour.h"
#include "platform/base/Ref.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"

#include <glm/vec2.hpp>

class Team;

class Stadium {
public:
    using Piece = StadiumPiece;

    explicit Stadium(Team& inTeam);
    void Refresh(Team& inTeam);

    Team& GetTeam() const;
    StadiumUserData& GetUserData() const;
    glm::vec2 GetLocation() const { return {GetUserData().locationX, GetUserData().locationY}; }
    void SetLocation(glm::vec2 inLocation); // only here, not on the backend
    Colour GetPrimaryColor() const;

    // Not for Direction::None
    const StadiumStandUserData& GetStandData(Direction inStand) const;
    int32_t GetStandLevel(Direction inStand) const { return GetStandData(inStand).level; }
    int32_t GetHighestLevelInStadium() const { return GetHighestLevel(GetUserData().sectionData); }
    static int32_t GetHighestLevel(const StadiumUserData::Stands& inStands); // 0 for none
    const std::shared_ptr<StadiumPitchUserData>& GetPitchData() const { return GetUserData().pitchData; }
    // Null if nothing is being built there; None is the pitch.
    const std::shared_ptr<BuildJob>& GetBuildJob(Direction inStand) const;

    // Ratings from 0 to 1; GetQuality turns one into 0 to 5, for screens.
    float GetRating01() const;
    float GetFacilitiesRating01() const;
    float GetFanOpinion01() const; // of the tickets' price
    static int32_t GetQuality(float inNormalisedValue);
    int32_t GetSeatCount() const; // when all that is being built is done
    int32_t GetTotalGainedWageBudget() const;

    // What the career road has unlocked.
    int32_t GetHighestUpgradeLevelAvailable() const;
    bool IsUpgradeAvailable() const;
    // A corner has to stay lower than the stands on both of its sides.
    bool CanBeUpgraded(Direction inStand) const;
    // Also returns the two stands beside a corner; None for other stands.
    bool CanBeUpgraded(Direction inStand, Direction& outCornerA, Direction& outCornerB) const;
    // For the backend, which knows records only.
    static bool CanBeUpgraded(const StadiumUserData& inStadium, Direction inStand);
    // Whether the corner is lower than both neighbours, or than one of them.
    static bool CompareStandLevels(const StadiumUserData& inStadium, Direction inCorner, Direction inSide,
                                   Direction inEnd);
    static bool CompareOneSide(const StadiumUserData& inStadium, Direction inCorner, Direction inSide);

    static Piece DirectionToPiece(Direction inStand);
    // The order in which the builder leads around the stands.
    static constexpr Direction selectionOrder[] = {
        Direction::South, Direction::SouthEast, Direction::East, Direction::NorthEast,
        Direction::North, Direction::NorthWest, Direction::West, Direction::SouthWest};
    static constexpr size_t standCount = 8;

private:
    Ref<Team> mTeam;
};
