#pragma once
// How everything looks: colours, surfaces, texts and controls by name, from content/theme.xml. Scenes only
// name a style; its numbers and colours are in that one file.

#include "platform/base/Fields.h"
#include "platform/text/TextFormat.h"
#include "platform/ui/Sprite.h"

#include <string>
#include <unordered_map>

// The role of a colour, whose actual value depends on the ground that the element is on: the same label is
// ink on paper and paper on pine.
ENUM(Ink, None, Text, Second, Gain, Loss, Info, Line, Track, Inset, Edge, Button, Lip)

// A colour, or an ink. In files: "amber", "ink/28" (28 % opaque), "#F2B233", "second".
struct Tint {
    Colour colour{1, 1, 1, 1}; // with an ink, only the opacity counts
    Ink ink = Ink::None;

    Tint() = default;
    Tint(Colour inColour) : colour(inColour) {}
    Tint(Ink inInk) : ink(inInk) {}
    bool operator==(const Tint&) const = default;
    RECORD(Tint, colour, ink)
};

// The inks on one kind of surface.
struct Ground {
    std::string name;
    Colour text, second, gain, loss, info, line, track, inset, edge, button, lip;

    Colour Of(Ink inInk) const;
    Colour Of(const Tint& inTint) const;
    RECORD(Ground, name, text, second, gain, loss, info, line, track, inset, edge, button, lip)
};

// A filled shape.
struct Surface {
    CLASS_ENUM(Corners, All, Top, Bottom, Left, Right)

    std::string name;
    Tint fill{Colour{0, 0, 0, 0}};
    std::optional<Tint> to; // the fill's other end, below or on the right
    bool isSideways = false;
    float radius = 0; // past half its height: round ends
    Corners corners = Corners::All;
    Tint outline;
    float outlineWidth = 0;
    Tint lip; // the strip inside the lower edge that a press pushes in
    float lipHeight = 0;
    Tint shadow;
    float shadowDrop = 0;
    std::string ground; // sets the inks for what is on it; by default those around it

    RECORD(Surface, name, fill, to, isSideways, radius, corners, outline, outlineWidth, lip, lipHeight,
           shadow, shadowDrop, ground)
};

struct TextStyle {
    std::string name;
    TextFont font = TextFont::Text;
    float size = 30;
    int32_t weight = 500;
    Tint colour{Ink::Text};
    bool wraps = false;
    bool isRigid = false;       // for figures: doesn't shrink to make room for others in a row
    bool hasEvenDigits = false; // so that clocks and counting numbers don't tremble

    RECORD(TextStyle, name, font, size, weight, colour, wraps, isRigid, hasEvenDigits)
};

// Buttons, toggles, fields: the surface of each state, and what lies in them.
struct ControlStyle {
    std::string name;
    std::string surface;
    std::string on; // surface of a toggle that is on; of a field that is edited
    std::string disabled;
    std::string text; // style of the labels in it
    float height = 112;
    float minWidth = 112;
    Insets padding{32, 0, 32, 0};
    float gap = 16;
    float icon = 48;
    bool isColumn = false; // icon above text

    RECORD(ControlStyle, name, surface, on, disabled, text, height, minWidth, padding, gap, icon, isColumn)
};

// What <sprite=4> shows in a text.
struct InlineSprite {
    int32_t number = 0;
    Sprite picture;

    RECORD(InlineSprite, number, picture)
};

class Theme {
public:
    // Read when first asked for.
    static const Theme& Get();
    // Takes over changes of the file; called whenever a scene is loaded.
    static void Refresh();
    // Grows with each refresh that changed something: styles found by name then have to be looked up again.
    static int Version();

    const Ground& DefaultGround() const { return mDefaultGround; }
    std::optional<Colour> FindColour(std::string_view inName) const;
    // Null if there is none.
    const Ground* FindGround(std::string_view inName) const { return Find(mGrounds, inName); }
    const Surface* FindSurface(std::string_view inName) const { return Find(mSurfaces, inName); }
    const TextStyle* FindText(std::string_view inName) const { return Find(mTexts, inName); }
    const ControlStyle* FindControl(std::string_view inName) const { return Find(mControls, inName); }
    // What is wrong with the name of a style; empty if nothing is.
    std::string ProblemWithSurface(std::string_view inName) const {
        return Problem(mSurfaces, "surface", inName);
    }
    std::string ProblemWithText(std::string_view inName) const {
        return Problem(mTexts, "text style", inName);
    }
    std::string ProblemWithControl(std::string_view inName) const {
        return Problem(mControls, "control style", inName);
    }

private:
    // Looks up a name without creating a string, because controls do it in each frame.
    struct NameHash {
        using is_transparent = void;
        size_t operator()(std::string_view inName) const { return std::hash<std::string_view>()(inName); }
    };
    template <class T> using Named = std::unordered_map<std::string, T, NameHash, std::equal_to<>>;
    template <class T> static const T* Find(const Named<T>& inStyles, std::string_view inName) {
        auto found = inStyles.find(inName);
        return found != inStyles.end() ? &found->second : nullptr;
    }
    template <class T>
    static std::string Problem(const Named<T>& inStyles, std::string_view inKind, std::string_view inName);
    void Load();

    Named<Colour> mColours;
    Named<Ground> mGrounds;
    Ground mDefaultGround; // the first of the file
    Named<Surface> mSurfaces;
    Named<TextStyle> mTexts;
    Named<ControlStyle> mControls;
    std::unordered_map<int, Sprite> mSprites;
};
