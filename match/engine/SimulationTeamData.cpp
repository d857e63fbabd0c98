/*
 * Holds the tactics of one team and answers questions that combine them with the footballers of a
 * frame. The constructor takes the club's choices and draws who is in or out of form. After that,
 * the setters go through SetDirty first, which ties the object to the time stamp of one frame.
 * Changes of play style or strategy end in CalculateBonusesFromStrategies, so that the bonuses fit
 * the options. Formation, play style and talk are pointers into the match inputs, which have to
 * outlive this object.
 */
#include "match/engine/SimulationTeamData.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

#include <cmath>

namespace {

using FormTable = std::span<const SimDesignData::FormChance>;

// One draw for how many, then as many as it takes to find footballers who are in neither list.
std::vector<int> DrawFootballers(FormTable inTable, const std::vector<int32_t>& inFootballers,
                                 const std::vector<int>& inOthers, MatchRandom& ioRandom) {
    std::vector<int> result;
    Fix draw = ioRandom.GetRandom01(), sum = 0;
    // The chances add up row by row, and the first sum above the draw wins. With chances 0.5, 0.3
    // and 0.2, a draw of 0.6 passes 0.5 and stops at 0.8, the second row. If no sum exceeds the
    // draw, the list stays empty.
    for (const SimDesignData::FormChance& row : inTable) {
        sum += row.chance;
        if (draw >= sum) continue;
        while (static_cast<int>(result.size()) < row.footballers) {
            int id = inFootballers.at(ioRandom.GetRandomIndex(static_cast<int>(inFootballers.size())));
            // Somebody drawn twice is drawn anew, so the number of random draws varies.
            if (std::ranges::find(result, id) == result.end() &&
                std::ranges::find(inOthers, id) == inOthers.end())
                result.push_back(id);
        }
        break;
    }
    return result;
}

}

SimulationTeamData::SimulationTeamData(const MatchInputs& inInputs, int inTeam, HighlightFrameData& ioFrame)
    : mInputs(inInputs), mTeam(inTeam) {
    const MatchClub& club = mInputs.clubs[inTeam];
    mFormation = &mInputs.GetFormation(club.formationID);
    mPlayStyle = &mInputs.GetPlaystyle(club.playstyleID);
    // With 5 mentalities an id of 7 becomes 4. The count has to be at least 1, or the bounds would
    // cross.
    mMentality = std::clamp(club.mentalityID, 0, mInputs.mentalityCount - 1);
    // A copy, so that SetStrategy can change the options of this team without touching the play
    // style.
    mStrategies = mPlayStyle->strategies;
    mTeamRoles = club.teamRoles;
    CalculateBonusesFromStrategies();

    // With too few footballers to choose from, the draws would never end.
    if (club.startingEleven.size() < 4) throw std::invalid_argument("The club has no eleven to play");
    MatchRandom& random = ioFrame.GetRandom();
    // Those out of form are drawn first and passed on to the second draw, so nobody is in both
    // lists.
    mFootballersFormDebuff = DrawFootballers(SimDesignData::formDebuffTable, club.startingEleven, {}, random);
    mFootballersFormBuff =
        DrawFootballers(SimDesignData::formBoostTable, club.startingEleven, mFootballersFormDebuff, random);
}

// Leaves out mChangedTimeStamp, which starts at -1 again: the copy belongs to no frame until its
// first change.
SimulationTeamData::SimulationTeamData(const SimulationTeamData& inOther)
    : mInputs(inOther.mInputs), mTeam(inOther.mTeam), mFormation(inOther.mFormation),
      mPlayStyle(inOther.mPlayStyle), mHalfTimeTactic(inOther.mHalfTimeTactic),
      mMentality(inOther.mMentality), mStrategies(inOther.mStrategies), mTeamRoles(inOther.mTeamRoles),
      mFootballersFormDebuff(inOther.mFootballersFormDebuff),
      mFootballersFormBuff(inOther.mFootballersFormBuff), mBonusManager(inOther.mBonusManager) {}

// The first change stores the frame's time, and later ones must come at the same time. The setters
// call this before they write, so a refused change leaves the state as it was.
void SimulationTeamData::SetDirty(const HighlightFrameData& inFrame) {
    if (mChangedTimeStamp == -1) mChangedTimeStamp = inFrame.timeStamp;
    if (mChangedTimeStamp != inFrame.timeStamp)
        throw std::logic_error("Changes happening on a frame thats elapsed.");
}

// Replaces all strategies by those of the play style, so options set by SetStrategy before are
// lost.
void SimulationTeamData::SetPlayStyle(const HighlightFrameData& inFrame, int inId) {
    SetDirty(inFrame);
    mPlayStyle = &mInputs.GetPlaystyle(inId);
    mStrategies = mPlayStyle->strategies;
    CalculateBonusesFromStrategies();
}

void SimulationTeamData::SetStrategy(const HighlightFrameData& inFrame, TeamStrategy inStrategy,
                                     int inOption) {
    SetDirty(inFrame);
    mStrategies.at(Number(inStrategy)) = inOption;
    // All bonuses are worked out anew, since one option can cancel or bring back the bonus of
    // another.
    CalculateBonusesFromStrategies();
}

void SimulationTeamData::SetFormation(const HighlightFrameData& inFrame, int inId) {
    SetDirty(inFrame);
    mFormation = &mInputs.GetFormation(inId);
}

void SimulationTeamData::SetMentality(const HighlightFrameData& inFrame, int inId) {
    SetDirty(inFrame);
    mMentality = inId;
}

void SimulationTeamData::SetHalfTimeTactic(HighlightFrameData& ioFrame, int inId) {
    SetDirty(ioFrame);
    // The effects of the old talk must go while the pointer still leads to them, or both talks
    // would count.
    if (mHalfTimeTactic) mBonusManager.RemoveBonus(mHalfTimeTactic->effects);
    mHalfTimeTactic = &mInputs.GetHalfTimeTactic(inId);
    ioFrame.OnHalfTimeTactic(*mHalfTimeTactic, mTeam);
    mBonusManager.AddBonus(mHalfTimeTactic->effects);
}

void SimulationTeamData::SetTeamRole(const HighlightFrameData& inFrame, TeamRole inRole, int inFootballerId) {
    SetDirty(inFrame);
    mTeamRoles.at(Number(inRole)) = inFootballerId;
}

void SimulationTeamData::CalculateBonusesFromStrategies() {
    // Option 0 of these moves the team back and option 2 moves it up, and their bonuses make up for that. One
    // of each leaves the team where it was, so neither of them gets its bonus.
    constexpr TeamStrategy moves[] = {TeamStrategy::Pressing, TeamStrategy::DefensiveLine,
                                      TeamStrategy::TeamStructure};
    auto count = [&](int32_t inOption) {
        return std::ranges::count(moves, inOption,
                                  [&](auto inMove) { return mStrategies.at(Number(inMove)); });
    };
    // Indexed by option: how many bonuses of that option the opposite one cancels. With options 0,
    // 2 and 2 this is {2, 0, 1}: the 0 and the first 2 lose their bonus, and the second 2 keeps
    // it.
    std::ptrdiff_t cancelled[] = {count(2), 0, count(0)};
    for (int i = 0; i < Number(TeamStrategy::Count); i++) {
        auto type = static_cast<TeamStrategy>(i);
        auto strategy = std::ranges::find(mInputs.strategies, type, &Strategy::strategyType);
        if (strategy == mInputs.strategies.end()) continue;
        int32_t option = mStrategies.at(i);
        // Only 0 and 2 pass as moves, since option 3 would index past the end of cancelled.
        bool isMove = std::ranges::find(moves, type) != std::end(moves) && (option == 0 || option == 2);
        strategy->UpdateBonus(mBonusManager, isMove && cancelled[option]-- > 0 ? -1 : option);
    }
}

Pitch::PassZone SimulationTeamData::GetPassingZone() const {
    switch (mStrategies.at(Number(TeamStrategy::PassingFocus))) {
    case 0:
        return Pitch::PassZone::Box;
    case 2:
        return Pitch::PassZone::Wings;
    default:
        return Pitch::PassZone::Middle;
    }
}

int SimulationTeamData::GetFootballerFromTeamRole(TeamRole inRole, const HighlightFrameData& inFrame) const {
    int id = GetFootballerIDFromTeamRole(inRole);
    // Where no id is set, the club's choice from the inputs counts.
    if (id < 0) id = mInputs.clubs[mTeam].teamRoles[Number(inRole)];
    if (id < 0) return -1;
    for (const FootballerController& controller : inFrame.footballers[mTeam])
        if (controller.playerData.footballerDatabaseID == id) return id;
    return -1;
}

int SimulationTeamData::GetAmountOfRedCards(const HighlightFrameData& inFrame) const {
    return static_cast<int>(std::ranges::count_if(inFrame.footballers[mTeam], [](const auto& inController) {
        return inController.playerData.IsSentOff();
    }));
}

// The ids of those on the pitch who pass the test.
template <class Test>
std::vector<int> SimulationTeamData::Find(const HighlightFrameData& inFrame, Test inTest) const {
    std::vector<int> ids;
    for (const FootballerController& controller : inFrame.footballers[mTeam])
        if (controller.playerData.isOnPitch && inTest(controller.playerData))
            ids.push_back(controller.playerData.footballerDatabaseID);
    return ids;
}

std::vector<int> SimulationTeamData::GetFootballersOnPitch(const HighlightFrameData& inFrame) const {
    return Find(inFrame, [](const PlayerData&) { return true; });
}

std::vector<int> SimulationTeamData::GetFootballersOFInjuryType(const HighlightFrameData& inFrame,
                                                                PlayerData::Injury inType) const {
    return Find(inFrame, [&](const PlayerData& inData) { return inData.injury == inType; });
}

std::vector<int>
SimulationTeamData::GetFootballerIDsOfPositionType(const HighlightFrameData& inFrame,
                                                   std::span<const GeneralPosition> inPositions) const {
    // Judged by the slot he fills in the current formation, not by the positions he is good at.
    return Find(inFrame, [&](const PlayerData& inData) {
        return std::ranges::find(inPositions, GetGeneralPosition(
                                                  GetFormationData(inData.formationPosition).slotPosition)) !=
               inPositions.end();
    });
}

float SimulationTeamData::GetSquadOverall(const HighlightFrameData& inFrame) const {
    float sum = 0;
    for (const FootballerController& controller : inFrame.footballers[mTeam]) {
        const PlayerData& data = controller.playerData;
        if (!data.isOnPitch) continue;
        const MatchFootballer& footballer = mInputs.clubs[mTeam].GetFootballer(data.footballerDatabaseID);
        if (footballer.CanPlay(GetFormationData(data.formationPosition).slotPosition))
            sum += footballer.designOverall;
    }
    // Rounded once, after summing, so errors don't add up per footballer. Halves go to the even
    // number by default: 145 with a scale of 0.5 is 72.5 and gives 72.
    return std::nearbyint(sum * mInputs.statUIScale);
}
