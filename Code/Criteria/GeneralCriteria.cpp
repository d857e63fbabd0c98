// Names that need no career: time, chance and fixed values.

#include "Code/Criteria/CriteriaTable.h"
#include "backend/TimeManager.h"
#include "competitions/LeaguesDatabase.h"
#include "data/DesignConstants.h"
#include "platform/base/ExtensionMethodsUtility.h"

namespace {

using Zone = LeaguesDatabase::PointZone;

// The Weather root below always yields Sunny. It has to be a named enumeration because
// CriteriaValue accepts no other kind of enumeration. Weather has no literal form, so in a running
// game Weather == 'Sunny' throws when 'Sunny' is converted, and CriteriaManager::Evaluate answers
// false. In a text the value appears by its name; compared by size, it counts as its number.
ENUM(Weater, Rainy, Snowy, Sunny)

const CriteriaRoots roots({
    {Criteria::CurrentDateTimeUTC, [] { return TimeManager::UTCNow().UnixMilliseconds(); }},
    {Criteria::DayOfWeek, [] { return Number(TimeManager::UTCNow().Weekday()); }},
    {Criteria::HourOfDay, [] { return TimeManager::UTCNow().Hour(); }},

    {Criteria::RandomRoll01, [] { return RandomUtility::GetRandom01(); }},
    {Criteria::RandomEmergingMarket,
     [] { return ExtensionMethodsUtility::GetRandomElement(DesignData::emergingMarkets); }},

    {Criteria::Promotion, [] { return Zone::Promotion; }},
    {Criteria::Champion, [] { return Zone::Champion; }},
    {Criteria::Relegation, [] { return Zone::Relegation; }},
    {Criteria::SeasonResultNone, [] { return Zone::None; }},
    {Criteria::Weather, [] { return Weater::Sunny; }},
    {Criteria::WentToPhysio, [] { return true; }},
    {Criteria::NewPlayerTimerActive, [] { return false; }},
    {Criteria::LoginCountModulo, [] { return 0; }},
    {Criteria::PreviousMatch, [] { return nullptr; }},
    {Criteria::PreviousLeague, [] { return nullptr; }},
});

}
