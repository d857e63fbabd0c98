/*
 * Hands out dialogs, creating each from its scene file when it is first asked for. A request
 * searches mDialogBoxes, and only if nothing fits does Create load the file, start the dialog
 * while it is hidden and sort it into the display order. LoadDialogAsync gives the result to a
 * callback, either soon or, through CreateInTurn, once no other dialog is open. If there is no
 * scene file or the loading fails, the result is null, and callbacks receive that null too.
 */
#include "ui/framework/UIDialogBoxManager.h"

#include "platform/base/DeveloperBuild.h"
#include "platform/base/Log.h"
#include "platform/scene/World.h"
#include "platform/ui/SceneFile.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UIServices.h"

#include <algorithm>

COMPONENT_TYPE(UIDialogBoxManager)

namespace {

// For dialogs that the user hasn't asked for: they open once no other dialog is open, if the user is still on
// this screen.
Routine CreateInTurn(Ref<UIDialogBoxManager> inManager, std::string_view inClassName,
                     std::function<void(UIDialogBox*)> inOnComplete) {
    Ref<UIScreen> screen = UIManager::instance->CurrentScreen();
    // The wait comes before the check, so the callback never runs within the request itself. If
    // two requests wait and the first one shows its dialog, the second sees it and goes on
    // waiting.
    do
        co_await NextFrame();
    while (inManager->IsShowingAnyDialog(false) || uiServices.isTutorialShowing());
    if (screen && UIManager::instance->CurrentScreen() == screen.Find())
        inOnComplete(inManager->GetDialog(inClassName));
}

}

void UIDialogBoxManager::OnStart() {
    if (std::exchange(mHasStarted, true)) return;
    mDialogBoxes = GetObject().FindAllBelow<UIDialogBox>(Hidden::Include);
    // Iterates over a copy, because an OnStart may ask for another dialog, and Create then appends
    // to mDialogBoxes and sorts it.
    for (auto& dialog : std::vector(mDialogBoxes))
        dialog->OnStart();
    if (isDeveloperBuild) GetDialog("UIMenuDialogBox");
    GetDialog("UIUnlockRewardDialogBox");
}

UIDialogBox* UIDialogBoxManager::FindDialog(const RecordType& inClass) const {
    for (auto& dialog : mDialogBoxes)
        if (dialog && dialog->DynamicType().IsA(inClass)) return dialog.Find();
    return nullptr;
}

UIDialogBox* UIDialogBoxManager::GetDialog(const RecordType& inClass) {
    UIDialogBox* dialog = FindDialog(inClass);
    return dialog ? dialog : Create(std::string(inClass.name));
}

UIDialogBox* UIDialogBoxManager::GetDialog(std::string_view inClassName) {
    const RecordType* type = RecordType::Find(inClassName);
    return type && type->IsA(UIDialogBox::Type()) ? GetDialog(*type) : nullptr;
}

UIDialogBox* UIDialogBoxManager::Create(const std::string& inName) {
    if (!SceneFile::Exists(inName)) return nullptr;
    try {
        // Created below a hidden object, so that it is hidden from the start.
        Object& nursery = GetObject().GetScene().AddRoot("New dialog");
        // Destroys the temporary parent on every way out, including an exception, and with it an
        // object that hasn't been moved to the manager yet.
        struct Cleaner {
            Object& nursery;
            ~Cleaner() { nursery.DestroyNow(); }
        } cleaner{nursery};
        nursery.SetActive(false);
        Object& object = SceneFile::Create("UI/DialogBoxes/" + inName, nursery);
        auto* dialog = object.Find<UIDialogBox>();
        if (!dialog) return nullptr;
        object.SetName(inName);
        // Switched off itself before it leaves the hidden parent, or the move would make it
        // visible.
        object.SetActive(false);
        object.SetParent(GetObject());
        mDialogBoxes.emplace_back(*dialog);
        dialog->OnStart();
        SortDialogs();
        return dialog;
    } catch (const std::exception& exception) {
        Log::Exception(exception);
        return nullptr;
    }
}

void UIDialogBoxManager::LoadDialogAsync(const RecordType& inClass,
                                         std::function<void(UIDialogBox*)> inOnComplete,
                                         bool inCheckForTutorial) {
    if (inCheckForTutorial) {
        if (!uiServices.isTutorialShowing())
            StartRoutine(CreateInTurn(*this, inClass.name, std::move(inOnComplete)));
        return;
    }
    if (UIDialogBox* dialog = FindDialog(inClass))
        inOnComplete(dialog);
    else
        StartRoutine(CreateLater(&inClass, std::move(inOnComplete)));
}

Routine UIDialogBoxManager::CreateLater(const RecordType* inClass,
                                        std::function<void(UIDialogBox*)> inOnComplete) {
    co_await NextFrame();
    // After two quick taps this runs twice: the second run finds the dialog that the first one created.
    inOnComplete(GetDialog(*inClass));
}

void UIDialogBoxManager::SortDialogs() {
    // Dialogs with equal indices keep the order in which they were added.
    std::stable_sort(mDialogBoxes.begin(), mDialogBoxes.end(),
                     [](auto& a, auto& b) { return a->childIndex < b->childIndex; });
    for (auto& dialog : mDialogBoxes) {
        Object& object = dialog->GetObject();
        // A dialog that isn't at its own index is moved to the end. As this goes from low to high,
        // moved dialogs end up in the right order: 1000 and 1001 at places 0 and 1 become 1001,
        // 1000 after the first move and 1000, 1001 after the second.
        if (static_cast<int32_t>(object.SiblingIndex()) != dialog->childIndex)
            object.SetSiblingIndex(GetObject().ChildCount());
    }
}

void UIDialogBoxManager::CloseAll() {
    for (auto& dialog : std::vector(mDialogBoxes))
        if (dialog && dialog->IsShown()) dialog->Hide();
}

bool UIDialogBoxManager::IsShowingAnyDialog(bool inIgnoreLoadingDialog) const {
    return std::any_of(mDialogBoxes.begin(), mDialogBoxes.end(), [&](auto& dialog) {
        return dialog && dialog->IsShown() &&
               !(inIgnoreLoadingDialog && dynamic_cast<const UILoadingDialogBox*>(dialog.Find()));
    });
}
