/*
 * Finds and reads the XML files below one content folder and reports mistakes with their place.
 * Find turns a bare name into a path relative to that folder, which is the form Read takes. Both
 * keep what they have found in a static map and check it against file times at each call, so an
 * edit on disk shows without a restart. Their keys begin with the content folder, so results from
 * different folders don't mix. Parse errors and the problems collected during a load end up as
 * ContentError.
 */
#include "platform/base/ContentFile.h"

#include "platform/base/Text.h"
#include "platform/base/TextLines.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <numeric>
#include <sstream>
#include <unordered_map>

namespace fs = std::filesystem;

namespace {

std::string folder = "content";

// Gives 0 instead of an exception when the time can't be read, for example because the file is
// gone. The number is a raw clock count, so it serves for comparison only.
int64_t TimeOfChange(const std::string& inPath) {
    std::error_code error;
    auto time = fs::last_write_time(inPath, error);
    return error ? 0 : static_cast<int64_t>(time.time_since_epoch().count());
}

// The paths of all XML files below a folder, by name without extension. Valid until a folder changes.
class Places {
public:
    // The clock is read before the walk starts, so a change made during the walk can't seem older
    // than the listing.
    explicit Places(const std::string& inFolder) : mListed(fs::file_time_type::clock::now()) {
        AddFolder(inFolder);
        std::error_code error;
        for (auto& entry : fs::recursive_directory_iterator(inFolder, error)) {
            // Adding or removing a file changes the time of the folder that directly holds it, not
            // of those above, so each subfolder is watched too.
            if (entry.is_directory(error)) AddFolder(entry.path().string());
            // Of two files with the same stem, the one visited last stays.
            if (entry.path().extension() == ".xml")
                mFiles[entry.path().stem().string()] =
                    entry.path().lexically_relative(folder).generic_string();
        }
    }

    bool IsCurrent() const {
        // File times are coarse: a second change shortly after the first might not show.
        constexpr int64_t lately = std::chrono::nanoseconds(std::chrono::seconds(1)).count();
        int64_t listed = mListed.time_since_epoch().count();
        return std::ranges::all_of(mFolders, [&](const auto& each) {
            // A folder that changed too shortly before the listing fails here, so the listing is
            // made again at each call until that change is far enough back.
            return each.second + lately < listed && TimeOfChange(each.first) == each.second;
        });
    }

    std::string Find(std::string_view inName) const {
        auto file = mFiles.find(std::string(inName));
        return file != mFiles.end() ? file->second : "";
    }

private:
    void AddFolder(const std::string& inPath) { mFolders.emplace_back(inPath, TimeOfChange(inPath)); }

    fs::file_time_type mListed;
    std::vector<std::pair<std::string, int64_t>> mFolders;
    std::unordered_map<std::string, std::string> mFiles;
};

// How many letters must be added, dropped or exchanged.
size_t Difference(std::string_view inA, std::string_view inB) {
    // One row of the edit-distance table is enough: row[j] is the distance between the letters of
    // inA handled so far and the first j letters of inB. It starts as 0, 1, 2... because from
    // nothing, j letters must be added.
    std::vector<size_t> row(inB.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (size_t i = 0; i < inA.size(); i++) {
        size_t corner = std::exchange(row[0], i + 1);
        for (size_t j = 0; j < inB.size(); j++) {
            // `corner` is the value from the previous row and column, saved before it is
            // overwritten. From "cat" to "cut", the last entry goes 3, 2, 2, 1.
            size_t changed = corner + (inA[i] != inB[j]);
            corner = row[j + 1];
            row[j + 1] = std::min({changed, row[j] + 1, corner + 1});
        }
    }
    return row.back();
}

}

const std::string& ContentFile::Folder() { return folder; }
void ContentFile::SetFolder(std::string inFolder) { folder = std::move(inFolder); }

std::shared_ptr<const ContentFile> ContentFile::Read(const std::string& inPath) {
    static std::unordered_map<std::string, std::shared_ptr<const ContentFile>> files;
    std::string path = folder + "/" + inPath;
    // Taken before the content is read: if the file is written in between, the stored time is the
    // older one and the next call reads again.
    int64_t changed = TimeOfChange(path);
    auto& known = files[path];
    // Callers may keep an older pointer: a changed file gets a new object, and the old one isn't
    // touched.
    if (known && known->mChanged == changed) return known;

    std::ifstream stream(path, std::ios::binary);
    if (!stream) throw ContentError("There is no file " + path);
    auto file = std::make_shared<ContentFile>();
    file->mPath = inPath;
    file->mChanged = changed;
    file->mText = (std::ostringstream() << stream.rdbuf()).str();
    // pugixml parses a copy of the buffer, so mText stays as written and byte offsets can be
    // turned into lines.
    pugi::xml_parse_result result = file->mDocument.load_buffer(file->mText.data(), file->mText.size());
    if (!result) {
        int32_t line = GameUtility::LineFromPos(file->mText, static_cast<size_t>(result.offset));
        throw ContentError(fmt::format("{}:{}: {}", inPath, line, result.description()));
    }
    // Reached only after a successful parse. A broken file leaves the earlier entry with its old
    // time, so the next call tries again.
    known = file;
    return file;
}

std::vector<std::string> ContentFile::List(const std::string& inFolder) {
    std::vector<std::string> paths;
    std::error_code error;
    for (auto& entry : fs::recursive_directory_iterator(folder + "/" + inFolder, error))
        if (entry.path().extension() == ".xml")
            paths.push_back(entry.path().lexically_relative(folder).generic_string());
    // Directory iteration has no defined order.
    std::sort(paths.begin(), paths.end());
    return paths;
}

std::string ContentFile::Find(const std::string& inFolder, std::string_view inName) {
    static std::unordered_map<std::string, Places> known;
    std::string path = folder + "/" + inFolder;
    auto places = known.find(path);
    if (places == known.end() || !places->second.IsCurrent())
        places = known.insert_or_assign(path, Places(path)).first;
    return places->second.Find(inName);
}

std::string ContentFile::Where(const pugi::xml_node& inNode) const {
    // pugixml gives a negative offset for a node without a known position; that counts as the
    // start of the file.
    auto offset = static_cast<size_t>(std::max<ptrdiff_t>(inNode.offset_debug(), 0));
    return fmt::format("{}:{}", mPath, GameUtility::LineFromPos(mText, offset));
}

void ContentProblems::Add(const ContentFile& inFile, const pugi::xml_node& inNode, std::string_view inText) {
    mList.push_back(fmt::format("{}: <{}> {}", inFile.Where(inNode), inNode.name(), inText));
}

void ContentProblems::ThrowIfAny() const {
    if (!mList.empty()) throw ContentError(Text::Join(mList, "\n"));
}

std::string WouldHaveFitted(std::string_view inWord, std::vector<std::string> inKnown) {
    if (inKnown.empty()) return "";
    // Sorting makes the listed words easy to scan and lets the alphabetically first win when
    // several are equally close.
    std::sort(inKnown.begin(), inKnown.end());
    inKnown.erase(std::unique(inKnown.begin(), inKnown.end()), inKnown.end());
    auto closest =
        std::min_element(inKnown.begin(), inKnown.end(), [&](const std::string& a, const std::string& b) {
            return Difference(inWord, a) < Difference(inWord, b);
        });
    // Longer words may differ more: 1 letter for a word of 3, 2 for a word of 5. Beyond that a
    // guess would mislead, so all known words are listed.
    if (Difference(inWord, *closest) <= 1 + inWord.size() / 4)
        return fmt::format("; did you mean '{}'?", *closest);
    return "; it could be " + Text::Join(inKnown, ", ");
}
