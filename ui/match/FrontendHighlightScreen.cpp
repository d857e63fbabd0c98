/*
 * Plays a finished match again from its saved record. OnEnter sets up the replay, and while the
 * state is Loading each update simulates a further part of it; then BeginToPlay fills the time
 * line and the list of events, chooses a scene and starts the clock. From there mTimer, in match
 * minutes, is the one source of truth: playing, the slider and clicks on events change it, and
 * ShowTime brings everything on the screen in line with it. Setup has to be called before the
 * screen is entered.
 */
#include "ui/match/FrontendHighlightScreen.h"

#include "app/MatchSimulationState.h"
#include "backend/LastLogin.h"
#include "backend/TimeManager.h"
#include "career/Game.h"
#include "club/Team.h"
#include "data/DesignData.h"
#include "data/GameTexts.h"
#include "data/TimeFormat.h"
#include "match/engine/StrategyOrderController.h"
#include "match/engine/StrategyOrders.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchTexts.h"
#include "match/session/OrderTexts.h"
#include "match/simulation/ReplaySimulationManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/draw/Camera.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/MatchPitchScene.h"
#include "stadium/world/SceneryManager.h"
#include "stadium/world/StadiumScene.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/HighlightsController.h"
#include "ui/match/UIMatchScreenTeamOrderEntry.h"
#include "ui/match/UIMatchScreenTopBarWidget.h"

#include <ranges>

COMPONENT_TYPE(UIReplayEventEntry)
COMPONENT_TYPE(UITeamMatchEventHistoryEntry)
COMPONENT_TYPE(FrontendHighlightScreen)

namespace {

constexpr float beforeEvent = 1; // minutes
constexpr float secondsToRead = 3;

MatchManager& Match() { return *Game::instance->matchManager; }

// The events that get a row in the written history; the time line shows the smaller set
// onTimeLine.
constexpr MatchEventSet told = {
    MatchEvent::FirstHalfStart, MatchEvent::FirstHalfEnd, MatchEvent::SecondHalfStart,
    MatchEvent::SecondHalfEnd,  MatchEvent::Goal,         MatchEvent::Penalty,
    MatchEvent::Woodwork,       MatchEvent::YellowCard,   MatchEvent::SecondYellow,
    MatchEvent::RedCard,        MatchEvent::MajorInjury,  MatchEvent::MinorInjury,
    MatchEvent::ShotOnTarget,   MatchEvent::Substitution};

// To a moment before the event, so that one sees how it came about.
void GoBefore(float inTime) {
    if (auto* screen = UIManager::instance->GetScreen<FrontendHighlightScreen>())
        screen->SetCurrentTime(inTime - beforeEvent);
}

void ShowIcon(Image& outIcon, MatchEvent inEvent) {
    const Sprite& picture = UIColors::Instance().matchEvemtSprites.at(static_cast<size_t>(inEvent));
    outIcon.SetPicture(picture);
    if (!picture.TakesInk()) outIcon.SetColour(Tint(Colour{1, 1, 1})); // cards have colours of their own
}

constexpr MatchEventSet onTimeLine = {MatchEvent::Goal, MatchEvent::YellowCard, MatchEvent::RedCard,
                                      MatchEvent::SecondYellow};

// Spreads sorted places between 0 and 1 until they keep their distance, none farther than needed.
void KeepApart(std::vector<float>& ioPlaces, float inDistance) {
    // With many events the distance shrinks until all of them fit: 30 events can be at most 1/29
    // apart.
    if (ioPlaces.size() > 1) inDistance = std::min(inDistance, 1 / static_cast<float>(ioPlaces.size() - 1));
    // The first pass pushes places to the right, the second pulls back those that went beyond 1.
    // With a distance of 0.1, the places 0.5, 0.52, 0.98 and 1 first become 0.5, 0.6, 0.98 and
    // 1.08, and then 0.5, 0.6, 0.9 and 1.
    for (size_t i = 1; i < ioPlaces.size(); i++)
        ioPlaces[i] = std::max(ioPlaces[i], ioPlaces[i - 1] + inDistance);
    float most = 1;
    for (float& place : std::views::reverse(ioPlaces)) {
        place = std::min(place, most);
        most = place - inDistance;
    }
}

}

// Events on the time line

void UIReplayEventEntry::Created() {
    // Listens once and reads mTime at the click, so a later Setup with another event needs no new
    // listener.
    button->onClick.ListenAlways([this] { GoBefore(mTime); });
}

void UIReplayEventEntry::Setup(const SimulationData& inEvent, float inPlace) {
    mTime = inEvent.timeStamp.ToFloat();
    GetObject().SetActive(true);
    ShowIcon(*icon, inEvent.matchEvent);
    Rectangle& place = Rectangle::Of(GetObject());
    // The anchor is a share of the parent's width, so the mark keeps its place on the line at
    // whatever width the line has.
    place.SetAnchors({inPlace, 0.5f});
    place.SetOffset({0, 0});
}

// Events in words

void UITeamMatchEventHistoryEntry::Created() {
    button->onClick.ListenAlways([this] { GoBefore(mTime); });
}

void UITeamMatchEventHistoryEntry::Setup(const SimulationData& inData) {
    mTime = inData.timeStamp.ToFloat();
    ShowIcon(*icon, inData.matchEvent);
    // A negative team marks an event that belongs to neither side, such as a whistle; GetTeamByID
    // must not be asked for it.
    GameUtility::SetActive(teamBacking, inData.team >= 0);
    if (inData.team >= 0) teamBacking->SetColour(Match().GetTeamByID(inData.team).GetTeamColor(false));
    timeStamp->SetText(GameUtility::FormatTimeToString(CurrentMatch::GetMinuteForUI(inData)));
    auto footballer = CurrentMatch::FindFootballer(inData.footballer);
    std::string name =
        footballer ? GameUtility::GetTruncatedFullName(footballer->GetFirstName(), footballer->GetLastName())
                   : "";
    header->SetText(name);
    GameUtility::SetActive(header, !name.empty());
    // The wording mentions the score at the match clock, so the caller has to set the clock to
    // this event first, as ListEvents does.
    description->SetText(MatchTexts::GetDescription(inData, Match().GetTeams()));
}

// The screen

void FrontendHighlightScreen::Setup(FilePtr inSaveData, EntryPtr inMatchHistory) {
    mFileData = std::move(inSaveData);
    mMatchHistoryEntry = std::move(inMatchHistory);
}

ReplaySimulationManager& FrontendHighlightScreen::Replay() const {
    // The cast holds only after OnEnter has given the match manager a ReplaySimulationManager, so
    // nothing may call this earlier.
    return static_cast<ReplaySimulationManager&>(Match().GetSimulationManager());
}

void FrontendHighlightScreen::OnStart() {
    UIScreen::OnStart();
    playPauseToggle->onChange.ListenAlways([this](bool inIsOn) {
        // While the match is still being simulated the toggle changes nothing, since leaving
        // Loading early would skip BeginToPlay.
        if (mState != State::Loading) SetState(inIsOn ? State::Play : State::Pause);
    });
    speedButton->onClick.ListenAlways(
        [this] { SetSpeed(static_cast<SpeedState>((Number(mSpeedState) + 1) % Number(SpeedState::Count))); });
    timeLineSlider->onChange.ListenAlways([this](float inValue) { OnTimeLineValueChanged(inValue); });
    closeButton->onClick.ListenAlways([] { UIManager::instance->OnBackButton(); });
}

void FrontendHighlightScreen::OnEnter() {
    UIScreen::OnEnter();
    Log::Info("Loaded highlight: " + mFileData->highlightID);
    const MatchRecord& record = mFileData->saveData;
    // Comes before everything else that touches the match: the top bar below already reads the
    // teams and the simulated match from this replay.
    Match().SetupReplay(record, std::make_unique<ReplaySimulationManager>(record.MakeSaveData()));
    GameUtility::SetActive(commentaryContainer, false);
    GameUtility::SetActive(loadingMatchContainer, true);
    GameUtility::SetActive(penaltiesResultContainer, false);
    GameUtility::SetTextOptional(penaltiesResultLabel, mMatchHistoryEntry->GetPenaltiesText());
    GameUtility::ForEach(teamOrdersList, [](GridList& list) { list.HideAllEntries(); });
    GameUtility::ForEach(goalGridList, [](GridList& list) { list.HideAllEntries(); });
    GameUtility::ForEach(otherEventsGridList, [](GridList& list) { list.HideAllEntries(); });
    GameUtility::ForEach(eventHistoryList, [](GridList& list) { list.HideAllEntries(); });
    GameUtility::SetSliderOptional(bufferingSlider, 0);
    timeLineSlider->SetValueSilently(0);
    mState = State::Loading;
    SetSpeed(SpeedState::X1);
    mTimer = mPreviousTime = mCommentaryTimer = 0;
    // More than a minute before any possible time, so that the first ShowTime fills the lists of
    // orders at once.
    mOrderUpdateTime = -2;
    topBarWidget->OnEnter(Match().GetTeams());
    topBarWidget->OnUpdate(Replay().GetMatch(), 0, {});
    constexpr int32_t replayText = 10017539;
    DateTime now = TimeManager::UTCNow();
    // A time that can't be read counts as now, which makes the age of the match zero.
    DateTime played = DateTime::FromFileTime(mMatchHistoryEntry->matchTimeUTC).value_or(now);
    GameUtility::SetTextOptional(topBarWidget->competitionsData->nameLabels,
                                 Localisation::Localise(replayText));
    GameUtility::SetTextOptional(topBarWidget->competitionsData->currentRoundLabels,
                                 GetTimeAgoText(now - played));
}

// The whole match is simulated first, which takes about a second: the time line needs all goals, and the user
// may jump anywhere.
void FrontendHighlightScreen::Prepare() {
    // Called once per update while loading. Each call simulates only some minutes, so that the
    // screen keeps drawing and the buffering bar moves; false means that the end has been reached.
    bool isUnderWay = Replay().Prepare(ReplaySimulationManager::minutesEachPicture);
    GameUtility::SetSliderOptional(bufferingSlider, Replay().GetPrepared01());
    if (!isUnderWay) BeginToPlay();
}

void FrontendHighlightScreen::BeginToPlay() {
    GameUtility::SetActive(loadingMatchContainer, false);
    // The order matters: ListEvents moves the match clock about, and ShowPitch chooses the scene
    // that receives the frames. ShowTime comes last, as it sets the clock back to mTimer and sends
    // the first frame to that scene.
    mTimer = mPreviousTime = GetKickOff();
    ShowEventsOnTimeLine();
    ListEvents();
    ShowPitch();
    playPauseToggle->SetValueSilently(true);
    SetState(State::Play);
    ShowTime();
}

// In the stadium as it was then, or flat from above: whichever this device uses for matches.
void FrontendHighlightScreen::ShowPitch() {
    // At most one of the two is set afterwards, and the other methods choose by that. Both stay
    // null without a scene manager, and the replay then runs without a pitch.
    mStadium = nullptr;
    mPitchScene = nullptr;
    if (!ArtSceneManager::instance) return;
    MatchSimulationState::Update3DPlayerUsage();
    auto* stadium = StadiumScene::Find();
    if (GraphicsQualityManager::use3DPlayers && stadium && stadium->CanShowMatch()) {
        mStadium = ArtSceneManager::instance->ChangeScene<StadiumScene>();
        mStadium->SetupReplay(Match());
        return mStadium->EnterMatch(Match());
    }
    auto* scene = ArtSceneManager::instance->ChangeScene<MatchPitchScene>();
    if (!scene) return;
    mPitchScene = scene;
    scene->SetupMatchStadium(Match().GetTeamByID(0), Match().GetTeamByID(1));
    HighlightsController& view = *scene->highlightsController;
    view.SetupManager(Match().matchHighlightManager, false);
    view.OnEnter(false);
    view.SetVisible();
    scene->SetCamera(MatchPitchScene::CameraType::MatchCamera);
    scene->activeCamera->SetEnabled(true);
}

// The replay begins here: before it, the footballers only take their places.
float FrontendHighlightScreen::GetKickOff() const {
    // The time of the first kick-off event, or 0 if the match has none.
    const SimulatedMatch& match = Replay().GetMatch();
    for (int i = 0; i < match.events.Size(); i++)
        if (match.events[i].matchEvent == MatchEvent::FirstHalfStart)
            return match.events[i].timeStamp.ToFloat();
    return 0;
}

void FrontendHighlightScreen::ShowEventsOnTimeLine() {
    if (!goalGridList || !otherEventsGridList) return;
    const SimulatedMatch& match = Replay().GetMatch();
    std::vector<int> events;
    std::vector<float> places;
    for (int i = 0; i < match.events.Size(); i++)
        if (onTimeLine.Contains(match.events[i].matchEvent)) {
            events.push_back(i);
            // As a share of the whole match: a goal at minute 24 of 96 lies at 0.25. KeepApart
            // needs rising places, so this relies on the events being in order of time.
            places.push_back(match.events[i].timeStamp.ToFloat() / Replay().GetEnd());
        }
    constexpr float touchWidth = 64;
    // A list 1280 wide gives a distance of 0.05. Goals and cards are spread together although they
    // go into two lists, so that a card keeps its distance from a goal, too.
    KeepApart(places, touchWidth / Rectangle::Of(goalGridList->GetObject()).Width());
    for (size_t i = 0; i < events.size(); i++) {
        const SimulationData& event = match.events[events[i]];
        GridList& list = event.matchEvent == MatchEvent::Goal ? *goalGridList : *otherEventsGridList;
        list.GetOrCreateNextItem<UIReplayEventEntry>()->Setup(event, places[i]);
    }
}

// The texts are made only once, because each call picks another wording. The clock is set to each event, as
// they mention the score of that moment.
void FrontendHighlightScreen::ListEvents() {
    if (!eventHistoryList) return;
    eventHistoryList->HideAllEntries();
    const SimulatedMatch& match = Replay().GetMatch();
    // Backwards, so that the latest event gets the first row. This leaves the match clock at an
    // early event; BeginToPlay puts it right with ShowTime.
    for (int i = match.events.Size() - 1; i >= 0; i--) {
        const SimulationData& event = match.events[i];
        if (!told.Contains(event.matchEvent)) continue;
        Match().SetCurrentTime(event.timeStamp.ToFloat());
        eventHistoryList->GetOrCreateNextItem<UITeamMatchEventHistoryEntry>()->Setup(event);
    }
}

void FrontendHighlightScreen::OnExit() {
    UIScreen::OnExit();
    // Whichever scene was chosen leaves the match before the game ends it and the stadium is
    // reset.
    if (mPitchScene) mPitchScene->highlightsController->OnExit();
    if (mStadium) mStadium->LeaveMatch();
    Game::instance->OnMatchEnd();
    Game::instance->sceneryManager->ResetStadium();
}

// Playing

void FrontendHighlightScreen::SetState(State inState) {
    mState = inState;
    // Once more from the start
    if (inState == State::Play && mTimer >= Replay().GetEnd()) mTimer = mPreviousTime = GetKickOff();
}

void FrontendHighlightScreen::SetSpeed(SpeedState inSpeed) {
    mSpeedState = inSpeed;
    // Lights all containers up to the number of the speed, like a bar: number 2 shows the
    // containers 0, 1 and 2.
    for (size_t i = 0; i < speedStateContainers.size(); i++)
        GameUtility::SetActive(speedStateContainers[i], Number(inSpeed) >= static_cast<int>(i));
    GameUtility::SetTextOptional(speedStateLabel,
                                 inSpeed == SpeedState::X05 ? "X0.5" : std::string_view(NameOf(inSpeed)));
}

void FrontendHighlightScreen::OnUpdate() {
    UIScreen::OnUpdate();
    if (mState == State::Loading) return Prepare();
    // Counts in real time and also during a pause, so a line disappears after its three seconds
    // even if the match stands still.
    mCommentaryTimer -= Clock::UnscaledFrameSeconds();
    GameUtility::SetActive(commentaryContainer, mCommentaryTimer > 0);
    if (mState != State::Play) return;
    const auto& design = PlayFabInterfaces::DesignData::Instance();
    // Half speed and the fast speed have factors of their own; the other states use their number
    // as the factor.
    float speed = mSpeedState == SpeedState::X05  ? 0.5f
                  : mSpeedState == SpeedState::X4 ? design.fastHighlightSpeed
                                                  : static_cast<float>(Number(mSpeedState));
    float minutesPerSecond = MatchHighlightManager::plainPace * design.highlightSpeed * speed;
    // Stops exactly at the end, so that the comparison below and the one in SetState hold.
    mTimer = std::min(mTimer + Clock::FrameSeconds() * minutesPerSecond, Replay().GetEnd());
    ShowTime();
    if (mTimer < Replay().GetEnd()) return;
    // Silently, because the listener of the toggle would set the state a second time.
    playPauseToggle->SetValueSilently(false);
    SetState(State::Pause);
}

void FrontendHighlightScreen::OnLateUpdate() {
    UIScreen::OnLateUpdate();
    // Another screen may lie on top; the scene then must not be fitted into this one's pitch area.
    if ((!mPitchScene && !mStadium) || UIManager::instance->CurrentScreen() != this) return;
    if (mPitchScene) mPitchScene->ShowIn(*pitchArea);
    if (mStadium) mStadium->ShowMatchIn(&*pitchArea);
}

void FrontendHighlightScreen::OnTimeLineValueChanged(float inValue) {
    // Puts the handle back to the start, since the match has no known length until it is
    // simulated.
    if (mState == State::Loading) return timeLineSlider->SetValueSilently(0);
    SetCurrentTime(inValue * Replay().GetEnd());
}

void FrontendHighlightScreen::SetCurrentTime(float inTime) {
    constexpr float heardAgain = 0.5f; // minutes
    if (mState == State::Loading) return;
    float before = std::exchange(mTimer, std::clamp(inTime, 0.0f, Replay().GetEnd()));
    // After a jump only the last half minute is told: from 30 to 62, the commentary covers 61.5 to
    // 62 and not the 32 minutes between. A shorter step keeps mPreviousTime, so events passed on
    // the way are still told; a short step back yields an empty span.
    if (std::abs(mTimer - before) > 1) {
        mPreviousTime = mTimer - heardAgain;
        mCommentaryTimer = 0; // the last line was of another minute
    }
    ShowTime();
}

void FrontendHighlightScreen::ShowTime() {
    // First of all, since the current frame and the end of the moment asked for below follow from
    // this time.
    Match().SetReplayTime(mTimer);
    // Silently, or the slider would call SetCurrentTime, which would come back here without end.
    timeLineSlider->SetValueSilently(mTimer / Replay().GetEnd());
    if (mPitchScene) mPitchScene->highlightsController->OnNewFrame(Match().GetCurrentFrame(), true);
    if (mStadium) Match().matchHighlightManager.OnNewFrame(Match().GetCurrentFrame());
    // The old time is the start of the span and the new one replaces it, so that spans of
    // successive pictures join and an event isn't told twice while playing.
    Comment(std::exchange(mPreviousTime, mTimer), mTimer);
    topBarWidget->OnUpdate(Replay().GetMatch(), Match().GetEndOfMoment(), {});
    // Rebuilding the lists for every picture would be wasteful, so they follow in steps of more
    // than a minute, in either direction.
    if (std::abs(mTimer - mOrderUpdateTime) > 1) ShowOrders();
    GameUtility::SetActive(penaltiesResultContainer,
                           mMatchHistoryEntry->penaltiesResult && mTimer >= Replay().GetEnd());
    // Rows exist for the whole match from the beginning; those still to come are hidden, so that
    // the list doesn't give away the result. Going back hides them again.
    for (int32_t i = 0; eventHistoryList && i < eventHistoryList->NextIndex(); i++) {
        auto& entry = *eventHistoryList->Get<UITeamMatchEventHistoryEntry>(i);
        entry.GetObject().SetActive(entry.GetTime() < mTimer);
    }
}

void FrontendHighlightScreen::Comment(float inFrom, float inTo) {
    const SimulatedMatch& match = Replay().GetMatch();
    int end = match.FindEvent(Fix::FromFloat(inTo));
    // The start may be negative after a jump to the first half minute, hence the limit of 0. If
    // inFrom lies behind inTo, the loop doesn't run.
    for (int i = match.FindEvent(Fix::FromFloat(std::max(0.0f, inFrom))); i < end; i++) {
        const SimulationData& event = match.events[i];
        // A line stays long enough to be read, unless there is a goal.
        if (mCommentaryTimer > 1 && event.matchEvent != MatchEvent::Goal) continue;
        if (event.teamOrder && OrderTexts::IsRepeated(*event.teamOrder, Replay().GetSaveData())) continue;
        std::string text = MatchTexts::GetDescription(event, Match().GetTeams());
        if (text.empty()) continue;
        // Events of a team get its colour behind the text, the others a neutral one.
        if (event.team >= 0)
            GameUtility::SetColor(commentaryBacking, Match().GetTeamByID(event.team).GetTeamColor(false));
        else
            GameUtility::ForEach(commentaryBacking,
                                 [](Image& backing) { backing.SetColour(Tint(Ink::Second)); });
        GameUtility::SetTextOptional(commentaryDescription, text);
        mCommentaryTimer = secondsToRead;
    }
}

// The managers' orders up to now, latest first: only two are seen without scrolling.
void FrontendHighlightScreen::ShowOrders() {
    mOrderUpdateTime = mTimer;
    GameUtility::ForEach(teamOrdersList, [](GridList& list) { list.HideAllEntries(); });
    const MatchHighlightSaveData& match = Match().GetSimulationManager().GetSaveData();
    for (const auto& order : *match.strategyOrderController.GetOrders() | std::views::reverse) {
        // A negative team becomes a huge number here, so the single comparison with the size below
        // rejects it as well.
        auto team = static_cast<size_t>(order->teamID);
        // Orders given later than the shown time are left out, so that going back in time removes
        // them from the lists.
        if (order->GetTimeStamp().ToFloat() >= mTimer || team >= teamOrdersList.size()) continue;
        if (UIHighlightMatchOrderEntry::IsShown(*order) && !OrderTexts::IsRepeated(*order, match))
            teamOrdersList[team]->GetOrCreateNextItem<UIHighlightMatchOrderEntry>()->Setup(order);
    }
}
