/*
 * Answers questions about one club's stadium from its records: ratings, seats, wage budget and
 * which stands may grow. Nothing is kept here but the reference to the team, so the team needs its
 * data and a stadium record before these are asked for. The rule for upgrades comes down to
 * CompareOneSide, which the instance methods and the static ones share, so the builder and the
 * backend get the same answer.
 */
#include "stadium/world/Stadium.h"

#include "backend/SaveData.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/StadiumDesignData.h"
#include "economy/CareerXPDatabase.h"
#include "economy/CareerXPUserData.h"

#include <tuple>

using PlayFabInterfaces::StadiumDesignData;

namespace {

const StadiumDatabaseEntry& GetSeating(const StadiumStandUserData& inStand) {
    return Databases::Get().stadiumDatabase->GetStadiumEntry(inStand.seatingId);
}

// The stands beside a corner; None for other stands.
std::pair<Direction, Direction> GetNeighbours(Direction inStand) {
    using enum Direction;
    // DirectionToPiece throws for None, so asking about the pitch ends in an exception here and
    // not in a pair of None.
    if (Stadium::DirectionToPiece(inStand) != StadiumPiece::Corner) return {None, None};
    // The long side comes first and the end second: NorthWest gives North and West.
    return {inStand == NorthEast || inStand == NorthWest ? North : South,
            inStand == NorthEast || inStand == SouthEast ? East : West};
}

}

Stadium::Stadium(Team& inTeam) : mTeam(inTeam) {}

void Stadium::Refresh(Team& inTeam) { mTeam = inTeam; }

Team& Stadium::GetTeam() const { return *mTeam; }

StadiumUserData& Stadium::GetUserData() const { return *mTeam->data->stadiumUserData; }

void Stadium::SetLocation(glm::vec2 inLocation) {
    GetUserData().locationX = inLocation.x;
    GetUserData().locationY = inLocation.y;
}

Colour Stadium::GetPrimaryColor() const {
    return Team::GetTeamColor(*mTeam->data->teamCustomisationUserData, true, false);
}

int32_t Stadium::GetHighestLevel(const StadiumUserData::Stands& inStands) {
    // The largest of an empty range is undefined, so no stands are answered before.
    return inStands.empty() ? 0 : std::ranges::max(inStands, {}, &StadiumStandUserData::level).level;
}

const StadiumStandUserData& Stadium::GetStandData(Direction inStand) const {
    if (inStand == Direction::None)
        throw std::logic_error("Error: Tried accessing StandData with Direction.None");
    return GetUserData().sectionData.at(static_cast<size_t>(Number(inStand)));
}

const std::shared_ptr<BuildJob>& Stadium::GetBuildJob(Direction inStand) const {
    return inStand == Direction::None ? GetPitchData()->buildJob : GetStandData(inStand).buildJob;
}

float Stadium::GetRating01() const { return (GetFacilitiesRating01() + GetFanOpinion01()) * 0.5f; }

float Stadium::GetFacilitiesRating01() const {
    auto most = static_cast<float>(StadiumDesignData::Instance().stadiumUpgradeMax + 1);
    float sum = 0;
    for (const StadiumStandUserData& stand : GetUserData().sectionData)
        sum += static_cast<float>(stand.level) / most;
    return sum / 7;
}

// Falls in a straight line with the price: the lowest price allowed gives 1, the highest 0, and
// one halfway between them 0.5.
float Stadium::GetFanOpinion01() const {
    auto& rules = StadiumDesignData::Instance();
    return 1 - (static_cast<float>(GetUserData().ticketPrice) - rules.stadiumTicketMin) /
                   (rules.stadiumTicketMax - rules.stadiumTicketMin);
}

// Counts the steps that the value has reached: 0.05 gives 0, 0.5 reaches three of them and gives
// 3, and 0.98 gives 5.
int32_t Stadium::GetQuality(float inNormalisedValue) {
    constexpr float steps[] = {0.1f, 0.25f, 0.5f, 0.8f, 0.98f};
    return static_cast<int32_t>(
        std::ranges::count_if(steps, [&](float inStep) { return inNormalisedValue >= inStep; }));
}

// Goes by the seating that the record names and doesn't look at building jobs.
int32_t Stadium::GetSeatCount() const {
    int32_t seats = 0;
    for (const StadiumStandUserData& stand : GetUserData().sectionData)
        seats += GetSeating(stand).fanCapacity;
    return seats;
}

int32_t Stadium::GetTotalGainedWageBudget() const {
    int32_t budget = 0;
    for (const StadiumStandUserData& stand : GetUserData().sectionData)
        budget += GetSeating(stand).wageBudgetGained;
    return budget;
}

// Goes through the claimed rewards and keeps the highest level found, so their order doesn't
// matter. Without the database or the club's progress, level 1 remains.
int32_t Stadium::GetHighestUpgradeLevelAvailable() const {
    int32_t level = 1;
    const CareerXPDatabase* road = Databases::Get().careerXPDatabase.Get();
    if (!road || !mTeam->data->careerXPUserData) return level;
    for (const auto& claimed : mTeam->data->careerXPUserData->rewardHistory) {
        auto step =
            std::ranges::find(road->data, claimed.entryID, &CareerXPDatabase::CareerXPDatabaseEntry::ID);
        // A reward may have been claimed for a step that the road doesn't contain; it unlocks
        // nothing.
        if (step == road->data.end()) continue;
        for (const auto& reward : step->careerXPRewardEntries) {
            if (reward.rewardType == CareerXPRewardType::StadiumLevel2) level = std::max(level, 2);
            if (reward.rewardType == CareerXPRewardType::StadiumLevel3) level = std::max(level, 3);
        }
    }
    return level;
}

// A stand has to pass both tests: its level is below what the road has unlocked, and the rule for
// corners allows it. The order of selection doesn't contain None, for which both would throw.
bool Stadium::IsUpgradeAvailable() const {
    int32_t highest = GetHighestUpgradeLevelAvailable();
    return std::ranges::any_of(selectionOrder, [&](Direction inStand) {
        return GetStandLevel(inStand) < highest && CanBeUpgraded(inStand);
    });
}

bool Stadium::CanBeUpgraded(Direction inStand) const {
    Direction side, end;
    return CanBeUpgraded(inStand, side, end);
}

// Both neighbours are written even if the answer is no, so a caller can show which stands are in
// the way.
bool Stadium::CanBeUpgraded(Direction inStand, Direction& outCornerA, Direction& outCornerB) const {
    std::tie(outCornerA, outCornerB) = GetNeighbours(inStand);
    return CanBeUpgraded(GetUserData(), inStand);
}

// Sides and ends have no neighbours here and pass at once; the unlocked level isn't checked.
bool Stadium::CanBeUpgraded(const StadiumUserData& inStadium, Direction inStand) {
    auto [side, end] = GetNeighbours(inStand);
    return side == Direction::None || CompareStandLevels(inStadium, inStand, side, end);
}

bool Stadium::CompareStandLevels(const StadiumUserData& inStadium, Direction inCorner, Direction inSide,
                                 Direction inEnd) {
    return CompareOneSide(inStadium, inCorner, inSide) && CompareOneSide(inStadium, inCorner, inEnd);
}

// A corner of level 1 beside a side of level 2 may grow, as 1 < 2. While that side is still being
// built it counts as 1, and the corner has to wait.
bool Stadium::CompareOneSide(const StadiumUserData& inStadium, Direction inCorner, Direction inSide) {
    auto get = [&](Direction stand) -> const StadiumStandUserData& {
        return inStadium.sectionData.at(static_cast<size_t>(Number(stand)));
    };
    // While it is being built, a stand counts as one level lower.
    return get(inCorner).level < get(inSide).level - (get(inSide).buildJob ? 1 : 0);
}

Stadium::Piece Stadium::DirectionToPiece(Direction inStand) {
    using enum Direction;
    switch (inStand) {
    case North:
    case South:
        return Piece::Side;
    case East:
    case West:
        return Piece::End;
    case NorthEast:
    case NorthWest:
    case SouthEast:
    case SouthWest:
        return Piece::Corner;
    default:
        throw std::logic_error(" No Piece setup for Direction: " + NameOf(inStand));
    }
}
