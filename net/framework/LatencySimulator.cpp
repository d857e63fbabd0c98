/*
 * Delays, drops and copies datagrams on their way in or out. TryAddRawPacket decides about each
 * one and holds it with a due time in the list of its operation; Update has to be called
 * repeatedly to hand out what is due. Settings and lists share one lock, so settings can change
 * while datagrams are held.
 */
#include "net/framework/LatencySimulator.h"

#include "net/framework/VAVException.h"

#include <algorithm>

void LatencySimulator::Setup(Mode inMode, int32_t inMinLatencyMS, int32_t inMaxLatencyMS) {
    // The checks come before the first assignment, so a refused call leaves the settings as they
    // were.
    if (inMinLatencyMS < 0 || inMaxLatencyMS < 0) throw VAVException("UnderFlow - Negative value found");
    if (inMinLatencyMS > inMaxLatencyMS)
        throw VAVException("Overflow - Min Latency greater than Max Latency");
    std::lock_guard guard(mLock);
    mIsEnabled = true;
    mMode = inMode;
    mMinLatencyMS = inMinLatencyMS;
    mMaxLatencyMS = inMaxLatencyMS;
}

void LatencySimulator::SetLoss(double inShare) {
    std::lock_guard guard(mLock);
    mIsEnabled = true;
    mLoss = inShare;
}

void LatencySimulator::SetDoubling(double inShare) {
    std::lock_guard guard(mLock);
    mIsEnabled = true;
    mDoubling = inShare;
}

void LatencySimulator::SetSeed(int32_t inSeed) {
    std::lock_guard guard(mLock);
    mRandom = SeededRandom(inSeed);
}

void LatencySimulator::Disable() {
    std::lock_guard guard(mLock);
    mIsEnabled = false;
}

bool LatencySimulator::TryAddRawPacket(Pooled<RawPacket>& inPacket, Operation inOperation) {
    std::lock_guard guard(mLock);
    Mode other = inOperation == Operation::ReadPacket ? Mode::OnSend : Mode::OnReceive;
    if (!mIsEnabled || mMode == other) return false;
    // Without doubling no random number is drawn for it, so which datagrams a seed loses depends
    // on this setting too.
    if (mDoubling > 0 && mRandom.NextDouble() < mDoubling) {
        Pooled<RawPacket> copy = PoolsAPI::Get<RawPacket>();
        *copy = *inPacket;
        Hold(std::move(copy), inOperation);
    }
    // The copy is held whatever this draw says: a datagram that is both doubled and lost still
    // arrives once.
    if (mRandom.NextDouble() >= mLoss) Hold(std::move(inPacket), inOperation);
    return true;
}

void LatencySimulator::Hold(Pooled<RawPacket> inPacket, Operation inOperation) {
    mHeld[Number(inOperation)].push_back(
        {std::move(inPacket), mClock() + mRandom.Next(mMinLatencyMS, mMaxLatencyMS + 1)});
}

void LatencySimulator::Update(Operation inOperation, std::vector<Pooled<RawPacket>>& outPackets) {
    std::lock_guard guard(mLock);
    std::vector<Entry>& held = mHeld[Number(inOperation)];
    if (held.empty()) return;
    // Once it is off, everything comes at once.
    int64_t now = mIsEnabled ? mClock() : INT64_MAX;
    // With now at 100 and due times 120, 90, 130 and 80, those of 120 and 130 stay, and 80 is
    // handed out before 90. Equal times keep the order in which they were added.
    auto due = std::stable_partition(held.begin(), held.end(),
                                     [&](const Entry& entry) { return entry.dueMS > now; });
    std::stable_sort(due, held.end(), [](const Entry& a, const Entry& b) { return a.dueMS < b.dueMS; });
    for (auto entry = due; entry != held.end(); ++entry)
        outPackets.push_back(std::move(entry->packet));
    held.erase(due, held.end());
}
