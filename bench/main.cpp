/*
 * Keeps a table from names to measuring functions, and runs the one named on the command line.
 */
#include "bench/Bench.h"

#include <fmt/format.h>
#include <map>

namespace {

std::map<std::string_view, void (*)()>& Subjects() {
    // Made at the first call, so Enter works even while other files' statics are still being
    // initialised.
    static std::map<std::string_view, void (*)()> subjects;
    return subjects;
}

}

// A name that is already taken keeps its first function, and the result is false.
bool Bench::Enter(std::string_view inSubject, void (*inMeasure)()) {
    return Subjects().emplace(inSubject, inMeasure).second;
}

void Bench::Print(std::string_view inFigure, double inValue, std::string_view inUnit) {
    // Prints 4.5 as 4.50, but 1234.6 as 1235.
    fmt::print("{} {:.{}f} {}\n", inFigure, inValue, inValue < 100 ? 2 : 0, inUnit);
    std::fflush(stdout);
}

// bench         lists what can be measured
// bench NAME    measures it
int main(int inCount, char** inArguments) {
    if (inCount < 2) {
        for (auto& [subject, measure] : Subjects())
            fmt::print("{}\n", subject);
        return 0;
    }
    auto subject = Subjects().find(inArguments[1]);
    if (subject == Subjects().end()) {
        fmt::print(stderr, "There is nothing to measure by the name {}\n", inArguments[1]);
        return 1;
    }
    subject->second();
}
