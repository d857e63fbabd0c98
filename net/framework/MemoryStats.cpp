/*
 * Writes the process's memory use to the log, with its threads and mapped files if wanted.
 * ProfileMemoryStats reads /proc/self/status once and takes each figure from those lines, then
 * lets the thread and module parts read their own files. An unreadable file yields no lines, which
 * turns into zeros further on instead of an error.
 */
#include "net/framework/LogsAPI.h"
#include "net/framework/Utility.h"

#include <algorithm>
#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <map>
#include <sstream>

// Read from the files in /proc, which phones and the server's machines have; elsewhere everything is 0.

namespace {

using Lines = std::vector<std::string>;

Lines ReadLines(const std::filesystem::path& inPath) {
    Lines lines;
    std::ifstream file(inPath);
    for (std::string line; std::getline(file, line);)
        lines.push_back(std::move(line));
    return lines;
}

// "VmRSS:     1234 kB"
uint64_t GetBytes(const Lines& inStatus, std::string_view inName) {
    // The name has to include its colon, or a longer name with the same beginning would match too.
    // strtoull skips the blanks and stops at " kB", so "VmRSS:     1234 kB" gives 1234 * 1024 =
    // 1263616.
    for (const std::string& line : inStatus)
        if (line.starts_with(inName)) return std::strtoull(line.c_str() + inName.size(), nullptr, 10) * 1024;
    return 0;
}

double InMB(uint64_t inBytes) { return static_cast<double>(inBytes) / 1024 / 1024; }
double InKB(uint64_t inBytes) { return static_cast<double>(inBytes) / 1024; }

void Print(std::string_view inText) { LogsAPI::Print(LogsLevel::Log, inText); }
void PrintSeparator() { Print("//" + std::string(84, '-')); }
void PrintUse(std::string_view inTitle, uint64_t inBytes) {
    Print(
        fmt::format("{}{:.2f} MB, in KB: {} , in Bytes: {}", inTitle, InMB(inBytes), InKB(inBytes), inBytes));
}

void PrintThreads() {
    size_t count = 0;
    // With an error code, a directory that can't be opened gives an empty loop instead of an
    // exception.
    std::error_code gone; // a thread may end meanwhile
    for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task", gone)) {
        Lines lines = ReadLines(thread.path() / "stat");
        // The thread ended between the listing and the reading, so it isn't counted either.
        if (lines.empty()) continue;
        // "12 (name) S" and 14 numbers, of which the last but one is the priority; a name may hold anything.
        std::istringstream rest(lines[0].substr(std::min(lines[0].rfind(')') + 1, lines[0].size())));
        std::string state, priority;
        rest >> state;
        // Each read replaces the one before, so what remains is the 15th number after the state,
        // which is the priority.
        for (int i = 0; i < 15; i++)
            rest >> priority;
        Print(fmt::format("Thread ID: {}, thread state: {}, thread prioritry {}",
                          thread.path().filename().string(), state, priority));
        count++;
    }
    Print(fmt::format("{} number of threads running", count));
    PrintSeparator();
}

void PrintModules() {
    std::map<std::string, uint64_t> sizes;
    for (const std::string& line : ReadLines("/proc/self/maps")) {
        // "55d0c000-55d0e000 r-xp 00000000 08:01 1234    /usr/lib/libc.so"
        size_t path = line.find('/');
        // Heap, stack and other memory without a file have no path and are left out.
        if (path == std::string::npos) continue;
        char* end = nullptr;
        uint64_t from = std::strtoull(line.c_str(), &end, 16);
        // The first strtoull stopped at the '-', so end + 1 is where the second address begins.
        // The example gives 0x55d0e000 - 0x55d0c000 = 8192 bytes. A library is mapped in several
        // pieces, which add up under its path.
        sizes[line.substr(path)] += std::strtoull(end + 1, nullptr, 16) - from;
    }
    std::vector<std::pair<std::string, uint64_t>> modules(sizes.begin(), sizes.end());
    // Biggest first; equal sizes stay in the map's order, by path.
    std::ranges::stable_sort(modules, std::greater(), &std::pair<std::string, uint64_t>::second);
    uint64_t total = 0;
    PrintSeparator();
    for (const auto& [name, size] : modules) {
        Print(fmt::format("Module name: {}, Module size: {:.2f} MB, {} KB, {} Bytes", name, InMB(size),
                          InKB(size), size));
        total += size;
    }
    Print(fmt::format("Total Modules: size: {:.2f} MB, {} KB, {} Bytes", InMB(total), InKB(total), total));
    PrintSeparator();
}

}

void Utility::ProfileMemoryStats(bool inPrintModules, bool inPrintThreads) {
    Lines status = ReadLines("/proc/self/status");
    PrintSeparator();
    // What was swapped out is still in use, though it no longer counts as resident.
    PrintUse("Memory being used: ", GetBytes(status, "RssAnon:") + GetBytes(status, "VmSwap:"));
    PrintUse("Used working set: ", GetBytes(status, "VmRSS:"));
    PrintUse("Virtual memory: ", GetBytes(status, "VmSize:"));
    PrintSeparator();
    if (inPrintThreads) PrintThreads();
    if (inPrintModules) PrintModules();
}
