#pragma once
// A text in a style of the theme. It follows the ground it lies on: ink on paper, paper on pine.

#include "platform/ui/Graphic.h"

class Label : public Graphic {
public:
    CLASS_ENUM(Align, Left, Centre, Right)

    COMPONENT(Label, Graphic, mText, mTextId, mStyle, mAlign)

    const std::string& Text() const { return mText; } // as it was written
    void SetText(std::string_view inText);
    // By the id of a text, which follows the language; other texts are shown as they are.
    void SetTextId(std::string_view inId);

    SizeWish Wish(Axis inAxis) override;
    std::string FindProblem() const override;

private:
    std::string mText;
    std::string mTextId;
    std::string mStyle;
    Align mAlign = Align::Left;
};
