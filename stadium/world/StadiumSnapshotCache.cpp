/*
 * Keeps one picture for each region in memory and as a PNG file. Store fills the memory at once
 * and leaves the file to a background job; RequestSprite answers from memory or starts a job that
 * reads the file. The maps have no lock, so jobs don't touch them: a picture that was read goes
 * through MainThread::Later to OnRead, which calls everyone who waits.
 */
#include "stadium/world/StadiumSnapshotCache.h"

#include "career/App.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Files.h"
#include "platform/base/MainThread.h"

#include <filesystem>

namespace {

std::string PathOf(int32_t inRegion) { return Files::DataFolder() + "/" + std::to_string(inRegion) + ".png"; }

// The job itself ends it, since finished jobs are kept for a while.
std::optional<BackgroundWork> BeginWork() { return BackgroundWork(); }

Sprite MakeSprite(int32_t inRegion, const Picture& inPicture) {
    static int32_t made = 0; // each picture needs a name of its own
    return Sprite("stadium " + std::to_string(inRegion) + " " + std::to_string(++made), inPicture);
}

}

// The future of std::async waits for its job when it is destroyed, so unfinished ones are held
// here and only finished ones dropped.
void StadiumSnapshotCache::Keep(std::future<void> inJob) {
    std::erase_if(
        mJobs, [](auto& job) { return job.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    mJobs.push_back(std::move(inJob));
}

void StadiumSnapshotCache::Store(int32_t inRegion, const Picture& inPicture) {
    mSprites[inRegion] = MakeSprite(inRegion, inPicture);
    Keep(std::async(std::launch::async, [path = PathOf(inRegion), inPicture, work = BeginWork()]() mutable {
        // If writing fails, the old file goes too, or the next run would show an outdated picture.
        if (!Files::Replace(path, EncodePng(inPicture))) Files::Delete(path);
        work.reset();
    }));
}

void StadiumSnapshotCache::RequestSprite(int32_t inRegion, const Callback& inCallback) {
    if (auto known = mSprites.find(inRegion); known != mSprites.end()) return inCallback(known->second);
    if (inRegion < 0 || !Files::Exists(PathOf(inRegion))) return;
    mWaiting[inRegion].push_back(inCallback);
    // Only the first request starts a job; later ones for the region join its list.
    if (mWaiting[inRegion].size() > 1) return;
    Keep(std::async(std::launch::async, [inRegion, work = BeginWork()]() mutable {
        auto file = Files::Read(PathOf(inRegion));
        auto picture = file ? DecodePicture(*file) : std::nullopt;
        MainThread::Later([inRegion, picture = std::move(picture)] {
            if (App::instance) App::instance->snapshotCache->OnRead(inRegion, picture);
        });
        work.reset();
    }));
}

void StadiumSnapshotCache::OnRead(int32_t inRegion, const std::optional<Picture>& inPicture) {
    // Taking the list out lets a callback request again, and after a failed read the next request
    // tries anew.
    auto waiting = std::exchange(mWaiting[inRegion], {});
    if (!inPicture) return;
    // A picture that was stored while the file was being read is newer, and try_emplace keeps it.
    const Sprite& sprite = mSprites.try_emplace(inRegion, MakeSprite(inRegion, *inPicture)).first->second;
    for (const Callback& callback : waiting)
        callback(sprite);
}

// Also deletes pictures of earlier runs, which show the stadium of another career.
void StadiumSnapshotCache::DeleteAll() {
    // This waits for running jobs, so none can write its file after the files are deleted.
    mJobs.clear();
    mSprites.clear();
    mWaiting.clear();
    std::error_code problem;
    for (const auto& file : std::filesystem::directory_iterator(Files::DataFolder(), problem)) {
        std::string name = file.path().stem().string();
        // Only names made of digits are ours: "12.png" is deleted, "crest.png" stays.
        bool isNumber = !name.empty() && name.find_first_not_of("0123456789") == std::string::npos;
        if (isNumber && file.path().extension() == ".png") Files::Delete(file.path().string());
    }
}
