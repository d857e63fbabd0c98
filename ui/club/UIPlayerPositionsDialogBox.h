#pragma once

#include "platform/base/Fields.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/UIDialogBox.h"

// How well a footballer plays in each position.
class UIPlayerPositionsDialogBox : public UIDialogBox {
public:
    COMPONENT(UIPlayerPositionsDialogBox, UIDialogBox, positionSliders, naturalPositionContainer, playerData,
              nameAndDescriptionLabel)

    std::vector<Ref<Image>> positionSliders;           // by FootballerPosition, as the next
    std::vector<Ref<Object>> naturalPositionContainer; // marks his natural positions
    Ref<UIPlayerData> playerData;
    Ref<Label> nameAndDescriptionLabel;

    using UIDialogBox::Show;
    void Show(const UIPlayerData::FootballerPtr& inFootballer);
};
