#pragma once
// One match that always comes out the same: on every machine, in every build, however it is played. Its clubs
// and tactics are in FixedMatch.json, so that new content doesn't change it.

#include "match/engine/HighlightFrameData.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/Files.h"
#include "platform/base/RecordJson.h"

namespace FixedMatch {

inline std::shared_ptr<MatchInputs> ReadInputs() {
    auto text = Files::Read("tests/match/FixedMatch.json").value();
    return FromJsonText<MatchInputs>({reinterpret_cast<const char*>(text.data()), text.size()},
                                     JsonForm::Stored);
}

template <class Order> std::shared_ptr<Order> MakeOrder(int inTeam, Fix inTime) {
    auto order = std::make_shared<Order>();
    order->teamID = inTeam;
    order->SetTimeStamp(inTime);
    return order;
}

// Three footballers are shown a card for each of their next fouls, until one is sent off. Three others are
// replaced, one of them in the break, and one at a set piece, which another footballer then takes.
inline std::vector<std::shared_ptr<BaseStrategyOrder>> MakeOrders() {
    std::vector<std::shared_ptr<BaseStrategyOrder>> orders;
    for (int i = 0; i < 9; i++) {
        auto card = MakeOrder<AddCardOrder>(1, 2);
        card->targetFootballerPosition = 3 + i % 3;
        orders.push_back(card);
    }
    // Several attempts, as not every one leads to an injury.
    for (Fix time : {Fix(21.5), Fix(23.5), Fix(25.5), Fix(27.5)}) {
        auto injury = MakeOrder<AddInjuryOrder>(0, time);
        injury->targetFootballerPosition = 7;
        injury->injuryType = PlayerData::Injury::Minor;
        orders.push_back(injury);
    }

    auto mentality = MakeOrder<TacticsChangeOrder>(0, 30.25);
    mentality->id = 1;
    orders.push_back(mentality);
    auto substitute = [&](int inTeam, Fix inTime, int inLeaving, int inComing) {
        auto order = MakeOrder<SubstitutionOrder>(inTeam, inTime);
        order->targetDatabaseID = inLeaving;
        order->newDatabaseID = inComing;
        orders.push_back(order);
    };
    substitute(0, 35, 8, 19);
    substitute(1, 44.5, 107, 118);
    auto talk = MakeOrder<HalfTimeTacticOrder>(0, 48);
    talk->id = 1;
    orders.push_back(talk);
    auto strategy = MakeOrder<StrategyChangeOrder>(1, 55);
    strategy->teamStrategy = TeamStrategy::DefensiveLine;
    strategy->strategyOption = 2;
    orders.push_back(strategy);
    substitute(1, 58, 108, 121);
    auto defence = MakeOrder<TacticsChangeOrder>(1, 65.5);
    defence->id = 4;
    orders.push_back(defence);
    return orders;
}

inline bool IsOver(const SimulatedMatch& inMatch) {
    return !inMatch.frames.IsEmpty() &&
           inMatch.frames.Last().data->halfTimeStamps.secondHalfEnd != Fix::MaxValue;
}

// The simulation is always five minutes ahead of the clock.
inline void MoveClock(SimulationManager& ioManager) {
    Fix newest = SimulatedMatch::GetTimeStamp(ioManager.GetMatch().frames.Size());
    ioManager.SetCurrentTime(FixMath::Max(0, newest - 4.9).ToFloat());
    ioManager.Calculate();
}

enum class Way { InOneGo, Rewound };

using See = std::function<void(const HighlightFrameData&)>;

// Rewound: all orders except the cards arrive late, as in a real match. InOneGo: `inSee` gets each frame
// once.
inline SimulatedMatch Play(Way inWay, std::shared_ptr<const MatchInputs> inInputs = ReadInputs(),
                           const See& inSee = {}) {
    SimulationManager manager(std::make_shared<MatchHighlightSaveData>(std::move(inInputs)));
    auto orders = MakeOrders();
    auto isDue = [&](const BaseStrategyOrder& inOrder) {
        return inWay == Way::InOneGo || inOrder.GetOrderType() == OrderType::AddCardOrder ||
               inOrder.GetTimeStamp().ToFloat() < manager.GetCurrentTime() + 1.5f;
    };
    int seen = 0;
    for (size_t added = 0; !IsOver(manager.GetMatch()); MoveClock(manager)) {
        for (; added < orders.size() && isDue(*orders[added]); added++)
            manager.AddOrder(orders[added], true);
        for (; inSee && seen < manager.GetMatch().frames.Size(); seen++)
            inSee(*manager.GetMatch().frames[seen].data);
    }
    return manager.GetMatch();
}

// Hash of the frames that are kept for good, each of which depends on all before it, and of the events, up to
// the final whistle.
inline uint32_t GetHash(const SimulatedMatch& inMatch) {
    uint32_t hash = 2166136261;
    auto add = [&](auto... inValues) {
        for (int64_t value : {static_cast<int64_t>(inValues)...})
            for (int shift = 0; shift < 64; shift += 8)
                hash = (hash ^ (value >> shift & 255)) * 16777619;
    };
    Fix end = inMatch.frames.Last().data->halfTimeStamps.secondHalfEnd;
    for (int i = 0; i < inMatch.frames.Size() && SimulatedMatch::GetTimeStamp(i) <= end; i += 300) {
        const HighlightFrameData& frame = *inMatch.frames[i].data;
        const BallController& ball = frame.ballController;
        add(frame.randomSampleAmount, frame.playState->playType, ball.position.x.Raw(), ball.position.y.Raw(),
            ball.height.Raw());
        for (const auto& team : frame.footballers)
            for (const FootballerController& controller : team)
                add(controller.position.x.Raw(), controller.position.y.Raw(),
                    controller.playerData.form.Raw());
    }
    for (int i = 0; i < inMatch.events.Size() && inMatch.events[i].timeStamp <= end; i++) {
        const SimulationData& event = inMatch.events[i];
        add(event.matchEvent, event.footballer.team, event.footballer.id, event.timeStamp.Raw(),
            event.intentSuccess);
    }
    return hash;
}

}
