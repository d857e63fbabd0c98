/*
 * Reads the look of the interface from theme.xml and keeps the one theme that Get hands out.
 * Refresh builds a new Theme beside the one in use, swaps it in if Load finds no mistake, and then
 * raises the version so that holders of styles look them up again. FieldReader calls the readers
 * at the top for colours, tints and insets. While a theme loads they reach it through `loading`,
 * so a line of the file can use the colours before it.
 */
#include "platform/ui/Theme.h"

#include "platform/base/ContentFile.h"
#include "platform/text/RichText.h"
#include "platform/ui/FieldReader.h"

#include <charconv>

RECORD_TYPE(Tint)
RECORD_TYPE(Ground)
RECORD_TYPE(Surface)
RECORD_TYPE(TextStyle)
RECORD_TYPE(ControlStyle)
RECORD_TYPE(InlineSprite)

namespace {

// A successful Refresh destroys the old theme, and with it whatever references and style pointers
// were taken from it.
std::unique_ptr<Theme> theme;
// Refresh compares this pointer with the file just read. Holding the file keeps its address from
// being used again for a newer one.
std::shared_ptr<const ContentFile> themeFile;
const Theme* loading = nullptr; // the theme being read, whose colours the following lines can name
int version = 0;

// Removes the opacity from the end of a colour such as "ink/28".
std::string_view TakeOpacity(std::string_view inText, float& outOpacity) {
    // In "ink/28" the slash is at 3, so 28 becomes an opacity of 0.28 and "ink" is returned.
    // Without a slash outOpacity keeps the caller's value.
    size_t slash = inText.find('/');
    if (slash == std::string_view::npos) return inText;
    std::string_view percent = inText.substr(slash + 1);
    // Stays -1 if no number follows the slash, and the range check then turns it down.
    int value = -1;
    std::from_chars(percent.data(), percent.data() + percent.size(), value);
    if (value < 0 || value > 100) return "";
    outOpacity = static_cast<float>(value) / 100;
    return inText.substr(0, slash);
}

bool ReadColour(void* outValue, std::string_view inText) {
    float opacity = 1;
    std::string_view name = TakeOpacity(inText, opacity);
    auto colour = (loading ? *loading : Theme::Get()).FindColour(name);
    if (!colour && name.starts_with('#')) colour = Colour::FromHtml(name);
    if (!colour) return false;
    // Multiplied, not set: a named colour that is itself half opaque ends at 0.25 with "/50".
    colour->a *= opacity;
    *static_cast<Colour*>(outValue) = *colour;
    return true;
}

bool ReadTint(void* outValue, std::string_view inText) {
    Tint& tint = *static_cast<Tint*>(outValue);
    float opacity = 1;
    std::string name(TakeOpacity(inText, opacity));
    // The values of Ink begin with a capital, those in the file with a small letter: "second" is
    // looked up as "Second".
    if (!name.empty() && name[0] >= 'a' && name[0] <= 'z') name[0] = static_cast<char>(name[0] - 'a' + 'A');
    if (auto ink = ValueOf<Ink>(name)) {
        tint = Tint(*ink);
        tint.colour.a = opacity;
        return true;
    }
    // Not an ink, so the whole text is read again as a colour. The ink is cleared because a style
    // copied through "like" can bring one along.
    tint.ink = Ink::None;
    return ReadColour(&tint.colour, inText);
}

// "24", "24 16" or "24 16 24 8"
bool ReadInsets(void* outValue, std::string_view inText) {
    std::array<float, 4> sides{};
    size_t count = 0;
    const char* at = inText.data();
    const char* end = at + inText.size();
    while (at != end) {
        if (*at == ' ') {
            at++;
            continue;
        }
        if (count == sides.size()) return false;
        auto [next, error] = std::from_chars(at, end, sides[count++]);
        if (error != std::errc()) return false;
        at = next;
    }
    if (count == 0 || count == 3) return false;
    // "24" becomes 24 24 24 24, and "24 16" becomes 24 16 24 16.
    if (count == 1) sides[1] = sides[0];
    if (count <= 2) {
        sides[2] = sides[0];
        sides[3] = sides[1];
    }
    *static_cast<Insets*>(outValue) = {sides[0], sides[1], sides[2], sides[3]};
    return true;
}

const bool areFormsAdded =
    FieldReader::AddOwn(FieldsDetail::ColourType(), ReadColour,
                        "a colour such as amber, ink/28 or #F2B233") &&
    FieldReader::AddOwn(Tint::Type(), ReadTint,
                        "a colour such as amber, ink/28 or #F2B233, or an ink such as second") &&
    FieldReader::AddOwn(Insets::Type(), ReadInsets, "1, 2 or 4 distances");

}

Colour Ground::Of(Ink inInk) const {
    switch (inInk) {
    case Ink::Second:
        return second;
    case Ink::Gain:
        return gain;
    case Ink::Loss:
        return loss;
    case Ink::Info:
        return info;
    case Ink::Line:
        return line;
    case Ink::Track:
        return track;
    case Ink::Inset:
        return inset;
    case Ink::Edge:
        return edge;
    case Ink::Button:
        return button;
    case Ink::Lip:
        return lip;
    case Ink::Text:
    case Ink::None:
        break;
    }
    return text;
}

Colour Ground::Of(const Tint& inTint) const {
    if (inTint.ink == Ink::None) return inTint.colour;
    Colour colour = Of(inTint.ink);
    // The opacities multiply: an ink that is 0.5 opaque on this ground, used at 28 %, is drawn at
    // 0.14.
    colour.a *= inTint.colour.a;
    return colour;
}

const Theme& Theme::Get() {
    if (!theme) Refresh();
    return *theme;
}

int Theme::Version() { return version; }

void Theme::Refresh() {
    auto file = ContentFile::Read("theme.xml");
    if (file == themeFile) return;
    auto fresh = std::make_unique<Theme>();
    // Set before Load, which reads from it. A file with mistakes is therefore not tried again
    // until Read returns another one.
    themeFile = file;
    loading = fresh.get();
    try {
        fresh->Load();
    } catch (...) {
        // Needed on failure too: `fresh` may be destroyed on the way out, and ReadColour would
        // follow a dangling pointer.
        loading = nullptr;
        // A mistake in the file while the game runs leaves the look as it was.
        if (!theme) theme = std::move(fresh);
        throw;
    }
    loading = nullptr;
    theme = std::move(fresh);
    // Captures nothing and looks in the theme in use at the time of the call, so it stays valid
    // after later refreshes.
    RichText::SetPictures([](int number) -> RichText::InlinePicture {
        auto found = theme->mSprites.find(number);
        if (found == theme->mSprites.end()) return {};
        return {found->second.Path(), found->second.TakesInk()};
    });
    version++;
}

std::optional<Colour> Theme::FindColour(std::string_view inName) const {
    const Colour* colour = Find(mColours, inName);
    return colour ? std::optional(*colour) : std::nullopt;
}

template <class T>
std::string Theme::Problem(const Named<T>& inStyles, std::string_view inKind, std::string_view inName) {
    if (inName.empty() || Find(inStyles, inName)) return "";
    std::vector<std::string> names;
    for (auto& [name, style] : inStyles)
        names.push_back(name);
    return fmt::format("there is no {} '{}'{}", inKind, inName, WouldHaveFitted(inName, names));
}
// The header's inline functions call Problem from other source files, which can't see its body.
// Another kind of style needs its own line here.
template std::string Theme::Problem(const Named<Surface>&, std::string_view, std::string_view);
template std::string Theme::Problem(const Named<TextStyle>&, std::string_view, std::string_view);
template std::string Theme::Problem(const Named<ControlStyle>&, std::string_view, std::string_view);

void Theme::Load() {
    ContentProblems problems;
    FieldReader reader(*themeFile, problems);
    // A style can start from an earlier one: <surface name="plate" like="pine" outline="paper/22"/>
    auto read = [&](auto& outStyles, const pugi::xml_node& node) {
        typename std::remove_reference_t<decltype(outStyles)>::mapped_type style;
        if (pugi::xml_attribute like = node.attribute("like")) {
            if (auto* base = Find(outStyles, like.value()))
                style = *base;
            else
                problems.Add(*themeFile, node,
                             fmt::format("is like '{}', which does not come before it", like.value()));
        }
        // Reads over the copied base, so the node only has to give what differs from it.
        reader.ReadRecord(style.Type(), &style, node, "like");
        outStyles[style.name] = style;
    };
    for (const pugi::xml_node& node : themeFile->Root().children()) {
        std::string_view kind = node.name();
        if (kind == "colours") {
            for (const pugi::xml_attribute& colour : node.attributes())
                if (!ReadColour(&mColours[colour.name()], colour.value()))
                    problems.Add(*themeFile, node,
                                 fmt::format("{}: '{}' is no colour", colour.name(), colour.value()));
        } else if (kind == "ground") {
            read(mGrounds, node);
            // The size is 1 only while the first ground is the only one; later grounds leave the
            // default alone.
            if (mGrounds.size() == 1) mDefaultGround = mGrounds.begin()->second;
        } else if (kind == "surface") {
            read(mSurfaces, node);
        } else if (kind == "text") {
            read(mTexts, node);
        } else if (kind == "control") {
            read(mControls, node);
        } else if (kind == "sprite") {
            InlineSprite sprite;
            reader.ReadRecord(InlineSprite::Type(), &sprite, node);
            mSprites[sprite.number] = sprite.picture;
        } else {
            problems.Add(*themeFile, node, "is none of colours, ground, surface, text, control, sprite");
        }
    }
    // Thrown only now, so that one run reports the mistakes of the whole file.
    problems.ThrowIfAny();
}
