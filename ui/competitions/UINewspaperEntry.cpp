/*
 * Fills in a newspaper story, with headline, subheading and picture, under the name, logo and
 * colours of a media outlet drawn at random. A story from the database goes through the second
 * Setup, which localises its texts, recolours its picture for the user's club and then calls the
 * first. Each call draws an outlet anew, so setting up the same story twice can change the paper.
 */
#include "ui/competitions/UINewspaperEntry.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamLooksDatabases.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "platform/ui/SpriteUtility.h"
#include "ui/club/KitPicture.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIMediaData)
COMPONENT_TYPE(UINewspaperEntry)

namespace {

Sprite GetLogo(const MediaOutletDatabase::MediaOutlet& inOutlet) {
    return SpriteUtility::FromFile(Databases::Get().mediaOutletDatabase->GetCachedIcon(inOutlet.icon));
}

// The picture in the colours of the user's club
Sprite InOwnColours(const std::string& inPicture) {
    const auto& looks = BaseGameManager::GetTeam().data->teamCustomisationUserData;
    // Without saved looks, or if the selected kit isn't in the database, the picture keeps its own
    // colours.
    const auto* kit = looks ? Databases::Get().teamKitDatabase->GetEntry(looks->selectedKitStyleID) : nullptr;
    return kit ? InClubColours(inPicture, kit->primaryColour, kit->secondaryColour) : Sprite(inPicture);
}

Gradient GetGradient(const std::vector<std::string>& inColours) {
    Gradient gradient;
    // Spreads the colours evenly from 0 to 1, so three get 0, 0.5 and 1. A single colour gets 0,
    // as the divisor is kept at 1 or more. Text that can't be parsed gives the default Colour.
    for (size_t i = 0; i < inColours.size(); i++)
        gradient.keys.push_back(
            {static_cast<float>(i) / static_cast<float>(std::max<size_t>(1, inColours.size() - 1)),
             Colour::FromHtml(inColours[i]).value_or(Colour())});
    return gradient;
}

}

void UIMediaData::Setup(const MediaOutletDatabase::MediaOutlet& inOutlet) {
    nameLabel->SetText(inOutlet.name);
    GameUtility::SetSpriteOptional(icon, GetLogo(inOutlet));
    GameUtility::SetColor(primaryColorBacking, Colour::FromHtml(inOutlet.primaryColor).value_or(Colour()));
    GameUtility::SetGradient(backingGradient, GetGradient(inOutlet.mediaBackingGradient));
}

void UINewspaperEntry::Setup(const std::string& inHeader, const std::string& inSubHeader,
                             const Sprite& inPicture) {
    const auto& outlet = Databases::Get().mediaOutletDatabase->GetRandomOutlet();
    if (mediaData) mediaData->Setup(outlet);
    GameUtility::SetSpriteOptional(newspaperLogo, GetLogo(outlet));
    GameUtility::SetSpriteOptional(newspaperImage, inPicture);
    header1Label->SetText(inHeader);
    subHeader1Label->SetText(inSubHeader);
}

void UINewspaperEntry::Setup(const NewspaperHeadllinesDatabase::NewspaperHeadllinesDatabaseEntry& inStory) {
    std::string picture = Databases::Get().newspaperDatabase->GetCachedIcon(inStory.sprite);
    // The picture's name is passed without its extension, so "a.png" becomes "a". Without a dot,
    // rfind gives npos and substr keeps the whole name.
    Setup(Localisation::Localise(inStory.GetHeadlineID()), Localisation::Localise(inStory.GetSubHeadlineID()),
          InOwnColours(picture.substr(0, picture.rfind('.'))));
}
