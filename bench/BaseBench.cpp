/*
 * Times single calls of the base library, from hashing and random draws to number and date texts
 * and the comparison of names.
 */
#include "bench/Bench.h"

#include "platform/base/DateTime.h"
#include "platform/base/Numbers.h"
#include "platform/base/SeededRandom.h"
#include "platform/base/Text.h"

BENCH(base) {
    Bench::Time("hash-10-letters", [] { return Text::Hash("John Smith"); });

    SeededRandom generator(42);
    Bench::Time("seeded-draw", [&] { return generator.NextDouble(); });
    int32_t seed = 0;
    // The seed grows with each call, so every generator starts from a new seed instead of
    // repeating the same one.
    Bench::Time("seeded-start", [&] { return SeededRandom(seed++); });

    float money = 1'234'567.8f;
    Bench::Time("number-format", [&] { return Numbers::Format(money, "#,##0.##"); });
    DateTime time(2024, 3, 5, 14, 7, 9);
    Bench::Time("date-format", [&] { return time.ToText("yyyy-MM-ddTHH:mm:ss.FFFZ"); });
    Bench::Time("date-parse", [] { return DateTime::Parse("2024-03-05T14:07:09Z"); });

    Bench::Time("compare-names", [] { return Text::CompareNames("Ødegaard", "Oduya"); });
}
