/*
 * Fills one row of the match statistics from the current match. OnEnter sets what stays fixed, the
 * header and the club colours, and UpdateData then fetches both clubs' values and can be called
 * again whenever the figures change. GetShown corrects a raw value, GetStatString turns it into
 * text, and IsSuccess decides how the bars are scaled.
 */
#include "ui/match/UIStatsRowEntry.h"

#include "club/Team.h"
#include "data/NumberFormat.h"
#include "match/session/MatchManager.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIStatsRowEntry)

namespace {

[[maybe_unused]] const bool named = GameUtility::SetAttributes<MatchStat, LocalisationIDAttribute>({
    {MatchStat::Possession, {"VAV_F_Frontend_10004080"}},
    {MatchStat::TotalShots, {"VAV_F_Frontend_10004081"}},
    {MatchStat::OnTarget, {"VAV_F_Frontend_10004082"}},
    {MatchStat::OffTarget, {"VAV_F_Frontend_10004083"}},
    {MatchStat::PassingSuccess, {"VAV_F_Frontend_10004084"}},
    {MatchStat::ClearCutChances, {"VAV_F_Frontend_10004085"}},
    {MatchStat::Corners, {"VAV_F_Frontend_10004086"}},
    {MatchStat::Offsides, {"VAV_F_Frontend_10004087"}},
    {MatchStat::TackleSuccess, {"VAV_F_Frontend_10004088"}},
    {MatchStat::Saves, {"VAV_F_Frontend_10004089"}},
    {MatchStat::YellowCards, {"VAV_F_Frontend_10004090"}},
    {MatchStat::RedCards, {"VAV_F_Frontend_10004091"}},
    {MatchStat::Goals, {"VAV_F_Frontend_10004092"}},
    {MatchStat::ShotAccuracy, {"VAV_F_Frontend_10004093"}},
    {MatchStat::Tackles, {"VAV_F_Frontend_10004094"}},
    {MatchStat::Passes, {"VAV_F_Frontend_10004095"}},
});

}

void UIStatsRowEntry::OnEnter() {
    GameUtility::SetTextOptional(statHeader, Localisation::Localise(stat));
    GameUtility::SetColor(teamAColourBackings, CurrentMatch::Get().GetTeamByID(0).GetTeamColor(false));
    GameUtility::SetColor(teamBColourBackings, CurrentMatch::Get().GetTeamByID(1).GetTeamColor(false));
    UpdateData();
}

void UIStatsRowEntry::UpdateData() {
    const MatchStatistics& statistics = CurrentMatch::Get().GetStatistics();
    auto get = [&](int team) {
        return GetShown(statistics.GetStat(team, stat), stat, statistics.GetStat(team, Stat::Tackles));
    };
    float values[] = {get(0), get(1)};
    // A success rate fills its own bar, so 0.8 gives 0.8 whatever the other club has. Counts share
    // one total: 6 and 2 corners make a sum of 8 and bars of 0.75 and 0.25.
    float sum = IsSuccess(stat) ? 1 : values[0] + values[1];
    // Before the first touch both have all of it.
    if (stat == MatchStat::Possession && sum == 2) sum = 1, values[0] = values[1] = 0.5f;
    for (size_t i = 0; i < std::size(values); i++) {
        if (i < statValue.size()) GameUtility::SetTextOptional(statValue[i], GetStatString(values[i], stat));
        // With a count of 0 on both sides there is nothing to divide by, and both bars stay empty.
        if (i < statSlider.size())
            GameUtility::SetSliderOptional(statSlider[i], sum > 0 ? values[i] / sum : 0);
    }
}

bool UIStatsRowEntry::IsSuccess(Stat inStat) {
    return inStat == Stat::PassingSuccess || inStat == Stat::TackleSuccess || inStat == Stat::ShotAccuracy;
}

float UIStatsRowEntry::GetShown(float inValue, Stat inStat, float inTackles) {
    return inStat == Stat::TackleSuccess && inTackles == 0 ? 0 : inValue;
}

std::string UIStatsRowEntry::GetStatString(float inValue, Stat inStat) {
    // Possession is written as a percentage too, but it isn't in IsSuccess because its bars split
    // one total.
    bool isShare = inStat == Stat::Possession || IsSuccess(inStat);
    return isShare ? GameUtility::FormatPercent(inValue) : fmt::format("{:.0f}", inValue);
}
