#include "server/functions/StadiumFunctions.h"

#include "club/PlayerUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "data/DesignData.h"
#include "data/StadiumDesignData.h"
#include "economy/SponsorUserData.h"
#include "server/Founding.h"
#include "server/Inputs.h"
#include "stadium/management/StadiumUserData.h"
#include "stadium/management/SurroundingsDatabases.h"
#include "ui/shell/TutorialUserData.h"

using namespace PlayFabInterfaces;

SetStadiumDetailsResult
CloudFunctions::RequestSetStadiumDetails(Career& ioCareer,
                                         const PlayFabInterfaces::RequestSetStadiumDetails& inRequest) {
    auto stadium = ioCareer.Change<StadiumUserData>();
    if (Inputs::IsName(inRequest.stadiumName)) {
        stadium->stadiumName = inRequest.stadiumName;
        stadium->theStadiumName = "The " + inRequest.stadiumName;
    }
    if (Inputs::IsName(inRequest.townName)) stadium->townName = inRequest.townName;
    stadium->country = inRequest.stadiumLocation;
    ioCareer.Change<TutorialUserData>()->stadiumDetailsCompleted = true;
    return {stadium};
}

SetBiomeSelectionsResult
CloudFunctions::RequestSetBiomeSelections(Career& ioCareer,
                                          const PlayFabInterfaces::RequestSetBiomeSelections& inRequest) {
    const auto& places = ioCareer.Get<TeamCustomisationUserData>()->unlockedLocationIDs;
    bool isUnlocked = places && std::ranges::find(*places, inRequest.presetIndex) != places->end();
    bool isFree = isUnlocked && !ioCareer.Get<TutorialUserData>()->stadiumDetailsCompleted &&
                  Founding::TakeFreeLandscape(ioCareer);
    int32_t price = isFree ? 0 : ioCareer.rules.Get<StadiumDesignData>().stadiumBiomeChangeCostInThousands;
    bool isPaid = isUnlocked && ioCareer.wallet.Pay({{Currency::Money, price}});
    if (isPaid) {
        auto stadium = ioCareer.Change<StadiumUserData>();
        stadium->biome = inRequest.newBiome;
        stadium->seed = std::max(0, inRequest.seed); // -1 would be asked for again and again
        stadium->urbanValue = std::clamp(inRequest.urbanValue, 0.0f, 1.0f);
        stadium->presetIndex = inRequest.presetIndex;
    }
    return {ioCareer.Get<StadiumUserData>(), ioCareer.wallet.GetResult(isPaid),
            ioCareer.Get<SponsorUserData>()};
}

ActivatePrestigeModeResult
CloudFunctions::RequestActivatePrestigeMode(Career& ioCareer,
                                            const PlayFabInterfaces::RequestActivatePrestigeMode& inRequest) {
    auto stadium = ioCareer.Change<StadiumUserData>();
    const StadiumRegionDatabase* regions = ioCareer.rules.databases.stadiumRegionDatabase.Get();
    using Region = StadiumRegionDatabase::StadiumRegionDatabaseEntry;
    bool isFirst =
        stadium->prestigeData.empty() && regions &&
        std::ranges::find(regions->data, inRequest.targetEntryID, &Region::ID) != regions->data.end();
    if (isFirst) {
        stadium->currentPrestigeIndex = inRequest.targetEntryID;
        stadium->currentRegionGroup = StadiumRegionDatabase::ReigonGroup::A;
        StadiumPrestigeData copy;
        copy.prestigeIndex = inRequest.targetEntryID;
        copy.seed = stadium->seed;
        copy.urbanValue = stadium->urbanValue;
        copy.biome = stadium->biome;
        copy.pitchData = stadium->pitchData;
        copy.sectionData = stadium->sectionData;
        copy.conditionData = stadium->conditionData;
        copy.presetIndex = stadium->presetIndex;
        stadium->prestigeData.push_back(copy);
    }
    return {stadium, ioCareer.Get<PlayerUserData>(), ioCareer.wallet.GetResult(isFirst)};
}

UpdatePitchWearResult CloudFunctions::RequestUpdatePitchWear(Career& ioCareer) {
    auto stadium = ioCareer.Change<StadiumUserData>();
    StadiumPitchUserData& pitch = *stadium->pitchData;
    double hours = (ioCareer.now - DateTime(pitch.lastMatchTimeStampUTC)).TotalHours();
    if (hours >= ioCareer.rules.Get<DesignData>().hoursForPitchWearToDisappear) pitch.pitchWear01 = 0;
    return {stadium};
}

SetNewLikeAmountResult
CloudFunctions::RequestSetNewLikeAmount(Career& ioCareer,
                                        const PlayFabInterfaces::RequestSetNewLikeAmount& inRequest) {
    auto like = [&](Career& owner) {
        auto stadium = owner.Change<StadiumUserData>();
        stadium->likeCounter++;
        owner.SetStatistic("StadiumLikes", stadium->likeCounter);
        return stadium;
    };
    if (inRequest.targetID == ioCareer.account.id) {
        auto stadium = like(ioCareer);
        stadium->lastLikeTimeUTC = ioCareer.now.ticks;
        return {true, stadium};
    }
    if (auto other = ioCareer.GetOther(inRequest.targetID)) {
        auto stadium = like(*other);
        other->Save();
        return {false, stadium};
    }
    // What bots are liked for follows from their ids.
    SaveData bot;
    if (ioCareer.bots.Has(inRequest.targetID)) bot.Parse(ioCareer.bots.GetRecords(inRequest.targetID));
    return {false, bot.stadiumUserData ? bot.stadiumUserData : std::make_shared<StadiumUserData>()};
}
