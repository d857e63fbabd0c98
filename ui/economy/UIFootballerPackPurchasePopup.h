#pragma once

#include "club/FootballerTypes.h"
#include "platform/scene/Object.h"

#include <functional>

class Button;
class GridList;
class Image;
class Label;
class StoreProduct;
class UICardColors;
class UIFinancesButton;

// How many footballers of a pack are of a certain tier or better.
class UIPurchaseFootballerPackGuaranteeEntry : public Component {
public:
    COMPONENT(UIPurchaseFootballerPackGuaranteeEntry, Component, colors, cardCount)
    Required<UICardColors> colors;
    Required<Label> cardCount;

    void Show(PackTier inLeast, int32_t inCount);
};

// A short offer of a pack, for users who know this kind. For all details see
// UIPurchaseFootballerPackDialogBox.
class UIFootballerPackPurchasePopup : public Component {
public:
    COMPONENT(UIFootballerPackPurchasePopup, Component, headerLabel, descriptionLabel, packSprite,
              financesButton, closeButton, guarantees)
    Required<Label> headerLabel, descriptionLabel;
    Required<Image> packSprite;
    Required<UIFinancesButton> financesButton;
    std::vector<Ref<Button>> closeButton;
    Required<GridList> guarantees;

    void Show(const StoreProduct& inStoreProduct, std::function<void()> inOnConfirmPurchase);
    void Hide() { GetObject().SetActive(false); }

protected:
    void Created() override;

private:
    void OnPurchaseButton();

    std::function<void()> mOnConfirmPurchase;
};
