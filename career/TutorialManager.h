#pragma once
// Leads new users through the game, step by step, and stores their progress. If a step can't be shown, for
// instance because the control that it points at is missing, the user can simply go on without it.

#include "career/BaseGameManager.h"
#include "career/TutorialGameData.h"
#include "platform/scene/Component.h"

#include <functional>
#include <map>
#include <memory>

class TutorialExplanation;
class TutorialScreen;
class TutorialScreenHolder;
class TutorialStep;
struct ExecuteFunctionResult;
struct TutorialUserData;

class TutorialManager : public BaseGameManager {
public:
    using StepData = std::shared_ptr<TutorialStepData>;
    using Action = std::function<void()>;

    static constexpr int32_t mainTutorialFlow = 0;        // the main branch
    static constexpr int32_t foundingTutorialStep = 1000; // the club has its name and colours
    // In the first match the mentality is locked between these two steps; it is explained after them.
    static constexpr int32_t matchOfOldTutorialStep = 1304271492;
    static constexpr int32_t firstChangeTutorialStep = 1332141319;
    static constexpr int32_t newGameTutorialStep = 572626432; // the last one before club management
    static constexpr int32_t firstSigningsTutorialStep = 1020;
    static constexpr int32_t prizeShotTutorialStep = -1342027753;    // daily gifts and news begin after it
    static constexpr int32_t cupTutorialStep = -1322635719;          // the career cup begins after it
    static constexpr int32_t freeToExploreTutorialStep = -839323897; // side branches may open after it
    static constexpr int32_t badgesBranch = 1; // the home screen shows no badges before it is completed
    static constexpr int32_t teamTalkBranch = 6;
    static constexpr int32_t teamNameBranch = 12;
    // Whether the user has finished the opening since the program was started.
    static inline bool hasCompletedOpeningThisSession = false;

    void OnStart() override;
    void OnUpdate() override;
    bool AreOnStartDependenciesReady() const override;

    // The version of this career, or the one for new careers.
    static TutorialVersion GetTutorialVersion();

    // The record
    // Sends the record to the backend if it has changed. The callback is called at once, or after a save that
    // is already under way.
    void UpdateTutorialUserData(Action inContinueCallback);
    void CompleteTutorial(bool inOnlyCompleteMainBranch);
    void ResetTutorial(); // the tutorial begins again
    void ResetTutorialDataLocal();
    bool IsBranchCompleted(int32_t inBranchID) const;
    void SetBranchComplete(int32_t inBranchID);
    bool IsMainTutorialFinished() const;

    // Progress. Functions without a branch id refer to the active branch: the main one, unless a side branch
    // is showing.
    void SetNextTutorial(std::optional<int32_t> inID) { Active().next = inID; }
    void SetTutorialSeen(int32_t inID);
    void UpdateTutorialSeen(); // continues after the checkpoint in the record
    void OnClubFounded(); // stored at once, so that an interrupted user doesn't have to found the club again
    void GoBackAStep();   // and shows that step
    void SetActiveBranch(int32_t inBranchID) { mActiveBranchID = inBranchID; }
    void PerformTutorialSafetyNetCheck();

    // Showing
    void OnScreenChange();
    bool TryShowTutorial();
    bool TryShowTutorialBranch();
    bool TryShowTutorialBranch(int32_t inBranchID);
    void ShowSetTeamNamePrompt() { TryShowTutorialBranch(teamNameBranch); }
    bool TryResumeTutorial(); // opens the screen of the next step; false if that can't be done now
    void OnTutorialHidden(int32_t inTutorialID);

    // Explanations of a screen, each shown only once. There are two kinds: one scrolls, the other has several
    // stages.
    void TryShowScrollingTutorial();
    bool CanShowScrollingTutorial(int32_t inID) const;
    void OnScrollingTutorialSeen(int32_t inID);
    void ResetSeenScrollingTutorials();
    void TryShowOptionalTutorial();
    bool CanShowOptionalTutorial(int32_t inID) const;
    void OnOptionalTutorialSeen(int32_t inID);
    void ResetSeenOptionalTutorials();
    bool HasOptionalTutorialBeenSeen(int32_t inID) const;
    bool IsOptionalTutorialActive(int32_t inID) const;
    bool CloseExplanation();                     // of either kind; false if none is showing
    int32_t MostRecentCompletedTutorial() const; // of the explanations in stages; -1 if none has been seen

    // Queries
    bool IsTutorialActive() const; // true also between two steps
    bool IsAnyTutorialShowing() const { return static_cast<bool>(mCurrentTutorial); }
    int32_t NextTutorialId() const { return Active().next.value_or(0); }
    StepData GetNextTutorialData() const { return GetTutorialData(Active().next); }
    StepData GetTutorialData(std::optional<int32_t> inID) const;
    int32_t GetIndexOfTutorial(int32_t inTutorialID) const; // in the main branch; -1 if it isn't there
    int32_t GetProgressIndex() const; // in the main branch: of the step that is showing, else of the next one
    bool IsPastTutorialStep(int32_t inID, int32_t inBranchToCheck) const;
    bool IsOnOrPastTutorialStep(int32_t inID, int32_t inBranchToCheck) const;
    bool IsUnlocked(int32_t inTutorialID) const; // the user has reached this step of the main branch
    // Whether the user is past the opening and may collect rewards. If they finished the opening only in this
    // session, they must also have played a match.
    bool IsFreeToExplore() const;
    bool IsNextTutorialOnCurrentScreen() const;
    int32_t GetLastStepSequenceID() const { return Active().lastSequenceID; }
    int32_t GetActiveBranchID() const { return mActiveBranchID; }
    // The footballer whom the current step asks the user to drag, and the one to drop him on; -1 for none.
    int32_t GetTargetFootballerIDForCurrentStep() const;
    int32_t GetFootballerToSwapIDForCurrentStep() const;
    int32_t GetCurrentStepID() const; // 0 while none shows
    TutorialStep* GetTutorialByID(int32_t inID) const;
    TutorialScreenHolder* Holder() const;
    TutorialScreen* CurrentTutorialScreen() const; // null if the current screen has none

private:
    struct Branch {
        std::map<int32_t, StepData> steps;
        std::vector<int32_t> order;
        int32_t lastSequenceID = 0;
        std::optional<int32_t> next;
    };

    void LoadTutorialScenes();
    void OnTutorialsReady();
    void FindTutorialScreens();
    void CloseTutorialScreens(TutorialUserData* outSeen); // if given, marks all explanations as seen in it
    void GetTutorialUserData();
    void OnUpdateTutorialUserData();
    Branch& Active() { return mBranches.at(static_cast<size_t>(mActiveBranchID)); }
    const Branch& Active() const { return mBranches.at(static_cast<size_t>(mActiveBranchID)); }
    const Branch* FindBranch(int32_t inBranchID) const;
    void VerifyValidTutorial();
    bool SetPreviousTutorial(); // false at the first one
    static void BeginCup();
    void PassFoundWays();
    void KeepUpWithMatches();
    void PassBuiltStand();
    void Show(TutorialStep& ioStep, const StepData& inData);
    void ExplainScreen();
    void ShowExplanation(TutorialExplanation& inExplanation);
    void PassOver(const TutorialStep& inStep); // as if the user had done it

    TutorialGameData mTutorialGameData;
    std::vector<Branch> mBranches{1};
    int32_t mActiveBranchID = mainTutorialFlow;
    Ref<TutorialScreenHolder> mTutorialHolder;
    Ref<TutorialScreen> mDialogBoxHolder; // holds the steps that may show over any screen
    Ref<TutorialStep> mCurrentTutorial;
    bool mUpdatingTutorialUserData = false;
    std::vector<Action> mWaitingForSave;  // callbacks that wait for the save under way
    std::string mPreviousTutorialData;    // as last sent
    double mFreeSince = 0;                // game seconds: the last screen change or finished step
    double mNextTry = 0;                  // game seconds
    bool mIsExplanationDue = false;       // an explanation of the current screen is still to be shown
    bool mHasExplainedAfterMatch = false; // at most one explanation between a match and the home screen
    double mWaitsSince = 0; // game seconds: when the next step began to wait for its target; 0 if it doesn't
};
