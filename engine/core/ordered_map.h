#pragma once

#include "engine/core/ordered_nodes.h"

#include <cstddef>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <utility>
#include <vector>

// A hash map that enumerates in the order of insertion. Replacing keeps the place; removing and adding moves to the
// end. Look-up and removal take constant time, and an entry stays at its address until it is removed.
template<class Key, class Value> class OrderedMap {
public:
    using value_type = std::pair<const Key, Value>;

private:
    using Place = OrderedNodes::Node;
    struct Node : Place {
        value_type entry;
    };

    template<class Entry> struct Iterator {
        using iterator_category = std::forward_iterator_tag;
        using value_type = OrderedMap::value_type;
        using difference_type = std::ptrdiff_t;
        using pointer = Entry*;
        using reference = Entry&;

        Entry& operator*() const { return EntryAt(node); }
        Entry* operator->() const { return &EntryAt(node); }
        Iterator& operator++() { return node = node->after, *this; }
        Iterator operator++(int) { return {std::exchange(node, node->after)}; }
        bool operator==(const Iterator&) const = default;

        Place* node = nullptr;
    };

public:
    OrderedMap() = default;
    OrderedMap(std::initializer_list<value_type> entries)
    {
        for (const auto& [key, value] : entries)
            Set(key, value);
    }
    OrderedMap(const OrderedMap& other)
    {
        for (const auto& [key, value] : other)
            Set(key, value);
    }
    OrderedMap(OrderedMap&& other) noexcept { nodes.Swap(other.nodes); }
    OrderedMap& operator=(OrderedMap other) noexcept
    {
        nodes.Swap(other.nodes);
        return *this;
    }
    ~OrderedMap() { clear(); }

    // The value's address, or null.
    Value* Find(const Key& key)
    {
        Node* node = NodeOf(key);
        return node ? &node->entry.second : nullptr;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    // A copy of the value, or the fallback.
    Value Get(const Key& key, Value fallback = Value()) const
    {
        const auto* found = Find(key);
        return found ? *found : std::move(fallback);
    }
    bool Contains(const Key& key) const { return NodeOf(key); }

    // The value, added at the end when the key is new.
    Value& operator[](const Key& key)
    {
        Node* node = NodeOf(key);
        if (!node) {
            node = new Node{{std::hash<Key>()(key)}, {key, Value()}};
            nodes.Append(node);
        }
        return node->entry.second;
    }
    void Set(const Key& key, Value value) { (*this)[key] = std::move(value); }
    // False, and nothing changes, when the key is there.
    bool Add(const Key& key, Value value)
    {
        if (Contains(key))
            return false;
        Set(key, std::move(value));
        return true;
    }
    bool Remove(const Key& key)
    {
        const Node* node = NodeOf(key);
        if (!node)
            return false;
        nodes.Remove(node);
        delete node;
        return true;
    }
    // Removes the entries for which `unwanted(key, value)` holds.
    template<class F> void RemoveIf(F unwanted)
    {
        for (auto next = begin(); next != end();)
            if (auto& [key, value] = *next++; unwanted(key, value))
                Remove(key);
    }

    std::vector<Key> Keys() const { return Collect<Key, 0>(); }
    std::vector<Value> Values() const { return Collect<Value, 1>(); }

    std::size_t size() const { return nodes.Count(); }
    bool empty() const { return size() == 0; }
    void reserve(std::size_t count) { nodes.Reserve(count); }
    void clear()
    {
        nodes.Clear([](Place* node) { delete static_cast<Node*>(node); });
    }
    value_type& front() { return EntryAt(nodes.First()); }
    value_type& back() { return EntryAt(nodes.Last()); }
    const value_type& front() const { return EntryAt(nodes.First()); }
    const value_type& back() const { return EntryAt(nodes.Last()); }
    Iterator<value_type> begin() { return {nodes.First()}; }
    Iterator<value_type> end() { return {}; }
    Iterator<const value_type> begin() const { return {nodes.First()}; }
    Iterator<const value_type> end() const { return {}; }

private:
    static value_type& EntryAt(Place* node) { return static_cast<Node*>(node)->entry; }

    Node* NodeOf(const Key& key) const
    {
        const std::size_t hash = std::hash<Key>()(key);
        Place* node = nodes.Chain(hash);
        while (node && !(node->hash == hash && EntryAt(node).first == key))
            node = node->sameChain;
        return static_cast<Node*>(node);
    }

    template<class T, int side> std::vector<T> Collect() const
    {
        std::vector<T> list;
        list.reserve(size());
        for (const auto& entry : *this)
            list.push_back(std::get<side>(entry));
        return list;
    }

    OrderedNodes nodes;
};
