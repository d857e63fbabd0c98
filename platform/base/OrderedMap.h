/*
 * Holds pairs of key and value in one vector, where find serves every look-up and returns end()
 * for a missing key. The ways to a value differ in that at throws for a missing key, while
 * operator[] adds an entry with a default value. New entries go to the end, which can move the
 * vector's storage, so references and iterators from earlier calls don't outlast an insertion or
 * an erasure.
 */
#pragma once
// A map that keeps the order of insertion. Made for the small maps of records: a look-up walks the entries.

#include <initializer_list>
#include <stdexcept>
#include <utility>
#include <vector>

template <class Key, class Value> class OrderedMap {
public:
    using key_type = Key;
    using mapped_type = Value;
    using value_type = std::pair<Key, Value>;

    OrderedMap() = default;
    // A key given twice keeps its first place and takes the last value: {a, 1}, {b, 2}, {a, 3}
    // becomes a = 3, b = 2.
    OrderedMap(std::initializer_list<value_type> inEntries) {
        for (const value_type& entry : inEntries)
            (*this)[entry.first] = entry.second;
    }

    auto begin() { return mEntries.begin(); }
    auto end() { return mEntries.end(); }
    auto begin() const { return mEntries.begin(); }
    auto end() const { return mEntries.end(); }
    size_t size() const { return mEntries.size(); }
    bool empty() const { return mEntries.empty(); }
    void clear() { mEntries.clear(); }

    template <class K> auto find(const K& inKey) {
        auto entry = begin();
        while (entry != end() && !(entry->first == inKey))
            ++entry;
        return entry;
    }
    template <class K> auto find(const K& inKey) const {
        auto entry = begin();
        while (entry != end() && !(entry->first == inKey))
            ++entry;
        return entry;
    }
    template <class K> bool contains(const K& inKey) const { return find(inKey) != end(); }
    template <class K> Value& at(const K& inKey) {
        auto entry = find(inKey);
        if (entry == end()) throw std::out_of_range("The map has no entry of this key");
        return entry->second;
    }
    template <class K> const Value& at(const K& inKey) const {
        // The cast only shares the search: the other at changes nothing.
        return const_cast<OrderedMap*>(this)->at(inKey);
    }
    Value& operator[](const Key& inKey) {
        auto entry = find(inKey);
        return entry != end() ? entry->second : mEntries.emplace_back(inKey, Value()).second;
    }
    template <class K> bool erase(const K& inKey) {
        auto entry = find(inKey);
        if (entry == end()) return false;
        mEntries.erase(entry);
        return true;
    }

    // Order counts: a = 1, b = 2 differs from b = 2, a = 1.
    bool operator==(const OrderedMap&) const = default;

private:
    std::vector<value_type> mEntries;
};
