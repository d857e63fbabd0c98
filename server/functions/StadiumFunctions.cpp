#include "server/functions/StadiumFunctions.h"

#include "club/PlayerUserData.h"
#include "data/DesignData.h"
#include "data/StadiumDesignData.h"
#include "economy/SponsorUserData.h"
#include "stadium/management/StadiumUserData.h"
#include "ui/shell/TutorialUserData.h"

using namespace PlayFabInterfaces;

SetStadiumDetailsResult
CloudFunctions::RequestSetStadiumDetails(Career& ioCareer,
                                         const PlayFabInterfaces::RequestSetStadiumDetails& inRequest) {
    auto stadium = ioCareer.Change<StadiumUserData>();
    if (!inRequest.stadiumName.empty()) {
        stadium->stadiumName = inRequest.stadiumName;
        stadium->theStadiumName = "The " + inRequest.stadiumName;
    }
    if (!inRequest.townName.empty()) stadium->townName = inRequest.townName;
    stadium->country = inRequest.stadiumLocation;
    ioCareer.Change<TutorialUserData>()->stadiumDetailsCompleted = true;
    return {stadium};
}

SetBiomeSelectionsResult
CloudFunctions::RequestSetBiomeSelections(Career& ioCareer,
                                          const PlayFabInterfaces::RequestSetBiomeSelections& inRequest) {
    // A new club chooses its landscape for nothing.
    bool isNew = !ioCareer.Get<TutorialUserData>()->stadiumDetailsCompleted;
    int32_t price = isNew ? 0 : ioCareer.rules.Get<StadiumDesignData>().stadiumBiomeChangeCostInThousands;
    bool isPaid = ioCareer.wallet.Pay({{Currency::Money, price}});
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
    bool isFirst = stadium->prestigeData.empty();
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
