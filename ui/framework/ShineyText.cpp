/*
 * Lets small flashes fade in and out of sight over the text of a label. Enabled builds an overlay
 * with the flash images, UpdateArea finds the box around the visible characters, and Step fades
 * each flash until Appear gives it a new place in that box.
 */
#include "ui/framework/ShineyText.h"

#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIEffects.h"

#include <algorithm>
#include <glm/common.hpp>

COMPONENT_TYPE(ShineyText)

namespace {

constexpr float flashSize = 100; // at full scale
constexpr float longestPause = 2;

}

void ShineyText::AddComponent(Label* inLabel) {
    if (!inLabel) return;
    // RemoveComponent merely disables the component, so it can be taken up again with its overlay.
    if (auto* shine = inLabel->GetObject().Find<ShineyText>()) return shine->SetEnabled(true);
    inLabel->GetObject().Add<ShineyText>();
}

void ShineyText::RemoveComponent(Label* inLabel) {
    if (auto* shine = inLabel ? inLabel->GetObject().Find<ShineyText>() : nullptr) shine->SetEnabled(false);
}

void ShineyText::Created() {
    // A sprite that is already set keeps its own material and colour too; otherwise all three come
    // from the theme.
    if (flashSprite) return;
    const UIColors& theme = UIColors::Instance();
    flashSprite = theme.vipFlashSprite;
    flashMaterial = theme.vipFlashMaterial;
    flashColor = theme.vipFlashColor;
}

void ShineyText::Enabled() {
    // Built the first time and merely hidden by Disabled.
    if (!mOverlay) {
        mOverlay = GetObject().AddChild("Shiny Area");
        Rectangle::Of(*mOverlay).Fill();
        for (Flash& flash : mFlashes) {
            flash.image = mOverlay->AddChild("Flash").Add<Image>();
            flash.image->SetReceivesPointer(false);
            flash.image->GetObject().Add<UIEffects>().ApplyEffect(UIEffects::OfMaterial(flashMaterial));
            // Different starting values keep the flashes from fading in step.
            flash.opacity = EngineRandom::Range(0.0f, 1.0f);
        }
    }
    mOverlay->SetActive(true);
}

void ShineyText::Disabled() {
    if (mOverlay) mOverlay->SetActive(false);
}

void ShineyText::UpdateArea(const Label& inLabel) {
    // Measured again only when the text differs, not when the same text is laid out anew.
    if (mCachedName == inLabel.Text()) return;
    mArea = {};
    bool isFirst = true;
    for (const auto& character : inLabel.Layout().Characters()) {
        if (!character.isVisible) continue;
        // The first visible character sets the box instead of widening it, as the box would
        // otherwise always include the origin.
        mArea.min = isFirst ? character.min : glm::min(mArea.min, character.min);
        mArea.max = isFirst ? character.max : glm::max(mArea.max, character.max);
        isFirst = false;
    }
    // Nothing is shown until the area of the text is known.
    if (!isFirst) mCachedName = inLabel.Text();
}

void ShineyText::Step() {
    UpdateArea(GetObject().Get<Label>());
    for (Flash& flash : mFlashes) {
        // A flash whose timer lies ahead is skipped and keeps its last colour, which Step left
        // fully transparent before calling Appear.
        if (!flash.image || mCachedName.empty() || Clock::GameSeconds() < flash.timer) continue;
        flash.opacity -= fadeSpeed * Clock::FrameSeconds();
        Colour colour = flashColor;
        colour.a = std::max(flash.opacity, 0.0f);
        flash.image->SetColour(colour);
        // By now the flash is invisible, so its jump to another place is not seen.
        if (flash.opacity <= 0) Appear(flash);
    }
}

void ShineyText::Appear(Flash& outFlash) const {
    outFlash.opacity = EngineRandom::Range(0.5f, 1.0f);
    // The new opacity takes effect after this pause of up to two seconds.
    outFlash.timer = Clock::GameSeconds() + EngineRandom::Range(0.0f, longestPause);
    outFlash.image->SetPicture(flashSprite);
    Rectangle& place = outFlash.image->GetRectangle();
    place.SetAnchors({0, 0});
    // One factor for both sides keeps it square: 0.5 gives 50 by 50.
    place.SetSize(glm::vec2(flashSize * EngineRandom::Range(flashMinScale, flashMaxScale)));
    place.SetOffset(
        {EngineRandom::Range(mArea.min.x, mArea.max.x), EngineRandom::Range(mArea.min.y, mArea.max.y)});
}
