#include "platform/ui/Label.h"

#include "platform/ui/SceneTexts.h"

COMPONENT_TYPE(Label)

void Label::SetText(std::string_view inText) {
    mTextId.clear();
    if (mText == inText) return;
    mText = inText;
    GetRectangle().MarkForLayout();
}

void Label::SetTextId(std::string_view inId) {
    SetText(SceneTexts::IsId(inId) ? SceneTexts::Find(inId).value_or(std::string(inId)) : std::string(inId));
    if (SceneTexts::IsId(inId)) mTextId = inId;
}

SizeWish Label::Wish(Axis inAxis) {
    float length = inAxis == Axis::Horizontal ? static_cast<float>(mText.size()) * 16 : 40;
    return {length, length};
}

std::string Label::FindProblem() const {
    if (!mTextId.empty() && !SceneTexts::Find(mTextId)) return "there is no text " + mTextId;
    return Theme::Get().ProblemWithText(mStyle);
}
