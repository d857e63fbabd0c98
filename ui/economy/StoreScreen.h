#pragma once

#include "ui/framework/UIScreen.h"

class GridList;
class Label;
class ScrollView;
class StoreProduct;
class UIStoreSoloPlayerEntry;
class UIVipItemEntry;

// Everything that can be bought, in sections. Who lacks a currency is led to the one that sells it.
class StoreScreen : public UIScreen {
public:
    CLASS_ENUM(Mode, None = -1, Money, Influence, Packs, VIP)

    COMPONENT(StoreScreen, UIScreen, vipItemEntry, moneyGrid, influenceGrid, packsGrid, bundlesGrid,
              scrollTargets, scroll, starCurrencyAmount, loadingContainer, soloPlayerEntry)

    Ref<UIVipItemEntry> vipItemEntry;
    Ref<UIStoreSoloPlayerEntry> soloPlayerEntry;
    Required<GridList> moneyGrid, influenceGrid, packsGrid, bundlesGrid;
    std::vector<Ref<Rectangle>> scrollTargets; // where each section starts, by Mode
    Required<ScrollView> scroll;
    Ref<Label> starCurrencyAmount;
    Ref<Object> loadingContainer; // until the catalogue is there

    // From any screen, to one of its sections; back leads there again.
    static void Open(Mode inMode);
    void SetStoreScrollTarget(Mode inMode);

    void OnEnter() override;
    void OnUpdate() override;
    void RefreshData();

private:
    Routine ScrollTo(Mode inMode);

    bool mIsFilled = false;
};
