#pragma once

#include "club/PlayerUserData.h"

// What a club has done over the years, and the badges that it has earned for that.
struct Achievements {
    PlayerStats stats;
    int32_t ageInDays = 0;
    int32_t stadiumLikes = 0;

    std::vector<bool> GetEarned() const; // by badge
    int32_t CountEarned() const;
};

// A bot's matches aren't played, so its figures are made up. Every device makes up the same ones.
PlayerStats GetBotStats(std::string_view inPlayfabID, bool inIsSuperLeagueBot, PlayerStats inStats = {});
int32_t GetBotLikes(std::string_view inPlayfabID, bool inIsSuperLeagueBot); // of its stadium
int32_t GetBotFans(std::string_view inPlayfabID, int32_t inSeats);
