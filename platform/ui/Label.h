#pragma once
// A text in a style of the theme. Its colour follows the ground that it is on: ink on paper, paper on pine.
// If the text is too long, it shrinks, then ends with an ellipsis; a style that wraps breaks lines.
// TextLayout.h lists the tags.

#include "platform/text/TextLayout.h"
#include "platform/ui/Graphic.h"

class Label : public Graphic {
public:
    COMPONENT(Label, Graphic, mText, mTextId, mStyle, mAlign, mSize, mWraps, mIsPlain)

    const std::string& Text() const { return mText; } // as it was written
    void SetText(std::string_view inText);
    // By the id of a text, which follows the language; any other text is shown as it is.
    void SetTextId(std::string_view inId);
    // Updates all labels with an id, even hidden ones, after a change of language.
    static void FindTextsAnew();

    const std::string& Style() const { return mStyle; }
    void SetStyle(std::string inStyle); // empty: that of the control around it, else "text"
    void SetSize(float inSize);         // 0: the style's
    // Shows the text as it is typed: without tags, and never shrunk.
    void SetPlain(bool inHasLines);

    // Always up to date, even if the text has changed in this frame.
    glm::vec2 PreferredSize() const;
    // The text as it is set in the current rectangle: characters, lines, links. Points are measured from the
    // lower left corner.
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
