/*
 * Fills a dialog with the countries' flags and hands the one that is confirmed to a callback. Show
 * opens it for the user's own country by way of Choose, which selects the present country and then
 * builds the list. A tap on a flag goes through UICountryEntry::onSelect to Select, which keeps
 * the country in mCountry; nothing is reported before OnConfirmButton. Countries that have two
 * names are reduced to one by GetOtherName, both in the list and for the country that is selected
 * at the start.
 */
#include "ui/club/NationallySelectDialogBox.h"

#include "backend/CountryCode.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/ScrollView.h"
#include "ui/club/CountryIndex.h"
#include "ui/club/PlayerFlag.h"
#include "ui/club/UIFlags.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UILayout.h"
#include "ui/framework/UISetters.h"

#include <algorithm>
#include <map>

COMPONENT_TYPE(NationallySelectDialogBox)
COMPONENT_TYPE(UICountryEntry)

namespace {

using Nationality::Country;

constexpr int32_t ownCountryText = 10005542, countryText = 10032200;

// The tables have these countries under two names.
Country GetOtherName(Country inCountry) {
    switch (inCountry) {
    case Country::BurkinaFaso:
        return Country::Burkina;
    case Country::RussianFederation:
        return Country::Russia;
    case Country::UnitedStates:
        return Country::USA;
    default:
        return inCountry;
    }
}

struct NamedCountry {
    std::string name;
    Country country;
};

std::vector<NamedCountry> GetCountries() {
    std::vector<NamedCountry> countries;
    for (int32_t i = 0; i < Number(Country::Count); i++) {
        auto country = static_cast<Country>(i);
        // Leaves out the second names, so Burkina is listed but BurkinaFaso isn't.
        if (GetOtherName(country) == country)
            countries.push_back({NationallySelectDialogBox::GetName(country), country});
    }
    // Sorted by the localised name, so that countries with the same letter stand together:
    // SetupCountries adds a button whenever the letter changes.
    std::ranges::sort(countries, [](const NamedCountry& a, const NamedCountry& b) {
        return CountryIndex::Compare(a.name, b.name) < 0;
    });
    return countries;
}

const auto& GetOwnProfile() { return App::instance->playfabAccountManager->playerProfile; }

}

void UICountryEntry::Created() {
    toggle->onChange.ListenAlways([this](bool isOn) {
        if (isOn && onSelect) onSelect();
    });
}

std::string NationallySelectDialogBox::GetName(Country inCountry) {
    // The texts follow the order of the enum: country number 12 has the id 10000012.
    return Localisation::Localise("VAV_F_Nationalities_", 10000000 + Number(inCountry));
}

Country NationallySelectDialogBox::GetOwnCountry() {
    Country country = GetCountryEnum(GetOwnProfile());
    // Without a profile, GetCountryEnum has given the UK, which is returned here; past this line
    // there is a profile to read.
    if (country != Country::Count || !GetOwnProfile()) return GetOtherName(country);
    for (const std::string& code : GetOwnProfile()->countryCodes)
        if (auto found = ValueOf<CountryCode>(code))
            return GetOtherName(UIFlags::Instance().GetCountryFromCode(*found));
    return GetOtherName(BaseGameManager::GetTeam().data->teamUserData->GetNationality());
}

void NationallySelectDialogBox::OnStart() {
    UIDialogBox::OnStart();
    confirmButton->onClick.ListenAlways([this] { OnConfirmButton(); });
}

void NationallySelectDialogBox::Show(std::function<void()> inOnComplete) {
    Choose(GetOwnCountry(), [inOnComplete = std::move(inOnComplete)](Country country) {
        Localisation::UpdateCountryTag(country);
        if (inOnComplete) inOnComplete();
    });
    // After Choose, which sets the title for any country.
    GameUtility::SetTextOptional(titleLabel, Localisation::Localise(ownCountryText));
}

void NationallySelectDialogBox::Choose(Country inPresent, std::function<void(Country)> inOnChosen) {
    UIDialogBox::Show();
    mOnChosen = std::move(inOnChosen);
    GameUtility::SetTextOptional(titleLabel, Localisation::Localise(countryText));
    // Before SetupCountries, which switches on the toggle of mCountry. With Count no flag is
    // chosen, and the confirm button can't be used until one is.
    Select(GetOtherName(inPresent));
    SetupCountries();
}

void NationallySelectDialogBox::SetupCountries() {
    gridlist->HideAllEntries();
    letterGridlist->HideAllEntries();
    std::string lastLetter;
    int32_t index = 0;
    for (const NamedCountry& each : GetCountries()) {
        std::string letter = CountryIndex::GetLetter(each.name);
        // Letters A, A, B give a button for entry 0 and one for entry 2.
        if (letter != lastLetter) AddLetter(letter, index);
        lastLetter = letter;
        auto* entry = gridlist->GetOrCreateNextItem<UICountryEntry>();
        entry->flag->SetPicture(UIFlags::Instance().GetFlag(each.country));
        GameUtility::SetTextOptional(entry->nameLabel, each.name);
        // Silently, because a reused entry still has the onSelect of the last filling, which could
        // select another country.
        entry->toggle->SetValueSilently(each.country == mCountry);
        entry->onSelect = [this, country = each.country] { Select(country); };
        entry->GetObject().SetActive(true);
        index++;
    }
    scroll->SetPosition({0, 1});
}

void NationallySelectDialogBox::AddLetter(const std::string& inLetter, int32_t inEntry) {
    auto* button = letterGridlist->GetOrCreateNextItem<Button>();
    if (auto* label = button->GetObject().FindBelow<Label>(Hidden::Include)) label->SetText(inLetter);
    // A reused button would otherwise also scroll to the entry of an earlier filling.
    button->onClick.Clear();
    button->onClick.ListenAlways([this, inEntry] {
        if (auto* entry = gridlist->Get<UICountryEntry>(inEntry))
            GameUtility::SnapScrollRectTo(Rectangle::Of(entry->GetObject()), scroll.Find(),
                                          GameUtility::AnchorType::Y, GameUtility::AnchorLocation::Top);
    });
    button->GetObject().SetActive(true);
}

void NationallySelectDialogBox::Select(Country inCountry) {
    mCountry = inCountry;
    confirmButton->SetInteractable(mCountry != Country::Count);
}

void NationallySelectDialogBox::OnConfirmButton() {
    Hide();
    // Emptied before the call, so the callback runs once and may open this dialog again with a new
    // one.
    if (auto onChosen = std::exchange(mOnChosen, nullptr)) onChosen(mCountry);
}

void NationallySelectDialogBox::ShowOwnFlag(const Ref<Image>& inImage) {
    auto sprite = GetCountryFlag(GetOwnProfile());
    // At the first start, the profile is older than the club.
    if (Country country = GetOwnCountry(); !sprite && country != Country::Count)
        sprite = UIFlags::Instance().GetFlag(country);
    GameUtility::SetActive(inImage, sprite.has_value());
    if (sprite) GameUtility::SetSpriteOptional(inImage, *sprite);
}
