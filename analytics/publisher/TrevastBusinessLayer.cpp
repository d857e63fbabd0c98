/*
 * Splits play into stretches in the foreground, timed by stopwatches, and has the delegate report
 * the session and match seconds when a stretch ends. StartSession draws a new session id and
 * begins a stretch; pausing or a change of user ends it through EndStretch. The match id outlives
 * a pause while the match stopwatch stops, so a match interrupted once is reported in two parts
 * under the same id.
 */
#include "analytics/publisher/TrevastBusinessLayer.h"

#include "platform/base/Clock.h"
#include "platform/base/Guid.h"
#include "platform/base/Log.h"

#include <cmath>

namespace {

constexpr double longestAbsence = 120;

std::unique_ptr<TrevastBusinessLayer> instance;

// Rounds halves to the even number.
int64_t WholeSeconds(double inSeconds) { return static_cast<int64_t>(std::nearbyint(inSeconds)); }

}

void TrevastBusinessLayer::Stopwatch::Start() {
    // Starting a running stopwatch keeps the first time.
    if (!mStart) mStart = Clock::RealSeconds();
}

double TrevastBusinessLayer::Stopwatch::Stop() {
    double seconds = Clock::RealSeconds() - mStart.value_or(Clock::RealSeconds());
    mStart.reset();
    return seconds;
}

TrevastBusinessLayer& TrevastBusinessLayer::Instance() {
    if (!instance) instance = std::make_unique<TrevastBusinessLayer>();
    return *instance;
}

void TrevastBusinessLayer::Reset() { instance.reset(); }

void TrevastBusinessLayer::Setup(const Trevast::EnvironmentProperties& inEnvironment,
                                 std::unique_ptr<ITrevastBusinessLayerDelegate> inDelegate,
                                 const std::string& inUserId) {
    mDelegate = std::move(inDelegate);
    Trevast::Instance().Setup(inEnvironment);
    if (mIsSetup) {
        if (!inUserId.empty()) SetUserId(inUserId);
        return;
    }
    mIsSetup = true;
    // The placeholder id makes Trevast hold its packages back; the first session then begins with
    // SetUserId.
    Trevast::Instance().SetUserId(inUserId.empty() ? std::string(Trevast::PendingUserIdTag) : inUserId);
    Trevast::Instance().Start();
    if (!inUserId.empty()) StartSession();
}

void TrevastBusinessLayer::SetUserId(const std::string& inUserId) {
    if (!mIsSetup || inUserId == Trevast::Instance().UserId()) return;
    // The old user's reports are still sent under the old id.
    if (mSessionTimer.IsRunning()) EndStretch();
    Trevast::Instance().SetUserId(inUserId);
    if (!inUserId.empty()) StartSession();
}

void TrevastBusinessLayer::StartSession() {
    // The id comes first, because an event takes over the session id at its creation.
    Trevast::Instance().SetSessionId(MakeGuid());
    mDelegate->ReportInitEvent();
    mDelegate->ReportClientInitEvent();
    StartStretch();
}

void TrevastBusinessLayer::StartStretch() {
    mSessionTimer.Start();
    // An id that is still set means that the match was interrupted. It goes on with a count from
    // zero.
    if (!mCurrentMatchId.empty()) mMatchTimer.Start();
}

void TrevastBusinessLayer::EndStretch() {
    double seconds = mSessionTimer.Stop();
    if (IsMatchRunning()) ReportMatch();
    mDelegate->ReportSessionEvent(WholeSeconds(seconds));
}

void TrevastBusinessLayer::ReportMatch() {
    mDelegate->ReportMatchEvent(mCurrentMatchId, WholeSeconds(mMatchTimer.Stop()));
}

void TrevastBusinessLayer::OnMatchStart() {
    if (!mIsSetup) return; // nothing is reported
    if (IsMatchRunning())
        return Log::Warning(
            "Business Layer: OnMatchStart called when a match was already underway. Ignoring second call.");
    mMatchTimer.Start();
    mCurrentMatchId = MakeGuid();
}

void TrevastBusinessLayer::OnMatchEnd() {
    if (!mIsSetup) return;
    if (!IsMatchRunning())
        return Log::Warning("Business Layer: OnMatchEnd was called without a matching OnMatchStart call. No "
                            "event will be reported.");
    ReportMatch();
    // Otherwise StartStretch would start the stopwatch again for a finished match.
    mCurrentMatchId.clear();
}

void TrevastBusinessLayer::OnPause(bool inIsPaused) {
    // The background stopwatch also serves as the paused flag, so a repeated call with the same
    // state does nothing.
    if (!mIsSetup || inIsPaused == mBackgroundTimer.IsRunning()) return;
    if (inIsPaused) {
        mBackgroundTimer.Start();
        // Comes before Stop, which saves the queue, so that reports queued by the delegate are
        // saved with it.
        if (mSessionTimer.IsRunning()) EndStretch();
        return Trevast::Instance().Stop();
    }
    Trevast::Instance().Start();
    double absence = mBackgroundTimer.Stop();
    if (Trevast::Instance().IsPendingUserId()) return; // the session begins once the user is known
    // An absence of exactly 120 seconds still continues the session with its old id; 121 start a
    // new one.
    if (absence > longestAbsence)
        StartSession();
    else
        StartStretch();
}
