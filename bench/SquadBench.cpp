/*
 * Times the opening of the squad screen and then a frame in which a card is dragged. The squad is
 * filled up to 40 footballers first, and the screen has to be open before the drag, because the
 * pointer's positions are taken from its cards.
 */
#include "bench/Bench.h"
#include "bench/CareerOnScreen.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "ui/club/SquadScreen.h"

namespace {

constexpr int32_t footballerCount = 40;

void FillSquad() {
    Team& team = BaseGameManager::GetTeam();
    // Works on a deep copy, so the team's own squad stays as it is until ParseResult receives the
    // finished one.
    auto squad = std::make_shared<SquadUserData>(DeepCopy(*team.data->squadUserData));
    for (int32_t id = 0; team.squadManager.GetFootballers().size() + squad->reserveFootballers.size() < 100;
         id++) {
        size_t size =
            squad->startingEleven.size() + squad->subFootballers.size() + squad->reserveFootballers.size();
        // Tested before each addition, so a squad that already has 40 or more gets nobody new.
        // With 25 footballers, 15 are added under the lowest free ids.
        if (size >= footballerCount) break;
        if (squad->ContainsFootballer(id)) continue;
        auto footballer = std::make_shared<FootballerUserData>();
        footballer->id = id;
        squad->reserveFootballers.push_back(footballer);
    }
    team.ParseResult(nullptr, squad);
}

}

// From the tap on the tab to the first frame, and a frame while a card is dragged over the others.
BENCH(squad) {
    CareerOnScreen game;
    FillSquad();
    game.Pass(60);
    Bench::Print("ui.fill_ms", Frames::FillMilliseconds(), "ms");

    Bench::Print("squad.open_ms",
                 Frames::BestMilliseconds(1,
                                          [&] {
                                              UIManager::instance->ChangeScreen<SquadScreen>(true);
                                              game.Frame();
                                          }),
                 "ms");
    game.Pass(60);
    const auto& cards = UIManager::instance->GetScreen<SquadScreen>()->startingElevenPlayers;
    auto touch = [&](InputEvent::Kind kind, size_t card) {
        InputEvent event{kind};
        event.position = Rectangle::Of(cards[card]->GetObject()).Position();
        game.ui->GetPointers().Handle(event);
    };
    // No PointerUp follows, so all later moves belong to one drag that begins on card 3.
    touch(InputEvent::Kind::PointerDown, 3);
    size_t next = 0;
    Bench::Print("squad.drag_frame_ms",
                 Frames::BestMilliseconds(60,
                                          [&] {
                                              // Goes to the next card in each frame and starts
                                              // over after the last, so the dragged card keeps
                                              // meeting another one.
                                              touch(InputEvent::Kind::PointerMove, next++ % cards.size());
                                              game.Frame();
                                          }),
                 "ms");
}
