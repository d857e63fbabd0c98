#pragma once
// Trains footballers in slots: the user picks one, pays, waits or hurries it, and gets cards towards his next
// upgrade. The trainings are in the club's TrainingUserData, which only the backend changes.

#include "club/SquadManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/transfers/UITrainingScreenSlot.h"

class GridList;
class PageCarousel;
class UIFootballerTrainingCompletePopup;
class UITrainingScreenFootballerSelectWidget;

class TrainingScreen : public UIScreen {
public:
    COMPONENT(TrainingScreen, UIScreen, trainingSlotHeader, trainingSlotContent, scrollRect, footballerSelect,
              trainingCompletePopup, vipSlotCount)
    Required<GridList> trainingSlotHeader, trainingSlotContent; // a tab and a page for each slot
    Required<PageCarousel> scrollRect;
    Required<UITrainingScreenFootballerSelectWidget> footballerSelect;
    Required<UIFootballerTrainingCompletePopup> trainingCompletePopup;
    int32_t vipSlotCount = 1; // behind the regular ones

    static void EnterFinished(); // at a training that can be collected

    using FootballerPtr = SquadManager::FootballerPtr;
    // Call one before the screen is entered: the training to show, or the footballer to train.
    void Setup(const TrainingJob& inTrainingJob);
    void Setup(const FootballerPtr& inFootballer);

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    UIManager::NavigationResult OnBackButton() override;

private:
    void MakeSlots();
    void MakeSlot(int32_t inUnlockCapacity, bool inIsVIP);
    void SetupSlots();
    void SelectSlot(int32_t inSlot);
    void OnSlotChanged(int32_t inSlot);
    void OnStartTraining(int32_t inSlot);
    void OnClaimReward(int32_t inFootballerID);
    void Refresh();

    std::vector<Ref<UITrainingScreenSlotHeader>> mSlotHeaders;
    std::vector<Ref<UITrainingScreenSlotContent>> mSlotContents;
    FootballerPtr mSelectedTrainingFootballer;
    int32_t mCurrentSlot = 0;
};
