#pragma once
// Sends something again and again until it is answered, since any packet may be lost; or without end, as a
// sign of life.
//
//     mLoop = packets.CreateLoop({.mode = PacketLoopMode::UntilReceived,
//                                 .sendIntervalMS = 1000,
//                                 .validReceivedMessageIds = {Joined::messageId},
//                                 .onSend = [this] { mPackets.Send(Join()); },
//                                 .onReceive = [this](const auto& packet) { return Take(packet); },
//                                 .onTimeout = [this] { ShowThatNobodyAnswers(); }});
//     mLoop.Start();

#include "net/framework/PacketExtractor.h"

#include <functional>
#include <memory>
#include <vector>

ENUM(PacketLoopMode, UntilReceived, Infinite)

struct PacketLoopSettings {
    PacketLoopMode mode = PacketLoopMode::Infinite;
    // The loop ends after this long, or after this many sends, without a packet that may be the answer; 0:
    // never.
    int64_t timeoutMaxTimeMS = 0;
    int32_t timeoutMaxSendCounter = 5;
    int64_t sendIntervalMS = 100;

    // Which packets may be the answer.
    PacketType validPacketType = PacketType::Game;
    std::vector<int16_t> validReceivedMessageIds;

    std::function<void()> onSend;
    std::function<bool(const PacketExtractor&)> onReceive; // true: this is the answer
    std::function<void()> onTimeout;

    bool IsValid() const;
};

// Stops when it is destroyed. The callbacks may start, stop or destroy it, too.
class PacketLoop {
public:
    PacketLoop() = default;
    PacketLoop(PacketLoop&&) = default;
    PacketLoop& operator=(PacketLoop&& inOther);
    ~PacketLoop();

    // The first packet is sent in the next update. Both return false if there is nothing to change.
    bool Start();
    bool Stop();
    bool IsRunning() const;

private:
    friend class PacketAPI;
    class State;
    explicit PacketLoop(std::shared_ptr<State> inState) : mState(std::move(inState)) {}

    std::shared_ptr<State> mState;
};

class PacketLoop::State {
public:
    explicit State(PacketLoopSettings inSettings) : mSettings(std::move(inSettings)) {}

    bool Start();
    bool Stop() { return std::exchange(mIsRunning, false); }
    bool IsRunning() const { return mIsRunning; }
    void Leave() { mIsGone = true; }
    bool IsGone() const { return mIsGone; }

    void OnUpdate(int64_t inNowMS);
    void OnProcessPacket(const PacketExtractor& inPacket);

private:
    void SendPacket();
    void TimeOut();

    const PacketLoopSettings mSettings;
    bool mIsGone = false;
    bool mIsRunning = false;
    int mStarts = 0;
    int32_t mLoopTimeoutCounter = 0; // sends since the last answer
    // The loop's own time, which begins with Start.
    int64_t mLastUpdateMS = -1;
    int64_t mCurrentTimeMS = 0;
    int64_t mLastSentTimeMS = 0;
    int64_t mLastReceivedTimeMS = 0;
};
