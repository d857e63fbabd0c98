/*
 * Finds out which neighbours in the starting eleven are linked and turns the links into points.
 * GetCohesionData looks at one footballer and his left and right neighbours, with MatchView ruling
 * out those whom the running match excludes. GetCohesionCount goes through the eleven and adds up
 * the links.
 */
#include "career/Game.h"
#include "club/CohesionData.h"
#include "club/Team.h"
#include "data/FootballersDesignData.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"

namespace {

// What the running match says about the team's footballers.
class MatchView {
public:
    // Without a current frame, mFrame stays null, Find knows nobody, and injuries and red cards
    // rule nobody out.
    explicit MatchView(const Team& inTeam) {
        if (!Game::instance) return;
        const MatchManager& match = *Game::instance->matchManager;
        mFrame = match.GetCurrentFrame();
        if (mFrame) mTeam = static_cast<int8_t>(match.GetTeamID(inTeam));
        mIsBeforeFirstFrame = match.IsActive() && !mFrame;
    }

    // A footballer without data in the frame, such as one who isn't in the match, can link.
    bool CanLink(const Footballer& inFootballer) const {
        const PlayerData* data = Find(inFootballer);
        return !data || (data->injury != PlayerData::Injury::Major && !data->redCard);
    }
    // An injured footballer's neighbour keeps the link to him.
    bool CanBeLinkedTo(const Footballer& inFootballer) const {
        // Enough to rule out links for everybody, since each one needs a neighbour who can be
        // linked to.
        if (mIsBeforeFirstFrame) return false;
        const PlayerData* data = Find(inFootballer);
        return !data || !data->redCard;
    }

private:
    const PlayerData* Find(const Footballer& inFootballer) const {
        if (!mFrame) return nullptr;
        auto* controller = mFrame->GetFootballer({mTeam, static_cast<int16_t>(inFootballer.databaseId)});
        return controller ? &controller->playerData : nullptr;
    }

    FramePtr mFrame;
    int8_t mTeam = -1;
    bool mIsBeforeFirstFrame = false; // nobody has a link yet
};

}

// The footballer himself is checked first: goalkeepers and those out of position or without a slot
// get no links at all.
CohesionData SquadManager::GetCohesionData(const Footballer& inFootballer, const Formation& inFormation,
                                           int32_t inFormationSlot, const Eleven& inStartingEleven,
                                           int32_t inCaptainID) const {
    CohesionData cohesion;
    MatchView match(*mTeam);
    if (!match.CanLink(inFootballer) || inFootballer.GetData().Prefers(FootballerPosition::GoalKeeper) ||
        inFormationSlot < 0 || IsOutOfPosition(inFormation, &inFootballer, inFormationSlot))
        return cohesion;

    // A link needs cohesion on the sides that face each other: his left and the neighbour's right,
    // or the other way round. The neighbour must also be in position.
    auto findLink = [&](Cohesion side, Cohesion otherSide,
                        const Formation::FootballerData* slot) -> FootballerPtr {
        if (!slot || !inFootballer.HasCohesion(side, inCaptainID)) return nullptr;
        auto neighbour = GetFootballerWithFormationPositionID(slot->formationPositionID, inStartingEleven);
        bool isLinked = neighbour && neighbour->HasCohesion(otherSide, inCaptainID) &&
                        !IsOutOfPosition(inFormation, neighbour.get(), slot->formationPositionID) &&
                        match.CanBeLinkedTo(*neighbour);
        return isLinked ? neighbour : nullptr;
    };
    cohesion.leftFootballer =
        findLink(Cohesion::Left, Cohesion::Right, GetLeftPositionOfPositionId(inFormation, inFormationSlot));
    cohesion.rightFootballer =
        findLink(Cohesion::Right, Cohesion::Left, GetRightPositionOfPositionId(inFormation, inFormationSlot));
    return cohesion;
}

int32_t SquadManager::GetCohesionCount(const Formation* inFormation) const {
    if (!inFormation) inFormation = mTeam->GetFormation();
    int32_t captain = mTeam->GetCaptainID();
    int32_t links = 0;
    for (int32_t slot = 0; slot < std::ssize(mStartingEleven); slot++) {
        const FootballerPtr& footballer = GetStartingEleven(slot);
        if (!footballer) continue;
        CohesionData cohesion = GetCohesionData(*footballer, *inFormation, slot, mStartingEleven, captain);
        // A link counts from each end that holds it, and double from a professional's end. One
        // link between a professional and another footballer gives 2 + 1 = 3, and with a
        // cohesionModifier of 5 that makes 15.
        int32_t count = (cohesion.leftFootballer ? 1 : 0) + (cohesion.rightFootballer ? 1 : 0);
        links += footballer->IsProFootballer() ? 2 * count : count;
    }
    return links * PlayFabInterfaces::FootballersDesignData::Instance().cohesionModifier;
}
