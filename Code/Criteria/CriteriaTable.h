#pragma once
// How a class of the game becomes part of the criteria language: a file of its own lists the names that can
// be asked of its objects, and the names with which a path can begin.
//
//     static const auto criteria = CriteriaOf<Team>("Team").Add({
//         {Criteria::Name, &Team::name},
//         {Criteria::Captain, [](const Team& team) { return team.GetCaptain(); }},
//     });
//     static const CriteriaRoots roots({
//         {Criteria::PlayerTeam, [] { return Need(game).player->team; }},
//     });
//
// A base class that says "using CriteriaBase = Person;" also covers the objects of its derived classes. A
// derived class may then list further names; asked of any other person, these throw.
//
// A getter throws if something is missing or of the wrong class, for an index beyond a list, or for a pick
// from an empty list: use Need, at() and the like. The caller catches it.

#include "Code/Criteria/CriteriaValue.h"
#include "Code/Criteria/Generated/CriteriaEnum.h"

#include <functional>
#include <initializer_list>
#include <map>
#include <string_view>

using CriteriaEnum::Criteria;

// Dereferences a pointer; throws if it is null.
template <class Pointer> auto& Need(const Pointer& inPointer) {
    if (!inPointer) throw MissingTarget();
    return *inPointer;
}

class CriteriaKind {
public:
    // The object's value for a name. Empty if it isn't an object or its class has no criteria; the name is
    // then looked up as if it began a path.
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

    // The subject is the name of the class in error messages; a derived class uses that of its base.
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
