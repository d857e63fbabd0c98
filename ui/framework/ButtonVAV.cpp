/*
 * Switches a button between its usable and unusable look and puts sound components beside
 * controls. The label colours recorded at creation serve as the usable look. On enabling and in
 * each late step the stored state is compared with the live one, and a difference switches the
 * parts.
 */
#include "ui/framework/ButtonVAV.h"

#include "platform/ui/PageCarousel.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(ButtonVAV)
COMPONENT_TYPE(ButtonClickSound)
COMPONENT_TYPE(PageTurnSound)

void ButtonVAV::Created() {
    Button::Created();
    // A missing label still gets an entry, which keeps the colours at the same indexes as the
    // labels.
    for (auto& label : colorTextWithInteractability)
        mDefaultTextColors.push_back(label ? label->GetColour() : Colour{0, 0, 0, 0});
    mInteractability = IsInteractable();
    SetInteractabilityState(mInteractability);
}

void ButtonVAV::Enabled() {
    Button::Enabled();
    UpdateInteractabilityChanges();
}

void ButtonVAV::LateStep() {
    UpdateInteractabilityChanges();
    Button::LateStep();
}

void ButtonVAV::UpdateInteractabilityChanges() {
    // Stores the new state and compares the old one: true before and false now switches the look
    // once. A look forced through SetInteractabilityState isn't stored, so it lasts until the next
    // real change.
    if (std::exchange(mInteractability, IsInteractable()) != IsInteractable())
        SetInteractabilityState(mInteractability);
}

void ButtonVAV::SetInteractabilityState(bool inIsInteractable) {
    GameUtility::SetActive(imagesWhenDisabled, !inIsInteractable);
    GameUtility::SetActive(imagesWhenInteractable, inIsInteractable);
    for (size_t i = 0; i < mDefaultTextColors.size(); i++)
        GameUtility::SetColor(colorTextWithInteractability.at(i),
                              inIsInteractable ? mDefaultTextColors[i] : nonInteractableTextColor);
}

void ButtonClickSound::PointerClicked(const PointerEvent&) {
    const auto* control = GetObject().Find<Control>();
    if (control && control->IsInteractable()) uiServices.playSound("ConfirmClick");
}

void ButtonClickSound::AddToAll(Object& inRoot) {
    // Hidden controls are included, or they would stay silent when shown later.
    for (auto& control : inRoot.FindAllBelow<Control>(Hidden::Include)) {
        Object& object = control->GetObject();
        bool isTapped = dynamic_cast<Button*>(control.Find()) || dynamic_cast<Toggle*>(control.Find());
        if (isTapped && !object.Find<ButtonClickSound>()) object.Add<ButtonClickSound>();
    }
    for (auto& pages : inRoot.FindAllBelow<PageCarousel>(Hidden::Include))
        if (!pages->GetObject().Find<PageTurnSound>()) pages->GetObject().Add<PageTurnSound>();
}

void PageTurnSound::Created() {
    // Needs the PageCarousel to be on the object already, as it is when AddToAll adds this.
    GetObject().Find<PageCarousel>()->onPage.ListenAlways(
        [](int32_t) { uiServices.playSound("ScrollSwoosh"); });
}
