#pragma once
// What the next text or condition is about. Numbers and words come with the call to `Localise`; persons, the
// club and the event of a commentary are set just before, and stay until they are overwritten. Those that are
// gone read as none.

#include "platform/base/Ref.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

class Game;
class Person;
class Team;
struct SimulationData;

struct StringVariableParser {
    static inline int32_t intValue1 = 0;
    static inline int32_t intValue2 = 0;
    static inline float floatValue1 = 0;
    static inline std::string stringValue1;
    static inline std::string stringValue2;
    static inline std::string stringValue3;
    static inline std::string stringValue4;

    static inline Ref<const Person> subject;
    static inline Ref<const Person> subject2;
    static inline Ref<const Team> subjectTeam;
    static inline std::shared_ptr<const SimulationData> currentCommentaryEvent;
    static inline std::string storeItemID;

    // While matches are tested without a player.
    static inline Ref<Game> gameInstance;
    // While the rules of a bot's manager are read: whether his team plays at home. They are written for who
    // plays against the user, so a match is seen from the other team's side then.
    static inline std::optional<bool> isHomeTeam;

    // Forgets the two persons.
    static void ClearReferences() { subject = subject2 = nullptr; }
};
