/*
 * Answers questions about roles from one constant table, indexed by the number of the TeamRole. A
 * new role therefore needs its entry at the same place in the table. The spans that are handed out
 * point to constant arrays and stay valid as long as the program runs.
 */
#include "club/TeamRoles.h"

#include "club/Footballer.h"

namespace {

using enum FootballerPosition;

struct Role {
    std::string_view name;
    std::span<const FootballerPosition> positions;
};

constexpr FootballerPosition penalty[] = {Striker};
constexpr FootballerPosition directFreeKick[] = {MidfielderRight, MidfielderLeft, MidfielderCentre, Striker};
constexpr FootballerPosition indirectFreeKick[] = {MidfielderCentre};
constexpr FootballerPosition cornerR[] = {MidfielderRight, MidfielderCentre};
constexpr FootballerPosition cornerL[] = {MidfielderLeft, MidfielderCentre};

// By TeamRole.
constexpr Role roles[] = {{"Captain", {}},
                          {"Penalty", penalty},
                          {"Direct Free Kick", directFreeKick},
                          {"Indirect Free Kick", indirectFreeKick},
                          {"Corner R", cornerR},
                          {"Corner L", cornerL}};

}

// Empty for the captain, who has no typical position, and for Count or above, which would read
// past the table.
std::span<const FootballerPosition> TeamRoleExtension::GetDefaultPositions(TeamRole inRole) {
    return inRole >= TeamRole::Count ? std::span<const FootballerPosition>()
                                     : roles[Number(inRole)].positions;
}

// Goes by the position a footballer prefers, not by where he is placed now. A goalkeeper can only
// become captain.
bool TeamRoleExtension::IsOpenTo(TeamRole inRole, const Footballer& inFootballer) {
    return inRole == TeamRole::Captain || !inFootballer.GetData().Prefers(FootballerPosition::GoalKeeper);
}

std::string TeamRoleExtension::ToString(TeamRole inRole) {
    return inRole >= TeamRole::Count ? NameOf(inRole) : std::string(roles[Number(inRole)].name);
}
