#pragma once
// Brings the app to the point where a career can be loaded. Three sequences run side by side: the
// interface's, the backend's and the content's. Each waits as long as its steps take.

#include "app/AppState.h"
#include "platform/base/DateTime.h"
#include "platform/base/Enum.h"
#include "platform/base/Ref.h"

#include <string>

class UIDialogBox;

class AppBootState : public AppState {
public:
    CLASS_ENUM(UIBootState, None, UIBoot, UILoad, GraphicSceneLoad, ArtSceneLoad, LoadTutorialScene,
               WaitForSceneManager, Done)
    CLASS_ENUM(PlayfabBootState, None, PlayfabLogin, VersionChecks, Done)
    CLASS_ENUM(AddressableBootState, None, AddressablesLoad, AudioSetup, WaitForAddressables, QualitySettings,
               Benchmarking, Done)
    // What the boot screen writes while it waits. The boot does not go by them.
    CLASS_ENUM(State, None, Startup, UILoad, GraphicSceneLoad, ArtSceneLoad, PlayfabLogin, TimeSync,
               ValidateAccountMigration, TitleDataLoad, UserDataLoad, VersionChecks, AddressablesLoad,
               QualitySettings, Benchmarking, Done)

    void OnEnter() override;
    void OnUpdate() override;

    // How far the first boot is. It ends a little above 1, and stays there for the boots after a reload.
    float Loading01() const;

private:
    template <class Step> struct Sequence {
        std::string log; // when it came to each step
        Step step = Step::None;
        DateTime changedAt;
    };

    template <class Step> void Note(Sequence<Step>& ioSequence, Step inStep);
    // Take the step and begin its work, which may lead to the next one at once.
    void SetStep(UIBootState inStep);
    void SetStep(AddressableBootState inStep);
    void SetStep(PlayfabBootState inStep);
    // Go on when what the step waits for is there.
    void UpdateUI();
    void UpdateAddressables();
    void UpdatePlayfab();
    void AskForLanguage();
    void OnBootFinish();

    Sequence<UIBootState> mUI{"UI Boot Stack\n"};
    // Stays where the first boot has brought it.
    Sequence<AddressableBootState> mAddressables{"Addressable Boot Stack\n"};
    Sequence<PlayfabBootState> mPlayfab{"Playfab Boot Stack\n"};
    DateTime mEnterTime;
    int mSubStateChanges = 0; // of all boots
    Ref<UIDialogBox> mLanguageDialog;
};
