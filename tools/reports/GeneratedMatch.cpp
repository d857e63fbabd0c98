/*
 * Makes the inputs of a match from a seed and the tactics databases. One random generator serves
 * both clubs, the home side first, so the same seed gives the same match, and one more or one
 * fewer draw changes whatever is drawn after it.
 */
#include "tools/reports/GeneratedMatch.h"

#include "data/Databases.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/ExtensionMethodsUtility.h"

namespace {

// A first eleven and a bench that covers every slot but one, a little weaker.
MatchClub GenerateClub(const MatchInputs& inInputs, int inTeam, float inOverall, SeededRandom& ioRandom) {
    MatchClub club;
    // The usual formations come first in the table, and are drawn more often.
    int last = ioRandom.Next(static_cast<int>(inInputs.formations.size()));
    // Two draws, the second limited by the first: of three formations they would pick the first in
    // 11 of 18 cases, the second in 5 and the third in 2.
    const Formation& formation = inInputs.formations[ioRandom.Next(last + 1)];
    club.formationID = formation.id;
    club.playstyleID = ExtensionMethodsUtility::GetRandomElement(inInputs.playstyles, ioRandom).id;
    club.mentalityID = 2;
    club.teamRoles.fill(-1);
    club.isPlayerTeam = inTeam == 0;
    for (int i = 0; i < 21; i++) {
        MatchFootballer& footballer = club.footballers.emplace_back();
        // The home side gets 1 to 21 and the other 101 to 121, so no number occurs twice in a
        // match.
        footballer.id = inTeam * 100 + i + 1;
        footballer.preferedPosition = {formation.positionData[i % 11].slotPosition};
        // The sum of two draws favours the middle: talents lie within 0.06 of the club's level,
        // and small differences are more frequent than large ones.
        auto talent = static_cast<float>(ioRandom.NextDouble() + ioRandom.NextDouble() - 1) * 0.06f;
        footballer.overall = footballer.designOverall = inOverall + talent - (i < 11 ? 0 : 0.03f);
        if (i >= 11) continue;
        footballer.formationPosition = i;
        club.startingEleven.push_back(footballer.id);
    }
    return club;
}

}

std::shared_ptr<MatchInputs> GenerateMatch(Databases& inDatabases, int inSeed, float inHomeEdge) {
    auto inputs = std::make_shared<MatchInputs>();
    // Has to come before the clubs, which choose from the formations and playstyles that it fills
    // in.
    AddTactics(*inputs, inDatabases);
    inputs->randomSeed = inSeed;
    inputs->rules = MatchInputs::newestRules;
    SeededRandom random(inSeed);
    inputs->clubs[0] = GenerateClub(*inputs, 0, 0.35f + inHomeEdge, random);
    inputs->clubs[1] = GenerateClub(*inputs, 1, 0.35f, random);
    return inputs;
}
