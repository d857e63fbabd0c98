/*
 * Builds the localised names of stands and levels. The tables below tie a text to each direction
 * and opinion before Localise is asked for one.
 */
#include "ui/stadium/StadiumTexts.h"

#include "club/Person.h"
#include "data/Localisation.h"
#include "platform/base/EnumUtility.h"

namespace {

constexpr int32_t levelText = 10040000, standText = 10001558;

using enum Direction;
// The constant itself is never read. It exists so that SetAttributes runs while the program's
// statics are initialised.
[[maybe_unused]] const bool directions = GameUtility::SetAttributes<Direction, LocalisationIDAttribute>({
    {North, {"VAV_F_Frontend_10004070"}},
    {South, {"VAV_F_Frontend_10004071"}},
    {East, {"VAV_F_Frontend_10004072"}},
    {West, {"VAV_F_Frontend_10004073"}},
    {NorthEast, {"VAV_F_Frontend_10004074"}},
    {NorthWest, {"VAV_F_Frontend_10004075"}},
    {SouthEast, {"VAV_F_Frontend_10004076"}},
    {SouthWest, {"VAV_F_Frontend_10004077"}},
    {None, {"VAV_F_Frontend_10004078"}},
});
using enum Person::Opinion;
[[maybe_unused]] const bool opinions = GameUtility::SetAttributes<Person::Opinion, LocalisationIDAttribute>({
    {Miserable, {"VAV_F_Frontend_10081010"}},
    {Unhappy, {"VAV_F_Frontend_10081011"}},
    {Content, {"VAV_F_Frontend_10081012"}},
    {Happy, {"VAV_F_Frontend_10081013"}},
    {Excited, {"VAV_F_Frontend_10081014"}},
    {Hysterical, {"VAV_F_Frontend_10081015"}},
});

}

std::string StadiumTexts::GetStandName(Direction inDirection) {
    // None has a complete text of its own and must not be put into the pattern for stands.
    if (inDirection == Direction::None) return Localisation::Localise(inDirection);
    // The direction is localised first and then inserted into the stand text, so translators
    // control the word order.
    return Localisation::Localise(standText, {.stringValue1 = Localisation::Localise(inDirection)});
}

std::string StadiumTexts::GetLevel(int32_t inLevel) {
    return Localisation::Localise(levelText, {.intValue1 = inLevel});
}
