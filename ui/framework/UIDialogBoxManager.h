#pragma once
// Keeps the dialogs, one of each class, and their order on the screen. It is the root of the scene
// "DialogBoxes".

#include "ui/framework/UIDialogBox.h"

#include <functional>
#include <string>

class UIDialogBoxManager : public Component {
public:
    COMPONENT(UIDialogBoxManager, Component)

    void OnStart();

    // Null if there is no such dialog. A derived class counts too.
    template <class T> T* GetDialog() { return static_cast<T*>(GetDialog(T::Type())); }
    UIDialogBox* GetDialog(std::string_view inClassName); // for callers that only open it
    // Calls back in a later frame, or at once if the dialog is already loaded. With `inCheckForTutorial` it
    // waits until no other dialog is open, and never calls back if the tutorial shows something now or the
    // user leaves the screen.
    template <class T> void LoadDialogAsync(std::function<void(T*)> inOnComplete, bool inCheckForTutorial) {
        LoadDialogAsync(
            T::Type(), [inOnComplete](UIDialogBox* dialog) { inOnComplete(static_cast<T*>(dialog)); },
            inCheckForTutorial);
    }

    void CloseAll();
    bool IsShowingAnyDialog(bool inIgnoreLoadingDialog) const;
    // All loaded dialogs, the lowest first.
    const std::vector<Ref<UIDialogBox>>& Dialogs() const { return mDialogBoxes; }

private:
    UIDialogBox* GetDialog(const RecordType& inClass);
    void LoadDialogAsync(const RecordType& inClass, std::function<void(UIDialogBox*)> inOnComplete,
                         bool inCheckForTutorial);
    Routine CreateLater(const RecordType* inClass, std::function<void(UIDialogBox*)> inOnComplete);
    UIDialogBox* FindDialog(const RecordType& inClass) const;
    UIDialogBox* Create(const std::string& inName);
    void SortDialogs();

    std::vector<Ref<UIDialogBox>> mDialogBoxes;
    bool mHasStarted = false;
};
