/*
 * Repeats a send on a clock of its own, which OnUpdate advances, until an answer, a limit or the
 * owner ends it. An update times out, sends or does nothing, checked in that order, while
 * OnProcessPacket restarts the measure of silence. Callbacks may start or stop the loop from
 * inside, so SendPacket and OnProcessPacket look at the state again after them.
 */
#include "net/framework/PacketLoop.h"

#include "net/framework/LogsAPI.h"

#include <algorithm>

bool PacketLoopSettings::IsValid() const {
    // The clock starts one interval ahead and the time limit is checked before sending, so a limit
    // of one interval would end the loop before its first send. With 100 and 200, it sends at 100
    // and can time out at 200.
    return (timeoutMaxTimeMS == 0 || timeoutMaxTimeMS >= 2 * sendIntervalMS) && timeoutMaxSendCounter >= 0 &&
           sendIntervalMS >= CommonConfig::loopsManagerUpdateIntervalMS && onSend && onReceive && onTimeout &&
           validPacketType != PacketType::Count;
}

PacketLoop& PacketLoop::operator=(PacketLoop&& inOther) {
    std::swap(mState, inOther.mState); // the destructor of the other one ends the old loop
    return *this;
}
PacketLoop::~PacketLoop() {
    if (!mState) return;
    mState->Stop();
    mState->Leave();
}

bool PacketLoop::Start() { return mState && mState->Start(); }
bool PacketLoop::Stop() { return mState && mState->Stop(); }
bool PacketLoop::IsRunning() const { return mState && mState->IsRunning(); }

bool PacketLoop::State::Start() {
    if (mIsRunning) return false;
    mIsRunning = true;
    mStarts++;
    mLoopTimeoutCounter = 0;
    mLastUpdateMS = -1;
    mCurrentTimeMS = mSettings.sendIntervalMS; // so that the first update sends
    mLastSentTimeMS = mLastReceivedTimeMS = 0;
    return true;
}

void PacketLoop::State::OnUpdate(int64_t inNowMS) {
    if (!mIsRunning) return;
    // After the app was paused, the loop asks once more before it gives up.
    if (mLastUpdateMS >= 0) mCurrentTimeMS += std::min(inNowMS - mLastUpdateMS, mSettings.sendIntervalMS);
    mLastUpdateMS = inNowMS;
    if (mSettings.timeoutMaxTimeMS && mCurrentTimeMS - mLastReceivedTimeMS >= mSettings.timeoutMaxTimeMS)
        TimeOut();
    else if (mCurrentTimeMS - mLastSentTimeMS >= mSettings.sendIntervalMS)
        SendPacket();
}

void PacketLoop::State::SendPacket() {
    mLastSentTimeMS = mCurrentTimeMS;
    int32_t sent = ++mLoopTimeoutCounter;
    try {
        mSettings.onSend();
    } catch (const std::exception& exception) {
        LogsAPI::Exception(exception);
    }
    // A send that threw counts too. With a limit of 5, the fifth unanswered send ends the loop in
    // the same update.
    if (mIsRunning && mSettings.timeoutMaxSendCounter && sent >= mSettings.timeoutMaxSendCounter) TimeOut();
}

void PacketLoop::State::TimeOut() {
    // Cleared before the callback, so that onTimeout can call Start, which refuses while the loop
    // runs.
    mIsRunning = false;
    mSettings.onTimeout();
}

void PacketLoop::State::OnProcessPacket(const PacketExtractor& inPacket) {
    if (!mIsRunning || inPacket.type != mSettings.validPacketType ||
        !std::ranges::count(mSettings.validReceivedMessageIds, inPacket.messageId))
        return;
    int start = mStarts;
    bool isAnswer = mSettings.onReceive(inPacket);
    if (mStarts != start) return; // the owner has started it again, for another request
    if (isAnswer && mSettings.mode == PacketLoopMode::UntilReceived) mIsRunning = false;
    // An accepted packet resets both limits even if onReceive returned false.
    mLoopTimeoutCounter = 0;
    mLastReceivedTimeMS = mCurrentTimeMS;
}
