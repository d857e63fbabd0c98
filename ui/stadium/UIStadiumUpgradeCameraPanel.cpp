/*
 * Runs a two-step photo panel: a capture takes a picture of the scene and stamps the badge on it,
 * then the Share state shows it until it is shared or retaken. OnOpen has to come first, since it
 * stores the screen through which a capture reaches the scene. mPhoto holds the pixels from
 * capture to sharing, and OnClose drops them.
 */
#include "ui/stadium/UIStadiumUpgradeCameraPanel.h"

#include "data/Localisation.h"
#include "platform/device/Device.h"
#include "stadium/world/StadiumScene.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"
#include "ui/stadium/StadiumUpgradeScreen.h"

COMPONENT_TYPE(UIStadiumUpgradeCameraPanel)

namespace {

constexpr int32_t subjectText = 10001205, messageText = 10006047, savedText = 10006048;
constexpr float stampShare = 0.12f, marginShare = 0.033f; // of the photo's width

// The game's badge in the lower left corner, blended by its own opacity.
void AddLogo(Picture& ioPhoto) {
    auto width = static_cast<float>(ioPhoto.width);
    // For a photo of 1920 by 1080 the badge is asked for at 230 pixels square with a margin of 63,
    // so a stamp 230 high starts at row 787.
    int size = static_cast<int>(width * stampShare), left = static_cast<int>(width * marginShare);
    const Picture stamp = LoadPicture(Sprite("pictures/badge").Path(), {size, size});
    int top = ioPhoto.height - left - stamp.height;
    for (int y = 0; y < stamp.height; y++)
        for (int x = 0; x < stamp.width; x++) {
            uint32_t from = stamp.pixels[static_cast<size_t>(y * stamp.width + x)];
            uint32_t& to = ioPhoto.pixels[static_cast<size_t>((top + y) * ioPhoto.width + left + x)];
            uint32_t alpha = from >> 24, mixed = 0xFF000000;
            // Weights the two colours by the badge's opacity and rounds: 200 at alpha 128 over 100
            // gives 38300, and (38300 + 127) / 255 is 150. The result is opaque whatever the
            // photo's own alpha was.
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
    GameUtility::SetActive(frame, inState == State::Capture);
    GameUtility::SetActive(capturedPhoto, inState == State::Share);
}

void UIStadiumUpgradeCameraPanel::OnCaptureButton() {
    StadiumScene* scene = mScreen ? mScreen->GetStadiumScene() : nullptr;
    if (!scene) return;
    mPhoto = scene->TakePhoto(*photoArea);
    AddLogo(mPhoto);
    // The count gives each photo of this panel a sprite name of its own, retakes included.
    capturedPhoto->SetPicture(Sprite("photo " + std::to_string(++mPhotoCount), mPhoto));
    SetState(State::Share);
}

void UIStadiumUpgradeCameraPanel::OnShareButton() {
    // The button stays off until the answer comes, so a second tap can't share the photo again
    // meanwhile. The panel may be gone by then, hence the check of self. After a cancel the photo
    // stays up for another try.
    shareButton->SetInteractable(false);
    Device::Share({.subject = Localisation::Localise(subjectText),
                   .text = Localisation::Localise(messageText),
                   .png = EncodePng(mPhoto),
                   .pngName = "StadiumCapture.png"},
                  [self = Ref(*this)](Device::ShareResult result, const std::string& target) {
                      if (!self) return;
                      self->shareButton->SetInteractable(true);
                      if (result == Device::ShareResult::Cancelled) return;
                      UISmallInfoDialogBox::Show(Localisation::Localise(savedText, {.stringValue1 = target}));
                      self->SetState(State::Capture);
                  });
}
