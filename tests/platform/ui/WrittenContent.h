/*
 * Builds a temporary content folder out of the shipped one, which must lie below the working
 * directory, and points ContentFile at it until the object is destroyed.
 */
#pragma once
// A content folder of the test's own while it lives: the game's theme and pictures, and what the test writes.

#include "platform/base/ContentFile.h"

#include <filesystem>
#include <fmt/format.h>
#include <fstream>
#include <string>
#include <unistd.h>

class WrittenContent {
public:
    WrittenContent() {
        namespace fs = std::filesystem;
        fs::remove_all(mFolder);
        fs::create_directories(mFolder + "/scenes");
        for (const char* shipped : {"theme.xml", "icons", "pictures", "UIColors.xml", "animations",
                                    "scenes/parts", "scenes/frame", "shaders"})
            fs::copy(std::string("content/") + shipped, mFolder + "/" + shipped, fs::copy_options::recursive);
        // These are linked, not copied. The targets must be absolute, since a relative one would
        // be looked up from the temporary folder. Removing the folder later removes just the
        // links.
        for (const char* many : {"faces", "emblems", "packs"})
            fs::create_directory_symlink(fs::absolute(std::string("content/") + many), mFolder + "/" + many);
        ContentFile::SetFolder(mFolder);
    }
    ~WrittenContent() {
        ContentFile::SetFolder("content");
        std::filesystem::remove_all(mFolder);
    }
    // A copy would remove the folder while the first object still uses it.
    WrittenContent(const WrittenContent&) = delete;

    // "scenes/PrizeScreen"
    void Write(const std::string& inName, std::string_view inXml) {
        // The stream is closed at the end of this statement, so the text is written out before a
        // scene is loaded.
        std::ofstream(mFolder + "/" + inName + ".xml") << inXml;
    }

private:
    std::string mFolder =
        (std::filesystem::temp_directory_path() / fmt::format("content-{}", getpid())).string();
};
