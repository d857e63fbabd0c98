#pragma once
// Fills the fields of records and components from XML.
//
// Values are attributes; records and lists are child elements, or several values in one attribute:
// pivot="0.5 1", levels="1 2 5", names="home, away". The entries of a list can also be child elements named
// in the singular: <part .../> adds to `parts`. A private field is written without the m: mGap is gap.

#include "platform/base/Record.h"

#include <pugixml.hpp>

class ContentFile;
class ContentProblems;

std::string NameInFiles(std::string_view inFieldName);
// Base classes included; null if there is none.
const Field* FindFieldInFiles(const RecordType& inType, std::string_view inName);
std::vector<std::string> FieldNamesInFiles(const RecordType& inType);
// For a child element: the field of its name, or the list that it is an entry of.
const Field* FindFieldForChild(const RecordType& inType, std::string_view inTag);

// Reads a record that has a file of its own below the content folder. Throws ContentError.
void ReadContent(const std::string& inPath, const RecordType& inType, void* outRecord);
template <IsRecord T> T ReadContent(const std::string& inPath) {
    T record;
    ReadContent(inPath, T::Type(), &record);
    return record;
}

class FieldReader {
public:
    // Finds what "#id" stands for and sets the reference to it; by default there is nothing to refer to.
    using Refer = std::function<void(const ValueType& type, void* reference, std::string_view id)>;

    // Replaces placeholders such as {width} with a template's values; by default texts are left as they are.
    using Fill = std::function<std::string(std::string_view text, const pugi::xml_node& node)>;

    FieldReader(const ContentFile& inFile, ContentProblems& outProblems, Refer inRefer = nullptr,
                Fill inFill = nullptr)
        : mFile(inFile), mProblems(outProblems), mRefer(std::move(inRefer)), mFill(std::move(inFill)) {}

    // Both throw std::invalid_argument, whose message says what would have been valid.
    void ReadText(const ValueType& inType, void* outValue, std::string_view inText) const;
    void ReadNode(const ValueType& inType, void* outValue, const pugi::xml_node& inNode) const;

    // Reads all attributes and child elements, except for an attribute that the caller reads itself. Mistakes
    // are added to the problems.
    void ReadRecord(const RecordType& inType, void* outRecord, const pugi::xml_node& inNode,
                    std::string_view inOwnAttribute = {}) const;

    void ReadChild(const RecordType& inType, void* outRecord, const pugi::xml_node& inChild) const;

    // For types that are written in a way of their own, such as colours by name.
    using Own = bool (*)(void* outValue, std::string_view inText); // false: it cannot be read
    static bool AddOwn(const RecordType& inType, Own inRead, std::string_view inExample);
    static bool ReadOwn(const RecordType& inType, void* outValue, std::string_view inText);

private:
    void Read(const RecordType& inType, std::string_view inName, const pugi::xml_node& inNode,
              const std::function<void(const Field&)>& inRead) const;

    const ContentFile& mFile;
    ContentProblems& mProblems;
    Refer mRefer;
    Fill mFill;
};
