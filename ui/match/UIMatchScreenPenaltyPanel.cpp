#include "ui/match/UIMatchScreenPenaltyPanel.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/DebugUtility.h"
#include "app/UISetters.h"
#include "club/Team.h"
#include "match/session/MatchTexts.h"
#include "match/simulation/HighlightFrameData.h"
#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/ui/Rectangle.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/GridList.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIChatMessageEntry.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"

#include <glm/common.hpp>

COMPONENT_TYPE(UIMatchScreenPenaltyEntry)
COMPONENT_TYPE(UIMatchScreenPenaltyPanel)

using GameUtility::SetActive;

namespace {

constexpr float secondsBeforeKick = 1; // he steps up
constexpr float secondsOfFlight = 0.45f;

// Places in the picture of the goal, 0 to 1 from its lower left corner
constexpr glm::vec2 spot{0.5f, 0.1f}, keeperPlace{0.5f, 0.5f};
constexpr float leftPost = 0.17f, rightPost = 0.83f, bar = 0.84f;

SourceEnum::Source GetSource(PenaltiesData::ShotResult inResult) {
    using enum SourceEnum::Source;
    constexpr SourceEnum::Source sources[] = {PenaltyGoal, PenaltyMiss, PenaltySave, PenaltyWoodwork};
    return sources[Number(inResult)];
}

// The shot ends on one side, and the goalkeeper gets there only for a save.
glm::vec2 GetTarget(PenaltiesData::ShotResult inResult, bool inIsLeft) {
    glm::vec2 target;
    switch (inResult) {
    case PenaltiesData::ShotResult::Goal:
        target = {leftPost + 0.09f, 0.7f};
        break;
    case PenaltiesData::ShotResult::Save:
        target = {leftPost + 0.15f, 0.58f};
        break;
    case PenaltiesData::ShotResult::Miss:
        target = {leftPost - 0.1f, 0.75f};
        break;
    case PenaltiesData::ShotResult::Woodwork:
        target = {leftPost, bar - 0.14f};
        break;
    }
    return inIsLeft ? target : glm::vec2(leftPost + rightPost - target.x, target.y);
}

}

void UIMatchScreenPenaltyEntry::SetEmpty() {
    GetObject().SetActive(true);
    scoredContainer->SetActive(false);
    missedContainer->SetActive(false);
    SetActive(nextContainer, false);
}

void UIMatchScreenPenaltyEntry::SetNext() {
    SetEmpty();
    SetActive(nextContainer, true);
}

void UIMatchScreenPenaltyEntry::Setup(PenaltiesData::ShotResult inResult) {
    SetEmpty();
    bool isGoal = inResult == PenaltiesData::ShotResult::Goal;
    scoredContainer->SetActive(isGoal);
    missedContainer->SetActive(!isGoal);
}

void UIMatchScreenPenaltyPanel::Setup() {
    MatchManager& match = CurrentMatch::Get();
    GameUtility::SetActive(suddenDeathContainer, false);
    GameUtility::SetActive(regularContainer, true);
    GameUtility::SetActive(shooterContainer, false);
    GameUtility::SetActive(goalView, true);
    resultsContainer->SetActive(false);
    for (int team : {0, 1}) {
        teamWidgets.at(static_cast<size_t>(team))->Setup(match.GetTeamByID(team));
        penaltieScore.at(static_cast<size_t>(team))->SetText("0");
    }
    ClearRows(baselineShots);
    PutBallOnSpot();
    mOnChatMessage = match.OnChatMessageEvent.Listen([this](const ChatMessage& inMessage) {
        if (CurrentMatch::IsChatShown(inMessage) && !chatEntry.empty())
            chatEntry.at(static_cast<size_t>(inMessage.teamID))->Setup(inMessage.messageID);
    });
    mShootout.Stop();
    const PenaltiesData* data = match.GetPenaltiesData();
    mShootout = StartRoutine(ExecuteShootoutAnimation(data ? *data : PenaltiesData()));
}

void UIMatchScreenPenaltyPanel::ClearRows(int inEmptyEntries) {
    for (auto& grid : penaltyResultGrids) {
        grid->HideAllEntries();
        for (int i = 0; i < inEmptyEntries; i++)
            grid->GetOrCreateItem<UIMatchScreenPenaltyEntry>(i)->SetEmpty();
    }
}

Routine UIMatchScreenPenaltyPanel::ExecuteShootoutAnimation(PenaltiesData inData) {
    const std::vector<ShotResult>* shots[] = {&inData.homeShotScored, &inData.awayShotScored};
    int scores[2] = {}, taken[2] = {};
    int offset = 0; // each round of sudden death begins on empty rows
    co_await Seconds(startDelay);
    for (int team = 0; taken[team] < std::ssize(*shots[team]); team = 1 - team) {
        int shot = taken[team]++;
        if (shot >= baselineShots && shot + offset != 0) {
            SetActive(regularContainer, false);
            SetActive(suddenDeathContainer, true);
            ClearRows(1);
            offset = -shot;
        }
        ShotResult result = shots[team]->at(static_cast<size_t>(shot));
        auto& row = *penaltyResultGrids.at(static_cast<size_t>(team));
        auto& entry = *row.GetOrCreateItem<UIMatchScreenPenaltyEntry>(shot + offset);
        entry.SetNext();
        PutBallOnSpot();
        ShowShooter(team, shot);
        co_await Seconds(secondsBeforeKick);
        co_await PlayShot(result);
        entry.Setup(result);
        scores[team] += result == ShotResult::Goal;
        penaltieScore.at(static_cast<size_t>(team))->SetText(std::to_string(scores[team]));
        commentaryTextLabel->SetText(MatchTexts::GetCommentary(GetSource(result)));
        co_await Seconds(timeBetwenShots - secondsBeforeKick - secondsOfFlight);
    }
    ShowWinner(scores[0] > scores[1] ? 0 : 1);
}

void UIMatchScreenPenaltyPanel::PutBallOnSpot() {
    ball->SetAnchors(spot);
    goalkeeper->SetAnchors(keeperPlace);
    goalkeeper->SetAngle(0);
}

Routine UIMatchScreenPenaltyPanel::PlayShot(ShotResult inResult) {
    constexpr float dive = 62; // degrees
    bool isLeft = EngineRandom::Range(0, 2) == 0;
    bool isKeeperRight = inResult == ShotResult::Save || EngineRandom::Range(0, 2) == 0;
    glm::vec2 target = GetTarget(inResult, isLeft);
    // Beaten, he lies on the other side.
    bool divesLeft = isKeeperRight && inResult != ShotResult::Goal ? isLeft : !isLeft;
    glm::vec2 reach = GetTarget(ShotResult::Save, divesLeft);
    for (float time = 0; time < secondsOfFlight; time += Clock::FrameSeconds()) {
        float share = glm::clamp(time / secondsOfFlight, 0.0f, 1.0f);
        ball->SetAnchors(glm::mix(spot, target, share));
        goalkeeper->SetAnchors(glm::mix(keeperPlace, reach, share * share));
        goalkeeper->SetAngle((divesLeft ? dive : -dive) * share);
        co_await NextFrame();
    }
    ball->SetAnchors(target);
}

// The best shooters first; once all have shot, they begin anew.
void UIMatchScreenPenaltyPanel::ShowShooter(int inTeam, int inShot) {
    constexpr int32_t stepsUpText = 10001515;
    Team& team = CurrentMatch::Get().GetTeamByID(inTeam);
    SetActive(shooterContainer, true);
    GameUtility::ForEach(shooterTeamData, [&](UITeamData& data) { data.Setup(team); });
    commentaryTextLabel->SetText(Localisation::Localise(stepsUpText));
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    if (!frame || !shooterPlayerData) return;
    std::vector<std::shared_ptr<Footballer>> takers;
    for (const FootballerController& controller : frame->footballers.at(static_cast<size_t>(inTeam)))
        if (!controller.playerData.IsOutOfTheMatch() && !controller.IsGoalKeeper())
            if (auto footballer = CurrentMatch::FindFootballer(controller.GetHandle()))
                takers.push_back(std::move(footballer));
    SetActive(shooterPlayerData, !takers.empty());
    if (takers.empty()) return;
    std::ranges::stable_sort(takers, std::greater(), [](const auto& inFootballer) {
        return inFootballer->GetData().stats.GetStat01(FootballerStats::Stat::Shooting);
    });
    shooterPlayerData->Setup(takers[static_cast<size_t>(inShot) % takers.size()]);
}

void UIMatchScreenPenaltyPanel::ShowWinner(int inTeam) {
    constexpr int32_t winnerText = 10001516;
    Team& winner = CurrentMatch::Get().GetTeamByID(inTeam);
    SetActive(shooterContainer, false);
    SetActive(goalView, false);
    resultsContainer->SetActive(true);
    SetActive(playerWinContainer, winner.isPlayerTeam);
    SetActive(playerLossContainer, !winner.isPlayerTeam);
    GameUtility::ForEach(winnerTeamData, [&](UITeamData& data) { data.Setup(winner); });
    StringVariableParser::stringValue1 = winner.GetName();
    std::string text = Localisation::Localise(winnerText);
    commentaryTextLabel->SetText(text);
    GameUtility::SetTextOptional(winnerLabel, text);
    UIManager::instance->GetScreen<MatchScreen>()->navigationWidget->SetContinueButtonActive(true);
}
