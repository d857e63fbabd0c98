#pragma once
// An XML file of the content: scenes, the theme, animations. Read again when it has changed on disk.

#include <memory>
#include <pugixml.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// Something in a content file can't be understood. The message says where, and what would have been valid.
struct ContentError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class ContentFile {
public:
    // "scenes/HomeScreen.xml", below the content folder. Throws ContentError.
    static std::shared_ptr<const ContentFile> Read(const std::string& inPath);
    // "HomeScreen" → "scenes/screens/HomeScreen.xml", wherever it is in `inFolder` or its subfolders; empty
    // if there is no such file.
    static std::string Find(const std::string& inFolder, std::string_view inName);
    static std::vector<std::string> List(const std::string& inFolder); // sorted

    // The folder that holds all content, without a "/" at its end.
    static const std::string& Folder();
    static void SetFolder(std::string inFolder);

    pugi::xml_node Root() const { return mDocument.document_element(); }
    const std::string& Text() const { return mText; }
    // "scenes/HomeScreen.xml:12"
    std::string Where(const pugi::xml_node& inNode) const;

private:
    std::string mPath;
    std::string mText;
    pugi::xml_document mDocument;
    int64_t mChanged = 0;
};

// Collects all mistakes in the files that are read by one load, to report them together.
class ContentProblems {
public:
    void Add(const ContentFile& inFile, const pugi::xml_node& inNode, std::string_view inText);
    const std::vector<std::string>& List() const { return mList; }
    void ThrowIfAny() const;

private:
    std::vector<std::string> mList;
};

// "; did you mean 'style'? Known are: ..."
std::string WouldHaveFitted(std::string_view inWord, std::vector<std::string> inKnown);
