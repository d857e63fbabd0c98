#pragma once
// A figure with its bones, the meshes that hang on them, and the clips in which they move. Made elsewhere and
// packed into content/models/*.figure by tools/models/pack_figure.py. It stands at its origin, looks north
// and has 30 poses a second.

#include "platform/base/Bytes.h"
#include "platform/draw/Mesh.h"

#include <glm/gtc/quaternion.hpp>

class Skeleton {
public:
    static constexpr size_t mostBones = 24;

    struct Pose {
        std::array<glm::quat, mostBones> turns{}; // of each bone, relative to the one above it
        glm::vec3 hips{0};
        glm::vec3 ball{0}; // where the figure holds it
    };
    struct Clip {
        std::string name;
        size_t first = 0, count = 0; // of its poses
        bool loops = false;
        float speed = 0;    // metres a second at which the feet keep pace with the ground
        float contact = -1; // the second in which the figure touches the ball, below 0 if it doesn't
        glm::vec3 ball{0};  // the ball's place then, from the figure's

        float Seconds() const { return static_cast<float>(count - 1) / posesPerSecond; }
    };

    // Read when first asked for. Throws if there is none, or if its file is damaged.
    static const Skeleton& Get(const std::string& inName);
    explicit Skeleton(const Bytes& inFile);

    size_t BoneCount() const { return mBones.size(); }
    const Clip& GetClip(std::string_view inName) const;
    // The second texture coordinates of a vertex say which bones move it: x is the number of one; y the
    // number of another and, as its decimals, that one's share. The first ones are the colour slot and how
    // much of the sky is seen.
    const std::vector<std::shared_ptr<Mesh>>& GetMeshes() const { return mMeshes; }
    size_t FindMesh(std::string_view inName) const; // its place among them

    Pose GetPose(const Clip& inClip, float inSecond) const;
    static Pose Blend(const Pose& inFrom, const Pose& inTo, float inShare);
    // Three matrix rows for each bone, which move its part of a mesh into place.
    void Place(const Pose& inPose, const glm::mat4& inPlace, std::span<glm::vec4> outRows) const;

private:
    static constexpr float posesPerSecond = 30;

    struct Bone {
        int above;
        glm::vec3 place;     // from the one above
        glm::vec3 restPlace; // from the ground, in the pose of the meshes
    };

    std::vector<Bone> mBones;
    size_t mHips = 0, mBall = 0;
    std::vector<std::string> mMeshNames;
    std::vector<std::shared_ptr<Mesh>> mMeshes;
    std::vector<Clip> mClips;
    std::vector<Pose> mPoses;
};
