#pragma once

#include "backend/LeaderboardManager.h"
#include "platform/base/DateTime.h"
#include "platform/scene/Component.h"

class Button;
class Image;
class Label;
class ScrollView;
class UITeamEmblemWidget;

// A club's row in a leaderboard. A tap shows more about the club.
class UILeaderBoardEntry : public Component {
public:
    using LeaderboardType = LeaderboardManager::LeaderboardType;

    COMPONENT(UILeaderBoardEntry, Component, playerRowStyle, visitsStadium, positionLabel, nameLabel,
              valueLabel, FBNameLabelFriendsOnly, profileImage, flag, viewManagerButton, visitStadiumButton,
              vipContainers, preregContainers, qualifyingContainers, plainPlaceContainer,
              firstPlaceContainers, secondPlaceContainers, thirdPlaceContainers, emblem)

    std::string playerRowStyle; // of the user's own row
    bool visitsStadium = false; // offers a visit to the stadiums of others
    Ref<Label> positionLabel, nameLabel, valueLabel;
    Ref<Label> FBNameLabelFriendsOnly; // a friend's name on Facebook
    Ref<Image> profileImage;           // the user's own picture from there
    Ref<Image> flag;
    Ref<Button> viewManagerButton;
    Ref<Button> visitStadiumButton;
    std::vector<Ref<Object>> vipContainers, preregContainers;
    std::vector<Ref<Object>> qualifyingContainers; // the place leads into the Elite League
    Ref<Object> plainPlaceContainer;               // of those without a medal
    std::vector<Ref<Object>> firstPlaceContainers, secondPlaceContainers, thirdPlaceContainers;
    Ref<UITeamEmblemWidget> emblem;

    // Hidden without data.
    void Setup(const LeaderboardTables::Entry& inData, LeaderboardType inType);
    const std::string& GetPlayfabID() const { return mEntryID; }
    bool IsInSight(const ScrollView& inList) const; // at least half of it
    static int32_t GetQualifyingPlaces();           // for the Elite League
    static TimeSpan GetTimeToQualifiedStart();      // of the Elite League that this month's places lead to

protected:
    void Created() override;

private:
    void SetupEmblem(const std::string& inAvatar);
    void SetupPerson(bool isOwn);
    void ShowManagerData();
    void VisitStadium();

    std::string mEntryID, mTeamName, mRowStyle;
};
