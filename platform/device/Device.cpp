/*
 * Answers questions about the machine from SDL, uname and the compiler's platform macros, and
 * falls back to fixed values where there is nothing to ask. Screen and Host are looked up at each
 * call, so most answers work before either exists; opening a web address needs a host. Language
 * and LanguageCode share one table, read in opposite directions. The installation's id and shared
 * pictures are files in the data folder.
 */
#include "platform/device/Device.h"

#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/base/MainThread.h"
#include "platform/base/Preferences.h"
#include "platform/device/Host.h"
#include "platform/device/ShareSheet.h"
#include "platform/draw/Screen.h"

#include <SDL.h>
#include <random>
#include <strings.h>
#include <sys/utsname.h>

namespace {

// In the order of SystemLanguage.
constexpr std::string_view languageCodes[] = {
    "af", "ar", "eu", "be", "bg", "ca", "zh", "cs", "da", "nl", "en", "et", "fo", "fi", "fr",
    "de", "el", "he", "hu", "is", "id", "it", "ja", "ko", "lv", "lt", "no", "pl", "pt", "ro",
    "ru", "sr", "sk", "sl", "es", "sv", "th", "tr", "uk", "vi", "zh", "zh", "--"};
// Only the count is checked. Two codes in the wrong order would still compile and give users the
// wrong language, because positions are cast to SystemLanguage.
static_assert(std::size(languageCodes) == Number(SystemLanguage::Unknown) + 1);

// Codes that count as another language's: close relatives, older codes, and those of an unset locale.
constexpr std::pair<std::string_view, std::string_view> relatives[] = {
    {"hr", "sr"}, {"bs", "sr"}, {"nb", "no"}, {"nn", "no"},
    {"iw", "he"}, {"in", "id"}, {"C", "en"},  {"POSIX", "en"}};

// A multiple of 8, since UniqueId adds eight hexadecimal digits at a time and accepts exactly this
// length.
constexpr size_t idLength = 32;

utsname SystemNames() {
    // Zeroed, so the names are empty texts if uname fails.
    utsname names{};
    uname(&names);
    return names;
}

}

namespace Device {

Platform GetPlatform() {
#if defined(__ANDROID__)
    return Platform::Android;
#elif defined(__APPLE__)
    return Platform::IPhone;
#else
    return Platform::Desktop;
#endif
}

bool IsPhone() { return GetPlatform() != Platform::Desktop; }

std::string UniqueId() {
    std::string path = Files::DataFolder() + "/device-id";
    auto isWhole = [](std::string_view id) {
        return id.size() == idLength && id.find_first_not_of("0123456789abcdef") == id.npos;
    };
    if (auto file = Files::Read(path)) {
        if (isWhole(AsText(*file))) return std::string(AsText(*file));
        // A damaged id is never returned; its file makes way for the one created below.
        Files::PutAside(path);
    }
    std::string id = Preferences::GetText("DeviceId"); // where older versions kept it
    if (!isWhole(id)) {
        // The loop appends until the length is reached, so remains of an unusable id would end up
        // in the new one.
        id.clear();
        std::random_device random;
        while (id.size() < idLength)
            id += fmt::format("{:08x}", random());
    }
    if (Files::Create(path, AsBytes(id))) return id;
    // Another running game may have been faster.
    auto file = Files::Read(path);
    // The id in the file wins over the one made here, so that both games use the same. The result
    // is empty if no whole id can be read, for example because the folder can't be written.
    return file && isWhole(AsText(*file)) ? std::string(AsText(*file)) : "";
}

std::string Model() { return "Desktop"; }
std::string OperatingSystem() { return fmt::format("{} {}", SystemNames().sysname, SystemNames().release); }
std::string Processor() { return SystemNames().machine; }
int ProcessorCount() { return SDL_GetCPUCount(); }
int MemoryMegabytes() { return SDL_GetSystemRAM(); }
int GraphicsMemoryMegabytes() { return 0; }

glm::ivec2 ScreenSize() {
    const Screen* screen = Screen::Find();
    return screen ? glm::ivec2(screen->Width(), screen->Height()) : glm::ivec2(0);
}

float PixelsPerInch() {
    constexpr float usualPhone = 420;
    float pixelsPerInch = 0;
    return SDL_GetDisplayDPI(0, &pixelsPerInch, nullptr, nullptr) == 0 ? pixelsPerInch : usualPhone;
}

glm::vec4 SafeArea() {
    const Host* host = Host::Find();
    glm::ivec2 size = ScreenSize(), unsafe = host ? host->Unsafe() : glm::ivec2(0);
    // Areas start at the bottom, so the lower bar moves the origin and both bars reduce the
    // height: 1080 x 1920 with 100 above and 50 below gives {0, 50, 1080, 1770}.
    return {0, unsafe.y, size.x, size.y - unsafe.x - unsafe.y};
}

SystemLanguage Language() {
    // Off screen there is no user, and the pictures should be the same on every machine.
    if (!Host::Find() || Host::Find()->IsOffscreen()) return SystemLanguage::English;
    std::unique_ptr<SDL_Locale, void (*)(void*)> locales(SDL_GetPreferredLocales(), SDL_free);
    // SDL ends its list with an entry without a language, so this also catches an empty list. Only
    // the first locale, the preferred one, is used.
    if (!locales || !locales.get()->language) return SystemLanguage::Unknown;
    std::string_view code = locales.get()->language;
    for (auto& [name, relative] : relatives)
        if (code == name) code = relative;
    // Decided before the search below, which would stop at the first "zh" and answer plain
    // Chinese. Without a country, it is simplified.
    if (code == "zh") {
        std::string_view country = locales.get()->country ? locales.get()->country : "";
        bool isTraditional = country == "TW" || country == "HK" || country == "MO";
        return isTraditional ? SystemLanguage::ChineseTraditional : SystemLanguage::ChineseSimplified;
    }
    // The position is the enum's value: "de" is found at 15, which is German.
    auto found = std::find(std::begin(languageCodes), std::end(languageCodes), code);
    return found == std::end(languageCodes) ? SystemLanguage::Unknown
                                            : static_cast<SystemLanguage>(found - std::begin(languageCodes));
}

std::string_view LanguageCode(SystemLanguage inLanguage) {
    // A negative value becomes a huge one here, so a single comparison covers both ends.
    auto number = static_cast<size_t>(inLanguage);
    return number < std::size(languageCodes) ? languageCodes[number] : "??";
}

// Always connected: the game can play without a network, but would restart whenever that comes or goes.
Connection GetConnection() { return Connection::LocalNetwork; }

bool HasHaptics() { return false; }

void ShowKeyboard(bool inIsShown) {
    if (inIsShown)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}

std::string Clipboard() {
    std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void SetClipboard(const std::string& inText) { SDL_SetClipboardText(inText.c_str()); }

bool OpenWebAddress(const std::string& inAddress) {
    bool isWeb = strncasecmp(inAddress.c_str(), "http://", 7) == 0 ||
                 strncasecmp(inAddress.c_str(), "https://", 8) == 0;
    // Refuses spaces and control characters. Bytes above 127 pass, which is why the parameter is
    // unsigned: as negative numbers they would fail the comparison.
    bool isPlain = std::all_of(inAddress.begin(), inAddress.end(),
                               [](unsigned char each) { return each > 32 && each != 127; });
    if (!isWeb || !isPlain) {
        Log::Warning("Not a web address: " + inAddress);
        return false;
    }
    // Off screen no browser opens, but the caller is told that it worked.
    if (!Host::Get().IsOffscreen()) return SDL_OpenURL(inAddress.c_str()) == 0;
    Log::Info("Web page: " + inAddress);
    return true;
}

// A picture takes precedence: the text is copied only if there is none. With neither, the answer
// is Cancelled.
void Share(const Sharing& inSharing, std::function<void(ShareResult, const std::string&)> inWhenDone) {
    std::string path = Files::DataFolder() + "/" + inSharing.pngName;
    bool isStored = !inSharing.png.empty() && Files::Replace(path, inSharing.png);
    bool isCopied = inSharing.png.empty() && !inSharing.text.empty();
    if (isCopied) SetClipboard(inSharing.text);
    if (!isStored && !inSharing.png.empty()) {
        // Holds copies of everything, as the caller's Sharing may be gone by the time of another
        // try. Until one succeeds, the caller gets no answer. The return below matters, too: the
        // callback has been moved from.
        auto tryAgain = [=, whenDone = std::move(inWhenDone)] { Share(inSharing, whenDone); };
        return MainThread::Later([tryAgain] { ShareSheet::onNoRoom(tryAgain); });
    }
    // Even a finished share answers through MainThread::Later, so the callback never runs inside
    // this call.
    MainThread::Later([=, whenDone = std::move(inWhenDone)] {
        if (isCopied) ShareSheet::onCopied();
        whenDone(isStored || isCopied ? ShareResult::Shared : ShareResult::Cancelled, isStored ? path : "");
    });
}

}
