#pragma once
// What the phone is and can do. On a desktop, the answers suit a computer that isn't a phone.

#include "platform/base/Bytes.h"
#include "platform/base/Enum.h"

#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <vector>

// The languages of the phone's settings.
ENUM(SystemLanguage, Afrikaans, Arabic, Basque, Belarusian, Bulgarian, Catalan, Chinese, Czech, Danish, Dutch,
     English, Estonian, Faroese, Finnish, French, German, Greek, Hebrew, Hungarian, Icelandic, Indonesian,
     Italian, Japanese, Korean, Latvian, Lithuanian, Norwegian, Polish, Portuguese, Romanian, Russian,
     SerboCroatian, Slovak, Slovenian, Spanish, Swedish, Thai, Turkish, Ukrainian, Vietnamese,
     ChineseSimplified, ChineseTraditional, Unknown)

namespace Device {

// The machine
ENUM(Platform, Desktop, Android, IPhone)
Platform GetPlatform();
bool IsPhone();
// The id of this installation: random, made at the first start and kept in the data folder.
std::string UniqueId();
std::string Model();
std::string OperatingSystem();
std::string Processor();
int ProcessorCount();
int MemoryMegabytes();
int GraphicsMemoryMegabytes(); // 0: it shares the processor's

// The screen, in device pixels; areas are left, bottom, width, height.
glm::ivec2 ScreenSize(); // 0 without one, as in tests
float PixelsPerInch();
glm::vec4 SafeArea(); // without notch and rounded corners

// The user's settings
SystemLanguage Language();
std::string_view LanguageCode(SystemLanguage inLanguage); // "en"; "--" for an unknown one

ENUM(Connection, None, Carrier, LocalNetwork)
Connection GetConnection();

// What it can do
ENUM(Haptic, Selection, LightImpact, MediumImpact, Warning, Failure)
bool HasHaptics();
inline void Play(Haptic) {} // nothing to do: there are no haptics

void ShowKeyboard(bool inIsShown);
std::string Clipboard();
void SetClipboard(const std::string& inText);

// In the browser. Only http and https: anything else could start a program. False if refused.
bool OpenWebAddress(const std::string& inAddress);

struct Sharing {
    std::string subject;
    std::string text;
    Bytes png; // may be empty
    std::string pngName = "Picture.png";
};
ENUM(ShareResult, Shared, Cancelled)
// Answers in a later frame, with the name of the program that the user chose. A desktop has no share sheet:
// a picture is stored among the game's data, and its path is the answer; a text is put on the clipboard.
void Share(const Sharing& inSharing, std::function<void(ShareResult, const std::string& target)> inWhenDone);

}
