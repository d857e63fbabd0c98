/*
 * Looks up models by name in the .models files of the content folder and unpacks them into meshes.
 * The first lookup reads the tables of contents of all files into one index, which is kept from
 * then on; vertices and triangles are read from disk again at each Read. Only the name up to the
 * first space counts for the lookup, and the rest lists colours to replace. A file that fails
 * while its table is read is logged and left out, and the others still load.
 */
#include "platform/draw/ModelFile.h"

#include "platform/base/ContentFile.h"
#include "platform/base/Log.h"

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <map>
#include <unordered_map>

namespace {

// An entry of the table of contents. The numbers count vertices and indices, not bytes, from the
// start of the areas that all models of the file share.
struct Head {
    char name[40];
    uint32_t firstVertex, vertexCount, firstIndex, indexCount;
};
struct PackedVertex {
    float position[3];
    int8_t normal[3];
    uint8_t slot;
    Colour32 colour;
    uint8_t shade, glow, unused[2];
};
// Bytes from the file are read straight into these structs, so their sizes must match it: 40 + 4 *
// 4 = 56, and 12 + 3 + 1 + 4 + 4 = 24.
static_assert(sizeof(Head) == 56 && sizeof(PackedVertex) == 24);

constexpr std::string_view mark = "MODELS01";

// One file of models. Only its table of contents is kept; a model is read when it is needed.
class Pack {
public:
    std::vector<Head> heads;

    explicit Pack(std::string inPath) : mPath(std::move(inPath)) {
        if (Get<char>(0, mark.size()) != std::vector<char>(mark.begin(), mark.end()))
            throw std::runtime_error("another kind of file");
        // The file holds the mark, a count of 4 bytes, the heads, all vertices and then all
        // indices. With two models the heads begin at byte 12 and the vertices at 12 + 2 * 56 =
        // 124.
        constexpr size_t headsBegin = mark.size() + sizeof(uint32_t);
        size_t size = std::filesystem::file_size(mPath), count = Get<uint32_t>(mark.size(), 1)[0];
        // Tested before the heads are read, or a wrong count could ask for a huge vector.
        if (headsBegin + count * sizeof(Head) > size) throw std::runtime_error("cut off");
        heads = Get<Head>(headsBegin, count);
        size_t vertexCount = 0, indexCount = 0;
        // The file doesn't state how long the vertex area is; it ends where the farthest model
        // ends, in whatever order the models come.
        for (const Head& head : heads) {
            vertexCount = std::max<size_t>(vertexCount, size_t{head.firstVertex} + head.vertexCount);
            indexCount = std::max<size_t>(indexCount, size_t{head.firstIndex} + head.indexCount);
        }
        mVertices = headsBegin + count * sizeof(Head);
        mIndices = mVertices + vertexCount * sizeof(PackedVertex);
        if (mIndices + indexCount * sizeof(uint16_t) > size) throw std::runtime_error("cut off");
    }

    std::vector<PackedVertex> GetVertices(const Head& inHead) const {
        return Get<PackedVertex>(mVertices + size_t{inHead.firstVertex} * sizeof(PackedVertex),
                                 inHead.vertexCount);
    }
    std::vector<uint16_t> GetIndices(const Head& inHead) const {
        return Get<uint16_t>(mIndices + size_t{inHead.firstIndex} * sizeof(uint16_t), inHead.indexCount);
    }

private:
    template <class T> std::vector<T> Get(size_t inPlace, size_t inCount) const {
        std::vector<T> values(inCount);
        // Opened anew for each read, so a Pack holds no open file and calls share no reading
        // position.
        std::ifstream file(mPath, std::ios::binary);
        file.seekg(static_cast<std::streamoff>(inPlace));
        if (!file.read(reinterpret_cast<char*>(values.data()),
                       static_cast<std::streamsize>(inCount * sizeof(T))))
            throw std::runtime_error("cut off");
        return values;
    }

    std::string mPath;
    size_t mVertices = 0, mIndices = 0; // where they begin
};

struct Library {
    std::vector<std::unique_ptr<Pack>> packs;
    // The pointers lead into the packs above, and stay valid because each Pack has its own
    // allocation and its heads aren't changed after loading.
    std::unordered_map<std::string, std::pair<const Pack*, const Head*>> models;

    Library() {
        std::error_code error;
        // If the folder is missing, the error code is set instead of an exception, the loop
        // doesn't run and the library stays empty.
        for (auto& entry : std::filesystem::directory_iterator(ContentFile::Folder() + "/models", error))
            if (entry.path().extension() == ".models") Add(entry.path().string());
    }

    void Add(const std::string& inPath) {
        try {
            auto pack = std::make_unique<Pack>(inPath);
            // A name that fills all 40 bytes has no closing zero, hence strnlen. For a name that
            // comes twice, emplace keeps the first.
            for (const Head& head : pack->heads)
                models.emplace(std::string(head.name, strnlen(head.name, sizeof head.name)),
                               std::pair(pack.get(), &head));
            packs.push_back(std::move(pack));
        } catch (const std::exception& problem) {
            Log::Warning("Models can't be read: " + inPath + ": " + problem.what());
        }
    }
};

const std::pair<const Pack*, const Head*>* Find(const std::string& inName) {
    static const Library library;
    auto found = library.models.find(inName.substr(0, inName.find(' ')));
    return found == library.models.end() ? nullptr : &found->second;
}

// "EFE2C8=6FA08B": each colour and its replacement.
std::map<Colour32, Colour32> ReadColours(const std::string& inName) {
    auto read = [&](size_t place) {
        auto rgb = static_cast<uint32_t>(std::stoul(inName.substr(place, 6), nullptr, 16));
        // Swaps red and blue, as Colour32 has red in the lowest byte: "EFE2C8" becomes 0xFFC8E2EF.
        return 0xFF000000 | (rgb & 0xFF) << 16 | (rgb & 0xFF00) | rgb >> 16;
    };
    std::map<Colour32, Colour32> colours;
    for (size_t place = inName.find(' '); place != std::string::npos; place = inName.find(' ', place + 1))
        colours[read(place + 1)] = read(place + 8);
    return colours;
}

}

bool ModelFile::Has(const std::string& inName) { return Find(inName); }

std::shared_ptr<Mesh> ModelFile::Read(const std::string& inName) {
    const auto* found = Find(inName);
    if (!found) return nullptr;
    auto [pack, head] = *found;
    std::map<Colour32, Colour32> colours = ReadColours(inName);
    auto mesh = std::make_shared<Mesh>();
    mesh->vertices.reserve(head->vertexCount);
    for (PackedVertex& packed : pack->GetVertices(*head)) {
        auto [x, y, z] = packed.position;
        // Looked up once by the colour in the file, so two colours can be exchanged for each
        // other. The keys have full alpha, so only opaque colours match.
        if (auto other = colours.find(packed.colour); other != colours.end()) packed.colour = other->second;
        glm::vec3 normal(packed.normal[0], packed.normal[1], packed.normal[2]);
        // A shade of 51 with glow gives 51 / 255 + 2 = 2.2 as the second coordinate.
        mesh->vertices.push_back({.position = {x, y, z},
                                  .normal = normal / 127.0f,
                                  .colour = packed.colour,
                                  .uv = {packed.slot, packed.shade / 255.0f + (packed.glow ? 2 : 0)}});
    }
    std::vector<uint16_t> indices = pack->GetIndices(*head);
    // Indices count from the model's own first vertex. One beyond its vertices would point outside
    // the mesh, so the whole model is refused.
    if (std::ranges::any_of(indices, [&](uint16_t each) { return each >= head->vertexCount; })) {
        Log::Warning("A damaged model: " + inName);
        return nullptr;
    }
    mesh->parts.emplace_back(indices.begin(), indices.end());
    return mesh;
}
