#pragma once
// How a class of the game joins the criteria language: in a file of its own it lists the names that its
// objects answer, and the names with which a path can begin.
//
//     static const auto criteria = CriteriaOf<Team>("Team").Add({
//         {Criteria::Name, &Team::name},
//         {Criteria::Captain, [](const Team& team) { return team.GetCaptain(); }},
//     });
//     static const CriteriaRoots roots({
//         {Criteria::PlayerTeam, [] { return Need(game).player->team; }},
//     });
//
// A derived class whose objects take part under their base says so with "using CriteriaBase = Person;" in the
// base, and may list further names for itself: asked of another person, they throw.
//
// A getter throws for whatever is missing or of the wrong class, for an index beyond a list, for a pick from
// an empty list: use Need, at() and the like. Who asked catches it.

#include "Code/Criteria/CriteriaValue.h"
#include "Code/Criteria/Generated/CriteriaEnum.h"

#include <functional>
#include <initializer_list>
#include <map>
#include <string_view>

using CriteriaEnum::Criteria;

// What a pointer points at.
template <class Pointer> auto& Need(const Pointer& inPointer) {
    if (!inPointer) throw MissingTarget();
    return *inPointer;
}

class CriteriaKind {
public:
    // The object's own answer. None if it is no object or its class has no criteria: then the name stands for
    // itself, as at the beginning of a path.
    static std::optional<CriteriaValue> Ask(const CriteriaValue& inObject, Criteria inName);

private:
    template <class T> friend class CriteriaOf;

    std::string_view mSubject;
    std::map<Criteria, std::function<CriteriaValue(const CriteriaValue&)>> mGetters;
};

template <class T> CriteriaKind& CriteriaKindOf() {
    static CriteriaKind kind;
    return kind;
}

template <class T> class CriteriaOf {
public:
    struct Row {
        Criteria name;
        std::function<CriteriaValue(const T&)> get;
    };

    // The subject is how failures call the class; a derived class leaves that to its base.
    explicit CriteriaOf(std::string_view inSubject = {}) {
        if (!inSubject.empty()) Kind().mSubject = inSubject;
    }
    CriteriaOf& Add(std::initializer_list<Row> inRows) {
        for (const Row& row : inRows)
            Kind().mGetters[row.name] = [get = row.get](const CriteriaValue& object) {
                return get(object.Get<T>());
            };
        return *this;
    }

private:
    static CriteriaKind& Kind() { return CriteriaKindOf<CriteriaDetail::BaseOf<T>>(); }
};

class CriteriaRoots {
public:
    struct Row {
        Criteria name;
        std::function<CriteriaValue()> get;
    };

    CriteriaRoots(std::initializer_list<Row> inRows);

    static CriteriaValue Get(Criteria inName);
};
