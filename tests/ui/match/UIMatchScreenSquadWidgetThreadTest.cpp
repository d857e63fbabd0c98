/*
 * Drags cards in the squad panel and compares the outcome with the footballers who are really on
 * the pitch. Changes are only collected at first. Confirming turns them into orders, which the
 * simulation carries out some frames later, and reverting drops them. Single tests pin down known
 * combinations of swaps, substitutions and formations. The last one makes random changes over many
 * sequences, with injuries and red cards in between, and demands that panel and pitch agree once
 * all orders are done.
 */
#include "ui/match/UIMatchScreenSquadWidget.h"

#include "platform/base/SeededRandom.h"
#include "platform/ui/Label.h"
#include "platform/ui/Toggle.h"
#include "tests/ui/match/MatchScreenFixture.h"
#include "ui/club/UISquadReserveListWidget.h"
#include "ui/framework/GridList.h"
#include "ui/match/UIMatchScreenHalftimeWidget.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"
#include "ui/match/UIQueuedOrderEntry.h"

#include <set>

namespace {

using MatchState = MatchManager::MatchState;

// Drags cards like a finger. Places 0 to 10 are the slots on the pitch, those from 100 on the bench.
class UIMatchScreenSquadWidgetThreadTest : public ShownMatchScreen {
protected:
    UISquadFootballerWidget& Card(int inPlace) {
        // Looked up anew on each call, because the bench list may change after a drag. A place
        // that doesn't exist throws.
        return inPlace < 100 ? *squad.pitchSquadEntries.at(static_cast<size_t>(inPlace))
                             : *squad.reservePlayerList->widgets.at(static_cast<size_t>(inPlace - 100));
    }
    // Tells who is shown at this place now. Keep the result in a variable if it is needed after a
    // drag.
    int Id(int inPlace) { return Card(inPlace).GetFootballer()->databaseId; }
    void Drag(int inFrom, int inTo) {
        using Type = UISquadFootballerWidget::InteractionType;
        UISquadFootballerWidget &from = Card(inFrom), &to = Card(inTo);
        // The target is known from the card that the pointer enters. The end of the drag is
        // reported to the card where it began, so the order of these three calls matters.
        from.OnInteract(0, Type::BeginDrag, from, false);
        to.OnInteract(0, Type::PointerEnter, to, false);
        from.OnInteract(0, Type::EndDrag, from, false);
    }
    std::string SubsLeft() { return squad.remainingSubsLabel.front()->Text(); }

    UIMatchScreenSquadWidget& squad = *screen->squadWidget;
    const UIMatchScreenNavigationWidget& bar = *screen->navigationWidget;
};

TEST_F(UIMatchScreenSquadWidgetThreadTest, ChangesWaitUntilTheyAreConfirmed) {
    Press(bar.squadButton);
    int leaving = Id(10), first = Id(100), second = Id(101), other = Id(9);
    Drag(100, 10);
    EXPECT_EQ(Id(10), first);
    EXPECT_EQ(SubsLeft(), "2");
    // The first drag may have changed the order of the bench, so the second footballer is searched
    // for by his ID.
    for (int i = 100; Id(10) != second; i++) // replacing a newcomer costs no further substitution
        if (Id(i) == second) Drag(i, 10);
    EXPECT_EQ(SubsLeft(), "2");
    Drag(9, 10);
    // Cards on the pitch trade places: whoever stood in slot 10 is now in slot 9.
    EXPECT_EQ(Id(9), second);
    // One press takes back both substitutions and the swap, and the count returns to 3.
    Press(bar.revertButton);
    EXPECT_EQ(Id(10), leaving);
    EXPECT_EQ(SubsLeft(), "3");
    EXPECT_EQ(screen->ActivePanel(), MatchScreen::Panel::Squad);

    // The swap is carried out before the substitution, and yet both footballers end up where they were put.
    Drag(100, 10);
    Drag(9, 10);
    Press(bar.confirmButton);
    EXPECT_EQ(screen->ActivePanel(), MatchScreen::Panel::Match);
    auto find = [&](int inId) {
        return Match().GetCurrentFrame()->GetFootballerOnPitch({0, static_cast<int16_t>(inId)});
    };
    // Confirming only gives the orders. The newcomer can't be found on the pitch until the
    // simulation has carried them out.
    while (!find(first))
        Frame();
    EXPECT_EQ(find(first)->playerData.formationPosition, 9);
    EXPECT_EQ(find(other)->playerData.formationPosition, 10);
    EXPECT_FALSE(find(leaving));
    Press(bar.squadButton);
    // The panel is filled afresh from the match and has to show the same places that were
    // confirmed.
    EXPECT_EQ(Id(9), first);
    EXPECT_EQ(Id(10), other);
    EXPECT_EQ(SubsLeft(), "2");
}

TEST_F(UIMatchScreenSquadWidgetThreadTest, ASwapThatANewFormationTakesBackIsForgotten) {
    Press(bar.squadButton);
    for (int slot = 1; slot < 10; slot++) {
        SCOPED_TRACE(slot);
        Drag(slot, 10);
        squad.OnSelectFormation(1);
        // The inner sets have no order, so 3 for 10 and 10 for 3 are the same pair. A swap and its
        // reversal in the queue would therefore be found as a duplicate.
        std::set<std::set<int>> swaps;
        for (auto& entry : squad.queuedOrdersList->GetObject().FindAllBelow<UIQueuedOrderEntry>()) {
            auto* swap = dynamic_cast<const SwapPlayersOrder*>(entry->Order().get());
            EXPECT_TRUE(!swap || swaps.insert({swap->targetDatabaseID, swap->newDatabaseID}).second);
        }
        // Makes sure that the loop above had swaps to look at.
        EXPECT_FALSE(swaps.empty());
        Press(bar.revertButton);
    }
}

TEST_F(UIMatchScreenSquadWidgetThreadTest, ATappedFootballerIsLetGoWhenTheFormationChanges) {
    Press(bar.squadButton);
    squad.swapToggle->SetValue(true);
    auto tap = [&](int inPlace) {
        Card(inPlace).OnInteract(0, UISquadFootballerWidget::InteractionType::PointerClick, Card(inPlace),
                                 false);
    };
    tap(5);
    squad.OnSelectFormation(1);
    int other = Id(6);
    // If slot 5 were still selected, this tap would swap the two. Instead it is the first tap of a
    // new pair, which the next one completes.
    tap(6);
    EXPECT_EQ(Id(6), other);
    tap(5);
    EXPECT_EQ(Id(5), other);
}

TEST_F(UIMatchScreenSquadWidgetThreadTest, AChangeThatCannotBeMadeCostsNothing) {
    auto order = std::make_shared<SubstitutionOrder>();
    order->targetDatabaseID = 10;
    order->newDatabaseID = 9; // he is on the pitch already
    Match().AddOrder(order);
    // A substitution is counted as soon as it is ordered, not when it is carried out. It has to be
    // given back when it fails.
    EXPECT_EQ(player->squadManager.GetSubsRemaining(), 2);
    while (!order->HasFailed(Match().GetCurrentTime()))
        Frame();
    EXPECT_EQ(player->squadManager.GetSubsRemaining(), 3);
}

TEST_F(UIMatchScreenSquadWidgetThreadTest, ATalkLiftsWhoWasSentOnElsewhere) {
    Press(bar.squadButton);
    auto order = std::make_shared<SubstitutionOrder>();
    order->targetDatabaseID = Id(10);
    order->newDatabaseID = Id(100);
    Press(bar.backButton);
    // Given to the match directly, after the panel was left, so the panel's own list of changes
    // knows nothing of it.
    Match().AddOrder(order);
    constexpr GeneralPosition attack[] = {GeneralPosition::Attack};
    auto lifted = squad.GetFootballerIDsOfPositionType(*Match().GetCurrentFrame(), attack);
    // The newcomer is found exactly once, though he hasn't been sent on through the panel.
    EXPECT_EQ(std::ranges::count(lifted, order->newDatabaseID, &Footballer::databaseId), 1);
}

// Sends a footballer off for certain; the game's own orders only make it likely.
class RedCardOrder : public AddMatchEventOrder {
public:
    int slot = 0;
    void Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) override {
        BaseStrategyOrder::Execute(ioTeamData, ioFrame);
        const FootballerController& footballer = ioFrame.footballers[teamID][slot];
        // A footballer who is already out of the match gets no further card. The slot is an index
        // into the team's list in the frame, not a place in the formation.
        if (!footballer.playerData.IsOutOfTheMatch()) ioFrame.RecordEvent(MatchEvent::RedCard, footballer);
    }
};

// Random changes, as by a player who tries everything, while footballers are hurt and sent off.
class RandomManagerThreadTest : public UIMatchScreenSquadWidgetThreadTest {
protected:
    struct Team {
        std::vector<int> eleven; // by slot
        int captain = -1, formation = -1;
        // Compares the eleven slot by slot, so two footballers who have traded places make a
        // difference.
        bool operator==(const Team&) const = default;
        friend void PrintTo(const Team& inTeam, std::ostream* ioStream) {
            for (int id : inTeam.eleven)
                *ioStream << id << ' ';
            *ioStream << "captain " << inTeam.captain << ", formation " << inTeam.formation;
        }
    };

    // Gives 0 to inEnd - 1, so Random(8) is 0 to 7. inEnd has to be at least 1.
    int Random(int inEnd) { return RandomUtility::GetRandomRange(0, inEnd - 1, mRandom); }

    Team GetShown() {
        Team team;
        for (int slot = 0; slot < 11; slot++)
            team.eleven.push_back(Id(slot));
        auto captain = squad.GetCaptain();
        team.captain = captain ? captain->databaseId : -1;
        team.formation = squad.GetFormation().id;
        return team;
    }
    Team GetPlaying() {
        FramePtr frame = Match().GetCurrentFrame();
        // A slot that nobody holds stays at -1. If two footballers claimed the same slot, another
        // would stay empty and the comparison would fail.
        Team team{.eleven = std::vector<int>(11, -1)};
        for (const FootballerController& each : frame->footballers[0])
            team.eleven.at(static_cast<size_t>(each.playerData.formationPosition)) =
                each.playerData.footballerDatabaseID;
        team.captain = frame->teamData[0]->GetFootballerFromTeamRole(TeamRole::Captain, *frame);
        team.formation = frame->teamData[0]->GetFormation().id;
        return team;
    }

    void Change() {
        // Half of the changes are drags on the pitch, a quarter come from the bench, and formation
        // and captain get an eighth each. Both ends of a drag may be the same slot, which is a
        // case worth trying too.
        switch (Random(8)) {
        case 0:
            return squad.OnSelectFormation(Random(2) ? 1 : -1);
        case 1:
            if (int id = Id(Random(11)); !IsSentOff(id)) squad.OnSelectCaptain(id);
            return;
        case 2:
        case 3:
            if (auto& bench = squad.reservePlayerList->widgets; !bench.empty())
                Drag(100 + Random(static_cast<int>(bench.size())), Random(11));
            return;
        default:
            return Drag(Random(11), Random(11));
        }
    }

    void HaveBadLuck() {
        auto give = [&](auto inOrder) {
            inOrder->SetTimeStamp(
                Fix::FromFloat(Match().GetCurrentTime() + 0.1f * static_cast<float>(Random(30))));
            Match().GetSimulationManager().AddOrder(inOrder, true);
        };
        if (Random(12) == 0) {
            auto card = std::make_shared<RedCardOrder>();
            card->slot = Random(11);
            give(card);
        }
        if (Random(4) == 0) {
            auto injury = std::make_shared<AddInjuryOrder>();
            injury->targetFootballerPosition = Random(11);
            injury->injuryType = PlayerData::Injury::Major;
            give(injury);
        }
    }

    bool IsInPlay() {
        MatchState state = Match().GetMatchState();
        return state == MatchState::FirstHalf || state == MatchState::SecondHalf;
    }
    void StartAnother() {
        EndMatch();
        StartMatch();
        // The screen has to be entered again to show the new match.
        screen->OnEnter();
    }
    void OpenPanel() {
        // During the break the way leads through the half-time widget. In states other than these
        // two nothing is opened, and the caller skips the sequence.
        if (Match().GetMatchState() == MatchState::HalfTime)
            screen->halfTimeWidget->OnReadyButton();
        else if (IsInPlay())
            screen->SetPanel(MatchScreen::Panel::Squad);
    }
    void LeavePanel() {
        bool isBreak = Match().GetMatchState() == MatchState::HalfTime;
        // During the break, the changes are either confirmed or taken over because the time is up.
        // Both ways have to lead to the same team.
        if (isBreak && Random(2))
            screen->halfTimeWidget->SetState(
                UIMatchScreenHalftimeWidget::State::HalfTimeAction); // no time left
        else
            squad.OnApplyChanges();
        if (!isBreak) return;
        screen->halfTimeWidget->OnReadyButton(); // the talk
        PlayUntil(MatchState::SecondHalf);
    }
    bool IsSentOff(int inId) {
        auto* each = Match().GetCurrentFrame()->GetFootballerOnPitch({0, static_cast<int16_t>(inId)});
        // Somebody who isn't found on the pitch doesn't count as sent off.
        return each && each->playerData.IsSentOff();
    }
    int CountSentOff() {
        FramePtr frame = Match().GetCurrentFrame();
        return frame->teamData[0]->GetAmountOfRedCards(*frame);
    }
    // Whether orders of the user are still to be carried out.
    bool HasOrders() {
        auto orders = Match().GetStrategyOrderController()->GetOrders();
        float now = Match().GetCurrentFrame()->timeStamp.ToFloat();
        return std::ranges::any_of(*orders, [&](const auto& order) {
            // An order without a time stamp is still waiting. One stamped later than the current
            // frame has been carried out, but can't be seen yet: with a stamp of 30.2 and a frame
            // at 29.8 it still counts as open.
            float done = order->GetExecutedTimeStamp();
            return order->teamID == 0 && order->GetOrderType() != OrderType::AddCardOrder &&
                   order->GetOrderType() != OrderType::AddInjuryOrder && (done == 0 || done > now);
        });
    }

    // The seed is fixed, so a failing sequence can be repeated.
    SeededRandom mRandom{11};
};

TEST_F(RandomManagerThreadTest, WhatThePanelShowsStandsOnThePitch) {
    const int sequences = std::getenv("LONG_RUNS") ? 1000 : 20;
    int compared = 0;
    for (int sequence = 0; sequence < sequences; sequence++) {
        SCOPED_TRACE(sequence);
        if (Match().GetMatchState() == MatchState::MatchFinished) StartAnother();
        for (int frames = Random(40); frames > 0 && IsInPlay(); frames--)
            Frame(0.5);
        HaveBadLuck();
        OpenPanel();
        if (screen->ActivePanel() != MatchScreen::Panel::Squad) continue;
        for (int changes = 1 + Random(6); changes > 0; changes--)
            Change();
        Team shown = GetShown();
        // Taken before the panel is left, to notice a red card that falls while the orders are
        // carried out.
        int sentOff = CountSentOff();
        LeavePanel();
        // Leaves orders open on purpose, so that the next sequence starts on top of them.
        if (Random(3) == 0) continue; // the next ones come before these are carried out
        // Orders may remain when the half ends, so the loop also stops there, and such a sequence
        // isn't compared.
        while (HasOrders() && IsInPlay())
            Frame(0.5);
        // A footballer who is sent off before his substitute comes on isn't replaced.
        if (HasOrders() || CountSentOff() != sentOff) continue;
        // Stops at the first difference, because later sequences build on the same team.
        ASSERT_EQ(GetPlaying(), shown);
        compared++;
    }
    // Several paths above skip the comparison. More than a quarter of the sequences have to reach
    // it, so at least 6 of 20, or the test would pass without having shown much.
    EXPECT_GT(compared, sequences / 4);
}

}
