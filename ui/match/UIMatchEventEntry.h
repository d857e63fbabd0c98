#pragma once
// Something that has happened in the match, shown for a few seconds: a goal, a card, a change. The scene
// holds a fixed set of entries, and the commentary fills a free one of the event's kind.
//
// Entries in the same box are seen one after the other: a new one waits below the earlier ones. The first
// object in the box is the background of them all.
//
// Base of those in UIMatchEventEntries.h; the card they share is the template "MatchEvent".

#include "match/base/MatchEvent.h"
#include "platform/scene/Component.h"

#include <string>

class Image;
class Label;
class UIPlayerData;
class UITeamData;
struct SimulationData;

class UIMatchEventEntry : public Component {
public:
    CLASS_ENUM(Mode, None, HomeTeamOnly, AwayTeamOnly) // whose goals it may show

    COMPONENT(UIMatchEventEntry, Component, mode, turnOffTimer, targetPlayerData, teamData, teamBackings,
              timeLabel)

    Mode mode = Mode::None;
    float turnOffTimer = 3; // seconds
    Ref<UIPlayerData> targetPlayerData;
    Ref<UITeamData> teamData;
    std::vector<Ref<Image>> teamBackings; // in the colour of the team
    Ref<Label> timeLabel;

    virtual MatchEvent GetMatchEvent() const = 0;
    virtual void Setup(const SimulationData& inSimData);

    void Close();
    void SetTimer() { mInternalTimer = turnOffTimer; }
    bool IsActive() const { return mIsActive; }
    // Which event it shows; empty while it is free.
    const std::string& SimDataKey() const { return mSimDataKey; }
    static std::string GetDataKey(const SimulationData& inSimData);

protected:
    void Step() override;

    void ShowTime(float inMinute);
    void ShowTeam(int inTeam);

    float mInternalTimer = 0;

private:
    bool LiesOnOthers() const;
    bool IsCovered() const;
    void CloseOthers();

    bool mIsActive = false;
    std::string mSimDataKey;
};
