/*
 * Cuts a text into the variants that end with a closing gender tag, reads the head and the text of
 * each, and returns one of these texts or, without such a tag, the whole input.
 */
#include "data/SpecialStringsGenderTable.h"

#include "platform/base/Log.h"
#include "platform/base/Text.h"

#include <stdexcept>

// The result is a view into `inText` or a literal, so the input has to outlive it.
std::string_view GetGenderText(std::string_view inText) {
    constexpr std::string_view closingTag = "</gender>";
    size_t end = inText.find(closingTag);
    if (end == std::string_view::npos) return inText;

    std::string_view answer;
    std::string_view rest = inText;
    for (; end != std::string_view::npos; end = rest.find(closingTag)) {
        std::string_view variant = rest.substr(0, end);
        // Moves on before the variant is examined. `variant` stays valid, as only the view is
        // shortened.
        rest.remove_prefix(end + closingTag.size());

        size_t head = variant.find('^');
        if (head == std::string_view::npos) break;
        size_t headEnd = variant.find('>', head);
        if (headEnd == std::string_view::npos) throw std::invalid_argument("A gender tag is not closed");
        // For "<gender^A=1>he", the targets are "A=1" and the text is "he".
        std::string_view targets = variant.substr(head + 1, headEnd - head - 1);
        std::string_view text = variant.substr(headEnd + 1);
        // An empty part ends the loop, and the answer found so far is returned.
        if (targets.empty() || text.empty()) break;

        for (const std::string& target : Text::Split(targets, ",")) {
            size_t equals = target.find('=');
            if (equals == std::string::npos) {
                Log::Error("Invalid gender tag format: " + std::string(inText) + " ");
                return "Error retrieving gender string";
            }
            Log::Warning("Gender Issue: Could not find " +
                         std::string(Text::Trim(std::string_view(target).substr(0, equals))) +
                         " case reference");
        }
        // Each complete variant replaces the one before.
        answer = Text::Trim(text);
    }
    return answer;
}
