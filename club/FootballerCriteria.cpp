// What texts and conditions ask of a footballer, beyond what they ask of any person.

#include "Code/Criteria/CriteriaTable.h"
#include "Code/Criteria/StringVariableParser.h"
#include "career/Game.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "data/Localisation.h"

#include <numeric>

namespace {

// Goes through Need at each step, so a criterion that compares with the club presupposes a game
// with a player and a team.
const Team& GetClub() { return Need(Need(Need(Game::instance).player).team); }

// Needs at least one preferred position, as at(0) throws std::out_of_range on an empty list.
// Criteria::Position hands over the list as it is.
FootballerPosition GetFirstPosition(const Footballer& inFootballer) {
    return inFootballer.GetData().preferedPosition.at(0);
}

std::string GetGeneralPositionName(const Footballer& inFootballer) {
    // Indexed by the value of GeneralPosition, so the order of the texts has to follow that enum.
    // A value outside the array gives an empty text.
    constexpr int32_t texts[] = {10001155, 10001156, 10001157, 10001158};
    auto position = static_cast<size_t>(GetGeneralPosition(GetFirstPosition(inFootballer)));
    return position < std::size(texts) ? Localisation::Localise(texts[position]) : "";
}

// By how much he is rarer than the average footballer of the user's club.
float GetRarityAboveAverage(const Footballer& inFootballer) {
    // If he is in the squad, he counts in the average himself. With rarities 1, 1, 2 and 4 the
    // average is 2, so a footballer of rarity 3 gets 1.
    const auto& squad = GetClub().GetFootballers();
    int32_t sum = 0;
    for (const auto& footballer : squad)
        sum += Number(footballer->GetData().rarity);
    return static_cast<float>(Number(inFootballer.GetData().rarity)) -
           static_cast<float>(sum) / static_cast<float>(squad.size());
}

CriteriaValue GetRecentForm(const Footballer& inFootballer) {
    constexpr size_t matches = 5;
    // A copy, because the cut below would otherwise shorten the stored history. Of seven ratings
    // the first two go and the last five are averaged; three are averaged as they are.
    std::vector<float> ratings = Need(inFootballer.GetUserData()).rHist;
    if (ratings.empty()) return 0;
    if (ratings.size() > matches) ratings.erase(ratings.begin(), ratings.end() - matches);
    return std::accumulate(ratings.begin(), ratings.end(), 0.0f) / static_cast<float>(ratings.size());
}

float GetOverall(const Footballer& inFootballer) {
    return inFootballer.GetStats().GetStat01(FootballerStats::Stat::Overall);
}

// Holds functions rather than values, since the table is set up during static initialisation,
// before there is a footballer or club to read.
const auto criteria = CriteriaOf<Footballer>().Add({
    {Criteria::Position, [](const Footballer& footballer) { return footballer.GetData().preferedPosition; }},
    {Criteria::PositionName,
     [](const Footballer& footballer) { return NameOf(GetFirstPosition(footballer)); }},
    {Criteria::GeneralPositionName, GetGeneralPositionName},
    {Criteria::Overall, GetOverall},
    {Criteria::OVR, GetOverall},
    {Criteria::GoalsScored,
     [](const Footballer& footballer) { return footballer.GetAllTimeHistoryStat(HistoryStat::Goals); }},
    {Criteria::Rarity, [](const Footballer& footballer) { return footballer.GetData().rarity; }},
    {Criteria::UpgradeLevel,
     [](const Footballer& footballer) { return Need(footballer.GetUserData()).uLvl; }},
    {Criteria::IsStartingPlayer,
     [](const Footballer& footballer) {
         return GetClub().squadManager.IsStartingElevenPlayer(footballer.databaseId);
     }},
    {Criteria::RarityMoreThanOneHigherThanTeamAverage,
     [](const Footballer& footballer) { return GetRarityAboveAverage(footballer) >= 1; }},
    {Criteria::RarityOneHigherThanTeamAverage,
     [](const Footballer& footballer) {
         // Zero is excluded and 1 included: rarity 3 passes against an average of 2.5, but not
         // against 1.5.
         float difference = GetRarityAboveAverage(footballer);
         return difference > 0 && difference <= 1;
     }},
    {Criteria::FormLast5Games, GetRecentForm},
});

const CriteriaRoots roots({
    {Criteria::FootballerID,
     [] { return dynamic_cast<const Footballer&>(*StringVariableParser::subject).databaseId; }},
    {Criteria::TutorialStarPlayerPosition,
     [] { return Need(GetClub().squadManager.GetTutorialStarPlayer()).GetData().preferedPosition; }},
    {Criteria::TutorialStarPlayerName,
     [] { return Need(GetClub().squadManager.GetTutorialStarPlayer()).GetVisualData().nameAccessor(); }},
});

}
