#include "ui/stadium/UIStadiumUpgradeCameraPanel.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/UISetters.h"
#include "data/Localisation.h"
#include "platform/device/Device.h"
#include "stadium/world/StadiumScene.h"
#include "ui/dialogs/UISmallInfoDialogBox.h"
#include "ui/stadium/StadiumUpgradeScreen.h"

COMPONENT_TYPE(UIStadiumUpgradeCameraPanel)

namespace {

constexpr int32_t subjectText = 10001205, messageText = 10006047, savedText = 10006048;
constexpr glm::ivec2 photoSize{1080, 1200};
constexpr int stampSize = 132, stampMargin = 36;

// The game's badge in the lower left corner, blended by its own opacity.
void AddLogo(Picture& ioPhoto, const Picture& inStamp) {
    int left = stampMargin, top = ioPhoto.height - stampMargin - inStamp.height;
    for (int y = 0; y < inStamp.height; y++)
        for (int x = 0; x < inStamp.width; x++) {
            uint32_t from = inStamp.pixels[static_cast<size_t>(y * inStamp.width + x)];
            uint32_t& to = ioPhoto.pixels[static_cast<size_t>((top + y) * ioPhoto.width + left + x)];
            uint32_t alpha = from >> 24, mixed = 0xFF000000;
            for (int shift : {0, 8, 16}) {
                uint32_t channel = (from >> shift & 255) * alpha + (to >> shift & 255) * (255 - alpha);
                mixed |= (channel + 127) / 255 << shift;
            }
            to = mixed;
        }
}

}

void UIStadiumUpgradeCameraPanel::Created() {
    captureButton->onClick.ListenAlways([this] { OnCaptureButton(); });
    retakeButton->onClick.ListenAlways([this] { SetState(State::Capture); });
    shareButton->onClick.ListenAlways([this] { OnShareButton(); });
    GameUtility::AddOnClickListener(closeButtons, [this] {
        if (mScreen) mScreen->SetState(StadiumUpgradeScreen::State::Main, true);
    });
}

void UIStadiumUpgradeCameraPanel::OnOpen(StadiumUpgradeScreen& inScreen) {
    mScreen = inScreen;
    SetState(State::Capture);
}

void UIStadiumUpgradeCameraPanel::OnClose() {
    capturedPhoto->SetPicture(Sprite());
    mPhoto = {};
}

void UIStadiumUpgradeCameraPanel::SetState(State inState) {
    GameUtility::SetActive(stateContainers, true, Number(inState));
}

void UIStadiumUpgradeCameraPanel::OnCaptureButton() {
    StadiumScene* scene = mScreen ? mScreen->GetStadiumScene() : nullptr;
    if (!scene) return;
    mPhoto = scene->RenderStadiumFrame(photoSize.x, photoSize.y);
    AddLogo(mPhoto, LoadPicture(Sprite("pictures/badge").Path(), {stampSize, stampSize}));
    capturedPhoto->SetPicture(Sprite("photo " + std::to_string(++mPhotoCount), mPhoto));
    SetState(State::Share);
}

void UIStadiumUpgradeCameraPanel::OnShareButton() {
    shareButton->SetInteractable(false);
    Device::Share({.subject = Localisation::Localise(subjectText),
                   .text = Localisation::Localise(messageText),
                   .png = EncodePng(mPhoto),
                   .pngName = "StadiumCapture.png"},
                  [self = Ref(*this)](Device::ShareResult result, const std::string& target) {
                      if (!self) return;
                      self->shareButton->SetInteractable(true);
                      if (result == Device::ShareResult::Cancelled) return;
                      StringVariableParser::stringValue1 = target;
                      UISmallInfoDialogBox::Show(Localisation::Localise(savedText));
                      self->SetState(State::Capture);
                  });
}
