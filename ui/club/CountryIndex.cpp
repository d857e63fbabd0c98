#include "ui/club/CountryIndex.h"

#include "data/Localisation.h"
#include "platform/base/Text.h"

#include <algorithm>

namespace {

// The Chinese characters that country names begin with, sorted by pronunciation. Each group follows its first
// letter.
constexpr std::u32string_view bySound =
    U"A阿埃爱安奥澳B巴白百保北贝比秘冰波玻伯博不布C朝赤D丹德东多E俄厄F法梵菲斐芬佛G冈刚哥格古关圭"
    U"H哈海韩荷黑洪J基吉几加柬捷津K喀卡开科克肯库L拉莱老黎立利列卢罗M马毛美蒙孟密缅摩墨莫N纳南瑙尼挪"
    U"P帕葡R日瑞S萨塞沙圣斯苏所索T塔泰坦汤特突图土W瓦危威委文乌X西希香新匈叙Y牙亚也伊以意印英约越Z赞乍智中";
// Kana and Korean syllables are listed under the first one with the same initial sound.
constexpr std::u32string_view firstSyllables = U"アカサタナハマヤラワ가나다라마바사아자차카타파하";

// 0 in languages that sort by the characters themselves
size_t GetSound(char32_t inSign) {
    return Localisation::CurrentLanguage() == SystemLanguage::ChineseSimplified ? bySound.find(inSign) : 0;
}

char32_t GetFirst(std::string_view inName) { return Text::TakeCharacter(inName); }

}

std::strong_ordering CountryIndex::Compare(std::string_view inA, std::string_view inB) {
    auto order = GetSound(GetFirst(inA)) <=> GetSound(GetFirst(inB));
    return order != 0 ? order : Text::CompareNames(inA, inB);
}

std::string CountryIndex::GetLetter(std::string_view inName) {
    std::string name = Text::Upper(Text::RemoveAccents(Text::First(inName, 1)));
    char32_t letter = GetFirst(name);
    if (size_t sound = GetSound(letter); sound && sound != bySound.npos)
        letter = bySound[bySound.find_last_of(U"ABCDEFGHIJKLMNOPQRSTUVWXYZ", sound)];
    if ((letter >= U'ア' && letter <= U'ン') || (letter >= U'가' && letter <= U'힣'))
        letter = *std::prev(std::ranges::upper_bound(firstSyllables, letter));
    std::string text;
    Text::Append(text, letter);
    return text;
}
