#pragma once
// What the coach finds wrong with the user's team during a match, and the remedy that he proposes.

#include "platform/base/Enum.h"

#include <memory>
#include <string>
#include <tuple>
#include <vector>

class MatchManager;
class Team;
struct PlayerData;

struct TeamIssue {
    CLASS_ENUM(Area, Attack, Midfield, Defence, Form, Stamina, Count)
    CLASS_ENUM(Category, LowForm, LowStamina, OpponentChancesHigh, LowChances, WeakMidfield, WeakWideArea,
               WeakToLongBalls, LowShotConversion, Count)

    Category category = Category::Count;
    // For somebody's low form or stamina: who, how low, and who could come on for him.
    int32_t footballerID = -1;
    float formValue = -1;
    int32_t targetSubID = -1;
    float staminaValue = -1; // 0 to 1

    Area GetArea() const;
    std::string GetDescription(const Team& inTeam) const;
    // The remedy; empty for an issue without one.
    std::string GetSolutionHeader() const;
    std::string GetSolutionCurrentStateDescription(const MatchManager& inMatch) const;
    std::string GetSolutionDescription(const Team& inTeam) const;
    std::string GetButtonActionDescription() const;
    bool CanHelp(const MatchManager& inMatch) const; // false once it is under way, or used up
    void OnClick(MatchManager& ioMatch) const;       // carries it out

private:
    bool IsAboutFootballer() const {
        return category == Category::LowForm || category == Category::LowStamina;
    }
};

namespace TeamIssuesHelper {

constexpr float formWarningLevel = 5.5f;

// Whether the footballer is on the pitch and plays badly, and his card shows it.
bool IsInLowForm(const MatchManager& inMatch, const Team& inTeam, const PlayerData& inPlayer);

// The footballer with the lowest value should go off first: first the badly injured, then those whose card
// shows the lowest form and, if the cards show the same, those who play worst.
std::tuple<bool, float, float> GetWorth(const MatchManager& inMatch, const Team& inTeam,
                                        const PlayerData& inPlayer);

std::vector<TeamIssue> GetCurrentTeamIssues(const MatchManager& inMatch, const Team& inTeam);

}
