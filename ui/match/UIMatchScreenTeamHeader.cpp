/*
 * Keeps one club's header in step with the time shown in a match. OnEnter binds it to a team and
 * forgets what was shown; it has to come before OnUpdateSimData, which needs mTeam and mTeamID.
 * Each update counts the events up to the given time, rebuilds the event list if the counts
 * differ, announces new orders and refreshes tactics and score. Style, formation and substitutions
 * are compared with remembered values, so their labels are written only on a change. Apart from
 * that, Step keeps the pause timer and the offline sign current.
 */
#include "ui/match/UIMatchScreenTeamHeader.h"

#include "club/Team.h"
#include "data/TimeFormat.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrderController.h"
#include "match/session/MatchManager.h"
#include "match/session/OrderTexts.h"
#include "match/simulation/SimulationManager.h"
#include "platform/ui/Rectangle.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIChatMessageEntry.h"
#include "ui/match/UIHalfTimeOptionEntry.h"
#include "ui/match/UIPostMatchEventEntry.h"

COMPONENT_TYPE(UIMatchScreenTeamHeader)

namespace {

// The position here is the index in mCounts. Goals must stay first, because the score is read from
// mCounts[0], and the number of kinds must match the size of mCounts. Minor injuries and
// recoveries get no line, but a change in their number still rebuilds the list.
constexpr MatchEvent counted[] = {MatchEvent::Goal,        MatchEvent::RedCard,
                                  MatchEvent::YellowCard,  MatchEvent::MajorInjury,
                                  MatchEvent::MinorInjury, MatchEvent::InjuryRecovery};

}

void UIMatchScreenTeamHeader::OnEnter(Team& inTeam) {
    GameUtility::SetActive(timerContainer, false);
    if (teamOrdersList) teamOrdersList->HideAllEntries();
    mTeam = inTeam;
    mTeamID = CurrentMatch::Get().GetTeamID(inTeam);
    teamData->Setup(inTeam);
    GameUtility::SetTextOptional(scoreLabel, "0");
    // No real count equals -1, so the first update sees a change even at kick-off: 0 events differ
    // from -1, and so do the counts of 0.
    mEventCount = mPlayStyleID = mFormationID = mSubs = -1;
    mCounts.fill(-1);
    // Orders from before don't appear again.
    if (teamOrdersList && CurrentMatch::IsActive()) TakeNewOrders();
    if (chatEntry)
        mOnChatMessage = CurrentMatch::Get().OnChatMessageEvent.Listen(
            [this](const ChatMessage& inMessage) { OnChatMessage(inMessage); });
}

// Compares addresses, so a copy of the same team doesn't match.
bool UIMatchScreenTeamHeader::IsFor(const Team& inTeam) const { return mTeam.Find() == &inTeam; }

void UIMatchScreenTeamHeader::OnUpdateSimData(const SimulatedMatch& inMatch, Fix inCurrentTime,
                                              bool inIsMatchEnd) {
    // UpdateCounts stands first in the condition because the score below needs fresh counts even
    // when no match is active.
    if (UpdateCounts(inMatch, inCurrentTime) && CurrentMatch::IsActive())
        ShowMatchEvents(inMatch, inCurrentTime, inIsMatchEnd);
    if (teamOrdersList && CurrentMatch::IsActive()) ShowNewOrders();
    ShowTactics();
    GameUtility::SetTextOptional(scoreLabel, std::to_string(mCounts[0]));
}

bool UIMatchScreenTeamHeader::UpdateCounts(const SimulatedMatch& inMatch, Fix inCurrentTime) {
    // The index after the last event that counts: with 9, events 0 to 8 have happened.
    int end = inMatch.FindEvent(inCurrentTime);
    if (std::exchange(mEventCount, end) == end) return false;
    // Counting starts from zero each time instead of adding the new events, so it also holds when
    // a replay goes back and the end falls from 12 to 9.
    std::array<int, std::size(counted)> counts{};
    for (int i = 0; i < end; i++) {
        const SimulationData& event = inMatch.events[i];
        if (event.team != mTeamID) continue;
        auto kind = std::ranges::find(counted, event.matchEvent);
        if (kind != std::end(counted)) counts[static_cast<size_t>(kind - counted)]++;
    }
    // Events of the other team or of other kinds move the end but not these counts, and then the
    // list needs no rebuilding.
    return std::exchange(mCounts, counts) != counts;
}

// Scorers and cards

void UIMatchScreenTeamHeader::ShowMatchEvents(const SimulatedMatch& inMatch, Fix inCurrentTime,
                                              bool inIsMatchEnd) {
    matchEventList->HideAllEntries();
    auto getEvents = [&](MatchEvent inEvent) {
        return inMatch.GetMatchEvents(mTeamID, inCurrentTime, inEvent);
    };
    Rectangle::LayOutAll(); // how much goes into a line depends on it
    // One line for each scorer, valid for this pass only, since the entries are hidden above and
    // handed out anew.
    std::map<int, UIPostMatchEventEntry*> lines;
    for (const SimulationData& goal : getEvents(MatchEvent::Goal))
        ShowGoal(inMatch, goal, lines);

    // Whoever was sent off is listed with the red card alone, so the red cards have to be gone
    // through before the yellow ones.
    std::set<int> sentOff;
    // An event whose footballer can't be found gets no line.
    auto show = [&](const SimulationData& inEvent) {
        if (auto footballer = CurrentMatch::FindFootballer(inEvent.footballer))
            matchEventList->GetOrCreateNextItem<UIPostMatchEventEntry>()->SetupForMatch(
                inEvent.matchEvent, footballer->GetLastName(),
                inMatch.GetTimeForUI(inEvent.timeStamp).ToFloat());
    };
    for (const SimulationData& card : getEvents(MatchEvent::RedCard)) {
        sentOff.insert(card.footballer.id);
        show(card);
    }
    // The height is taken at this point because only goals and red cards are in the list yet.
    // Further down, yellow cards and injuries would enlarge the area too.
    FitEventArea();
    for (const SimulationData& card : getEvents(MatchEvent::YellowCard))
        if (!sentOff.contains(card.footballer.id)) show(card);
    if (!inIsMatchEnd) return;
    for (const SimulationData& injury : getEvents(MatchEvent::MajorInjury))
        show(injury);
}

void UIMatchScreenTeamHeader::FitEventArea() {
    constexpr float threeLines = 116, fiveLines = 192;
    if (!eventArea) return;
    float height = Rectangle::Of(matchEventList->GetObject()).Wish(Axis::Vertical).preferred;
    // A list that wants 80 still gets 116, one that wants 150 gets just that, and one that wants
    // 300 is held at 192.
    eventArea->SetPreferredHeight(std::clamp(height, threeLines, fiveLines));
}

void UIMatchScreenTeamHeader::ShowGoal(const SimulatedMatch& inMatch, const SimulationData& inGoal,
                                       std::map<int, UIPostMatchEventEntry*>& ioLines) {
    auto scorer = CurrentMatch::FindFootballer(inGoal.footballer);
    if (!scorer) return;
    float minute = inMatch.GetTimeForUI(inGoal.timeStamp).ToFloat();
    // Team and id make one key: id 7 of team 1 gives 65543, apart from id 7 of team 0. The
    // scorer's own team is used, as it can differ from mTeamID. A first goal creates an empty
    // slot, and the reference lets the code below store the new line in it.
    UIPostMatchEventEntry*& line = ioLines[inGoal.footballer.team * 65536 + inGoal.footballer.id];
    auto getWidth = [](Object& inObject) { return Rectangle::Of(inObject).Wish(Axis::Horizontal).preferred; };
    // The list itself is only as wide as its lines.
    if (line && getWidth(line->GetObject()) <= Rectangle::Of(*matchEventList->GetObject().Parent()).Width()) {
        // The width is measured before this minute is added. Once a line has outgrown the list's
        // parent, the scorer's next goal opens a new line, which takes over the slot in ioLines
        // for the goals after it.
        line->SetupExtraGoal(minute);
    } else {
        line = matchEventList->GetOrCreateNextItem<UIPostMatchEventEntry>();
        line->SetupForMatch(MatchEvent::Goal, scorer->GetLastName(), minute);
    }
    // A goal that counts for this team but was scored by a footballer of the other one is an own
    // goal.
    line->SetAffixes(inGoal.footballer.team != mTeamID, inGoal.isEventDuringPenalty);
}

// Orders and tactics

std::vector<UIMatchScreenTeamHeader::OrderPtr> UIMatchScreenTeamHeader::TakeNewOrders() {
    // Slightly more than the time from an order to its execution: the first orders of the second half are
    // looked for in the very moment in which they are given, and then not again before its kick-off.
    constexpr float minutesBeforeDue = 1.51f;
    // A call has a lasting effect even if its result is dropped, as in OnEnter: it marks orders in
    // mTriggeredOrders and moves mOrdersTime.
    std::vector<OrderPtr> result;
    const StrategyOrderController* controller = CurrentMatch::Get().GetStrategyOrderController();
    if (!controller) return result;
    float now = CurrentMatch::Get().GetCurrentTime();
    const auto& frames = CurrentMatch::GetSimulated().frames;
    // Tactics with which a team starts aren't announced.
    Fix kickOff = frames.IsEmpty() ? 0 : frames.Last().data->halfTimeStamps.firstHalfStart;
    const MatchHighlightSaveData& match = CurrentMatch::Get().GetSimulationManager().GetSaveData();
    // If the user goes back in a replay, orders are announced again. Less than a minute back is only the
    // replay of a goal.
    float spared = std::exchange(mOrdersTime, now) > now + 1 ? 0.0f : 1.0f;
    // Tells which orders lie ahead again after a step back. From minute 30 to 20 nothing is
    // spared, so an order due at 22 is ahead, as 20.49 is more than 20. From 29.99 to 29.5 one
    // minute is spared, and an order due at 31.5 stays announced, as 29.99 is less than 30.5.
    auto isAhead = [&](const OrderPtr& order) {
        return order && order->GetTimeStamp().ToFloat() - minutesBeforeDue > now + spared;
    };
    // What is forgotten here can be announced a second time when its moment comes; an entry that
    // still shows such an order is hidden.
    std::erase_if(mTriggeredOrders, isAhead);
    for (auto& entry : mOrderEntries)
        if (isAhead(entry->Order())) entry->GetObject().SetActive(false);
    auto orders = controller->GetOrders();
    for (const OrderPtr& order : *orders) {
        float due = order->GetTimeStamp().ToFloat();
        // An order due at minute 46 counts as given once the clock has passed 44.49.
        bool isGiven = due - minutesBeforeDue < now;
        // In a match that goes on after a restart most orders are already done.
        bool isOver = due + 1 < now && order->GetExecutionTime01(now) >= 1;
        // The order of these conditions matters. The insertion must come after the checks of team,
        // time and kind, or an order would be marked before its moment. It comes before the last
        // three, so an order that fails one of those is marked as well and isn't tested again at
        // each update.
        if (order->teamID == mTeamID && isGiven && UIHighlightMatchOrderEntry::IsShown(*order) &&
            mTriggeredOrders.insert(order).second && order->GetTimeStamp() > kickOff && !isOver &&
            !OrderTexts::IsRepeated(*order, match))
            result.push_back(order);
    }
    return result;
}

void UIMatchScreenTeamHeader::ShowNewOrders() {
    for (OrderPtr& order : TakeNewOrders()) {
        // Of the opponent's orders the newest is enough.
        if (!mTeam->isPlayerTeam) teamOrdersList->HideAllEntries();
        // The entry is chosen while the order is still held here; only then is the pointer moved
        // into it.
        if (auto* entry = GetOrderEntry(*order)) entry->Setup(std::move(order), !mTeam->isPlayerTeam);
    }
}

UIMatchScreenTeamOrderEntry* UIMatchScreenTeamHeader::GetOrderEntry(const BaseStrategyOrder& inEntry) {
    // A newer order takes the place of an older one of the same kind.
    auto isReplaced = [&](const BaseStrategyOrder& inShown) {
        // Equal types are also what makes the static casts below valid.
        if (inShown.GetOrderType() != inEntry.GetOrderType()) return false;
        if (auto* strategy = dynamic_cast<const StrategyChangeOrder*>(&inEntry))
            return static_cast<const StrategyChangeOrder&>(inShown).teamStrategy == strategy->teamStrategy;
        // Mentality and style both have isFormation false, so either replaces the other, while a
        // formation replaces only a formation. Kinds not handled here, such as substitutions,
        // replace nothing and can stand side by side.
        if (auto* tactics = dynamic_cast<const TacticsChangeOrder*>(&inEntry))
            return static_cast<const TacticsChangeOrder&>(inShown).isFormation == tactics->isFormation;
        return false;
    };
    // Replaced entries are hidden first, so that the search below can hand them out again. A new
    // entry is asked for only when all known ones are in use.
    for (auto& entry : mOrderEntries)
        if (entry->GetObject().IsActive() && isReplaced(*entry->Order())) entry->GetObject().SetActive(false);
    // The whole header is hidden while the user gives another order. Its entries stay in use meanwhile.
    for (auto& entry : mOrderEntries)
        if (!entry->GetObject().IsActive()) return entry.Find();
    auto* entry = teamOrdersList->GetOrCreateNextItem<UIMatchScreenTeamOrderEntry>();
    if (entry) mOrderEntries.emplace_back(*entry);
    return entry;
}

void UIMatchScreenTeamHeader::ShowTactics() {
    auto data = CurrentMatch::Get().GetLatestTeamData(*mTeam);
    if (!data) return;
    // The exchange stores the new id and yields the old one, so the text is set once per change.
    // Without a label the id isn't touched at all.
    if (playstyleName && std::exchange(mPlayStyleID, data->GetPlayStyle().id) != data->GetPlayStyle().id)
        playstyleName->SetText(Localisation::Localise(data->GetPlayStyle().nameID));
    if (formationLabel && std::exchange(mFormationID, data->GetFormation().id) != data->GetFormation().id)
        formationLabel->SetText(data->GetFormation().name);
    ShowHalfTimeTactic();
    // Without a label the old value is compared with itself, so the missing label below is never
    // reached.
    int32_t subs = subsRemainingLabel ? mTeam->squadManager.GetSubsRemaining() : mSubs;
    if (std::exchange(mSubs, subs) != subs) subsRemainingLabel->SetText(GetSubsText(subs));
}

// In the first half the talk before the match, in the second the one of the break.
void UIMatchScreenTeamHeader::ShowHalfTimeTactic() {
    if (halfTimeOptionEntry.empty()) return;
    const MatchManager& match = CurrentMatch::Get();
    int32_t talk = -1;
    // In the first half this picks orders with isFirstHalfPick set, in the second those without
    // it. If several match, the last one in the list counts; -1 means that there was no talk, and
    // the entries are hidden.
    for (const auto& order : match.GetStrategyOrderController()->GetAllOrders<HalfTimeTacticOrder>())
        if (order->teamID == mTeamID && order->isFirstHalfPick != match.IsSecondHalf()) talk = order->id;
    GameUtility::SetActive(halfTimeOptionEntry, talk >= 0);
    if (talk >= 0)
        GameUtility::ForEach(halfTimeOptionEntry, [&](UIHalfTimeOptionEntry& entry) { entry.Setup(talk); });
}

std::string UIMatchScreenTeamHeader::GetSubsText(int32_t inSubsRemaining) {
    constexpr int32_t noSubsText = 10001522, oneSubText = 10001523, subsText = 10001524;
    // None and one have texts of their own; 3 takes the general text with 3 as its value.
    return Localisation::Localise(inSubsRemaining == 0   ? noSubsText
                                  : inSubsRemaining == 1 ? oneSubText
                                                         : subsText,
                                  {.intValue1 = inSubsRemaining});
}

// The manager

void UIMatchScreenTeamHeader::Step() { UpdatePauseTimer(); }

const Gradient& UIMatchScreenTeamHeader::GetTimerColor(float inSeconds) const {
    constexpr float criticalSeconds = 10;
    // Exactly 10 seconds left is already critical.
    return inSeconds > criticalSeconds ? timerNormalColor : timerCriticalColor;
}

void UIMatchScreenTeamHeader::UpdatePauseTimer() {
    // Until OnEnter has run there is no team to ask about.
    if (!mTeam || !CurrentMatch::IsActive() || !CurrentMatch::Get().IsShowingLiveStatus())
        return GameUtility::SetActive(offlineContainer, false);
    MatchManager& match = CurrentMatch::Get();
    // The user's own state is kept with the viewer, the other manager's has to be asked for
    // separately.
    UserMatchState state = mTeam->isPlayerTeam ? match.viewer.matchState : match.GetOpponentMatchState();
    GameUtility::SetActive(timerContainer, state == UserMatchState::InMenus);
    if (state == UserMatchState::InMenus) {
        float seconds = match.GetPlayerPauseTimer(mTeamID);
        GameUtility::SetTextOptional(timerLabel, GameUtility::FormatTimeInSeconds(seconds));
        GameUtility::SetGradient(sliderGradient, GetTimerColor(seconds));
        GameUtility::SetSliderShareOptional(timerSlider, match.GetPlayerPauseTimer01(mTeamID));
    }
    GameUtility::SetActive(offlineContainer,
                           match.GetConnectionStatus(mTeamID) == PlayerConnectionStatus::Disconnected);
}

void UIMatchScreenTeamHeader::OnChatMessage(const ChatMessage& inChatMessage) {
    // chatEntry is used without a check because OnEnter listens only if there is one. A direct
    // call needs it too.
    if (inChatMessage.teamID == mTeamID && CurrentMatch::IsChatShown(inChatMessage))
        chatEntry->Setup(inChatMessage.messageID);
}
