/*
 * Keeps the kit scene in step with one element of the interface. Show only notes which kit is
 * wanted; LateStep finds out whether the element can be seen, opens the scene, moves its picture
 * along and starts Print when something has changed. Print spreads its work over several frames
 * and shows the kit at the end, while Hide stops it and puts the scene away.
 */
#include "ui/club/kitscene/KitView.h"

#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamLooksDatabases.h"
#include "data/Databases.h"
#include "economy/SponsorDatabase.h"
#include "platform/base/GameMaths.h"
#include "platform/base/Text.h"
#include "platform/draw/Screen.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/SpriteUtility.h"
#include "ui/club/UIKitMakerWidget.h"
#include "ui/club/kitscene/KitCamera.h"
#include "ui/club/kitscene/KitScene.h"

#include <algorithm>

COMPONENT_TYPE(KitView)

namespace {

KitScene* FindScene() {
    return GraphicsManager::instance ? GraphicsManager::instance->GetGraphicsScene<KitScene>() : nullptr;
}

const KitCameraPreset& GetPreset(KitCameraPreset::RealTimeCameraPresets inPreset) {
    return KitCameraPresets::cameraPresets.at(static_cast<size_t>(Number(inPreset)));
}

}

Colour KitView::GetPrintEdge(const TeamKitDatabaseEntry& inKit) {
    // Green counts most and blue least: pure green gives 0.5, red 0.33, blue 0.17 and white 1.
    auto lightness = [](const Colour& colour) { return (2 * colour.r + 3 * colour.g + colour.b) / 6; };
    float print = lightness(GameUtility::ColorFromHEX(inKit.sponsorComponent.componentColour));
    Colour first = GameUtility::ColorFromHEX(inKit.primaryColour),
           second = GameUtility::ColorFromHEX(inKit.secondaryColour);
    float difference = std::abs(lightness(first) - print);
    // The first colour wins if it is at least 0.3 away from the print or no closer to it than the
    // second. For a print of 1, a first colour of 0.8 and a second of 0.1, 0.2 is less than 0.3,
    // so the second is taken. A first colour of 0.6 would do, though the second differs more.
    return difference >= std::min(0.3f, std::abs(lightness(second) - print)) ? first : second;
}

void KitView::Show(const TeamKitDatabaseEntry& inKit, const TeamEmblemDatabaseEntry& inEmblem) {
    // Addresses are compared and kept, not contents. Both entries must therefore live as long as
    // they are shown, and a change inside one of them doesn't cause a new print.
    if (mKit == &inKit && mEmblem == &inEmblem) return;
    // Print reads mKit and mEmblem again after each pause, so one still running would mix the old
    // kit with the new.
    mPrinting.Stop();
    mHasChanged = true;
    mKit = &inKit;
    mEmblem = &inEmblem;
}

void KitView::LateStep() {
    // A screen that the back button may lead to stays loaded with its canvas disabled.
    if (const Canvas* canvas = GetObject().FindAbove<Canvas>(); canvas && !canvas->IsEnabled()) return Hide();
    KitScene* scene = FindScene();
    if (!scene || !mKit || !Screen::Find()) return;
    glm::vec4 area = KitRealtimeRender::GetRectTransformPixelRect(Rectangle::Of(GetObject()));
    // Nothing has been marked as shown or printed yet, so the next step simply tries again. It
    // also keeps a width of 0 out of the division in SetCameraRect.
    if (area.z < 1 || area.w < 1) return;
    if (!std::exchange(mIsShown, true)) {
        scene->GetObject().SetActive(true); // it is seen once its kit is printed
        scene->kitCamera->ApplyPreset(GetPreset(KitCameraPreset::RealTimeCameraPresets::FullView));
        ShowFront();
        // Hiding threw away the textures, so even an unchanged kit has to be printed again.
        mHasChanged = true;
    }
    scene->UpdateCameraRect(area);
    Zoom(*scene);
    if (std::exchange(mHasChanged, false)) mPrinting = StartRoutine(Print(*scene));
}

void KitView::ShowFront() {
    if (KitScene* scene = FindScene())
        scene->kitCamera->GlideTo(GetPreset(KitCameraPreset::RealTimeCameraPresets::FrontShirt));
}

void KitView::DragStarted(const PointerEvent& inEvent) {
    if (KitScene* scene = FindScene()) scene->kitCamera->OnDragStart(inEvent.position);
}

void KitView::Dragged(const PointerEvent& inEvent) {
    KitScene* scene = FindScene();
    // With a second finger down it is a pinch, which Zoom handles, and the kit must not turn
    // meanwhile.
    if (scene && Interface::Get().GetPointers().Count() == 1)
        scene->kitCamera->OnDrag(inEvent.position, inEvent.delta / Canvas::PixelsPerUnit());
}

// By two fingers, the first of which came down here, or by the wheel of a mouse over it.
void KitView::Zoom(KitScene& outScene) const {
    const Pointers& pointers = Interface::Get().GetPointers();
    float pinch = pointers.Pinch();
    if (pinch != 0 && Interface::Get().ElementAt(pointers.Position(0)) == &GetObject())
        outScene.kitCamera->OnPinch(-pinch / Canvas::PixelsPerUnit());
}

void KitView::Hide() {
    mPrinting.Stop(); // at its end it would show the kit again
    // LateStep calls this again and again under a disabled canvas. Only a view that has opened the
    // scene may close it, or it would take it from another one.
    if (!std::exchange(mIsShown, false)) return;
    if (KitScene* scene = FindScene()) scene->HideRealtimeKit();
}

// What is printed are large pictures: one is made in each frame.
Routine KitView::Print(Ref<KitScene> inScene) {
    // The result is dropped on purpose: it stays in the scene's cache, where SetKit finds it
    // without loading in the last frame.
    inScene->TryLoadTexture(mKit->GetBaseColourSprite()); // the cloth
    co_await NextFrame();
    std::vector<KitTextureProperty> badges{{inScene->DrawEmblem(*mEmblem, *mKit), 0}}, suppliers, sponsors;
    co_await NextFrame();
    const Team* team = Game::instance && Game::instance->player ? Game::instance->player->GetTeam() : nullptr;
    if (mKit->showCommonElements) {
        suppliers.push_back({inScene->TryLoadTexture(mKit->GetManufacturerSprite()), 0});
        if (const SponsorDatabaseEntry* sponsor = UIKitMakerWidget::FindSponsorOf(team))
            sponsors.push_back({inScene->TryLoadTexture(
                                    SpriteUtility::FromFile(
                                        Databases::Get().sponsorDatabase->GetCachedIcon(sponsor->smallLogo))
                                        .Name()),
                                0});
        co_await NextFrame();
    }
    const std::vector<KitTextProperty> texts = GetTexts(team);
    // With texts alone, no other anchors come back. Each text takes a frame of its own: two if
    // there is a name, otherwise one.
    for (const KitAnchor& text : inScene->shirt->GetAnchors(texts, {}, {}, {})) {
        inScene->baker->BakeTextDecal(text);
        co_await NextFrame();
    }
    // No pause from here on, so the kit is never seen with the empty overlay that SetKit leaves.
    // The area is measured anew, as it may have moved during the frames before.
    inScene->SetKit(*mKit);
    inScene->BakeKitTexture(texts, badges, suppliers, sponsors);
    inScene->ShowRealtimeKit(KitScene::CameraName::ShirtFrontCamera,
                             KitRealtimeRender::GetRectTransformPixelRect(Rectangle::Of(GetObject())));
}

std::vector<KitTextProperty> KitView::GetTexts(const Team* inTeam) const {
    // The sponsor's colour is readable on the chest, so the back uses it, too.
    Colour ink = GameUtility::ColorFromHEX(mKit->sponsorComponent.componentColour);
    Colour edge = GetPrintEdge(*mKit);
    // The number goes to the first text anchor, the name to the second. "10" remains if there is
    // no captain or he has no shirt number above 0.
    KitTextProperty number{"10", 720, 0, ink, edge}, name{"", 0, 1, ink, edge};
    if (auto captain = inTeam ? inTeam->GetCaptain() : nullptr) {
        constexpr int32_t largest = 210, wholeLine = 1600;
        name.text = captain->GetLastName();
        // Up to 7 letters get the full 210, as 1600 / 7 is 228. With 8 it is 200, with 10 it is
        // 160. The inner max avoids dividing by 0 for an empty name.
        name.fontSize =
            std::min(largest, wholeLine / std::max(1, static_cast<int32_t>(Text::Length(name.text))));
        if (const auto& record = captain->GetUserData(); record && record->shirt > 0)
            number.text = std::to_string(record->shirt);
    }
    if (name.text.empty()) return {number};
    return {number, name};
}
