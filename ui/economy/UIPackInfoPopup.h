#pragma once

#include "club/FootballerPackDropRateDatabase.h"
#include "ui/framework/UIDialogBox.h"

class GridList;
class Label;
class UICardColors;
struct FootballerPackEntry;

// A tier, or a rarity with all three of its tiers, and how likely it is.
class UIPackTierRate : public Component {
public:
    COMPONENT(UIPackTierRate, Component, colors, rateLabel)
    Required<UICardColors> colors;
    Required<Label> rateLabel;
};

// How many footballers of a pack are drawn from the same table, and the chances in it.
class UIPurchaseFootballerPackDropRateEntry : public Component {
public:
    COMPONENT(UIPurchaseFootballerPackDropRateEntry, Component, footballerCountLabel, guaranteeContainer,
              tierContainers)
    Required<Label> footballerCountLabel;
    Ref<Object> guaranteeContainer;
    Required<GridList> tierContainers;

    using Rates = std::vector<FootballerPackDropRateDatabase::FootballerPackTierDropRateEntry>;
    void Show(int32_t inFootballerCount, bool inIsGuaranteed, const Rates& inTiers);
};

// Which footballers may be in a pack, and how likely. The next touch closes it.
class UIPackInfoPopup : public UIDialogBox {
public:
    COMPONENT(UIPackInfoPopup, UIDialogBox, packNameLabel, packPlayersLabel, dropRateEntries,
              wholeScreenButton)
    Required<Label> packNameLabel, packPlayersLabel;
    Required<GridList> dropRateEntries; // one for each table
    Ref<Button> wholeScreenButton;

    void Show(const FootballerPackEntry& inPack);
    using UIDialogBox::Show;

    // From which tables its footballers are drawn, the guaranteed ones last.
    using OnTable = std::function<void(int32_t footballerCount, bool isGuaranteed,
                                       const UIPurchaseFootballerPackDropRateEntry::Rates& rates)>;
    static void ForEachTable(const FootballerPackEntry& inPack, const OnTable& inOnTable);
    // Some packs are sure to have a footballer of a certain tier: lists who that may be. False if this pack
    // isn't one of them.
    static bool ListGuaranteed(const FootballerPackEntry& inPack, GridList& outFootballers);
};
