/*
 * Times loading the game's texts, then reading and splitting the same files alone, and last
 * filling one text with values. Comparing the first two shows what loading costs beyond the
 * parsing.
 */
#include "bench/Bench.h"

#include "Code/Criteria/CriteriaManager.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "platform/base/Csv.h"
#include "platform/base/Files.h"

#include <filesystem>

BENCH(text) {
    // The comma drops whatever LoadData gives and returns 0, since Measure needs a value from each
    // call.
    Bench::Print("text.load_ms", Bench::Measure([] { return Localisation::LoadData(), 0; }) / 1e6, "ms");
    // The same files, only split into fields
    Bench::Print("text.parse_ms",
                 Bench::Measure([] {
                     // The count is returned so that the compiler cannot drop the parsing as
                     // unused. Reading the files from disk is part of this figure.
                     size_t fields = 0;
                     for (const auto& file : std::filesystem::directory_iterator(Localisation::folder)) {
                         auto content = Files::Read(file.path());
                         CsvReader rows(AsText(content.value()));
                         while (rows.ReadRow())
                             fields += rows.FieldCount();
                     }
                     return fields;
                 }) / 1e6,
                 "ms");

    DebugUtility::isPlaying = true;
    Databases databases;
    CriteriaManager manager(databases);
    // "{String1} win {number}–{Number2} on penalties"
    GameUtility::TextValues values{.intValue1 = 4, .intValue2 = 3, .stringValue1 = "Riverside"};
    Bench::Print("text.localise_us",
                 Bench::Measure([&] { return Localisation::Localise(10001242, values); }) / 1e3, "us");
}
