/*
 * Loads the title data and databases from content files and answers requests for them. The
 * constructor keeps title data as text by class name; GetRecord parses a record when it is first
 * asked for and keeps it. GetTitleData gives the game text instead: the store with its weekend
 * sale, data that GetMovingData works out from the date, or the stored text. Both kinds of
 * changing data count days from the same Monday, so the same date gives the same answer after a
 * restart.
 */
#include "server/Rules.h"

#include "data/CompetitionsDesignData.h"
#include "data/FreeRewardDesignData.h"
#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

using namespace PlayFabInterfaces;

namespace {

std::string Read(const std::string& inPath) {
    auto file = Files::Read(inPath);
    if (!file) throw std::runtime_error("There is no " + inPath);
    return std::string(AsText(*file));
}

const DateTime firstDay(2024, 1, 1); // a Monday

int32_t GetDay(DateTime inNow) {
    // Whole days only: 10 January 2024 at 18:00 is day 9.
    return static_cast<int32_t>((inNow - firstDay).ticks / TimeSpan::ticksPerDay);
}

// Title data that change with time. They follow from the date alone, so they needn't be stored. The other
// fields of their records come from TitleData.json.
std::optional<std::string> GetMovingData(std::string_view inClass, const Rules& inRules, DateTime inNow) {
    int32_t day = GetDay(inNow);
    auto text = [](const auto& record) { return ToJsonText(record, JsonForm::Stored); };

    if (inClass == StoreGlobalData::Type().name) {
        auto data = inRules.Get<StoreGlobalData>();
        const auto& design = inRules.Get<StoreDesignData>();
        // The index runs from 0 to maxDailyTick and starts again. With a maxDailyTick of 6, day 9
        // gives 2.
        data.currentStoreIndex = day % (design.maxDailyTick + 1);
        // An override of 0 or more holds the index still; a negative one lets it move with the
        // days.
        data.currentStoreCosmeticIndex = design.storeCosmeticOverrideIndex >= 0
                                             ? design.storeCosmeticOverrideIndex
                                             : day % (design.maxStoreCosmeticIndex + 1);
        auto& order = data.storeCosmeticOrderList;
        // Fills up the order so that there is an entry for the highest index. A list of 3 with a
        // maxStoreCosmeticIndex of 5 gets 3, 4 and 5.
        for (auto i = static_cast<int32_t>(order.size()); i <= design.maxStoreCosmeticIndex; i++)
            order.push_back(i);
        return text(data);
    }
    if (inClass == FreeRewardGlobalData::Type().name) {
        auto data = inRules.Get<FreeRewardGlobalData>();
        auto selections = inRules.Get<FreeRewardDesignData>().videoRewardSelectionBrackets.size();
        data.videoRewardIndex = day % static_cast<int32_t>(selections);
        data.videoRewardSeed = day;
        data.videoRewardResetTimeUTC = (inNow.Date() + TimeSpan::Days(1)).ticks;
        data.videoGlobalRefreshCounter = day;
        return text(data);
    }
    if (inClass == SuperCupGlobalData::Type().name) {
        auto data = inRules.Get<SuperCupGlobalData>();
        // Goes back to the midnight at which the current interval began. With an interval of 7,
        // day 9 leads back to day 7.
        data.lastSetupTimeUTC = (inNow.Date() - TimeSpan::Days(day % data.dayInterval)).ticks;
        return text(data);
    }
    if (inClass == EliteLeagueGlobalData::Type().name) {
        EliteLeagueGlobalData data;
        // Changes on Mondays and repeats after four weeks: days 28 to 34 give 0 again.
        data.weeklyTick = day / 7 % 4;
        return text(data);
    }
    return std::nullopt;
}

}

Rules::Rules() {
    Json texts = Json::Parse(Read("content/Data/TitleData.json"));
    for (const Json::Member& member : texts.Members())
        mTexts[member.name] = member.value.ToText();
    FromJsonText(Read("content/Data/Clubs.json"), ValueTypeOf<decltype(clubs)>, &clubs, JsonForm::Stored);
    FromJsonText(Read("content/Data/Catalogue.json"), ValueTypeOf<decltype(catalogue)>, &catalogue,
                 JsonForm::Stored);
    FromJsonText(Read("content/Data/News.json"), ValueTypeOf<decltype(news)>, &news, JsonForm::Stored);
}

StoreDesignData Rules::GetStore(DateTime inNow) const {
    StoreDesignData store = Get<StoreDesignData>();
    // Sales that are written in the title data replace the weekend sale.
    if (!store.storeSaleItems.empty()) return store;
    int32_t week = GetDay(inNow) / 7;
    // From Saturday to Monday at midnight. Day 9 is in week 1, so its sale starts on day 12,
    // Saturday 13 January 2024. The items are listed during the week as well, with these times.
    DateTime start = firstDay + TimeSpan::Days(week * 7 + 5), end = start + TimeSpan::Days(2);
    const char* tag = week % 2 == 0 ? "influence_purchase" : "money_purchase";
    for (const CatalogueEntry& item : catalogue)
        if (std::ranges::find(item.tags, tag) != item.tags.end())
            store.storeSaleItems.push_back({item.itemID, 1.2f, start.ticks, end.ticks, week});
    return store;
}

std::optional<std::string> Rules::GetTitleData(std::string_view inKey, DateTime inNow) const {
    // Without an underscore the whole key is the name.
    std::string_view name = inKey.substr(0, inKey.find('_'));
    auto classes = RecordType::Below(TitleData::Type());
    if (std::ranges::find(classes, name, &RecordType::name) == classes.end()) return std::nullopt;
    // Has to come before the stored text, which lacks the weekend sale.
    if (name == StoreDesignData::Type().name) return ToJsonText(GetStore(inNow), JsonForm::Stored);
    if (auto moving = GetMovingData(name, *this, inNow)) return moving;
    auto text = mTexts.find(name);
    // A known class without stored text is sent as an empty record, unlike an unknown key.
    return text != mTexts.end() ? text->second : "{}";
}

const void* Rules::GetRecord(const RecordType& inType) const {
    // The map keeps the record for as long as the rules exist, so references from Get stay valid.
    // Without text, the record is made from an empty object and has its defaults.
    std::shared_ptr<void>& record = mRecords[&inType];
    if (!record) {
        auto text = mTexts.find(inType.name);
        record = FromJsonText(text != mTexts.end() ? text->second : "{}", inType, JsonForm::Stored);
    }
    return record.get();
}
