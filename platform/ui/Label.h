#pragma once
// A text in a style of the theme. It follows the ground it lies on: ink on paper, paper on pine. Where it has
// no room it shrinks, then ends with an ellipsis; a style that wraps breaks its lines. TextLayout.h lists the
// tags.

#include "platform/text/TextLayout.h"
#include "platform/ui/Graphic.h"

class Label : public Graphic {
public:
    COMPONENT(Label, Graphic, mText, mTextId, mStyle, mAlign, mSize, mWraps, mIsPlain)

    const std::string& Text() const { return mText; } // as it was written
    void SetText(std::string_view inText);
    // By the id of a text, which follows the language; any other text is shown as it is.
    void SetTextId(std::string_view inId);
    // All labels with an id, hidden ones too: after a change of the language.
    static void FindTextsAnew();

    const std::string& Style() const { return mStyle; }
    void SetStyle(std::string inStyle); // empty: the one of the control it lies in, else "text"
    void SetSize(float inSize);         // 0: the style's
    // As it is typed: without tags, and never shrunk.
    void SetPlain(bool inHasLines);

    // Right at once, also after a write in this frame.
    glm::vec2 PreferredSize() const;
    // Set into the rectangle as it is now: characters, lines, links. Its points begin at the lower left
    // corner.
    TextLayout& Layout() const;
    int LinkAt(glm::vec2 inWorldPoint) const; // -1: none

    SizeWish Wish(Axis inAxis) override;
    void Paint(Brush& ioBrush) override;
    std::string FindProblem() const override;

protected:
    Tint OwnColour() const override { return FindStyle().colour; }

private:
    const TextStyle& FindStyle() const;
    TextLayout& Current() const; // with text and format as they are now

    std::string mText;
    std::string mTextId;
    std::string mStyle;
    TextAlign mAlign = TextAlign::Start;
    float mSize = 0;
    std::optional<bool> mWraps;
    bool mIsPlain = false;

    mutable TextLayout mLayout;
    mutable const TextStyle* mFoundStyle = nullptr;
    mutable int mThemeVersion = -1;
};
