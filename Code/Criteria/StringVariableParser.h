#pragma once
// What the next text or condition refers to. Numbers and words are passed to `Localise`; persons, the club
// and the commentary event are set just before the call, and stay until they are overwritten. A Ref to a
// deleted object is null.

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

    // Not used
    static inline Ref<Game> gameInstance;
    // Set while the rules of a bot are evaluated: whether its team plays at home. The rules call the bot's
    // opponent the player, so match values are then taken from that team's side.
    static inline std::optional<bool> isHomeTeam;

    // Forgets the two persons.
    static void ClearReferences() { subject = subject2 = nullptr; }
};
