/*
 * Builds the publisher's events for the session and the match when the business layer asks for
 * them. Each method gathers its values on the spot from the account, the device or MatchReports,
 * describes the event and passes it to TrevastUtilities::Send. The Mirror argument decides whether
 * a copy also goes to the client log. No state is kept here, so the sources must hold the right
 * values at the time of the call.
 */
#include "analytics/TrevastBusinessLayerDelegate.h"

#include "analytics/MatchReports.h"
#include "analytics/TrevastUtilities.h"
#include "analytics/publisher/TrevastDefaults.h"
#include "analytics/publisher/TrevastEvents.h"
#include "backend/AppNotifications.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "career/App.h"
#include "platform/device/Device.h"

using namespace Fernwick::TrevastEvents;
using TrevastUtilities::Mirror;

void TrevastBusinessLayerDelegate::ReportInitEvent() {
    const PlayfabAccountManager& account = *App::instance->playfabAccountManager;
    auto type = account.GetAccountType();
    // An account of type CustomID is reported as "Guest"; the other types go by their own names.
    bool isGuest = type == PlayfabAccountManager::AccountType::CustomID;
    TrevastUtilities::Send(Init{.AbTestName = account.ExperimentVariants(),
                                .Country = "",
                                .GameVersion = PlayfabUtilities::GetVersion(),
                                .LoginType = isGuest ? "Guest" : NameOf(type),
                                .Platform = TrevastDefaults::Platform(),
                                .Variant = account.ExperimentVariables()}
                               .Describe(),
                           Mirror::Yes);
}

void TrevastBusinessLayerDelegate::ReportClientInitEvent() {
    glm::ivec2 screen = Device::ScreenSize();
    ClientInit event{.BundleId = TrevastDefaults::BundleId(),
                     .ClientGameVersion = PlayfabUtilities::GetVersion(),
                     .ClientModuleVersion = TrevastDefaults::ClientModuleVersion(),
                     .DeviceArchitecture = Device::Processor(),
                     .DeviceDisplayHeight = screen.y,
                     .DeviceDisplayWidth = screen.x,
                     .DeviceLanguage = TrevastDefaults::DeviceLanguage(),
                     .DeviceName = Device::Model(),
                     .DeviceNrCores = Device::ProcessorCount(),
                     .DeviceRam = Device::MemoryMegabytes(),
                     .DeviceType = TrevastDefaults::DeviceType(),
                     .GameVersion = PlayfabUtilities::GetVersion(),
                     .OsVersion = Device::OperatingSystem(),
                     .Timezone = TrevastDefaults::Timezone(),
                     .VendorId = TrevastDefaults::VendorId()};
    // The device answers the last two later.
    TrevastDefaults::AdvertisingTrackingEnabled([event = std::move(event)](bool isEnabled) mutable {
        // The event moves from callback to callback, because the answers may come after this
        // method has returned. The lambdas are mutable so that they can fill in and move on their
        // own copy. ClientInit is sent only when both answers are there.
        event.AdvertisingTrackingEnabled = isEnabled;
        TrevastDefaults::DeviceId([event = std::move(event)](std::string id) mutable {
            event.DeviceId = std::move(id);
            TrevastUtilities::Send(event.Describe(), Mirror::Yes);
        });
    });
    // This doesn't wait for the callbacks above, so it can go out before ClientInit.
    TrevastUtilities::Send(
        ClientInitExtended{.NotificationsEnabled = App::instance->notifications->IsEnabled()}.Describe(),
        Mirror::No);
}

void TrevastBusinessLayerDelegate::ReportSessionEvent(int64_t inSeconds) {
    TrevastUtilities::Send(Session{.SessionLength = inSeconds}.Describe(), Mirror::Yes);
}

void TrevastBusinessLayerDelegate::ReportMatchEvent(const std::string&, int64_t inSeconds) {
    // The ID passed in is ignored: everything but the duration comes from CurrentMatchInfo, which
    // must still describe the match that is being reported. A match without a result yet is sent
    // as "Unfinished".
    const MatchInfo& match = MatchReports::CurrentMatchInfo();
    TrevastUtilities::Send(
        Match{.Duration = inSeconds,
              .HalfTimeTeamTalk = std::vector{match.playerTeamTalk, match.opponentTeamTalk},
              .HomeAway = match.homeaway,
              .Level = match.competition,
              .LevelId = match.matchID,
              .MatchId = match.matchID,
              .MatchNumber = match.roundNumber,
              .Metadata = match.metadata,
              .OppositionPlayingEleven = match.opponentStartingEleven,
              .PlayingEleven = match.playerStartingEleven,
              .PlayingElevenFitnessEnd = match.playerStartingElevenFitnessEnd,
              .PlayingElevenFitnessStart = match.playerStartingElevenFitnessStart,
              .Result = match.result.empty() ? "Unfinished" : match.result,
              .Type = NameOf(match.competitionType)}
            .Describe(),
        Mirror::No);
}
