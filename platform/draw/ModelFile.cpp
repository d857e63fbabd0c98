#include "platform/draw/ModelFile.h"

#include "platform/base/ContentFile.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"

#include <cstring>
#include <filesystem>
#include <map>
#include <unordered_map>

namespace {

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
static_assert(sizeof(Head) == 56 && sizeof(PackedVertex) == 24);

constexpr std::string_view mark = "MODELS01";

// One file, kept as it was read.
struct Pack {
    Bytes content;
    std::vector<Head> heads;
    size_t vertices = 0; // where they begin
    size_t indices = 0;

    explicit Pack(Bytes inContent) : content(std::move(inContent)) {
        if (!AsText(content).starts_with(mark)) throw std::runtime_error("another kind of file");
        uint32_t count = Get<uint32_t>(mark.size());
        size_t vertexCount = 0, indexCount = 0, place = mark.size() + sizeof count;
        for (uint32_t i = 0; i < count; i++, place += sizeof(Head)) {
            const Head& head = heads.emplace_back(Get<Head>(place));
            vertexCount = std::max<size_t>(vertexCount, size_t{head.firstVertex} + head.vertexCount);
            indexCount = std::max<size_t>(indexCount, size_t{head.firstIndex} + head.indexCount);
        }
        vertices = place;
        indices = vertices + vertexCount * sizeof(PackedVertex);
        if (indices + indexCount * sizeof(uint16_t) > content.size()) throw std::runtime_error("cut off");
    }

    template <class T> T Get(size_t inPlace) const {
        if (inPlace + sizeof(T) > content.size()) throw std::runtime_error("cut off");
        T value;
        std::memcpy(&value, &content[inPlace], sizeof value);
        return value;
    }
};

struct Library {
    std::vector<std::unique_ptr<Pack>> packs;
    std::unordered_map<std::string, std::pair<const Pack*, const Head*>> models;

    Library() {
        std::error_code error;
        for (auto& entry : std::filesystem::directory_iterator(ContentFile::Folder() + "/models", error))
            if (entry.path().extension() == ".models") Add(entry.path().string());
    }

    void Add(const std::string& inPath) {
        auto content = Files::Read(inPath);
        if (!content) return;
        try {
            auto pack = std::make_unique<Pack>(std::move(*content));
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

// "EFE2C8=6FA08B": each colour, and what comes in its place.
std::map<Colour32, Colour32> ReadColours(const std::string& inName) {
    auto read = [&](size_t place) {
        auto rgb = static_cast<uint32_t>(std::stoul(inName.substr(place, 6), nullptr, 16));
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
    for (uint32_t i = 0; i < head->vertexCount; i++) {
        auto packed =
            pack->Get<PackedVertex>(pack->vertices + (size_t{head->firstVertex} + i) * sizeof(PackedVertex));
        auto [x, y, z] = packed.position;
        if (auto other = colours.find(packed.colour); other != colours.end()) packed.colour = other->second;
        glm::vec3 normal(packed.normal[0], packed.normal[1], packed.normal[2]);
        mesh->vertices.push_back({.position = {x, y, z},
                                  .normal = normal / 127.0f,
                                  .colour = packed.colour,
                                  .uv = {packed.slot, packed.shade / 255.0f + (packed.glow ? 2 : 0)}});
    }
    Mesh::Part& part = mesh->parts.emplace_back();
    part.reserve(head->indexCount);
    for (uint32_t i = 0; i < head->indexCount; i++) {
        auto index = pack->Get<uint16_t>(pack->indices + (size_t{head->firstIndex} + i) * sizeof(uint16_t));
        if (index >= head->vertexCount) {
            Log::Warning("A damaged model: " + inName);
            return nullptr;
        }
        part.push_back(index);
    }
    return mesh;
}
