#pragma once

#include "club/SquadManager.h"
#include "platform/base/Fields.h"
#include "ui/framework/UIDialogBox.h"

class GridList;
class Label;

// Lists the footballers who were injured in a match.
class UIInjuredFootballerDialogBox : public UIDialogBox {
public:
    COMPONENT(UIInjuredFootballerDialogBox, UIDialogBox, headerTitle, injuredFootballerList)

    Ref<Label> headerTitle;
    Required<GridList> injuredFootballerList; // of UIPlayerData

    using UIDialogBox::Show;
    void OnStart() override;
    void Show(const SquadManager::Footballers& inInjuredFootballers);
};
