#include "server/Sponsors.h"

#include "competitions/LeagueUserData.h"
#include "economy/SponsorUserData.h"
#include "platform/base/EngineRandom.h"
#include "server/Career.h"

namespace {

constexpr TimeSpan timeBetweenOffers = TimeSpan::Days(1);

using Entry = SponsorDatabaseEntry;

}

void Sponsors::DrawOptions(SponsorUserData& outSponsors, Career& ioCareer) {
    const auto& league = ioCareer.Get<LeagueUserData>()->careerLeagueData;
    std::vector<const Entry*> available;
    for (const Entry& entry : ioCareer.rules.databases.sponsorDatabase->sponsors)
        if (std::ranges::find(entry.leaguesAvailable, league ? league->leagueID : 0) !=
            entry.leaguesAvailable.end())
            available.push_back(&entry);

    std::vector<std::pair<const Entry*, const Entry*>> pairs;
    for (const Entry* first : available)
        for (const Entry* second : available)
            if (first->upfrontFee > second->upfrontFee && first->bonusFee < second->bonusFee)
                pairs.emplace_back(first, second);
    auto& drawn = pairs.at(static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(pairs.size()))));
    outSponsors.options = {drawn.first->ID, drawn.second->ID};
    outSponsors.optionsRefreshAvailable = (ioCareer.now + timeBetweenOffers).ticks;
}
