/*
 * Keeps the times of a job in ticks: Start sets when it ends, and Hurry moves that end closer, for
 * an advert or for influence from the career's wallet.
 */
#include "server/TimedJobs.h"

#include "server/Adverts.h"
#include "server/Career.h"

#include <cmath>

void TimedJobs::Start(TimedJob& outJob, float inHours, float inRushCost, int32_t inAdvertCap,
                      DateTime inNow) {
    outJob.timeToCompleteInHours = inHours;
    outJob.timeStarted = inNow.ticks;
    outJob.timeCompleted = (inNow + TimeSpan::Minutes(inHours * 60)).ticks;
    // Rounded up, so a cost of 0.2 becomes 1 influence rather than 0.
    outJob.originalRushCost = static_cast<int32_t>(std::ceil(inRushCost));
    outJob.hasVideoWatchCap = true;
    outJob.maximumVideoWatch = inAdvertCap;
}

bool TimedJobs::Hurry(TimedJob& ioJob, Rush inRush, int32_t inAdvertSeconds, Career& ioCareer) {
    if (ioJob.IsComplete(ioCareer.now)) return false;
    if (inRush == Rush::Advert) {
        // The job's own limit is checked first, so that Adverts::Use isn't called for a job that
        // allows no more.
        if (!ioJob.AllowWatchVideo() || !Adverts::Use(ioCareer)) return false;
        ioJob.currentVideoWatch++;
        ioJob.timeCompleted -= TimeSpan::Seconds(inAdvertSeconds).ticks;
        return true;
    }
    if (!ioCareer.wallet.Pay({{Currency::Influence, ioJob.GetRushCost(ioCareer.now)}})) return false;
    ioJob.timeCompleted = ioCareer.now.ticks - 1; // a job is complete only after this time
    return true;
}
