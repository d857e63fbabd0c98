#pragma once

#include "club/SquadManager.h"
#include "ui/framework/UIScreen.h"

class GridList;
class Label;
class UIPlayerMarketScreenFootballerWidget;

// Before a match: the superstars whose contract runs out, to be renewed. Who has no match left goes when the
// screen is left.
class SuperstarsContractScreen : public UIScreen {
public:
    COMPONENT(SuperstarsContractScreen, UIScreen, contractExtensionLabel, contractGridParent,
              contractExpiredRoot)
    Ref<Label> contractExtensionLabel;
    Required<GridList> contractGridParent;
    Ref<Object> contractExpiredRoot; // warns of those who would go

    using Action = std::function<void()>;
    // After the screen has been entered. The continue button leads on by `inOnClose`.
    void Setup(bool inIsPreMatch, Action inOnClose);
    // At once where nobody's contract runs out.
    static void BeforeMatch(Action inGoOn);

    void OnEnter() override;
    UIManager::NavigationResult OnContinueButton() override;

private:
    using FootballerPtr = SquadManager::FootballerPtr;

    void ShowContracts();
    void OnExtendContract(const FootballerPtr& inFootballer);
    void OnScreenChanged(const UIScreen* inScreen);
    void Leave(const Action& inOnLeft);

    SquadManager::Footballers mFootballers; // with those who have renewed
    bool mIsPreMatch = false;
    Action mOnClose;
    Subscription mOnScreenChanged;
};
