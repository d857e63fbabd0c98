#pragma once

#include "ui/framework/UIDialogBox.h"

class Button;
class GradientEffect;
class GridList;
class Image;
class Label;

// Claims all prizes at once that were won in a past event and never collected.
class UIEventClaimPrizesDialogBox : public UIDialogBox {
public:
    COMPONENT(UIEventClaimPrizesDialogBox, UIDialogBox, eventName, rewardList, claimButton, eventGradients,
              eventBanners)
    Required<Label> eventName;
    Required<GridList> rewardList;
    Required<Button> claimButton;
    std::vector<Ref<GradientEffect>> eventGradients;
    std::vector<Ref<Image>> eventBanners;

    // Nothing happens if there is none.
    static void ShowIfNeeded();

    void OnStart() override;
    void Show() override;

private:
    void OnClaimButton();

    std::string mUniqueID;
};
