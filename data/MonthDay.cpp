/*
 * Writes a day and its month from a table that has one row per language, with a pattern, the month
 * names and the form of the first day. GetMonthDay picks the row of the current language, turns
 * day and month into arguments and lets fmt fill the pattern. All arguments are passed each time
 * and a pattern uses those it needs, so one call serves languages that name the month and
 * languages that number it.
 */
#include "data/MonthDay.h"

#include "data/Localisation.h"

#include <algorithm>
#include <fmt/format.h>

namespace {

// The views must point to text that outlives the table, as the literals below do.
struct MonthDayRow {
    SystemLanguage language;
    // May use only {day}, {month} and {name}. It is read at run time, so a misspelled field
    // doesn't stop the build but makes fmt throw.
    std::string_view pattern;
    // The names as written after a day; empty if months are written as numbers.
    std::array<std::string_view, 12> months;
    // Stands in for the number on the first day only: 1er janvier in French, but 2 janvier.
    std::string_view first = "1"; // day of a month
};

// clang-format off
constexpr MonthDayRow rows[] = {
    {SystemLanguage::English, "{day} {name}",
     {"January", "February", "March", "April", "May", "June",
      "July", "August", "September", "October", "November", "December"}},
    {SystemLanguage::French, "{day} {name}",
     {"janvier", "février", "mars", "avril", "mai", "juin",
      "juillet", "août", "septembre", "octobre", "novembre", "décembre"}, "1er"},
    {SystemLanguage::Italian, "{day} {name}",
     {"gennaio", "febbraio", "marzo", "aprile", "maggio", "giugno",
      "luglio", "agosto", "settembre", "ottobre", "novembre", "dicembre"}},
    {SystemLanguage::German, "{day}. {name}",
     {"Januar", "Februar", "März", "April", "Mai", "Juni",
      "Juli", "August", "September", "Oktober", "November", "Dezember"}},
    {SystemLanguage::Spanish, "{day} de {name}",
     {"enero", "febrero", "marzo", "abril", "mayo", "junio",
      "julio", "agosto", "septiembre", "octubre", "noviembre", "diciembre"}},
    {SystemLanguage::Portuguese, "{day} de {name}",
     {"janeiro", "fevereiro", "março", "abril", "maio", "junho",
      "julho", "agosto", "setembro", "outubro", "novembro", "dezembro"}, "1º"},
    {SystemLanguage::Polish, "{day} {name}",
     {"stycznia", "lutego", "marca", "kwietnia", "maja", "czerwca",
      "lipca", "sierpnia", "września", "października", "listopada", "grudnia"}},
    {SystemLanguage::Turkish, "{day} {name}",
     {"Ocak", "Şubat", "Mart", "Nisan", "Mayıs", "Haziran",
      "Temmuz", "Ağustos", "Eylül", "Ekim", "Kasım", "Aralık"}},
    {SystemLanguage::Russian, "{day} {name}",
     {"января", "февраля", "марта", "апреля", "мая", "июня",
      "июля", "августа", "сентября", "октября", "ноября", "декабря"}},
    {SystemLanguage::Japanese, "{month}月{day}日", {}},
    {SystemLanguage::Korean, "{month}월 {day}일", {}},
    {SystemLanguage::Arabic, "{day} {name}",
     {"يناير", "فبراير", "مارس", "أبريل", "مايو", "يونيو",
      "يوليو", "أغسطس", "سبتمبر", "أكتوبر", "نوفمبر", "ديسمبر"}},
    {SystemLanguage::ChineseSimplified, "{month}月{day}日", {}},
};
// clang-format on

}

std::string Localisation::GetMonthDay(DateTime inTime) {
    const MonthDayRow* row = std::ranges::find(rows, CurrentLanguage(), &MonthDayRow::language);
    // A language without a row is written as the first row says, so English has to stay in front.
    if (row == std::end(rows)) row = rows;
    // Counted from 1, so the name is found at month - 1.
    auto month = static_cast<size_t>(inTime.Month());
    std::string day = inTime.Day() == 1 ? std::string(row->first) : std::to_string(inTime.Day());
    // The name is looked up for numbered months, too, where it is an empty view that the pattern
    // ignores. For 5 March in Japanese, month is 3 and day is 5, which gives 3月5日. A month outside
    // 1 to 12 makes at() throw.
    return fmt::format(fmt::runtime(row->pattern), fmt::arg("day", day), fmt::arg("month", month),
                       fmt::arg("name", row->months.at(month - 1)));
}
