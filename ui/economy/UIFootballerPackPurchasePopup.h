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

// So many footballers of a pack are at least of this tier.
class UIPurchaseFootballerPackGuaranteeEntry : public Component {
public:
    COMPONENT(UIPurchaseFootballerPackGuaranteeEntry, Component, colors, cardCount)
    Required<UICardColors> colors;
    Required<Label> cardCount;

    void Show(PackTier inLeast, int32_t inCount);
};

// Offers a pack within a screen, to who knows such packs. All about it: UIPurchaseFootballerPackDialogBox.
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
