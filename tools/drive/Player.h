#pragma once
// Plays the game by the commands of a script, with the hands and eyes of a player and a clock of its own.

#include "data/TutorialVersion.h"
#include "platform/base/Event.h"
#include "platform/device/InputEvent.h"

#include <functional>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

class FrameWatch;
class Host;
class Object;
class World;

// One line of a script. Words in quotes keep their blanks.
struct Command {
    struct Word {
        std::string text;
        bool isQuoted = false;
    };
    int line = 0;
    std::vector<Word> words;
    std::string game; // the game that it is for, if a script has several

    static std::vector<Command> ReadAll(std::istream& inScript);
    const std::string& Name() const { return words.front().text; }
    std::string Text() const;
    const std::string& At(size_t inIndex) const; // throws Failure where there is no such word
    double SecondsAt(size_t inIndex) const;      // 20, 5m, 3h or 2d
};

class Player {
public:
    Player(World& inWorld, Host& inHost);
    ~Player();

    // Throws Failure. An error in the game's log is one too.
    void Do(const Command& inCommand);
    void Idle(double inSeconds) { Frame(inSeconds), CheckLog(); } // while another game's commands run
    std::function<void(double seconds)> beforeFrame;
    FrameWatch* frameWatch = nullptr;
    static inline std::optional<TutorialVersion> tutorialVersion; // for new careers; else the game chooses
    static inline bool areStrangers = false;   // whether the players are no friends at first
    double SetClock(const Command& inCommand); // returns by how many seconds
    // Closes the game as a player does.
    void Quit();

    // Shared by all games of a script, and kept for all their starts.
    static inline std::string notesFolder;
    // If set, the script runs only for its pictures: they are saved in this folder, and faults on them are
    // printed without ending the script.
    static inline std::string galleryFolder;

    // From now on no file can grow, as on a full disk; or it can again.
    static void FillDisk(bool inIsFull);

private:
    void FoundClub();
    void PassInterruption(std::string_view inWanted);
    void LeaveFixture();
    void Wait(const Command& inCommand);
    void LetPlay(const Command& inCommand);
    void Injure(const Command&);
    void FinishMatch(const Command&);
    void GoHome(const Command&);
    void FollowTutorial(const Command& inCommand);
    void Press(const Command& inCommand);
    void PressTwice(const Command& inCommand);
    void Type(const Command& inCommand);
    void Drag(const Command& inCommand);
    void Expect(const Command& inCommand);
    void Pass(const Command& inCommand);
    void Shoot(const Command& inCommand);
    void Bake(const Command&);
    void MoveLand(const Command& inCommand);
    void ChangeWeather(const Command& inCommand);
    void WriteTree(const Command& inCommand);
    void Back(const Command& inCommand);
    void CheckFit(const Command& inCommand);
    void Wander(const Command& inCommand);
    void Note(const Command& inCommand);
    void StartMatch(const Command& inCommand);
    void Fill(const Command& inCommand);
    void Free(const Command& inCommand);
    void Forgive(const Command& inCommand);
    void LeadThroughTutorial(const Command&);
    void Disturb(const Command& inCommand);
    void OpenLink(const Command& inCommand);
    void Own(const Command& inCommand);
    void StayAway(const Command& inCommand);

    void Frame(double inSeconds = 1 / 30.0);
    void EndShortage();
    // Runs the game until the condition holds, for at most this many seconds. False if it never does.
    bool Until(double inSeconds, const std::function<bool()>& inHolds);
    // The same for something that should appear on the screen; closes what comes in between.
    bool Until(double inSeconds, std::string_view inWanted, const std::function<bool()>& inHolds);
    // Waits until it is there and can be touched.
    glm::vec2 Reach(const Command::Word& inPath);
    void Send(InputEvent::Kind inKind, glm::vec2 inPosition);
    void Tap(glm::vec2 inPosition);
    void CheckLog();

    World& mWorld;
    Host& mHost;
    int mListener = 0;
    std::mutex mMutex;
    std::vector<std::string> mErrors;
    std::optional<double> mRoomAt; // in real seconds: the time at which the disk has room again
    bool mForgives = false;        // the script goes on after failures that the game copes with
};
