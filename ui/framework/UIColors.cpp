/*
 * Looks up colours and pictures in one shared record that is read from content on first use. The
 * getters turn an id, a quality or a rating into an index; some bring an unknown value back into
 * range, while others let the bounds check in At throw. Pictures of people are picked by a number
 * made from their name or id, so the choice can be repeated without storing it.
 */
#include "ui/framework/UIColors.h"

#include "club/Person.h"
#include "data/BotDesignData.h"
#include "platform/base/RandomUtility.h"
#include "platform/base/Text.h"
#include "platform/ui/FieldReader.h"
#include "ui/framework/UIServices.h"

#include <algorithm>

RECORD_TYPE(CardColors)
RECORD_TYPE(ExpertiseColors)
RECORD_TYPE(EventsTheme)
RECORD_TYPE(UIColors)

namespace {

// A negative index becomes a huge one in the cast, so at() throws for it as it does for one past
// the end.
template <class List> auto& At(const List& inList, int32_t inIndex) {
    return inList.at(static_cast<size_t>(inIndex));
}

// The choice depends on the length of the list too: adding a picture can change what existing
// names get.
const Sprite& PickBySeed(const std::vector<Sprite>& inPictures, int32_t inSeed) {
    SeededRandom random(inSeed);
    return At(inPictures,
              RandomUtility::GetRandomRange(0, static_cast<int32_t>(inPictures.size()) - 1, random));
}

}

const UIColors& UIColors::Instance() {
    // If reading throws, the static stays unset and the next call tries again.
    static const auto instance = ReadContent<UIColors>("UIColors.xml");
    return instance;
}

const Colour& UIColors::GetMentalityColor(int32_t inTeamTacticID) const {
    bool isKnown = inTeamTacticID >= 0 && inTeamTacticID < static_cast<int32_t>(mentalityColors.size());
    return At(mentalityColors, isKnown ? inTeamTacticID : 0);
}

const Colour& UIColors::GetColorForPreferedPosition(int32_t inResult) const {
    return At(positionColors, inResult);
}

const Colour& UIColors::GetBackingColorForPreferedPosition(int32_t inResult) const {
    return At(positionBackingColors, inResult);
}

const Colour& UIColors::GetColorForPositionPip(float inResult01) const {
    int32_t band = 0;
    // Each limit missed moves one band down: 0.7 is below 1.0 and 0.8, so it takes entry 2, and
    // only 1.0 or more takes entry 0.
    for (float limit : {1.0f, 0.8f, 0.6f, 0.4f})
        if (inResult01 < limit) band++;
    return At(positionPipColors, band);
}

const Colour& UIColors::GetLeagueTierColor(int32_t inID) const {
    return At(leagueTierColors, std::min(inID, static_cast<int32_t>(leagueTierColors.size()) - 1));
}

Colour UIColors::GetLightOrDarkColor(const Colour& inColor) {
    // Green weighs most and blue least: yellow gives 5/6 and gets black, while pure green gives
    // exactly 0.5 and gets white.
    bool isLight = (2 * inColor.r + 3 * inColor.g + inColor.b) / 6 > 0.5f;
    return isLight ? Colour{0, 0, 0} : Colour{1, 1, 1};
}

const Sprite& UIColors::GetCurrencySprite(Currency inCurrency) const {
    const Sprite& sprite = At(currencySprites, Number(inCurrency));
    if (!sprite) throw std::logic_error("Currency sprite not set for: " + NameOf(inCurrency));
    return sprite;
}

const Sprite& UIColors::GetCardSprite(Rarity inRarity) const {
    const Sprite& sprite = At(cardSprites, Number(inRarity));
    if (!sprite) throw std::logic_error("Card sprite not set for: " + NameOf(inRarity));
    return sprite;
}

const Sprite& UIColors::GetProfilePicture(const std::string& inPlayfabID, const std::string& inAvatarURL,
                                          std::function<void(const Sprite&)> inCallback, bool isBot) const {
    if (inPlayfabID != uiServices.ownPlayfabID()) {
        if (inPlayfabID == uiServices.tutorialOpponentID()) return tutorialProfile;
        const auto& bots = PlayFabInterfaces::BotDesignData::Instance();
        const auto& cupBots = bots.superLeagueCupBotData;
        auto bot = std::find(bots.botIds.begin(), bots.botIds.end(), inPlayfabID);
        auto cupBot = std::find_if(cupBots.begin(), cupBots.end(),
                                   [&](auto& each) { return each.playfabId == inPlayfabID; });
        // One bot in ten has no picture, as with real users.
        double draw = SeededRandom(Text::Hash(inPlayfabID)).NextDouble();
        // There are more bots than portraits.
        auto portraitAt = [this](auto place) -> const Sprite& {
            // With 20 portraits, the bot at place 25 gets number 5.
            return portraits.at(static_cast<size_t>(place) % portraits.size());
        };
        // A bot that draws 0.1 or less falls through to the lookup below, as real users do. One
        // that is in neither list has no place, so its draw picks the portrait.
        if (draw > 0.1) {
            if (bot != bots.botIds.end()) return portraitAt(bot - bots.botIds.begin());
            if (cupBot != cupBots.end()) return portraitAt(cupBot - cupBots.begin());
            if (isBot)
                return At(portraits, static_cast<int32_t>(draw * static_cast<double>(portraits.size() - 1)));
        }
    }
    // Without an id there is no lookup, so the callback is dropped and the placeholder is final.
    if (!inPlayfabID.empty())
        if (const Sprite* cached = uiServices.profilePicture(inPlayfabID, inAvatarURL, std::move(inCallback)))
            return *cached;
    return unknowFootballerSprite;
}

const Sprite& UIColors::GetRandomProfilePicture(const std::string& inManagersFullName) const {
    return PickBySeed(profilePictureSprites, Text::Hash(inManagersFullName));
}

// The age gives namesakes of different ages different seeds, but it also means that a person's
// picture can change with a birthday.
const Sprite& UIColors::GetPortrait(const Person& inPerson) const {
    return PickBySeed(portraitsList, Text::Hash(inPerson.GetFullName()) + inPerson.GetAge());
}
