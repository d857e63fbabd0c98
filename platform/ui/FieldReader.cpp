/*
 * Turns XML attributes, texts and child elements into typed values in memory, guided by run-time
 * descriptions of the types. ReadRecord walks a node and hands each attribute and child to Read,
 * which finds the field and runs the reading of it; ReadNode tells plain text from nested
 * structure, and ReadText does the parsing. Both recurse into optional values, lists and nested
 * records. Bad input is thrown as std::invalid_argument and caught in Read, so one pass can gather
 * several mistakes. Types with a notation of their own are looked up in a table shared by the
 * whole process, so they have to be registered before the first text is read.
 */
#include "platform/ui/FieldReader.h"

#include "platform/base/ContentFile.h"
#include "platform/base/Text.h"

#include <charconv>
#include <stdexcept>

namespace {

// "mSpeed" is written "speed".
bool IsPrivate(std::string_view inFieldName) {
    // The capital is what tells a prefix from a word: "mGap" is private, while "margin" and a lone
    // "m" are taken as they stand.
    return inFieldName.size() > 1 && inFieldName[0] == 'm' && inFieldName[1] >= 'A' && inFieldName[1] <= 'Z';
}
char SmallLetter(char inCapital) { return static_cast<char>(inCapital - 'A' + 'a'); }

// Called for every field of every element, so it doesn't create any strings.
bool IsNamed(std::string_view inFieldName, std::string_view inNameInFiles) {
    if (!IsPrivate(inFieldName)) return inFieldName == inNameInFiles;
    // "mSpeed" has 6 characters and "speed" 5, then 's' matches and "peed" equals "peed". The size
    // test has to come first: a private name has at least two characters, so after it the other
    // name has a first one to look at.
    return inFieldName.size() == inNameInFiles.size() + 1 &&
           SmallLetter(inFieldName[1]) == inNameInFiles[0] &&
           inFieldName.substr(2) == inNameInFiles.substr(1);
}

// The example is a view, so its text has to live as long as the table, as a string literal does.
struct OwnForm {
    FieldReader::Own read;
    std::string_view example;
};
std::unordered_map<const RecordType*, OwnForm>& OwnForms() {
    // Created at the first call, so registrations that run during static initialisation find the
    // table ready, whatever order the source files are initialised in.
    static std::unordered_map<const RecordType*, OwnForm> forms;
    return forms;
}

[[noreturn]] void Refuse(std::string_view inText, std::string_view inExpected) {
    throw std::invalid_argument(fmt::format("'{}' is not {}", inText, inExpected));
}

template <class T> void ReadNumber(void* outValue, std::string_view inText) {
    // The whole text has to be the number, without blanks or a plus sign in front. "300" is out of
    // range for a uint8_t, and "12px" is refused because the parsing ends before the "px"; the 12
    // has been stored by then.
    auto [end, error] =
        std::from_chars(inText.data(), inText.data() + inText.size(), *static_cast<T*>(outValue));
    if (error != std::errc() || end != inText.data() + inText.size())
        Refuse(inText, std::is_integral_v<T> ? "a whole number in its range" : "a number");
}

int64_t ReadName(const EnumType& inType, std::string_view inText) {
    if (auto number = inType.NumberOf(inText)) return *number;
    std::vector<std::string> names;
    for (const EnumType::Value& value : inType.Values())
        names.emplace_back(value.name);
    throw std::invalid_argument(
        fmt::format("'{}' is no {}{}", inText, inType.Name(), WouldHaveFitted(inText, names)));
}

// Splits at commas if there are any, else at spaces.
std::vector<std::string> Values(std::string_view inText) {
    // One comma anywhere decides for the whole text: "home, away team" gives "home" and "away
    // team", while "0.5 1" gives two numbers.
    bool hasCommas = inText.find(',') != std::string_view::npos;
    std::vector<std::string> values = Text::Split(inText, hasCommas ? "," : " ", Text::Pieces::NotEmpty);
    for (std::string& value : values)
        value = std::string(Text::Trim(value));
    // A piece of nothing but blanks, as in "1, ,2", becomes empty only through the trimming, so it
    // is dropped here.
    std::erase(values, "");
    return values;
}

}

std::string NameInFiles(std::string_view inFieldName) {
    if (!IsPrivate(inFieldName)) return std::string(inFieldName);
    return SmallLetter(inFieldName[1]) + std::string(inFieldName.substr(2));
}

const Field* FindFieldInFiles(const RecordType& inType, std::string_view inName) {
    // The type itself comes before its bases, so its field wins if a base has one of the same
    // name.
    for (const RecordType* type = &inType; type; type = type->base)
        for (const Field& field : type->fields)
            if (IsNamed(field.name, inName)) return &field;
    return nullptr;
}

std::vector<std::string> FieldNamesInFiles(const RecordType& inType) {
    std::vector<std::string> names;
    for (const RecordType* type = &inType; type; type = type->base)
        for (const Field& field : type->fields)
            names.push_back(NameInFiles(field.name));
    return names;
}

bool FieldReader::AddOwn(const RecordType& inType, Own inRead, std::string_view inExample) {
    // Keyed by the address of the type description; a second registration of a type replaces the
    // first. The result is true so that a constant at namespace scope can be initialised with the
    // call, which registers the form at startup.
    OwnForms()[&inType] = {inRead, inExample};
    return true;
}

bool FieldReader::ReadOwn(const RecordType& inType, void* outValue, std::string_view inText) {
    // The type must have been registered: otherwise at() throws std::out_of_range, which Read
    // doesn't turn into a problem.
    return OwnForms().at(&inType).read(outValue, inText);
}

// Lists and records split their text and call this again for the pieces. With a list of records
// that have two numbers, "0 1, 2 3" is first split at the comma into "0 1" and "2 3", and then
// each of these at its space.
void FieldReader::ReadText(const ValueType& inType, void* outValue, std::string_view inText) const {
    switch (inType.kind) {
    case ValueKind::Bool:
        if (inText != "true" && inText != "false") Refuse(inText, "true or false");
        *static_cast<bool*>(outValue) = inText == "true";
        break;
    case ValueKind::Int8:
        return ReadNumber<int8_t>(outValue, inText);
    case ValueKind::UInt8:
        return ReadNumber<uint8_t>(outValue, inText);
    case ValueKind::Int16:
        return ReadNumber<int16_t>(outValue, inText);
    case ValueKind::UInt16:
        return ReadNumber<uint16_t>(outValue, inText);
    case ValueKind::Int32:
        return ReadNumber<int32_t>(outValue, inText);
    case ValueKind::UInt32:
        return ReadNumber<uint32_t>(outValue, inText);
    case ValueKind::Int64:
        return ReadNumber<int64_t>(outValue, inText);
    case ValueKind::UInt64:
        return ReadNumber<uint64_t>(outValue, inText);
    case ValueKind::Float:
        return ReadNumber<float>(outValue, inText);
    case ValueKind::Double:
        return ReadNumber<double>(outValue, inText);
    case ValueKind::Text:
        *static_cast<std::string*>(outValue) = inText;
        break;
    case ValueKind::Enum:
        inType.setNumber(outValue, ReadName(inType.enumeration(), inText));
        break;
    case ValueKind::Record: {
        const RecordType& record = inType.record();
        // Looked up before the text is split, so a registered type gets it whole, commas included.
        if (auto own = OwnForms().find(&record); own != OwnForms().end()) {
            if (!own->second.read(outValue, inText)) Refuse(inText, own->second.example);
            break;
        }
        std::vector<std::string> values = Values(inText);
        // Values go to the fields by position, so none can be left out: a record of two numbers
        // takes "0.5 1" and refuses "0.5".
        if (values.size() != record.fields.size())
            Refuse(inText, fmt::format("the values {}", Text::Join(FieldNamesInFiles(record), " ")));
        for (size_t i = 0; i < values.size(); i++)
            ReadText(*record.fields[i].type, record.fields[i].In(outValue), values[i]);
        break;
    }
    case ValueKind::Maybe:
        ReadText(*inType.element, inType.make(outValue), inText);
        break;
    case ValueKind::List: {
        // The text replaces what the list held, defaults included. Single entries that are read by
        // ReadChild are added instead.
        inType.clear(outValue);
        size_t index = 0;
        for (const std::string& value : Values(inText))
            inType.Append(outValue, index++,
                          [&](void* element) { ReadText(*inType.element, element, value); });
        break;
    }
    case ValueKind::Reference:
        if (!inText.starts_with('#')) Refuse(inText, "a reference such as #title");
        if (!mRefer) Refuse(inText, "something that this file can refer to");
        mRefer(inType, outValue, inText.substr(1));
        break;
    case ValueKind::Map:
    case ValueKind::DateTime:
    case ValueKind::TimeSpan:
        throw std::invalid_argument("this field cannot be set in a file");
    }
}

void FieldReader::ReadNode(const ValueType& inType, void* outValue, const pugi::xml_node& inNode) const {
    // <size>3 4</size> is read like an attribute. An empty element has no first child and so isn't
    // plain: a record keeps its values, and a list becomes empty.
    bool isPlain = !inNode.first_attribute() && inNode.first_child().type() == pugi::node_pcdata;
    if (isPlain) return ReadText(inType, outValue, inNode.child_value());
    if (inType.kind == ValueKind::Record) return ReadRecord(inType.record(), outValue, inNode);
    // The same node is judged again for the type inside, so an optional record or list is written
    // like one that isn't optional.
    if (inType.kind == ValueKind::Maybe) return ReadNode(*inType.element, inType.make(outValue), inNode);
    if (inType.kind != ValueKind::List) throw std::invalid_argument("wants its value as an attribute");
    // Entries come from the child elements alone, so an attribute here would be lost without a
    // word.
    if (inNode.first_attribute())
        throw std::invalid_argument("is a list, and wants an element for each of its entries");
    inType.clear(outValue);
    size_t index = 0;
    for (const pugi::xml_node& child : inNode.children())
        inType.Append(outValue, index++, [&](void* element) { ReadNode(*inType.element, element, child); });
}

void FieldReader::Read(const RecordType& inType, std::string_view inName, const pugi::xml_node& inNode,
                       const std::function<void(const Field&)>& inRead) const {
    // Caught field by field, so a mistake costs one field and its neighbours are still read.
    // Fields of a nested record are caught by their own call and aren't reported again further
    // out. A message reads like "speed: 'fast' is not a number".
    try {
        const Field* field = FindFieldInFiles(inType, inName);
        if (!field)
            throw std::invalid_argument("is unknown" + WouldHaveFitted(inName, FieldNamesInFiles(inType)));
        inRead(*field);
    } catch (const std::invalid_argument& error) {
        mProblems.Add(mFile, inNode, fmt::format("{}: {}", inName, error.what()));
    }
}

const Field* FindFieldForChild(const RecordType& inType, std::string_view inTag) {
    // The exact name goes first. Otherwise "part" is looked up as "parts", which counts only if
    // that field is a list.
    if (const Field* field = FindFieldInFiles(inType, inTag)) return field;
    const Field* list = FindFieldInFiles(inType, std::string(inTag) + "s");
    return list && list->type->kind == ValueKind::List ? list : nullptr;
}

void FieldReader::ReadChild(const RecordType& inType, void* outRecord, const pugi::xml_node& inChild) const {
    // An unknown tag goes this way too, because Read makes the message for it. What remains below
    // is a single entry of a list.
    if (FindFieldInFiles(inType, inChild.name()) || !FindFieldForChild(inType, inChild.name()))
        return Read(inType, inChild.name(), inChild,
                    [&](const Field& field) { ReadNode(*field.type, field.In(outRecord), inChild); });
    const Field& list = *FindFieldForChild(inType, inChild.name());
    // The new entry goes behind those already there, so its index is their count: the third <part>
    // of an empty list gets 2.
    size_t count = 0;
    list.type->EachElement(list.In(outRecord), [&](const void*) { count++; });
    // Looked up again under the list's own name, so that mistakes in the entry are caught and
    // reported like those of other fields.
    Read(inType, NameInFiles(list.name), inChild, [&](const Field&) {
        list.type->Append(list.In(outRecord), count,
                          [&](void* entry) { ReadNode(*list.type->element, entry, inChild); });
    });
}

void FieldReader::ReadRecord(const RecordType& inType, void* outRecord, const pugi::xml_node& inNode,
                             std::string_view inOwnAttribute) const {
    for (const pugi::xml_attribute& attribute : inNode.attributes())
        if (attribute.name() != inOwnAttribute)
            Read(inType, attribute.name(), inNode, [&](const Field& field) {
                // A filled text is a temporary that lives until ReadText returns, so what is
                // stored must not point into it.
                ReadText(*field.type, field.In(outRecord),
                         mFill ? mFill(attribute.value(), inNode) : attribute.value());
            });
    // After the attributes, since a list given as an attribute is cleared first and would wipe out
    // entries that child elements had added.
    for (const pugi::xml_node& child : inNode.children())
        ReadChild(inType, outRecord, child);
}

void ReadContent(const std::string& inPath, const RecordType& inType, void* outRecord) {
    auto file = ContentFile::Read(inPath);
    ContentProblems problems;
    // Mistakes are thrown together after the whole file has been read; the record may be partly
    // filled by then.
    FieldReader(*file, problems).ReadRecord(inType, outRecord, file->Root());
    problems.ThrowIfAny();
}
