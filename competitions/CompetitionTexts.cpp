// Texts for the zones of a table.

#include "competitions/LeaguesDatabase.h"
#include "data/Localisation.h"
#include "platform/base/EnumUtility.h"

namespace {

using Zone = LeaguesDatabase::PointZone;

// Ties each zone of a league table to the id of its text while static objects are initialised; the
// flag exists only to make the call run then.
[[maybe_unused]] const bool zones = GameUtility::SetAttributes<Zone, LocalisationIDAttribute>({
    {Zone::None, {"VAV_F_Frontend_10004040"}},
    {Zone::Relegation, {"VAV_F_Frontend_10004041"}},
    {Zone::Playoffs, {"VAV_F_Frontend_10004042"}},
    {Zone::Promotion, {"VAV_F_Frontend_10004043"}},
    {Zone::Champion, {"VAV_F_Frontend_10004044"}},
});

}
