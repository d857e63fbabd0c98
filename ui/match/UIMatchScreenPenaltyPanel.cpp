/*
 * Replays a shoot-out whose results are already known, kick by kick. Setup resets the display,
 * reseeds mShots and starts ExecuteShootoutAnimation, which alternates between the teams. For each
 * kick it lets SetupShot introduce the taker, starts PlayShot to step mShots frame by frame, waits
 * until mShots is complete and then has ShowResult reveal the outcome. Both routines share mShots,
 * so PlayShot is stopped before the next kick is set up. The number of kicks seen is kept with the
 * match's viewer, so a later Setup can fill those in at once. ShowWinner ends the sequence, and
 * OnExit can cut it short anywhere.
 */
#include "ui/match/UIMatchScreenPenaltyPanel.h"

#include "career/App.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchTexts.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Clock.h"
#include "platform/base/GameMaths.h"
#include "platform/ui/Animator.h"
#include "platform/ui/CanvasParticles.h"
#include "platform/ui/Rectangle.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/StadiumScene.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/PenaltyView3D.h"
#include "ui/match/UIChatMessageEntry.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"

#include <glm/common.hpp>

COMPONENT_TYPE(UIMatchScreenPenaltyEntry)
COMPONENT_TYPE(UIMatchScreenPenaltyPanel)

using GameUtility::SetActive;

namespace {

// Places in the picture of the goal, 0 to 1 from its lower left corner
constexpr glm::vec2 spot{0.5f, 0.1f}, keeperPlace{0.5f, 0.5f};
// This goalLine is a height in the picture, while Kick::goalLine in ShowFlat is a distance along
// the pitch.
constexpr float leftPost = 0.17f, rightPost = 0.83f, goalLine = 0.36f, bar = 0.84f;

SourceEnum::Source GetSource(PenaltiesData::ShotResult inResult) {
    using enum SourceEnum::Source;
    // Indexed by the number of the result, so the order has to follow that of ShotResult.
    constexpr SourceEnum::Source sources[] = {PenaltyGoal, PenaltyMiss, PenaltySave, PenaltyWoodwork};
    return sources[Number(inResult)];
}

// The taker looks west, so north is to his right.
glm::vec2 InPicture(glm::vec3 inPlace) {
    using Kick = PenaltyShootoutController;
    // The middle of the goal, z = 0, comes out at 0.5 and a z of half the goal's width at the
    // right post, 0.83. A height of 0 gives 0.36 and the full height 0.84. Nothing is clamped, so
    // a ball that goes wide or over is drawn outside the frame.
    return {glm::mix(leftPost, rightPost, inPlace.z / Kick::goalSize.x + 0.5f),
            glm::mix(goalLine, bar, inPlace.y / Kick::goalSize.y)};
}

}

// The other two states begin here too, so an entry that is reused loses its old marks first.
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

// Whatever isn't a goal counts as missed, saves and woodwork included.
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
    // From here on a null mStadium means that the kicks are shown only in the flat picture.
    mStadium = GraphicsQualityManager::use3DPlayers ? StadiumScene::Find() : nullptr;
    GameUtility::SetActive(goalView, !mStadium);
    resultsContainer->SetActive(false);
    if (confetti) { // of the last shoot-out
        confetti->Stop();
        confetti->Clear();
    }
    for (int team : {0, 1}) {
        teamWidgets.at(static_cast<size_t>(team))->Setup(match.GetTeamByID(team));
        penaltieScore.at(static_cast<size_t>(team))->SetText("0");
    }
    ClearRows(baselineShots);
    ShowFlat();
    ShowGoalkeeper(1); // the home team takes the first kick
    ShowTaker(0, nullptr);
    if (crowdTeamData) crowdTeamData->Setup(match.GetTeamByID(0));
    // The team ID picks the entry, 0 for home and 1 for away. The listener captures this panel, so
    // OnExit ends the subscription.
    mOnChatMessage = match.OnChatMessageEvent.Listen([this](const ChatMessage& inMessage) {
        if (CurrentMatch::IsChatShown(inMessage) && !chatEntry.empty())
            chatEntry.at(static_cast<size_t>(inMessage.teamID))->Setup(inMessage.messageID);
    });
    // Routines of an earlier shoot-out still work on mShots, so they have to stop before it is
    // replaced.
    mShootout.Stop();
    mShot.Stop();
    FramePtr frame = match.GetCurrentFrame();
    mShots = PenaltyShootoutController(frame ? frame->GetInputs().randomSeed : 0);
    const PenaltiesData* data = match.GetPenaltiesData();
    // The data is passed by value, because the routine lives on for many frames and keeps pointers
    // into its own copy.
    mShootout = StartRoutine(ExecuteShootoutAnimation(data ? *data : PenaltiesData()));
}

void UIMatchScreenPenaltyPanel::OnExit() {
    mShootout.Stop();
    mShot.Stop();
    mOnChatMessage.End();
}

// Leaves the given number of blank entries in both rows: five for the regular kicks, one for a
// round of sudden death.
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
    int offset = 0;                                       // each round of sudden death begins on empty rows
    int firstKick = CurrentMatch::Get().viewer.kicksSeen; // 0 unless the game was closed during the shoot-out
    // Ends when the team whose turn it is has no kick left, which also covers an early decision.
    // With 3 home and 2 away kicks, five are played, and then the away team's count of 2 equals
    // its size.
    for (int kick = 0, team = 0; taken[team] < std::ssize(*shots[team]); team = 1 - team, kick++) {
        int shot = taken[team]++;
        // True once per round of sudden death, for the home team. Its sixth kick has shot 5 and
        // offset 0, so the rows are cleared and offset becomes -5. The away team's sixth then
        // gives 5 - 5 = 0 and goes into the same fresh row. The next home kick gives 6 - 5 = 1,
        // which clears again.
        if (shot >= baselineShots && shot + offset != 0) {
            SetActive(regularContainer, false);
            SetActive(suddenDeathContainer, true);
            ClearRows(1);
            offset = -shot;
        }
        ShotResult result = shots[team]->at(static_cast<size_t>(shot));
        auto& row = *penaltyResultGrids.at(static_cast<size_t>(team));
        auto& entry = *row.GetOrCreateItem<UIMatchScreenPenaltyEntry>(shot + offset);
        scores[team] += result == ShotResult::Goal;
        // Kicks already seen are filled in without waiting. mShots is set up for them as well, so
        // it gets the same sequence of results as in an uninterrupted shoot-out.
        if (kick < firstKick) {
            entry.Setup(result);
            mShots.Setup(result);
            penaltieScore.at(static_cast<size_t>(team))->SetText(std::to_string(scores[team]));
            continue;
        }
        entry.SetNext();
        // PlayShot never ends by itself. It has kept stepping the last kick while its result was
        // shown, and must not touch the new one yet.
        mShot.Stop();
        SetupShot(result, team, shot);
        if (kick == firstKick) co_await Seconds(startDelay); // time to see who is there
        constexpr float afterResult = 2;
        // With the default of 4 seconds between shots this waits 4 - 1 - 2 = 1 second. The kick
        // itself takes as long as mShots needs.
        co_await Seconds(timeBetwenShots - 1 - afterResult);
        mShot = StartRoutine(PlayShot());
        co_await Until([this] { return mShots.GetState() == PenaltyShootoutController::State::Complete; });
        entry.Setup(result);
        ShowResult(result, team, scores[team]);
        // Counted only after the result is on screen. Whoever leaves during the kick with index 3
        // still has a count of 3, so that kick is played again from its start.
        CurrentMatch::Get().viewer.kicksSeen = kick + 1;
        MatchManager::services.onAnyMatchInputs();
        co_await Seconds(afterResult);
    }
    ShowWinner(scores[0] > scores[1] ? 0 : 1);
}

void UIMatchScreenPenaltyPanel::ShowResult(ShotResult inResult, int inTeam, int inScore) {
    auto side = static_cast<size_t>(inTeam);
    bool isGoal = inResult == ShotResult::Goal;
    penaltieScore.at(side)->SetText(std::to_string(inScore));
    // The animators may be left out of the layout, hence the check of the size; the score labels
    // must exist for both teams.
    if (isGoal && side < scoreAnimators.size()) scoreAnimators[side]->SetTrigger("StatChanged");
    commentaryTextLabel->SetText(MatchTexts::GetCommentary(GetSource(inResult)));
    commentaryAnimator->Play(isGoal ? "PenaltyGoal" : "PenaltyMissed");
    if (mStadium) mStadium->penaltyView->React(isGoal);
    AudioManager::Get().MatchEffects(isGoal                             ? MatchEvent::Goal
                                     : inResult == ShotResult::Woodwork ? MatchEvent::Woodwork
                                                                        : MatchEvent::Shot);
}

Routine UIMatchScreenPenaltyPanel::PlayShot() {
    bool isKicked = false;
    while (true) {
        // Unscaled time keeps the kick at its real pace whatever the time scale of the game.
        mShots.Step(Clock::UnscaledFrameSeconds());
        // The exchange is reached only once the time of the shot has come, so the sound plays on
        // the first such frame and not again.
        if (mShots.GetTime() >= mShots.GetTimeOfShot() && !std::exchange(isKicked, true))
            AudioManager::Get().Play(AudioManager::Sound::PenaltyBallKick);
        ShowFlat();
        co_await NextFrame();
    }
}

// The kick as a flat picture: the ball leaves the spot, the goalkeeper dives, the taker runs up from below.
void UIMatchScreenPenaltyPanel::ShowFlat() {
    using Kick = PenaltyShootoutController;
    constexpr float dive = 62; // degrees
    glm::vec3 place = mShots.GetBall(), keeper = mShots.GetGoalkeeper();
    // How far the ball has come: 0 on the spot, 1 on the goal line and beyond. Halfway there it is
    // drawn midway between the spot and its place in the goal. Before the first setup it is held
    // on the spot.
    float share = mShots.GetState() == Kick::State::None
                      ? 0
                      : glm::clamp((Kick::ballPosition.x - place.x) / (Kick::ballPosition.x - Kick::goalLine),
                                   0.0f, 1.0f);
    ball->SetAnchors(glm::mix(spot, InPicture(place), share));
    // From -1 at one post to 1 at the other. At 1 the goalkeeper stands at 0.5 + 0.33 * 0.8 =
    // 0.764, short of the post at 0.83, and is tilted by the full 62 degrees.
    float way = glm::clamp(keeper.z / (Kick::goalSize.x / 2), -1.0f, 1.0f);
    goalkeeper->SetAnchors(keeperPlace + glm::vec2(way * (rightPost - leftPost) / 2, 0) * 0.8f);
    goalkeeper->SetAngle(-dive * way);
    if (mShots.GetState() == Kick::State::None) return;
    constexpr glm::vec2 metre(60, 55);
    glm::vec3 away = mShots.GetStriker() - Kick::ballPosition;
    // A taker 2 away from the ball in x and 1 in z, to either side, is shifted by (-60, -110).
    taker->SetShift(-glm::vec2(std::abs(away.z), away.x) * metre); // from the left, or he would hide the ball
}

// In what he wore in the match
void UIMatchScreenPenaltyPanel::ShowGoalkeeper(int inTeam) {
    GameUtility::SetColor(goalkeeperShirt, CurrentMatch::Get().GetTeamByID(inTeam).GetGKTeamColor());
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    auto footballer =
        frame ? CurrentMatch::FindFootballer(PenaltyShootoutController::GetGoalkeeper(*frame, inTeam))
              : nullptr;
    // If he can't be found, the skin keeps its last colour, while the shirt has already changed.
    if (footballer)
        GameUtility::SetColor(goalkeeperSkin, GameUtility::ColorFromHEX(footballer->GetVisualData().skin));
}

// Without a footballer only the kit is coloured, as in Setup, where the first taker isn't looked
// up yet.
void UIMatchScreenPenaltyPanel::ShowTaker(int inTeam, const Footballer* inFootballer) {
    const Team& team = CurrentMatch::Get().GetTeamByID(inTeam);
    GameUtility::SetColor(takerShirt, team.GetTeamColor(false));
    GameUtility::SetColor(takerShorts, team.GetTeamColor(true));
    if (!inFootballer) return;
    const FootballerVisualsDatabaseEntry& look = inFootballer->GetVisualData();
    GameUtility::SetColor(takerSkin, GameUtility::ColorFromHEX(look.skin));
    // A bald head is coloured by giving the hair the tone of the skin.
    GameUtility::SetColor(takerHair,
                          GameUtility::ColorFromHEX(look.haircut == Haircut::Bald ? look.skin : look.hair));
}

void UIMatchScreenPenaltyPanel::SetupShot(ShotResult inResult, int inTeam, int inShot) {
    constexpr int32_t stepsUpText = 10001515, shotText = 10024607, inGoalText = 10024608;
    MatchManager& match = CurrentMatch::Get();
    // Has to come before ShowFlat, which draws from the state of mShots.
    mShots.Setup(inResult);
    ShowFlat();
    ShowGoalkeeper(1 - inTeam);
    SetActive(shooterContainer, true);
    GameUtility::ForEach(shooterTeamData, [&](UITeamData& data) { data.Setup(match.GetTeamByID(inTeam)); });
    commentaryTextLabel->SetText(Localisation::Localise(stepsUpText));
    commentaryAnimator->Play("PenaltyStepsUp");
    GameUtility::SetTextOptional(shotLabel, Localisation::Localise(shotText, {.intValue1 = inShot + 1}));
    FramePtr frame = match.GetCurrentFrame();
    if (!frame) return;
    FootballerHandle taker = PenaltyShootoutController::GetTaker(*frame, inTeam, inShot);
    FootballerHandle keeper = PenaltyShootoutController::GetGoalkeeper(*frame, 1 - inTeam);
    // Without a known taker the card is hidden, and the kick goes on with just the team and the
    // commentary.
    SetActive(shooterPlayerData, static_cast<bool>(taker));
    if (!taker) return;
    auto shooter = CurrentMatch::FindFootballer(taker), goalkeeper = CurrentMatch::FindFootballer(keeper);
    GameUtility::ForEach(shooterPlayerData, [&](UIPlayerData& card) { card.Setup(shooter); });
    ShowTaker(inTeam, shooter.get());
    GameUtility::SetTextOptional(shooterLabel, shooter->GetLastName());
    GameUtility::SetTextOptional(
        goalkeeperLabel,
        goalkeeper ? Localisation::Localise(inGoalText, {.stringValue1 = goalkeeper->GetLastName()}) : "");
    if (mStadium && keeper) mStadium->penaltyView->Setup(mShots, taker, keeper);
}

void UIMatchScreenPenaltyPanel::ShowWinner(int inTeam) {
    constexpr int32_t winnerText = 10001516;
    Team& winner = CurrentMatch::Get().GetTeamByID(inTeam);
    SetActive(shooterContainer, false);
    if (winner.isPlayerTeam && confetti) {
        confetti->colours = {winner.GetTeamColor(false), winner.GetTeamColor(true)};
        confetti->Play();
    }
    resultsContainer->SetActive(true);
    SetActive(playerWinContainer, winner.isPlayerTeam);
    SetActive(playerLossContainer, !winner.isPlayerTeam);
    GameUtility::ForEach(winnerTeamData, [&](UITeamData& data) { data.Setup(winner); });
    // The name is escaped so that characters in it aren't read as markup by the label.
    std::string text =
        Localisation::Localise(winnerText, {.stringValue1 = RichText::Escape(winner.GetName())});
    commentaryTextLabel->SetText(text);
    GameUtility::SetTextOptional(winnerLabel, text);
    // The way on appears together with the winner, after the last kick has been shown.
    UIManager::instance->GetScreen<MatchScreen>()->navigationWidget->SetContinueButtonActive(true);
    App::instance->networkManager->TellResult();
}
