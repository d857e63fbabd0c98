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
    // What the boot screen displays while the user waits. The boot itself doesn't use these.
    CLASS_ENUM(State, None, Startup, UILoad, GraphicSceneLoad, ArtSceneLoad, PlayfabLogin, TimeSync,
               ValidateAccountMigration, TitleDataLoad, UserDataLoad, VersionChecks, AddressablesLoad,
               QualitySettings, Benchmarking, Done)

    void OnEnter() override;
    void OnUpdate() override;

    // Progress of the first boot. It ends a little above 1, and only grows during the boots after a reload.
    float Loading01() const;

private:
    template <class Step> struct Sequence {
        std::string log; // when each step was entered
        Step step = Step::None;
        DateTime changedAt;
    };

    template <class Step> void Note(Sequence<Step>& ioSequence, Step inStep);
    // Enter the step and begin its work, which may enter the next one at once.
    void SetStep(UIBootState inStep);
    void SetStep(AddressableBootState inStep);
    void SetStep(PlayfabBootState inStep);
    // Enter the next step once the current one has what it waits for.
    void UpdateUI();
    void UpdateAddressables();
    void UpdatePlayfab();
    void AskForLanguage();
    void OnBootFinish();

    Sequence<UIBootState> mUI{"UI Boot Stack\n"};
    // Runs only once; a reload doesn't restart it.
    Sequence<AddressableBootState> mAddressables{"Addressable Boot Stack\n"};
    Sequence<PlayfabBootState> mPlayfab{"Playfab Boot Stack\n"};
    DateTime mEnterTime;
    int mSubStateChanges = 0; // of all boots
    Ref<UIDialogBox> mLanguageDialog;
};
