/*
 * Reads gradients from their short text form and finds the colour at a place. The form is
 * registered during static initialisation, from when FieldReader passes gradient texts to
 * ReadGradient.
 */
#include "platform/ui/Gradient.h"

#include "platform/base/Maths.h"
#include "platform/base/Text.h"
#include "platform/ui/FieldReader.h"

#include <charconv>

RECORD_TYPE(GradientKey)
RECORD_TYPE(Gradient)

namespace {

bool ReadGradient(void* outValue, std::string_view inText) {
    auto& keys = static_cast<Gradient*>(outValue)->keys;
    keys.clear();
    std::vector<std::string> parts = Text::Split(inText, ",");
    for (size_t i = 0; i < parts.size(); i++) {
        std::vector<std::string> words = Text::Split(parts[i], " ", Text::Pieces::NotEmpty);
        if (words.empty() || words.size() > 2) return false;
        GradientKey key;
        if (!FieldReader::ReadOwn(FieldsDetail::ColourType(), &key.colour, words[0])) return false;
        // Three colours get 0, 0.5 and 1; a single one gets 0, which avoids dividing by zero. A
        // written percentage replaces this.
        key.at = parts.size() > 1 ? static_cast<float>(i) / static_cast<float>(parts.size() - 1) : 0;
        if (words.size() == 2) {
            auto [end, error] = std::from_chars(words[1].data(), words[1].data() + words[1].size(), key.at);
            if (error != std::errc() || *end) return false;
            key.at /= 100;
        }
        keys.push_back(key);
    }
    return true;
}

const bool isFormAdded = FieldReader::AddOwn(Gradient::Type(), ReadGradient,
                                             "colours such as 'red, amber, green' or 'red 0, green 80'");

}

Colour Gradient::At(float inPlace) const {
    if (keys.empty()) return {1, 1, 1, 1};
    size_t next = 0;
    // With keys at 0, 0.5, 0.5 and 1, the place 0.5 passes both middle keys, so the later one's
    // colour starts there. It also keeps the two blended keys apart.
    while (next < keys.size() && keys[next].at <= inPlace)
        next++;
    if (next == 0) return keys.front().colour;
    if (next == keys.size()) return keys.back().colour;
    const GradientKey& from = keys[next - 1];
    const GradientKey& to = keys[next];
    return Blend(from.colour, to.colour, Maths::InverseLerp(from.at, to.at, inPlace));
}
