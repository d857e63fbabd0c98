#pragma once
// Leads new players through the game, step by step, and keeps how far each has come. Where a step's control
// is not there, or a step can't show for another reason, the player is free to go on by himself.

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
    // How much the team risks is told behind these two.
    static constexpr int32_t matchOfOldTutorialStep = 1304271492;
    static constexpr int32_t firstChangeTutorialStep = 1332141319;
    static constexpr int32_t newGameTutorialStep = 572626432; // the last one before the club is run
    static constexpr int32_t firstSigningsTutorialStep = 1020;
    static constexpr int32_t prizeShotTutorialStep = -1342027753;    // then come daily gifts and news
    static constexpr int32_t cupTutorialStep = -1322635719;          // then the career cup begins
    static constexpr int32_t freeToExploreTutorialStep = -839323897; // then side branches may open
    static constexpr int32_t badgesBranch = 1;                       // the home screen's badges wait for it
    static constexpr int32_t teamTalkBranch = 6;
    static constexpr int32_t teamNameBranch = 12;
    // The player has come to the end of the opening since the game was started.
    static inline bool hasCompletedOpeningThisSession = false;

    void OnStart() override;
    void OnUpdate() override;
    bool AreOnStartDependenciesReady() const override;

    // The career's, or that for new ones.
    static TutorialVersion GetTutorialVersion();

    // The record
    // Stores it, if it has changed. The callback comes at once, or when a save that is under way has ended.
    void UpdateTutorialUserData(Action inContinueCallback);
    void CompleteTutorial(bool inOnlyCompleteMainBranch);
    void ResetTutorial(); // it begins again
    void ResetTutorialDataLocal();
    bool IsBranchCompleted(int32_t inBranchID) const;
    void SetBranchComplete(int32_t inBranchID);
    bool IsMainTutorialFinished() const;

    // Progress. Where no branch is given, it is the active one's: the main one, but while another shows.
    void SetNextTutorial(std::optional<int32_t> inID) { Active().next = inID; }
    void SetTutorialSeen(int32_t inID);
    void UpdateTutorialSeen(); // goes on behind the record's checkpoint
    void OnClubFounded();      // nobody founds his club twice, whenever he is interrupted
    void GoBackAStep();        // and shows it
    void SetActiveBranch(int32_t inBranchID) { mActiveBranchID = inBranchID; }
    void PerformTutorialSafetyNetCheck();

    // Showing
    void OnScreenChange();
    bool TryShowTutorial();
    bool TryShowTutorialBranch();
    bool TryShowTutorialBranch(int32_t inBranchID);
    void ShowSetTeamNamePrompt() { TryShowTutorialBranch(teamNameBranch); }
    bool TryResumeTutorial(); // on the screen where the user left it; false if there is none
    void OnTutorialHidden(int32_t inTutorialID);

    // Explanations of a screen, each shown once: one that scrolls, and one in stages.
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
    bool CloseExplanation();                     // one of either kind; false if none shows
    int32_t MostRecentCompletedTutorial() const; // of those in stages; -1 for none

    // Questions
    bool IsTutorialActive() const; // also between two of its steps
    bool IsAnyTutorialShowing() const { return static_cast<bool>(mCurrentTutorial); }
    int32_t NextTutorialId() const { return Active().next.value_or(0); }
    StepData GetNextTutorialData() const { return GetTutorialData(Active().next); }
    StepData GetTutorialData(std::optional<int32_t> inID) const;
    int32_t GetIndexOfTutorial(int32_t inTutorialID) const; // in the main branch; -1 if it isn't there
    int32_t GetProgressIndex() const; // in the main branch, of the step that shows, else of the next one
    bool IsPastTutorialStep(int32_t inID, int32_t inBranchToCheck) const;
    bool IsOnOrPastTutorialStep(int32_t inID, int32_t inBranchToCheck) const;
    bool IsUnlocked(int32_t inTutorialID) const; // he has come as far as this step of the main branch
    // Past the opening, and with a match behind him if he has just come through it: then rewards wait for
    // him.
    bool IsFreeToExplore() const;
    bool IsNextTutorialOnCurrentScreen() const;
    int32_t GetLastStepSequenceID() const { return Active().lastSequenceID; }
    int32_t GetActiveBranchID() const { return mActiveBranchID; }
    // Whom the present step wants to be dragged, and onto whom; -1 for nobody.
    int32_t GetTargetFootballerIDForCurrentStep() const;
    int32_t GetFootballerToSwapIDForCurrentStep() const;
    int32_t GetCurrentStepID() const; // 0 while none shows
    TutorialStep* GetTutorialByID(int32_t inID) const;
    TutorialScreenHolder* Holder() const;
    TutorialScreen* CurrentTutorialScreen() const; // null where the current screen has none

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
    void CloseTutorialScreens(TutorialUserData* outSeen); // all explanations count as seen in it, if given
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
    void PassOver(const TutorialStep& inStep); // as if the player had done it

    TutorialGameData mTutorialGameData;
    std::vector<Branch> mBranches{1};
    int32_t mActiveBranchID = mainTutorialFlow;
    Ref<TutorialScreenHolder> mTutorialHolder;
    Ref<TutorialScreen> mDialogBoxHolder; // of steps that may show over any screen
    Ref<TutorialStep> mCurrentTutorial;
    bool mUpdatingTutorialUserData = false;
    std::vector<Action> mWaitingForSave;  // behind the save that is under way
    std::string mPreviousTutorialData;    // as last sent
    double mFreeSince = 0;                // game seconds: nobody has told the player anything here since
    double mNextTry = 0;                  // game seconds
    bool mIsExplanationDue = false;       // of the screen that was entered
    bool mHasExplainedAfterMatch = false; // one is enough on the way home
    double mWaitsSince = 0;               // for what the next step points at; 0 while it doesn't wait
};
