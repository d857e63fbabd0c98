/*
 * Shows a post with its sender, or in the sender's place an offer to join a cup. Setup finds the
 * tweet's data, and ShowSender resolves its criteria to a person, a media outlet or, failing both,
 * the club's sponsor, and fills the labels and the picture to match. SetupForJoinCompetition
 * chooses the cup for an offer. A tap on the button enters that cup at once in the front end; in
 * any other state it is only noted, and IsJoinCommandPending reports it so that JoinCompetition
 * can follow later.
 */
#include "ui/competitions/UITweetEntry.h"

#include "Code/Criteria/CriteriaData.h"
#include "Code/Criteria/StringVariableParser.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Footballer.h"
#include "club/Team.h"
#include "club/UniquePerson.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "economy/SponsorDatabase.h"
#include "economy/SponsorUserData.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/ui/SpriteUtility.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UIPortraitWidget.h"
#include "ui/competitions/CompetitionScreen.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UITweetEntry)

using MediaOutlet = MediaOutletDatabase::MediaOutlet;
using PersonType = UIPortraitWidget::PersonType;

namespace {

constexpr int32_t sponsorText = 10001572, mediaText = 10001573, footballerText = 10001574,
                  builderText = 10001575, fanText = 10001576;

}

void UITweetEntry::Created() {
    GameUtility::AddOnClickListener(joinButton, [this] { OnJoinButton(); });
}

void UITweetEntry::Setup(const ParsedTweetData& inTweet) {
    // Count means that there is no offer. It also keeps IsJoinCommandPending false if this entry
    // was an offer before and its tap is still noted.
    mCompetition = Competition::Count;
    const auto* data = Databases::Get().tweetsDatabase->Find(inTweet);
    // Nothing on the entry has been redrawn yet when this throws.
    if (!data) throw std::runtime_error("Tweet data not found");
    tweetDescription->SetText(inTweet.GetText());
    GameUtility::SetActive(fromContainer, true);
    GameUtility::SetActive(joinCupContainer, false);
    ShowSender(*data);
}

void UITweetEntry::ShowSender(const TweetsDatabase::TweetData& inTweet) {
    auto path = CriteriaData::GetCriteriaData(inTweet.who);
    // Without criteria data the value stays empty, so neither a person nor an outlet is found and
    // the post ends up with the sponsor.
    CriteriaValue sender = path ? path->GetData() : CriteriaValue();
    const Person* person = sender.Find<Person>();
    const auto* footballer = dynamic_cast<const Footballer*>(person);
    // Exactly one of these three is chosen: the footballer, the portrait or the company sign.
    GameUtility::SetActive(footballerData, footballer != nullptr);
    GameUtility::SetActive(portraitWidget, person && !footballer);
    GameUtility::SetActive(companyContainer, !person);
    // Each sender starts with this sign, so the disc takes its width from it and not from the logo
    // of an earlier post. Outlets and sponsors replace it below.
    ShowCompany(Sprite("icons/news"));
    // A person can only have come out of path, so it isn't null here. Its criteria must not be
    // empty, as the first one selects the handle.
    if (person) return ShowPerson(*person, path->criteria.front());
    if (const auto* outlet = sender.Find<MediaOutlet>()) {
        senderName->SetText(outlet->name);
        senderHandle->SetText(outlet->twitterHandle);
        senderType->SetText(Localisation::Localise(mediaText));
        ShowCompany(
            SpriteUtility::FromFile(Databases::Get().mediaOutletDatabase->GetCachedIcon(outlet->icon)));
        return ShowFollowers(outlet->twitterFollowerCount);
    }
    const auto& sponsors = BaseGameManager::GetTeam().data->sponsorUserData;
    // This stays null without a current sponsor, and also if the sponsor's ID isn't in the
    // database. Both cases get the general text and icon.
    const SponsorDatabaseEntry* sponsor = nullptr;
    if (sponsors && sponsors->currentSponsor)
        for (const SponsorDatabaseEntry& entry : Databases::Get().sponsorDatabase->sponsors)
            if (entry.ID == sponsors->currentSponsor->id) sponsor = &entry;
    senderName->SetText(sponsor ? sponsor->name : Localisation::Localise(sponsorText));
    // The label is emptied, since it may still hold the handle of an earlier post.
    senderHandle->SetText("");
    senderType->SetText(Localisation::Localise(sponsorText));
    ShowCompany(
        sponsor ? SpriteUtility::FromFile(Databases::Get().sponsorDatabase->GetCachedIcon(sponsor->smallLogo))
                : Sprite("icons/sponsor"));
    ShowFollowers(0);
}

// Logos are often words, so the disc behind them stretches to fit.
void UITweetEntry::ShowCompany(const Sprite& inSign) {
    constexpr float disc = 128, sign = 76, longest = 260;
    glm::vec2 size = inSign.Size();
    // This is the width the picture needs at a height of 76, within limits: 200 by 100 gives 152,
    // while 500 by 100 would need 380 and stops at 260. The max prevents a division by zero for a
    // picture without height.
    float width = std::clamp(sign * size.x / std::max(1.0f, size.y), sign, longest);
    companyIcon->SetPicture(inSign);
    companyIcon->GetRectangle().SetPreferredWidth(width);
    // The disc stays 52 wider than the sign, so a square sign gives 128 and one of 152 gives 204.
    senderPicture->SetPreferredWidth(disc - sign + width);
}

void UITweetEntry::ShowPerson(const Person& inPerson, CriteriaEnum::Criteria inWho) {
    // The subject is shared state through which texts can refer to a person. It must be set before
    // the handle is localised and cleared afterwards, or later texts could pick up this sender.
    StringVariableParser::subject = inPerson;
    GameUtility::SetName(senderName, inPerson.GetFullName());
    const auto* handle = Databases::Get().twitterHandlesDatabase->GetTwitterHandle(inWho);
    senderHandle->SetText(handle ? Localisation::Localise(handle->localisationID) : "");
    StringVariableParser::ClearReferences();

    if (const auto* footballer = dynamic_cast<const Footballer*>(&inPerson)) {
        auto own = BaseGameManager::GetTeam().squadManager.GetFootballer(footballer->databaseId);
        // A footballer from the user's squad is shown through the squad's own object. Any other is
        // cloned, as the sender is only available as const here.
        footballerData->Setup(own ? own : footballer->Clone());
        senderType->SetText(Localisation::Localise(footballerText));
        return ShowFollowers(0);
    }
    bool isBuilder = dynamic_cast<const UniquePerson*>(&inPerson) != nullptr;
    // The same fan always has the same number of followers.
    SeededRandom random(ExtensionMethodsUtility::GetUniqueIntFromString(inPerson.GetFullName()));
    // The builder has a fixed 7000 followers, while a fan gets a multiple of 1000.
    ShowFollowers(1000 * (isBuilder ? 7 : RandomUtility::GetRandomRange(1, 10, random)));
    senderType->SetText(Localisation::Localise(isBuilder ? builderText : fanText));
    const Team& club = BaseGameManager::GetTeam();
    portraitWidget->SetupPortrait(inPerson, isBuilder ? PersonType::Builder : PersonType::Fan, !isBuilder,
                                  club.GetTeamColor(false), club.GetTeamColor(true));
}

void UITweetEntry::ShowFollowers(int32_t inCount) {
    // A count of 0 hides the followers, which is how footballers and sponsors go without them.
    GameUtility::SetActive(followersContainer, inCount > 0);
    using enum GameUtility::CurrencyMode;
    senderFollowers->SetText(GameUtility::GetAutoScaledCurrencyString(
        static_cast<float>(inCount), inCount < 1'000'000 ? Thousands : Millions));
}

void UITweetEntry::SetupForJoinCompetition() {
    // A tap left from an earlier offer has to be cleared, since together with the cup set below it
    // would count as a pending join.
    mJoinButtonClicked = false;
    bool isInChampionsCup = Game::instance->leagueManager->IsInCompetition(Competition::ChampionsCup);
    mCompetition = isInChampionsCup ? Competition::SuperCup : Competition::ChampionsCup;
    GameUtility::SetActive(fromContainer, false);
    GameUtility::SetActive(joinCupContainer, true);
    // OnJoinButton may have locked the button during an earlier offer.
    GameUtility::SetInteractable(joinButton, true);
    if (competitionsData) competitionsData->Setup(mCompetition);
}

// Until the match is closed, joining has to wait.
void UITweetEntry::OnJoinButton() {
    if (Game::instance->gameStateManager->GetState() == GameState::State::FrontendState)
        return JoinCompetition();
    // From here on IsJoinCommandPending is true for an offer, and the button stays locked until
    // the next one is set up.
    mJoinButtonClicked = true;
    GameUtility::SetInteractable(joinButton, false);
}

void UITweetEntry::JoinCompetition() const {
    // The cup is captured by value, so the callback doesn't depend on this entry once the screen
    // changes.
    UIManager::instance->ChangeScreen<CompetitionScreen>(
        true, nullptr, [cup = mCompetition](CompetitionScreen& screen) { screen.AutoEnterCompetition(cup); });
}
