/*
 * Checks under which letter a country's name is filed in different languages, and that Chinese
 * names sort by sound. The language is global state, so each test sets its own and TearDown
 * returns to English for the tests that follow.
 */
#include "ui/club/CountryIndex.h"

#include "club/Nationality.h"
#include "data/Localisation.h"

#include <gtest/gtest.h>

class CountryIndexTest : public testing::Test {
protected:
    void SetUp() override { Localisation::LoadData(); }
    void TearDown() override { Localisation::SetCurrentLanguage(SystemLanguage::English, false); }
};

TEST_F(CountryIndexTest, LettersAreThoseOfTheLanguage) {
    struct Case {
        SystemLanguage language;
        const char* name;
        const char* letter;
    };
    // Accents go, Japanese ガ is filed under its unvoiced カ, and Korean 튀 under 타 for its first
    // consonant. 中国 stays as it is in Japanese but becomes Z in Chinese, from its sound, zhong.
    for (const Case& each : std::initializer_list<Case>{
             {SystemLanguage::French, "Égypte", "E"},
             {SystemLanguage::Turkish, "İtalya", "I"},
             {SystemLanguage::Japanese, "ガーナ", "カ"},
             {SystemLanguage::Japanese, "中国", "中"},
             {SystemLanguage::Korean, "튀르키예", "타"},
             {SystemLanguage::ChineseSimplified, "中国", "Z"},
         }) {
        Localisation::SetCurrentLanguage(each.language, false);
        EXPECT_EQ(CountryIndex::GetLetter(each.name), each.letter) << each.name;
    }
}

TEST_F(CountryIndexTest, EveryChineseNameHasItsSound) {
    Localisation::SetCurrentLanguage(SystemLanguage::ChineseSimplified, false);
    for (int32_t i = 0; i < Number(Nationality::Country::Count); i++) {
        std::string name = Localisation::Localise("VAV_F_Nationalities_", 10000000 + i);
        std::string letter = CountryIndex::GetLetter(name);
        // A character without a known sound would fall outside this range.
        EXPECT_TRUE(letter >= "A" && letter <= "Z") << name << " " << letter;
    }
    EXPECT_TRUE(CountryIndex::Compare("阿根廷", "中国") < 0);
}
