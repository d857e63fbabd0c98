/*
 * Ties two toggles to the muting of music and sound effects, and to a stored preference for each.
 * Created attaches the listeners, and Setup loads the stored values silently, so refreshing the
 * panel neither mutes anything nor writes a preference.
 */
#include "ui/shell/options/UIAudioPanelWidget.h"

#include "platform/base/Preferences.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/AudioManager.h"

COMPONENT_TYPE(UIAudioPanelWidget)

using AudioType = AudioManager::AudioType;

namespace {

void Follow(Toggle& inToggle, AudioType inType, const char* inPreference) {
    inToggle.onChange.ListenAlways([inType, inPreference](bool isOn) {
        isOn ? AudioManager::Get().UnMute(inType) : AudioManager::Get().Mute(inType);
        Preferences::SetInt(inPreference, isOn);
    });
}

}

void UIAudioPanelWidget::Created() {
    OptionsPanelWidget::Created();
    Follow(*musicToggle, AudioType::Music, AudioManager::PREF_AUDIO_MUSIC);
    Follow(*sfxToggle, AudioType::Sfx, AudioManager::PREF_AUDIO_SFX);
}

void UIAudioPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    // A preference that was never stored counts as 1, so it shows as on.
    musicToggle->SetValueSilently(Preferences::GetInt(AudioManager::PREF_AUDIO_MUSIC, 1) == 1);
    sfxToggle->SetValueSilently(Preferences::GetInt(AudioManager::PREF_AUDIO_SFX, 1) == 1);
}
