/*
 * Draws one match of a knockout bracket, and the champion at its end. Setup fills both clubs, the
 * placeholders for those still unknown, and the goals. SetLines and FadeLines depend on where the
 * match stands, so they are separate and can be called again as the bracket moves, without filling
 * the entry anew.
 */
#include "ui/competitions/UIKnockoutEntry.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "data/GameTexts.h"
#include "platform/base/Maths.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/GroupStageScreen.h"
#include "ui/competitions/PenaltiesText.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIKnockoutEntry)
COMPONENT_TYPE(UIKnockoutChampionEntry)

using GameUtility::SetActive;

namespace {

const std::string& GetUser() { return App::instance->playfabAccountManager->clientPlayfabID; }

}

void UIKnockoutEntry::Setup(const MatchData& inMatch, const KnockoutData& inData) {
    GetObject().SetActive(true);
    const std::string* clubs[] = {&inMatch.x, &inMatch.y};
    for (size_t i = 0; i < 2; i++) {
        SetActive(teamData.at(i), !clubs[i]->empty());
        if (!clubs[i]->empty()) teamData[i]->Setup(*clubs[i], i == 0);
    }
    SetActive(homeUnkownContainers, inMatch.x.empty());
    SetActive(awayUnkownContainers, inMatch.y.empty());
    ShowUnknown(inMatch, inData);
    ShowResult(inMatch);
}

void UIKnockoutEntry::ShowUnknown(const MatchData& inMatch, const KnockoutData& inData) {
    constexpr int32_t openText = 10011001, groupText = 10001405, firstText = 10001406, secondText = 10001407;
    std::string home = Localisation::Localise(openText), away = home;
    // The winner of each group meets the second of the one on the other side of the list.
    if (!inMatch.IsSetup() && inMatch.r == 0) {
        // The index comes from the address, so inMatch has to be an element of inData.matchData
        // and not a copy. The first round has to be at the front of that list for the index to
        // count within the round.
        auto index = static_cast<size_t>(&inMatch - inData.matchData.data());
        auto count = inData.GetAllMatchesForRound(inMatch).size();
        auto getText = [&](int32_t place, size_t group) {
            return GameUtility::Enumerate(Localisation::Localise(place),
                                          Localisation::Localise(groupText) + " " +
                                              GroupStageScreen::alphabet.at(group));
        };
        if (index < count) {
            // With eight matches, match 0 pairs the first of group 0 with the second of group 7,
            // and match 7 the first of group 7 with the second of group 0.
            home = getText(firstText, index);
            away = getText(secondText, count - 1 - index);
        }
    }
    emptyNameLabels.at(0)->SetText(home);
    emptyNameLabels.at(1)->SetText(away);
}

void UIKnockoutEntry::ShowResult(const MatchData& inMatch) {
    const auto& result = inMatch.h;
    std::string winner = inMatch.GetWinner();
    const std::string* clubs[] = {&inMatch.x, &inMatch.y};
    for (size_t i = 0; i < 2; i++) {
        bool isOwn = *clubs[i] == GetUser(), hasLost = result && *clubs[i] != winner;
        // The user's style is tested first, so a lost match doesn't change it. Without a result
        // nobody has lost.
        clubBackings.at(i)->SetStyle(isOwn ? playerStyle : hasLost ? lossStyle : restStyle);
        scores.at(i)->SetText(result ? std::to_string(result->GetGoals(i == 0)) : "-");
    }
    // Assigning releases what was held for the match that this entry showed before.
    mPenalties = ShowPenalties(inMatch, penaltiesResultLabel);
}

void UIKnockoutEntry::SetLines(bool inHasRoundBefore, float inWayToNext) {
    constexpr float lineWidth = 4;
    SetActive(lineIn, inHasRoundBefore);
    SetActive(lineOut, inWayToNext != 0);
    SetActive(lineAcross, inWayToNext != 0);
    if (!lineAcross) return;
    // The pivot is the end that stays at the match. A positive way grows upwards from the line's
    // bottom, a negative one downwards from its top. With matches 200 high, the upper one gets
    // -100 and the lower one 100, so their lines meet halfway.
    lineAcross->SetPivot({0.5f, inWayToNext > 0 ? 0.0f : 1.0f});
    lineAcross->SetOffset({lineAcross->Offset().x, 0});
    lineAcross->SetFits(false, false);
    lineAcross->SetSize({lineWidth, std::abs(inWayToNext)});
}

void UIKnockoutEntry::FadeLines(float inColumn) {
    constexpr float start = 0.8f;
    // Lines before a match at column 1 are fully visible, at 0.9 half and at 0.8 gone. Lines after
    // it use the column to its right, so both ends of a connection fade alike.
    auto getOpacity = [&](float column) { return Maths::Clamp01((column - start) / (1 - start)); };
    GameUtility::SetCanvasGroupAlpha(linesBefore, getOpacity(inColumn));
    GameUtility::SetCanvasGroupAlpha(linesAfter, getOpacity(inColumn + 1));
}

void UIKnockoutChampionEntry::Setup(const MatchData& inFinal) {
    std::string champion = inFinal.GetWinner();
    SetActive(dataContainer, !champion.empty());
    SetActive(emptyContainer, champion.empty());
    // An empty ID means that there is no winner yet, and the club's view is left alone.
    if (!champion.empty()) teamData->Setup(champion, true);
}
