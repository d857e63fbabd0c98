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

    // Null if there is no such dialog. One of a class below it counts.
    template <class T> T* GetDialog() { return static_cast<T*>(GetDialog(T::Type())); }
    UIDialogBox* GetDialog(std::string_view inClassName); // for who only opens it
    // In a later frame, unless it is there already; not at all while the tutorial shows something and
    // `inCheckForTutorial` is set.
    template <class T> void LoadDialogAsync(std::function<void(T*)> inOnComplete, bool inCheckForTutorial) {
        LoadDialogAsync(
            T::Type(), [inOnComplete](UIDialogBox* dialog) { inOnComplete(static_cast<T*>(dialog)); },
            inCheckForTutorial);
    }

    void CloseAll();
    bool IsShowingAnyDialog(bool inIgnoreLoadingDialog) const;
    // All it knows, the lowest first.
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
