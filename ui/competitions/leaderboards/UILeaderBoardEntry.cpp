/*
 * Fills one leaderboard row from a table entry and handles the taps on it. Setup first settles
 * which club it is and whether it is the user's, since the name, flag, badge, picture and buttons
 * all depend on that. For the user's own club, live data from the running career is preferred to
 * the table, which may lag behind. The club's ID and shown name are kept for the later taps and
 * for the lists that look for the user's row. The static functions work out who qualifies for the
 * Elite League and when it starts.
 */
#include "ui/competitions/leaderboards/UILeaderBoardEntry.h"

#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "backend/contract/AccountFunctions.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamLooksDatabases.h"
#include "competitions/CompetitionData.h"
#include "competitions/EventsManager.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/RecordUtility.h"
#include "data/TimeFormat.h"
#include "platform/text/Fonts.h"
#include "platform/ui/ScrollView.h"
#include "ui/club/PlayerFlag.h"
#include "ui/club/UIFlags.h"
#include "ui/club/UIPlayerProfileDialogBox.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/stadium/StadiumViewScreen.h"

COMPONENT_TYPE(UILeaderBoardEntry)

using GameUtility::SetActive;

namespace {

constexpr int32_t unknownClubText = 10001476, pointText = 10086461, pointsText = 10001477;

std::string GetValueText(int32_t inValue, LeaderboardManager::LeaderboardType inType) {
    using enum LeaderboardManager::LeaderboardType;
    // The type decides the unit. Achievement points take the singular text for exactly 1 and the
    // plural for the rest, 0 included; types not listed are shown as plain numbers.
    switch (inType) {
    case Fans:
    case FriendsFans:
        return GameUtility::GetFansString(static_cast<float>(inValue));
    case PlayersCash:
        return GameUtility::GetAutoScaledCurrencyString(static_cast<float>(inValue),
                                                        GameUtility::CurrencyMode::Full);
    case AchievementPoints:
        return GameUtility::ConvertToNumberWithCommas(inValue) + " " +
               Localisation::Localise(inValue == 1 ? pointText : pointsText);
    default:
        return GameUtility::ConvertToNumberWithCommas(inValue);
    }
}

}

void UILeaderBoardEntry::Created() {
    GameUtility::AddOnClickListener(viewManagerButton, [this] { ShowManagerData(); });
    GameUtility::AddOnClickListener(visitStadiumButton, [this] { VisitStadium(); });
}

// Rows are filled again for other clubs, so each part is switched off as well as on. An empty
// entry hides the row and returns early, which leaves mEntryID at the club shown before. With
// data, a running game is needed.
void UILeaderBoardEntry::Setup(const LeaderboardTables::Entry& inData, LeaderboardType inType) {
    GetObject().SetActive(inData.has_value());
    if (!inData) return;
    mEntryID = inData->playfabID;
    bool isOwn = mEntryID == App::instance->playfabAccountManager->clientPlayfabID;
    // The user's own name is kept even if the font can't show all of it. Another club's name falls
    // back to the unknown-club text in that case, and an empty name does so for both.
    mTeamName = isOwn ? BaseGameManager::GetTeam().GetName() : inData->displayName;
    if (mTeamName.empty() || (!isOwn && !Fonts::CanShow(mTeamName)))
        mTeamName = Localisation::Localise(unknownClubText);

    const std::vector<Ref<Object>>* medals[] = {&firstPlaceContainers, &secondPlaceContainers,
                                                &thirdPlaceContainers};
    // Positions count from 0: position 0 gets the first medal, 2 the third, and from 3 on the
    // plain container is used. The label below adds 1.
    for (int32_t place = 0; place < 3; place++)
        SetActive(*medals[place], inData->position == place);
    SetActive(plainPlaceContainer, inData->position >= 3);
    // Only the monthly table leads to the league. With 20 qualifying places, positions 0 to 19 are
    // marked and 20 isn't.
    bool qualifies = inType == LeaderboardType::XPMonthly && inData->position < GetQualifyingPlaces();
    SetActive(qualifyingContainers, qualifies);
    // A table may be older than the user's latest choice.
    SetActive(vipContainers, isOwn ? EventsManager::HasVIPPass() : inData->IsVIP());
    SetActive(preregContainers, inData->IsPreReg());
    if (flag) {
        // The user's own profile comes first, then the one in the table, and the GB flag if
        // neither names a country.
        auto own = isOwn ? GetCountryFlag(App::instance->playfabAccountManager->playerProfile) : std::nullopt;
        auto country = own ? own : GetCountryFlag(inData->profile);
        flag->SetPicture(country.value_or(UIFlags::Instance().GetFlag(CountryCode::GB)));
    }
    GameUtility::SetTextOptional(positionLabel, std::to_string(inData->position + 1));
    GameUtility::SetName(nameLabel, mTeamName);
    SetupPerson(isOwn);
    GameUtility::SetTextOptional(valueLabel, GetValueText(inData->statValue, inType));
    SetActive(visitStadiumButton, visitsStadium && !isOwn);
    if (auto* backing = GetObject().Find<Image>(); backing && !playerRowStyle.empty()) {
        // The original style is saved before it is first replaced, so that a row that once showed
        // the user can get it back for another club.
        if (mRowStyle.empty()) mRowStyle = backing->Style();
        backing->SetStyle(isOwn ? playerRowStyle : mRowStyle);
    }
    const auto& looks = BaseGameManager::GetTeam().data->teamCustomisationUserData;
    // The user's badge comes from the current team looks, so a change shows before the table has
    // it. Without those looks, the avatar in the table is used as for other clubs.
    if (isOwn && emblem && looks)
        emblem->Setup(*looks, false, 0);
    else
        SetupEmblem(inData->profile ? inData->profile->avatarUrl : "");
}

bool UILeaderBoardEntry::IsInSight(const ScrollView& inList) const {
    // Corners 0 and 2 lie diagonally opposite, so the mean of their heights is the row's middle. A
    // row from 90 to 110 has its middle at 100: it is in sight in a view from 0 to 105, but not in
    // one from 0 to 95.
    auto row = Rectangle::Of(GetObject()).Corners(), view = inList.Viewport().Corners();
    float middle = (row[0].y + row[2].y) / 2;
    return GetObject().IsActive() && middle > view[0].y && middle < view[2].y;
}

int32_t UILeaderBoardEntry::GetQualifyingPlaces() {
    using enum CompetitionsDatabase::Competition;
    const auto* league = Databases::Get().competitionsDatabase->GetCompetitionEntry(EliteLeague);
    // Without a league entry no place qualifies.
    return league ? league->teamCount : 0;
}

// Places are final when the month ends. An Elite League that starts before that is for the best of the
// previous month.
TimeSpan UILeaderBoardEntry::GetTimeToQualifiedStart() {
    // The loop below ends only because this step is greater than zero.
    constexpr TimeSpan betweenStarts = TimeSpan::Days(7 * CompetitionDataBase::eliteLeagueWeeks);
    TimeSpan toStart =
        CompetitionDataBase::GetTimeToNewCompetitionInstance(CompetitionsDatabase::Competition::EliteLeague);
    DateTime now = TimeManager::UTCNow();
    // Skips the starts that come before the month is over. If the next start is 5 days away, the
    // month ends in 12 and starts are, say, 14 days apart, one step gives 19 days. A start at the
    // very end of the month is accepted.
    while (toStart < GameUtility::GetNextMonth(now) - now)
        toStart = toStart + betweenStarts;
    return toStart;
}

// In place of a picture's address, a club's avatar holds the data of its badge.
void UILeaderBoardEntry::SetupEmblem(const std::string& inAvatar) {
    if (!emblem) return;
    // An empty avatar is never parsed. That, data that yields no badge and an emblem ID that isn't
    // in the database all end in the unknown emblem.
    auto badge = inAvatar.empty() ? nullptr
                                  : GameUtility::Deserialize<PlayFabInterfaces::URLBadgeData>(inAvatar, true);
    const auto* design = badge ? Databases::Get().teamEmblemDatabase->GetEntry(badge->emblemID) : nullptr;
    if (!design) return emblem->SetUnknown();
    emblem->SetupWidget(*design, Databases::Get().teamKitDatabase->GetEntry(badge->kitID));
}

// Looks people up by mEntryID, so Setup must have set it before.
void UILeaderBoardEntry::SetupPerson(bool isOwn) {
    std::string person = Game::instance->friendsManager->GetFacebookName(mEntryID);
    GameUtility::SetName(FBNameLabelFriendsOnly, person);
    SetActive(FBNameLabelFriendsOnly, !person.empty());
    const FacebookProfilePictureCache& pictures =
        App::instance->playfabAccountManager->facebookProfilePictureCache;
    // The cache can hold the placeholder sprite, which counts as having no picture.
    bool hasPicture = isOwn && pictures.Contains(mEntryID) &&
                      pictures.GetProfilePicture(mEntryID) != UIColors::Instance().unknowFootballerSprite;
    SetActive(profileImage, hasPicture);
    if (hasPicture) GameUtility::SetSpriteOptional(profileImage, pictures.GetProfilePicture(mEntryID));
}

void UILeaderBoardEntry::ShowManagerData() {
    // Passes on the name as the row shows it, fallback included.
    UIManager::instance->dialogBoxManager->GetDialog<UIPlayerProfileDialogBox>()->Open(mEntryID, mTeamName);
}

void UILeaderBoardEntry::VisitStadium() {
    // The way back is worked out before the change, while the current screen is still the one with
    // this row. If its type name matches no Screen value, the way back leads to the home screen.
    auto back = ValueOf<UIManager::Screen>(UIManager::instance->CurrentScreen()->DynamicType().name);
    // The ID is copied, as the row may show another club by the time the callback runs.
    UIManager::instance->ChangeScreen<StadiumViewScreen>(
        true, [id = mEntryID, back](StadiumViewScreen& screen) {
            screen.SetupScene(id, [back] {
                UIManager::instance->ChangeScreen(back.value_or(UIManager::Screen::HomeScreen), false);
            });
        });
}
