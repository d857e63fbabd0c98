/*
 * Converts a club between the stored SaveData and the compact NetworkSaveData, and compares a
 * received club with a stored one. ToNetworkData and ToPlayfabData walk the same sections in
 * opposite directions and share the CopySame overloads, so a field with one name in both forms is
 * written down once. Fields whose shape differs, such as colours, lists and footballers, go
 * through Shorten on the way out and Lengthen on the way back. IsClub shortens the stored club
 * first and then compares the two network forms.
 */
#include "net/messages/NetworkSaveData.h"

#include "backend/SaveData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "economy/CareerXPUserData.h"
#include "economy/StoreUserData.h"
#include "stadium/management/StadiumUserData.h"

#include <algorithm>
#include <cmath>

RECORD_TYPE(NetworkColor)
RECORD_TYPE(NetworkTeamUserData)
RECORD_TYPE(NetworkTeamCustomisationUserData)
RECORD_TYPE(NetworkFootballerUserData)
RECORD_TYPE(NetworkSquadUserData)
RECORD_TYPE(NetworkStadiumStandUserData)
RECORD_TYPE(NetworkStadiumPitchUserData)
RECORD_TYPE(NetworkStadiumUserData)
RECORD_TYPE(NetworkSaveData)

namespace {

// A field keeps its low 16 bits.
template <class T> void Copy(int16_t& outShort, const T& inValue) {
    // No range check here, unlike in Shorten for lists: 70,000 becomes 4,464 without an error.
    outShort = static_cast<int16_t>(inValue);
}
// The way back. Overload resolution picks the direction by which argument is the int16_t, so
// CopySame can use one spelling for both. If both fields were int16_t, the call would be ambiguous
// and wouldn't compile.
template <class T>
requires(std::integral<T> || std::is_enum_v<T>) void Copy(T& outValue, int16_t inShort) {
    outValue = static_cast<T>(inShort);
}

template <class List> std::vector<int16_t> Shorten(const List& inValues) {
    std::vector<int16_t> shorts;
    for (const auto& value : inValues) {
        // Going through 64 bits lets enums and integers of different widths share one check.
        // 40,000 turns into -25,536 as 16 bits, differs from the original and throws, while 32,767
        // passes.
        auto number = static_cast<int64_t>(value);
        if (number != static_cast<int16_t>(number)) throw std::out_of_range("An id with more than 16 bits");
        shorts.push_back(static_cast<int16_t>(number));
    }
    return shorts;
}
// A list that isn't there is sent as an empty one, so the receiver can't tell the two apart.
template <class List> std::vector<int16_t> Shorten(const std::optional<List>& inValues) {
    return inValues ? Shorten(*inValues) : std::vector<int16_t>();
}
template <class T> void Lengthen(std::vector<T>& outValues, const std::vector<int16_t>& inShorts) {
    // Clearing first drops whatever entries a new record starts with, so they don't mix with the
    // received ones.
    outValues.clear();
    for (int16_t value : inShorts)
        outValues.push_back(static_cast<T>(value));
}
// An array can't grow or shrink. With three slots, five received values fill the slots and the
// last two are dropped; with two received values the third slot keeps what it had.
template <class T, size_t count>
void Lengthen(std::array<T, count>& outValues, const std::vector<int16_t>& inShorts) {
    for (size_t i = 0; i < std::min(count, inShorts.size()); i++)
        outValues[i] = static_cast<T>(inShorts[i]);
}

// Expects channels from 0 to 1 and cuts off the fraction: 0.5 gives 127.5 and is sent as 127. No
// colour at all is sent as 0, 0, 0, which comes back as black and not as null.
NetworkColor Shorten(const std::shared_ptr<ColorClass>& inColor) {
    if (!inColor) return {};
    auto channel = [](float value) { return static_cast<int16_t>(value * 255); };
    return {channel(inColor->r), channel(inColor->g), channel(inColor->b)};
}
std::shared_ptr<ColorClass> Lengthen(const NetworkColor& inColor) {
    auto color = std::make_shared<ColorClass>();
    color->r = static_cast<float>(inColor.r) / 255;
    color->g = static_cast<float>(inColor.g) / 255;
    color->b = static_cast<float>(inColor.b) / 255;
    // Alpha isn't sent, so a received colour is always opaque.
    color->a = 1;
    return color;
}

// The fields that have the same name in both forms.
void CopySame(auto& outTo, const auto& inFrom, const FootballerUserData*) {
    Copy(outTo.id, inFrom.id);
    Copy(outTo.shirt, inFrom.shirt);
    Copy(outTo.fPosID, inFrom.fPosID);
    Copy(outTo.dupls, inFrom.dupls);
    Copy(outTo.uLvl, inFrom.uLvl);
    Copy(outTo.fitness, inFrom.fitness);
    Copy(outTo.pState, inFrom.pState);
    Copy(outTo.visualID, inFrom.visualID);
    // Assigned directly and not with Copy, which would cut a fraction such as 0.75 down to 0 and
    // the seed to 16 bits.
    outTo.ovr01 = inFrom.ovr01;
    outTo.seed = inFrom.seed;
}
void CopySame(auto& outTo, const auto& inFrom, const TeamUserData*) {
    Copy(outTo.formationID, inFrom.formationID);
    Copy(outTo.playstyleID, inFrom.playstyleID);
    Copy(outTo.mentalityID, inFrom.mentalityID);
}
void CopySame(auto& outTo, const auto& inFrom, const TeamCustomisationUserData*) {
    Copy(outTo.selectedEmblemID, inFrom.selectedEmblemID);
    Copy(outTo.selectedKitStyleID, inFrom.selectedKitStyleID);
    Copy(outTo.selectedAwayKitStyleID, inFrom.selectedAwayKitStyleID);
    Copy(outTo.unlockedStadiumLevel, inFrom.unlockedStadiumLevel);
    Copy(outTo.selectedSponsorID, inFrom.selectedSponsorID);
}
void CopySame(auto& outTo, const auto& inFrom, const StadiumStandUserData*) {
    Copy(outTo.level, inFrom.level);
    Copy(outTo.seatingId, inFrom.seatingId);
    Copy(outTo.claddingId, inFrom.claddingId);
    Copy(outTo.roofId, inFrom.roofId);
}
void CopySame(auto& outTo, const auto& inFrom, const StadiumPitchUserData*) {
    Copy(outTo.id, inFrom.id);
    Copy(outTo.color, inFrom.color);
    outTo.pavedSurround = inFrom.pavedSurround;
    outTo.pitchWear01 = inFrom.pitchWear01;
}
// Leaves out colorIndex, sectionData and pitchData, which both callers convert themselves because
// their shapes differ.
void CopySame(auto& outTo, const auto& inFrom, const StadiumUserData*) {
    outTo.locationX = inFrom.locationX;
    outTo.locationY = inFrom.locationY;
    outTo.seed = inFrom.seed;
    outTo.urbanValue = inFrom.urbanValue;
    Copy(outTo.biome, inFrom.biome);
    Copy(outTo.presetIndex, inFrom.presetIndex);
    outTo.likeCounter = inFrom.likeCounter;
}
// Copies from a record of the club, or into one.
template <class Own> void Exchange(auto& outTo, const auto& inFrom) {
    CopySame(outTo, inFrom, static_cast<const Own*>(nullptr));
}

NetworkFootballerUserData Shorten(const FootballerUserData& inFootballer) {
    NetworkFootballerUserData footballer;
    Exchange<FootballerUserData>(footballer, inFootballer);
    // fTrend is a list, so it needs the checked conversion and can throw, unlike the fields above.
    footballer.fTrend = Shorten(inFootballer.fTrend);
    return footballer;
}
std::shared_ptr<FootballerUserData> Lengthen(const NetworkFootballerUserData& inFootballer) {
    auto footballer = std::make_shared<FootballerUserData>();
    Exchange<FootballerUserData>(*footballer, inFootballer);
    Lengthen(footballer->fTrend, inFootballer.fTrend);
    return footballer;
}

// Appends in order without clearing, so outTo has to be empty beforehand. Each entry is
// dereferenced and must not be null.
void CopySquad(std::vector<NetworkFootballerUserData>& outTo, const SquadUserData::Footballers& inFrom) {
    for (const auto& footballer : inFrom)
        outTo.push_back(Shorten(*footballer));
}
void CopySquad(SquadUserData::Footballers& outTo, const std::vector<NetworkFootballerUserData>& inFrom) {
    for (const auto& footballer : inFrom)
        outTo.push_back(Lengthen(footballer));
}

bool IsSameFootballer(const NetworkFootballerUserData& inOne, const NetworkFootballerUserData& inOther) {
    constexpr float tolerance = 0.001f;
    return inOne.id == inOther.id && inOne.fPosID == inOther.fPosID && inOne.uLvl == inOther.uLvl &&
           inOne.fitness == inOther.fitness && inOne.pState == inOther.pState &&
           inOne.fTrend == inOther.fTrend && std::abs(inOne.ovr01 - inOther.ovr01) < tolerance;
}

// In any order.
bool AreSameFootballers(const std::vector<NetworkFootballerUserData>& inSome,
                        const std::vector<NetworkFootballerUserData>& inOthers) {
    // Lists of different length don't match, and repeats count: A, A, B is not the same as A, B,
    // B.
    return std::ranges::is_permutation(inSome, inOthers, IsSameFootballer);
}

}

// A section that is null in the stored club is skipped, so the result holds that section's default
// values. Throws std::out_of_range if an id in one of the lists doesn't fit into 16 bits.
NetworkSaveData NetworkDataUtilities::ToNetworkData(const SaveData& inClub) {
    NetworkSaveData club;
    if (const auto& from = inClub.teamUserData) {
        auto& to = club.teamUserData;
        Exchange<TeamUserData>(to, *from);
        to.primaryColor = Shorten(from->primaryColor);
        to.secondaryColor = Shorten(from->secondaryColor);
        Copy(to.country, from->GetNationality());
        to.teamRoles = Shorten(from->teamRoles);
        to.halfTimeTactics = Shorten(from->halfTimeTactics);
    }
    if (const auto& from = inClub.teamCustomisationUserData) {
        auto& to = club.teamCustomisationUserData;
        Exchange<TeamCustomisationUserData>(to, *from);
        to.selectedChatMessages = Shorten(from->selectedChatMessages);
        to.selectedCosmeticsIDs = Shorten(from->selectedCosmeticsIDs);
    }
    if (const auto& from = inClub.squadUserData) {
        CopySquad(club.squadUserData.startingEleven, from->startingEleven);
        CopySquad(club.squadUserData.subFootballers, from->subFootballers);
        CopySquad(club.squadUserData.reserveFootballers, from->reserveFootballers);
    }
    if (const auto& from = inClub.stadiumUserData) {
        auto& to = club.stadiumUserData;
        Exchange<StadiumUserData>(to, *from);
        to.colorIndex = Shorten(from->GetColours());
        for (const StadiumStandUserData& stand : from->sectionData)
            Exchange<StadiumStandUserData>(to.sectionData.emplace_back(), stand);
        if (from->pitchData) Exchange<StadiumPitchUserData>(to.pitchData, *from->pitchData);
    }
    // Without a store record the club counts as not VIP.
    club.isVIP = inClub.storeUserData && inClub.storeUserData->isVIPpassActive;
    if (inClub.careerXPUserData) Copy(club.careerXPLevel, inClub.careerXPUserData->currentXPLevel);
    return club;
}

// Creates each section it fills, even if the sender had none, so those pointers are not null in
// the result. A club that goes out and comes back can thus gain sections, with default values.
std::shared_ptr<SaveData> NetworkDataUtilities::ToPlayfabData(const NetworkSaveData& inClub) {
    auto club = std::make_shared<SaveData>();
    {
        // The reference is to the club's own pointer, so filling *to fills the club. The braces
        // let the next sections use the names to and from again.
        auto& to = club->teamUserData = std::make_shared<TeamUserData>();
        const auto& from = inClub.teamUserData;
        Exchange<TeamUserData>(*to, from);
        to->primaryColor = Lengthen(from.primaryColor);
        to->secondaryColor = Lengthen(from.secondaryColor);
        Copy(to->teamNationality, from.country);
        // Dereferenced without creating a list, so this relies on a new TeamUserData already
        // holding one in teamRoles.
        Lengthen(*to->teamRoles, from.teamRoles);
        Lengthen(to->halfTimeTactics, from.halfTimeTactics);
    }
    {
        auto& to = club->teamCustomisationUserData = std::make_shared<TeamCustomisationUserData>();
        const auto& from = inClub.teamCustomisationUserData;
        Exchange<TeamCustomisationUserData>(*to, from);
        // emplace() creates the list before it is filled. A list that was missing at the sender is
        // therefore present here, though nothing was received for it.
        Lengthen(to->selectedChatMessages.emplace(), from.selectedChatMessages);
        Lengthen(to->selectedCosmeticsIDs.emplace(), from.selectedCosmeticsIDs);
    }
    auto& squad = club->squadUserData = std::make_shared<SquadUserData>();
    CopySquad(squad->startingEleven, inClub.squadUserData.startingEleven);
    CopySquad(squad->subFootballers, inClub.squadUserData.subFootballers);
    CopySquad(squad->reserveFootballers, inClub.squadUserData.reserveFootballers);
    {
        auto& to = club->stadiumUserData = std::make_shared<StadiumUserData>();
        const auto& from = inClub.stadiumUserData;
        Exchange<StadiumUserData>(*to, from);
        Lengthen(to->colorIndex, from.colorIndex);
        // The flag isn't sent but worked out from the colours: it is true if they differ from
        // clubColours. An empty received list gives false, whatever to->colorIndex holds then.
        to->useCustomColors = to->colorIndex != StadiumUserData::clubColours && !from.colorIndex.empty();
        for (const NetworkStadiumStandUserData& stand : from.sectionData)
            Exchange<StadiumStandUserData>(to->sectionData.emplace_back(), stand);
        to->pitchData = std::make_shared<StadiumPitchUserData>();
        Exchange<StadiumPitchUserData>(*to->pitchData, from.pitchData);
    }
    club->storeUserData = std::make_shared<StoreUserData>();
    club->storeUserData->isVIPpassActive = inClub.isVIP;
    club->careerXPUserData = std::make_shared<CareerXPUserData>();
    Copy(club->careerXPUserData->currentXPLevel, inClub.careerXPLevel);
    return club;
}

// False if the stored club has no team or no squad, as there is nothing to compare with. Otherwise
// ToNetworkData can throw here for a stored id that is too large.
bool NetworkDataUtilities::IsClub(const NetworkSaveData& inClub, const SaveData& inStored) {
    if (!inStored.teamUserData || !inStored.squadUserData) return false;
    // Shortening the stored club puts both sides in the same form, with the same narrowing
    // applied.
    const NetworkSaveData stored = ToNetworkData(inStored);
    const auto &team = inClub.teamUserData, &storedTeam = stored.teamUserData;
    const auto &squad = inClub.squadUserData, &storedSquad = stored.squadUserData;
    // The three groups are compared one by one: two starters may change places, but a starter who
    // swaps with a substitute makes the clubs differ. halfTimeTactics has to match in order too.
    return team.formationID == storedTeam.formationID && team.playstyleID == storedTeam.playstyleID &&
           team.mentalityID == storedTeam.mentalityID && team.halfTimeTactics == storedTeam.halfTimeTactics &&
           AreSameFootballers(squad.startingEleven, storedSquad.startingEleven) &&
           AreSameFootballers(squad.subFootballers, storedSquad.subFootballers) &&
           AreSameFootballers(squad.reserveFootballers, storedSquad.reserveFootballers);
}
