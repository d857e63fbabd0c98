/*
 * Cuts a model into flat faces, measures a rectangle around each, and lowers the scale until rows
 * of them fit into a square. This leaves two results that must agree: charts, from which AddTo
 * makes the rectangles to bake, and places, which tell where each vertex finds that light. In
 * both, a face reaches from the middle of its first texel to that of its last.
 */
#include "stadium/world/light/LightCharts.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <numeric>

namespace {

// As it lies in its own plane
struct Face {
    std::vector<uint32_t> vertices;
    glm::vec3 corner, across, up, normal; // across and up are of length 1
    glm::vec2 size;
};

Face Flatten(const Mesh& inModel, std::vector<uint32_t> inVertices) {
    Face face{.vertices = std::move(inVertices)};
    // The corners have to go round the face in order, as edges are taken between neighbours. The
    // remainder joins the last one to the first.
    auto at = [&](size_t i) { return inModel.vertices[face.vertices[i % face.vertices.size()]].position; };
    face.normal = inModel.vertices[face.vertices[0]].normal;
    float longest = 0;
    for (size_t i = 0; i < face.vertices.size(); i++) {
        glm::vec3 edge = at(i + 1) - at(i);
        if (glm::length(edge) > longest) longest = glm::length(edge), face.across = edge / longest;
    }
    if (longest == 0) face.across = glm::vec3(1, 0, 0);
    face.up = glm::normalize(glm::cross(face.normal, face.across));
    glm::vec2 low(1e9f), high(-1e9f);
    for (size_t i = 0; i < face.vertices.size(); i++) {
        glm::vec2 place(glm::dot(at(i), face.across), glm::dot(at(i), face.up));
        low = glm::min(low, place);
        high = glm::max(high, place);
    }
    face.size = high - low;
    // A shape with only short edges can be higher than it is wide. After the swap x is the longer
    // side, so the constructor sorts its rows by the shorter one. The lowest place has to be
    // swapped too, or the corner would be wrong.
    if (face.size.y > face.size.x) {
        face.size = {face.size.y, face.size.x};
        std::swap(face.across, face.up);
        low = {low.y, low.x};
    }
    float depth = glm::dot(at(0), face.normal);
    face.corner = face.across * low.x + face.up * low.y + face.normal * depth;
    return face;
}

// Faces don't share corners, and these are listed one after the other.
std::vector<Face> FindFaces(const Mesh& inModel) {
    std::vector<Face> faces;
    std::vector<uint32_t> corners;
    uint32_t end = 0;
    auto finish = [&] {
        if (!corners.empty()) faces.push_back(Flatten(inModel, std::exchange(corners, {})));
    };
    const Mesh::Part& part = inModel.parts.at(0);
    for (size_t i = 0; i + 2 < part.size(); i += 3) {
        uint32_t low = std::min({part[i], part[i + 1], part[i + 2]});
        uint32_t high = std::max({part[i], part[i + 1], part[i + 2]});
        // A triangle whose indices are all new begins another face. With 0 1 2, 0 2 3 and 4 5 6,
        // the second starts below end = 3 and adds only corner 3; the third starts at end = 4, so
        // the first face is finished with four corners. The triangles of a face therefore have to
        // follow each other.
        if (low >= end) finish();
        for (uint32_t next = std::max(low, end); next <= high; next++)
            corners.push_back(next);
        end = std::max(end, high + 1);
    }
    finish();
    return faces;
}

// Counts the middles of texels, one more than the steps between them: 2 metres at 4 per metre give
// 7.7, so 8 steps and 9 texels. The 0.3 lets a face stretch its texels slightly rather than take
// one more.
glm::ivec2 InTexels(const Face& inFace, float inPerMetre) {
    // For what is smaller than a texel, one is enough.
    return glm::ivec2(glm::ceil(glm::max(inFace.size * inPerMetre - 0.3f, 0.0f))) + 1;
}

int GetMargin(glm::ivec2 inTexels) {
    auto [smaller, larger] = std::minmax({inTexels.x, inTexels.y});
    return larger < 6 ? 0 : smaller < 24 ? 1 : 2;
}

// A chart covers its texels completely; the middle of each matches a point of the face.
void AddChart(Mesh& outCharts, const LightCharts::Chart& inChart, const glm::mat4& inPlace,
              glm::vec2 inCorner, float inTexel) {
    glm::vec2 size(inChart.width, inChart.height), steps = glm::max(size - 1.0f, 1.0f);
    glm::vec3 normal = glm::normalize(glm::mat3(inPlace) * inChart.normal);
    auto first = static_cast<uint32_t>(outCharts.vertices.size());
    auto margin = static_cast<float>(inChart.margin);
    for (glm::vec2 end : {glm::vec2(0, 0), {1, 0}, {1, 1}, {0, 1}}) {
        glm::vec2 reach = end * size + (2.0f * end - 1.0f) * margin;
        // With a width of 9 and a margin of 1, reach goes from -1 to 10 and share from -1.5 / 8 to
        // 9.5 / 8, which is beyond the face on both sides. The middle of texel 0, at 0.5, has a
        // share of 0, and that of texel 8, at 8.5, has 1.
        glm::vec2 share = (reach - 0.5f) / steps;
        if (inChart.width == 1) share.x = 0.5f;
        if (inChart.height == 1) share.y = 0.5f;
        glm::vec3 place = inChart.corner + inChart.across * share.x + inChart.up * share.y;
        glm::vec2 texel = inCorner + glm::vec2(inChart.x, inChart.y) + reach;
        outCharts.vertices.push_back(
            {.position = inPlace * glm::vec4(place, 1), .normal = normal, .uv2 = texel * inTexel});
    }
    outCharts.parts[0].insert(outCharts.parts[0].end(),
                              {first, first + 1, first + 2, first, first + 2, first + 3});
}

}

LightCharts::LightCharts(const Mesh& inModel, int inSide) : places(inModel.vertices.size()) {
    std::vector<Face> faces = FindFaces(inModel);
    std::vector<size_t> order(faces.size());
    std::iota(order.begin(), order.end(), size_t{0});
    std::ranges::stable_sort(order, std::greater(), [&](size_t i) { return faces[i].size.y; });

    // In rows, the highest first; coarser until all of them fit.
    std::vector<glm::ivec2> corners(faces.size());
    // At this scale the surface would fill the square without a gap: a side of 64 and 16 square
    // metres give 16 texels per metre. From here it only goes down.
    float perMetre = static_cast<float>(inSide) / std::sqrt(std::max(GetSurface(inModel), 1.0f));
    auto fits = [&] {
        glm::ivec2 next(0);
        int rowHeight = 0;
        for (size_t i : order) {
            glm::ivec2 size = InTexels(faces[i], perMetre);
            int margin = GetMargin(size);
            size += 2 * margin;
            if (next.x + size.x > inSide) next = {0, next.y + std::exchange(rowHeight, 0)};
            if (next.x + size.x > inSide || next.y + size.y > inSide) return false;
            corners[i] = next + margin;
            next.x += size.x;
            rowHeight = std::max(rowHeight, size.y);
        }
        return true;
    };
    while (!fits()) {
        perMetre *= 0.94f;
        // More faces than texels: they share the first.
        if (perMetre < 0.001f) return;
    }
    for (size_t i = 0; i < faces.size(); i++) {
        const Face& face = faces[i];
        // This has to be the scale of the try that fitted, or the sizes wouldn't match the corners
        // found there.
        glm::ivec2 size = InTexels(face, perMetre);
        charts.push_back({face.corner, face.across * face.size.x, face.up * face.size.y, face.normal,
                          corners[i].x, corners[i].y, size.x, size.y, GetMargin(size)});
        for (uint32_t vertex : face.vertices) {
            glm::vec3 from = inModel.vertices[vertex].position - face.corner;
            glm::vec2 share = glm::vec2(glm::dot(from, face.across), glm::dot(from, face.up)) /
                              glm::max(face.size, glm::vec2(1e-4f));
            places[vertex] = glm::vec2(corners[i]) + glm::clamp(share, 0.0f, 1.0f) * glm::vec2(size - 1);
        }
    }
}

float LightCharts::GetSurface(const Mesh& inModel) {
    float sum = 0;
    const Mesh::Part& part = inModel.parts.at(0);
    for (size_t i = 0; i + 2 < part.size(); i += 3) {
        auto at = [&](size_t corner) { return inModel.vertices[part[i + corner]].position; };
        sum += glm::length(glm::cross(at(1) - at(0), at(2) - at(0))) / 2;
    }
    return sum;
}

// The charts keep their size in texels, so inSquare has to be at least as wide as the inSide given
// to the constructor. The mesh must already have its first part, to which the triangles are added.
void LightCharts::AddTo(Mesh& outCharts, const glm::mat4& inPlace, const LightmapUVPacker::Square& inSquare,
                        int inTexels) const {
    for (const Chart& chart : charts)
        AddChart(outCharts, chart, inPlace, glm::vec2(inSquare.x, inSquare.y),
                 1 / static_cast<float>(inTexels));
}
