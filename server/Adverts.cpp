/*
 * Keeps one watched advert ready to be spent: Count sets it and raises the counters of the
 * player's statistics that exist.
 */
#include "server/Adverts.h"

#include "club/PlayerUserData.h"
#include "server/Career.h"

RECORD_TYPE(ViewedAdvertsUserData)

void Adverts::Count(Career& ioCareer) {
    ioCareer.Change<ViewedAdvertsUserData>()->unused = 1; // at most one: adverts can't be saved up
    auto player = ioCareer.Change<PlayerUserData>();
    for (auto& stats : {player->currentSeasonStats, player->allTimeStats, player->weeklyObjectiveStats,
                        player->dailyObjectiveStats, player->monthlySeasonStats})
        if (stats) stats->adsWatched++;
}

bool Adverts::Use(Career& ioCareer) {
    // Swaps in 0 while reading, so a second Use fails until the next Count.
    return std::exchange(ioCareer.Change<ViewedAdvertsUserData>()->unused, 0) > 0;
}
