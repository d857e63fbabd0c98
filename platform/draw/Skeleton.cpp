/*
 * Reads a packed figure and works out where its bones are at a moment of a clip. The constructor
 * reads the file strictly from front to back, and the counts and ranges in its earlier sections
 * tell how much to read of the later ones. After that GetPose picks two neighbouring poses of a
 * clip, Blend mixes them, and Place turns a pose into matrix rows. Get keeps each figure it has
 * read, so its references stay good while the program runs.
 */
#include "platform/draw/Skeleton.h"

#include "platform/base/ContentFile.h"
#include "platform/base/Files.h"

#include <cstring>
#include <glm/ext/matrix_transform.hpp>

namespace {

// Reads one value after another; throws if the file ends too soon.
class Reader {
public:
    explicit Reader(const Bytes& inFile) : mFile(inFile) {}

    // Copies the bytes, since their place in the file needn't be aligned for T. T must be
    // trivially copyable and laid out just like the file.
    template <class T> T Next() {
        if (mPlace + sizeof(T) > mFile.size()) throw std::runtime_error("A figure's file is cut off");
        T value;
        std::memcpy(&value, &mFile[mPlace], sizeof value);
        mPlace += sizeof value;
        return value;
    }
    template <size_t size> std::string Name() {
        auto text = Next<std::array<char, size>>();
        // A name that fills all its bytes has no closing zero, like the 8 letters of FIGURES1, so
        // the search has to stop at `size`.
        return {text.data(), strnlen(text.data(), size)};
    }

private:
    const Bytes& mFile;
    size_t mPlace = 0;
};

struct MeshHead {
    uint32_t firstVertex, vertices, firstIndex, indices;
};
struct PackedVertex {
    float position[3];
    int8_t normal[3];
    uint8_t slot, shade, bone, secondBone, secondShare;
};
// 12 bytes of position, 3 of normal and 5 single ones: without padding, a vertex can be read in
// one copy.
static_assert(sizeof(PackedVertex) == 20);

Skeleton::Clip ReadClip(Reader& ioReader) {
    Skeleton::Clip clip;
    clip.name = ioReader.Name<24>();
    clip.first = ioReader.Next<uint32_t>();
    // At least 1, because GetPose and Seconds subtract 1 from this unsigned number, which would
    // wrap round at 0.
    clip.count = std::max(1u, ioReader.Next<uint32_t>());
    clip.loops = ioReader.Next<int32_t>();
    clip.speed = ioReader.Next<float>();
    clip.contact = ioReader.Next<float>();
    clip.ball = ioReader.Next<glm::vec3>();
    return clip;
}

Mesh::Vertex ReadVertex(Reader& ioReader) {
    auto packed = ioReader.Next<PackedVertex>();
    auto [x, y, z] = packed.position;
    // A share of 1 would count as the next bone.
    float share = std::min(packed.secondShare / 255.0f, 0.99f);
    // A second bone 5 with a share of 51 becomes 5.2, as 51 / 255 is 0.2.
    return {.position = {x, y, z},
            .normal = glm::vec3(packed.normal[0], packed.normal[1], packed.normal[2]) / 127.0f,
            .uv = {packed.slot, packed.shade / 255.0f},
            .uv2 = {packed.bone, static_cast<float>(packed.secondBone) + share}};
}

// The file holds the vertices and triangles of all meshes together; each mesh names its own range.
std::vector<std::shared_ptr<Mesh>> ReadMeshes(const std::vector<MeshHead>& inHeads, Reader& ioReader) {
    // The file doesn't give the totals, so they come from the range that ends last: ranges of 100
    // from 0 and 50 from 100 make 150.
    uint32_t vertexCount = 0, indexCount = 0;
    for (const MeshHead& head : inHeads) {
        vertexCount = std::max(vertexCount, head.firstVertex + head.vertices);
        indexCount = std::max(indexCount, head.firstIndex + head.indices);
    }
    std::vector<Mesh::Vertex> vertices;
    for (uint32_t i = 0; i < vertexCount; i++)
        vertices.push_back(ReadVertex(ioReader));
    std::vector<uint16_t> indices;
    // An odd number of indices is followed by one more that fills up 4 bytes. It has to be read
    // too, or the poses would start 2 bytes early.
    for (uint32_t i = 0; i < indexCount + indexCount % 2; i++)
        indices.push_back(ioReader.Next<uint16_t>());

    std::vector<std::shared_ptr<Mesh>> meshes;
    for (const MeshHead& head : inHeads) {
        auto& mesh = *meshes.emplace_back(std::make_shared<Mesh>());
        mesh.vertices.assign(vertices.begin() + head.firstVertex,
                             vertices.begin() + head.firstVertex + head.vertices);
        mesh.parts.emplace_back(indices.begin() + head.firstIndex,
                                indices.begin() + head.firstIndex + head.indices);
        // Indices count from the mesh's own first vertex, not from the first in the file, as each
        // mesh gets a copy of its range alone.
        if (std::ranges::any_of(mesh.parts[0], [&](uint32_t index) { return index >= head.vertices; }))
            throw std::runtime_error("A figure's mesh is damaged");
    }
    return meshes;
}

Skeleton::Pose ReadPose(size_t inBones, Reader& ioReader) {
    Skeleton::Pose pose;
    for (size_t bone = 0; bone < inBones; bone++) {
        auto turn = ioReader.Next<std::array<int16_t, 4>>();
        // The file has w last, but the constructor takes it first. The integers needn't be scaled,
        // since normalize does that.
        pose.turns[bone] = glm::normalize(glm::quat(turn[3], turn[0], turn[1], turn[2]));
    }
    pose.hips = ioReader.Next<glm::vec3>();
    pose.ball = ioReader.Next<glm::vec3>();
    return pose;
}

}

const Skeleton& Skeleton::Get(const std::string& inName) {
    static std::map<std::string, std::unique_ptr<Skeleton>> skeletons;
    // If reading throws, the entry stays null and the next call tries again.
    auto& skeleton = skeletons[inName];
    if (!skeleton) {
        auto file = Files::Read(ContentFile::Folder() + "/models/" + inName + ".figure");
        if (!file) throw std::runtime_error("No figure: " + inName);
        skeleton = std::make_unique<Skeleton>(*file);
    }
    return *skeleton;
}

Skeleton::Skeleton(const Bytes& inFile) {
    Reader reader(inFile);
    if (reader.Name<8>() != "FIGURES1") throw std::runtime_error("Not a figure's file");
    auto bones = reader.Next<uint32_t>(), meshes = reader.Next<uint32_t>(), clips = reader.Next<uint32_t>();
    if (bones > mostBones) throw std::runtime_error("A figure has too many bones");
    for (uint32_t i = 0; i < bones; i++) {
        std::string name = reader.Name<16>();
        if (name == "hips") mHips = i;
        if (name == "ball") mBall = i;
        auto above = reader.Next<int32_t>();
        // A bone must come after the one above it, because the sum below and the loop in Place use
        // the result of that one. A negative number means that there is none above.
        if (above >= static_cast<int32_t>(i)) throw std::runtime_error("A figure's bones are in disorder");
        auto place = reader.Next<glm::vec3>();
        // In the pose of the meshes no bone is turned, so the places simply add up: 0.4 above a
        // bone at 1.0 is 1.4.
        glm::vec3 start = above < 0 ? glm::vec3(0) : mBones[static_cast<size_t>(above)].restPlace;
        mBones.push_back({above, place, start + place});
    }
    std::vector<MeshHead> heads;
    for (uint32_t i = 0; i < meshes; i++) {
        mMeshNames.push_back(reader.Name<16>());
        heads.push_back(reader.Next<MeshHead>());
    }
    size_t poses = 0;
    for (uint32_t i = 0; i < clips; i++) {
        const Clip& clip = mClips.emplace_back(ReadClip(reader));
        // Clips may share poses, so the end of the last range counts, not the sum. Each index that
        // GetPose makes from one of these clips is then below the number of poses.
        poses = std::max(poses, clip.first + clip.count);
    }
    mMeshes = ReadMeshes(heads, reader);
    for (size_t i = 0; i < poses; i++)
        mPoses.push_back(ReadPose(bones, reader));
}

const Skeleton::Clip& Skeleton::GetClip(std::string_view inName) const {
    auto found = std::ranges::find(mClips, inName, &Clip::name);
    if (found == mClips.end()) throw std::runtime_error("No clip: " + std::string(inName));
    return *found;
}

size_t Skeleton::FindMesh(std::string_view inName) const {
    auto found = std::ranges::find(mMeshNames, inName);
    if (found == mMeshNames.end()) throw std::runtime_error("A figure has no " + std::string(inName));
    return static_cast<size_t>(found - mMeshNames.begin());
}

Skeleton::Pose Skeleton::GetPose(const Clip& inClip, float inSecond) const {
    auto steps = static_cast<float>(inClip.count - 1);
    float step = inSecond * posesPerSecond;
    // A loop starts again after count - 1 steps, so its last pose stands for the same moment as
    // its first. With 31 poses, second 1.5 is step 45, which becomes 45 - 30 = 15. Because of
    // floor, negative seconds come round as well.
    if (inClip.loops && steps > 0) step -= steps * std::floor(step / steps);
    // Before its start and after its end, a clip that doesn't loop holds its first or last pose.
    step = std::clamp(step, 0.0f, steps);
    auto earlier = static_cast<size_t>(step);
    size_t later = std::min(earlier + 1, inClip.count - 1);
    return Blend(mPoses[inClip.first + earlier], mPoses[inClip.first + later],
                 step - static_cast<float>(earlier));
}

Skeleton::Pose Skeleton::Blend(const Pose& inFrom, const Pose& inTo, float inShare) {
    if (inShare <= 0) return inFrom;
    if (inShare >= 1) return inTo;
    Pose pose;
    for (size_t bone = 0; bone < mostBones; bone++) {
        glm::quat to = inTo.turns[bone];
        // A quaternion and its negative are the same turn. Without the change of sign, the mix
        // could go the long way round.
        if (glm::dot(inFrom.turns[bone], to) < 0) to = -to;
        pose.turns[bone] = glm::normalize(inFrom.turns[bone] * (1 - inShare) + to * inShare);
    }
    pose.hips = glm::mix(inFrom.hips, inTo.hips, inShare);
    pose.ball = glm::mix(inFrom.ball, inTo.ball, inShare);
    return pose;
}

// `outRows` needs room for three rows for each bone; bone 2 fills rows 6 to 8.
void Skeleton::Place(const Pose& inPose, const glm::mat4& inPlace, std::span<glm::vec4> outRows) const {
    std::array<glm::mat4, mostBones> places;
    for (size_t i = 0; i < mBones.size(); i++) {
        const Bone& bone = mBones[i];
        const glm::mat4& above = bone.above < 0 ? inPlace : places[static_cast<size_t>(bone.above)];
        glm::vec3 place = i == mHips ? inPose.hips : i == mBall ? inPose.ball : bone.place;
        places[i] = glm::translate(above, place) * glm::mat4_cast(inPose.turns[i]);
        // Vertices are stored where they are in the unturned figure, so they are first moved back
        // by the bone's rest place and then turned and placed with it. glm indexes columns, hence
        // the transpose; the fourth row would be 0, 0, 0, 1 and is left out.
        glm::mat4 rows = glm::transpose(glm::translate(places[i], -bone.restPlace));
        for (int row = 0; row < 3; row++)
            outRows[i * 3 + static_cast<size_t>(row)] = rows[row];
    }
}
