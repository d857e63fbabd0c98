// What is said for the values that describe a footballer.

#include "club/FootballerStats.h"
#include "club/FootballerTypes.h"
#include "data/Localisation.h"
#include "platform/base/EnumUtility.h"

namespace {

using enum FootballerPosition;
using Stat = FootballerStats::Stat;
using TopLevelStat = FootballerStats::TopLevelStat;
using GoalkeeperStat = FootballerStats::GoalkeeperTopLevelStat;

// Like the tables below, this one is registered while the program's globals are initialised: the
// bool is there to make the call run, and nothing here reads it. Initialisers of globals in other
// source files can't count on the texts being set yet, as the order between files isn't fixed.
// Each value is paired with its ID by name, so the entries can be reordered. The general Defender
// and Midfielder have texts of their own beside the exact positions.
[[maybe_unused]] const bool positions =
    GameUtility::SetAttributes<FootballerPosition, LocalisationIDAttribute>({
        {GoalKeeper, {"VAV_F_Frontend_10004000"}},
        {DefenderCentre, {"VAV_F_Frontend_10004001"}},
        {DefenderRight, {"VAV_F_Frontend_10004002"}},
        {DefenderLeft, {"VAV_F_Frontend_10004003"}},
        {DefensiveMidfielder, {"VAV_F_Frontend_10004004"}},
        {MidfielderCentre, {"VAV_F_Frontend_10004005"}},
        {MidfielderRight, {"VAV_F_Frontend_10004006"}},
        {MidfielderLeft, {"VAV_F_Frontend_10004007"}},
        {AttackingMidfielderCentre, {"VAV_F_Frontend_10004008"}},
        {AttackingMidfielderRight, {"VAV_F_Frontend_10004009"}},
        {AttackingMidfielderLeft, {"VAV_F_Frontend_10004010"}},
        {Striker, {"VAV_F_Frontend_10004011"}},
        {Defender, {"VAV_F_Frontend_10004012"}},
        {Midfielder, {"VAV_F_Frontend_10004013"}},
    });

// Every rarity but Count has a text. A new rarity needs its own line here, as no ID is computed
// from the enum's value.
[[maybe_unused]] const bool rarities = GameUtility::SetAttributes<Rarity, LocalisationIDAttribute>({
    {Rarity::Common, {"VAV_F_Frontend_10004020"}},
    {Rarity::Good, {"VAV_F_Frontend_10004021"}},
    {Rarity::Great, {"VAV_F_Frontend_10004022"}},
    {Rarity::Rare, {"VAV_F_Frontend_10004023"}},
    {Rarity::Epic, {"VAV_F_Frontend_10004024"}},
    {Rarity::Legendary, {"VAV_F_Frontend_10004025"}},
    {Rarity::Star_1, {"VAV_F_Frontend_10004026"}},
    {Rarity::Star_2, {"VAV_F_Frontend_10004027"}},
    {Rarity::Star_3, {"VAV_F_Frontend_10004028"}},
    {Rarity::Superstar_1, {"VAV_F_Frontend_10004029"}},
    {Rarity::Superstar_2, {"VAV_F_Frontend_10004030"}},
    {Rarity::Superstar_3, {"VAV_F_Frontend_10004031"}},
    {Rarity::Legend, {"VAV_F_Frontend_10004032"}},
    {Rarity::LegendBasic, {"VAV_F_Frontend_10004033"}},
});

// All nine stats have an ID; None and Count have none. The next table uses six of these IDs again,
// so a changed text shows up for both enums.
[[maybe_unused]] const bool stats = GameUtility::SetAttributes<Stat, LocalisationIDAttribute>({
    {Stat::Overall, {"VAV_F_Frontend_10004130"}},
    {Stat::Passing, {"VAV_F_Frontend_10004131"}},
    {Stat::Shooting, {"VAV_F_Frontend_10004132"}},
    {Stat::Crossing, {"VAV_F_Frontend_10004133"}},
    {Stat::Tackling, {"VAV_F_Frontend_10004134"}},
    {Stat::Dribbling, {"VAV_F_Frontend_10004135"}},
    {Stat::Positioning, {"VAV_F_Frontend_10004136"}},
    {Stat::Fitness, {"VAV_F_Frontend_10004137"}},
    {Stat::Consistency, {"VAV_F_Frontend_10004138"}},
});

// The first ID is that of the Stat with the same name: Passing has VAV_F_Frontend_10004131 in both
// tables. Crossing, Shooting and Tackling carry a second ID, and the order inside the braces
// matters because the values are passed on by place.
[[maybe_unused]] const bool topLevelStats =
    GameUtility::SetAttributes<TopLevelStat, LocalisationIDAttribute>({
        {TopLevelStat::Passing, {"VAV_F_Frontend_10004131"}},
        {TopLevelStat::Crossing, {"VAV_F_Frontend_10004133", "VAV_F_Frontend_10004140"}},
        {TopLevelStat::Dribbling, {"VAV_F_Frontend_10004135"}},
        {TopLevelStat::Shooting, {"VAV_F_Frontend_10004132", "VAV_F_Frontend_10004144"}},
        {TopLevelStat::Tackling, {"VAV_F_Frontend_10004134", "VAV_F_Frontend_10004145"}},
        {TopLevelStat::Positioning, {"VAV_F_Frontend_10004136"}},
    });

// Only Positioning shares its first ID with the outfield stats; the other five first IDs appear in
// no other table here. Speed and Kicking have no second ID.
[[maybe_unused]] const bool goalkeeperStats =
    GameUtility::SetAttributes<GoalkeeperStat, LocalisationIDAttribute>({
        {GoalkeeperStat::Handling, {"VAV_F_Frontend_10005303", "VAV_F_Frontend_10004142"}},
        {GoalkeeperStat::Positioning, {"VAV_F_Frontend_10004136", "VAV_F_Frontend_10004141"}},
        {GoalkeeperStat::Agility, {"VAV_F_Frontend_10005304", "VAV_F_Frontend_10004143"}},
        {GoalkeeperStat::Speed, {"VAV_F_Frontend_10005305"}},
        {GoalkeeperStat::Penalties, {"VAV_F_Frontend_10004121", "VAV_F_Frontend_10004146"}},
        {GoalkeeperStat::Kicking, {"VAV_F_Frontend_10005306"}},
    });

}
