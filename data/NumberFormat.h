#pragma once
// How the game writes money, counts, changes and table positions in the user's language. Number patterns are
// those of Numbers::Format.

#include "club/FootballerTypes.h"
#include "economy/Currency.h"
#include "platform/base/Enum.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace GameUtility {

ENUM(CurrencyMode, Billions, Millions, Thousands, Full)

// Scales of a footballer's statistics.
constexpr float statScaleForUI = 1100;
constexpr float playerStatScale = 100;

// Converts the output of `Numbers` to the user's language: 1,250.5 becomes 1.250,5 in German.
std::string ToLanguage(std::string_view inNumber);
std::string FormatPercent(float inShare); // 45%, or %45 in Turkish

// In British pounds with pence, £1,250.00.
std::string GetCurrencyString(float inValue);
// In the unit of the mode and with its letter: 1.25m. In `Full` mode as above, and the format is ignored.
std::string GetCurrencyString(float inValue, CurrencyMode inMode, std::string_view inFormat);

enum class UnitLetter { None, Append };
// In the unit of the mode and with its letter: 2.5m, 12k, 12,345. Only the commas after the format's last
// whole digit divide the value (see Numbers::Format), so a format given here needs them, too.
std::string GetAutoScaledCurrencyString(float inValue, CurrencyMode inMode, std::string_view inFormat = {},
                                        UnitLetter inLetter = UnitLetter::Append);
// With the currency's icon in front, one amount or a range: 2.5m, 12k - 20k.
enum class Sign { OnlyMinus, Always };
std::string GetAutoScaledCurrencyString(float inValue, CurrencyMode inMode, Currency inCurrency,
                                        Sign inSign = Sign::OnlyMinus);
std::string GetAutoScaledCurrencyString(float inMin, float inMax, CurrencyMode inMode, Currency inCurrency,
                                        Sign inSign = Sign::OnlyMinus);
std::string_view GetFormattingForCurrencyMode(CurrencyMode inMode);
std::string GetWageBudgetString(float inValue, CurrencyMode inMode);

// In the unit that fits the value: 9999, 10.0k, 2.5m.
std::string GetScaledNumberString(float inValue, std::string_view inFormat);
std::string GetFansString(float inFans); // 2,805 and 12.40k
std::string GetNumberToStringWithK(float inValue);
std::string ConvertToNumberWithCommas(int32_t inValue);
std::string_view GetSign(float inValue);         // "+" also for 0
std::string GetIntStringWithSign(float inValue); // no sign for values that round to 0
std::string FormatMatchStat(int32_t inValue);    // "-" for 0
std::string GetFormText(float inForm);           // "-" for -1, which stands for no form
std::string GetPointsString(int32_t inPoints);

// A position in a table: 1st, 22nd, 13th; above 100 only the number.
std::string FormatPosition(int32_t inPosition);
// The same for every number.
std::string GetOrdinalText(int32_t inValue);

// Icons in a line of text. Not every currency has one.
std::string_view GetCurrencyIcon(Currency inCurrency);
std::string_view GetXPIcon();
std::string_view GetFootballerCardIcon();
std::string_view GetFootballerCardIcon(Rarity inRarity);
std::string_view GetFootballerPackIcon(int32_t inTier, std::string_view inPackType);

// Append digits to a text that is reused in each frame, so that nothing is allocated. Zeros are put in front
// up to `inMinDigits`, and separators between groups of three. Without a minimum, 0 appends nothing.
void Append(std::string& ioBuilder, int64_t inValue, int inMinDigits);
void AppendWithSign(std::string& ioBuilder, int64_t inValue, int inMinDigits);
// The first digits of a fraction: 5 of 1000 to three digits is 005.
enum class FractionOf { ItsDigits, Thousand };
void AppendAsFractional(std::string& ioBuilder, int64_t inValue, int inDigits,
                        FractionOf inWhole = FractionOf::ItsDigits);
}
