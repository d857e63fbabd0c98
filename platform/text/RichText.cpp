/*
 * Splits a text into characters and the spans they belong to. The parser goes from front to back;
 * at a '<' it tries to read a tag, and what is refused stays in the text as ordinary characters.
 * Open tags stand in a list, and a new span is built by applying that list from oldest to newest,
 * so that later tags win. Characters carry the index of the span that was current when they were
 * read. The function that finds pictures is shared by all callers and has to be set before a
 * picture can be found.
 */
#include "platform/text/RichText.h"

#include "platform/base/Colour.h"
#include "platform/base/Numbers.h"
#include "platform/base/Text.h"

namespace {

using RichText::Span;

std::function<RichText::InlinePicture(int)> pictures;

// What a tag changes until it is closed. False if it makes no sense with this value.
struct TagKind {
    std::string_view name;
    // Runs once on a scratch span to test the value, then again for every span begun while the tag
    // is open, so the result must depend on the value alone.
    bool (*apply)(std::string_view inValue, Span& ioSpan);
};
constexpr TagKind kinds[] = {
    {"b",
     [](std::string_view value, Span& span) {
         span.isBold = true;
         return value.empty();
     }},
    {"color",
     [](std::string_view value, Span& span) {
         auto colour = Colour::FromHtml(value);
         if (colour) span.colour = colour->Packed();
         return colour.has_value();
     }},
    {"size",
     [](std::string_view value, Span& span) {
         // Both fields are set, so an inner size replaces an outer one: "50%" gives size 0 and
         // factor 0.5, "50" gives size 50 and factor 1.
         bool isShare = value.ends_with('%');
         float size = Numbers::ParseFloat(value.substr(0, value.size() - isShare)).value_or(0);
         span.size = isShare ? 0 : size;
         span.sizeFactor = isShare ? size / 100 : 1;
         return size > 0;
     }},
    {"mspace",
     [](std::string_view value, Span& span) {
         span.cell = Numbers::ParseFloat(value).value_or(0);
         return span.cell > 0;
     }},
    {"link", [](std::string_view, Span&) { return true; }},
};

class Parser {
public:
    Parser(std::string_view inText, RichText::Tags inTags) : mText(inText), mTags(inTags) {}

    RichText::Parsed Run() {
        mParsed.spans.emplace_back();
        mParsed.characters.reserve(mText.size());
        std::string_view rest = mText;
        while (!rest.empty()) {
            auto at = static_cast<uint32_t>(mText.size() - rest.size());
            size_t tagLength = rest[0] == '<' && mTags == RichText::Tags::Read ? ReadTag(rest, at) : 0;
            if (tagLength)
                rest.remove_prefix(tagLength);
            else
                mParsed.characters.push_back({Text::TakeCharacter(rest), at, mSpan});
        }
        return std::move(mParsed);
    }

private:
    struct OpenTag {
        const TagKind* kind;
        std::string_view value;
        int link;
    };

    // 0 if the text does not begin with a tag.
    size_t ReadTag(std::string_view inText, uint32_t inAt) {
        // A second '<' before any '>' means that this one is plain text: in "a < <b>" the first
        // stays and the second is tried in its turn.
        size_t end = inText.find_first_of("<>", 1);
        if (end == std::string_view::npos || inText[end] != '>') return 0;
        std::string_view name = inText.substr(1, end - 1), value;
        if (size_t equals = name.find('='); equals != std::string_view::npos) {
            value = name.substr(equals + 1);
            name = name.substr(0, equals);
        }
        if (value.size() > 1 && value.front() == '"' && value.back() == '"')
            value = value.substr(1, value.size() - 2);

        bool isClosing = name.starts_with('/');
        bool isTag = name == "sprite" || name == "sprite index" ? AddPicture(value, inAt)
                     : isClosing                                ? Close(name.substr(1))
                                                                : Open(name, value);
        return isTag ? end + 1 : 0;
    }

    bool Open(std::string_view inName, std::string_view inValue) {
        auto kind = std::ranges::find(kinds, inName, &TagKind::name);
        // The value is tried before anything changes, so a refused tag leaves the list and the
        // spans as they were.
        Span ignored;
        if (kind == std::end(kinds) || !kind->apply(inValue, ignored)) return false;
        // Links are numbered from 0 in the order they open; other tags carry -1. The value remains
        // a view into the text being parsed.
        mOpen.push_back({kind, inValue, inName == "link" ? mLinks++ : -1});
        BeginSpan();
        return true;
    }

    // Tags may overlap: only the last one of this name ends.
    bool Close(std::string_view inName) {
        auto kind = std::ranges::find(kinds, inName, &TagKind::name);
        if (kind == std::end(kinds)) return false;
        for (size_t i = mOpen.size(); i-- > 0;)
            if (mOpen[i].kind == kind) {
                mOpen.erase(mOpen.begin() + static_cast<std::ptrdiff_t>(i));
                BeginSpan();
                break;
            }
        // A known name with nothing to close still counts as a tag: it vanishes from the text, but
        // no span begins.
        return true;
    }

    bool AddPicture(std::string_view inNumber, uint32_t inAt) {
        auto number = Numbers::ParseInt(inNumber);
        if (!number || *number < 0) return false;
        // The picture has a span to itself, and the next BeginSpan returns to the style around it.
        // The shaper relies on this to get a run with just the picture.
        BeginSpan().picture = *number;
        mParsed.characters.push_back({RichText::pictureCharacter, inAt, mSpan});
        BeginSpan();
        return true;
    }

    // The reference holds until the next call, which may move the spans.
    Span& BeginSpan() {
        mSpan = static_cast<uint32_t>(mParsed.spans.size());
        Span& span = mParsed.spans.emplace_back();
        for (const OpenTag& tag : mOpen) {
            tag.kind->apply(tag.value, span);
            if (tag.link >= 0) span.link = tag.link;
        }
        return span;
    }

    std::string_view mText;
    RichText::Tags mTags;
    RichText::Parsed mParsed;
    std::vector<OpenTag> mOpen;
    int mLinks = 0;
    uint32_t mSpan = 0;
};

}

std::string RichText::Escape(std::string_view inText) {
    // The invisible word joiner after it keeps it from being read as a tag.
    return Text::Replace(inText, "<", "<\u2060");
}

void RichText::SetPictures(std::function<InlinePicture(int)> inPictures) { pictures = std::move(inPictures); }

RichText::InlinePicture RichText::FindPicture(int inNumber) {
    return pictures ? pictures(inNumber) : InlinePicture();
}

RichText::Parsed RichText::Parse(std::string_view inText, Tags inTags) {
    return Parser(inText, inTags).Run();
}
