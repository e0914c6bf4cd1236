#pragma once
#include <cstddef>
#include <initializer_list>
#include <iterator>
#include <unordered_map>
#include <utility>
#include <vector>

// A hash map that enumerates in the order of insertion. Replacing keeps the place; removing and adding moves to the
// end. Look-up and removal take constant time, and an entry stays at its address until it is removed.
template<class Key, class Value> class OrderedMap {
public:
    using value_type = std::pair<const Key, Value>;

private:
    struct Node {
        explicit Node(const Key& key) : entry(std::piecewise_construct, std::forward_as_tuple(key), std::tuple<>()) {}
        value_type entry;
        Node* before = nullptr;
        Node* after = nullptr;
    };

    template<class Entry> struct Iterator {
        using iterator_category = std::forward_iterator_tag;
        using value_type = OrderedMap::value_type;
        using difference_type = std::ptrdiff_t;
        using pointer = Entry*;
        using reference = Entry&;

        Entry& operator*() const { return node->entry; }
        Entry* operator->() const { return &node->entry; }
        Iterator& operator++() { return node = node->after, *this; }
        Iterator operator++(int) { return {std::exchange(node, node->after)}; }
        bool operator==(const Iterator&) const = default;

        Node* node = nullptr;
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
    OrderedMap(OrderedMap&& other) noexcept { swap(other); }
    OrderedMap& operator=(OrderedMap other) noexcept { return swap(other), *this; }

    // The value's address, or null.
    Value* Find(const Key& key)
    {
        const auto found = nodes.find(key);
        return found == nodes.end() ? nullptr : &found->second.entry.second;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    // A copy of the value, or the fallback.
    Value Get(const Key& key, Value fallback = Value()) const
    {
        const auto* found = Find(key);
        return found ? *found : std::move(fallback);
    }
    bool Contains(const Key& key) const { return nodes.contains(key); }

    // The value, added at the end when the key is new.
    Value& operator[](const Key& key)
    {
        const auto [place, isNew] = nodes.try_emplace(key, key);
        Node* node = &place->second;
        if (isNew) {
            node->before = std::exchange(last, node);
            (node->before ? node->before->after : first) = node;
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
        const auto found = nodes.find(key);
        if (found == nodes.end())
            return false;
        const Node& node = found->second;
        (node.before ? node.before->after : first) = node.after;
        (node.after ? node.after->before : last) = node.before;
        nodes.erase(found);
        return true;
    }
    // Removes the entries for which `unwanted(key, value)` holds.
    template<class F> void RemoveIf(F unwanted)
    {
        for (Node* node = first; node;)
            if (Node* judged = std::exchange(node, node->after); unwanted(judged->entry.first, judged->entry.second))
                Remove(judged->entry.first);
    }

    std::vector<Key> Keys() const { return Collect<Key, 0>(); }
    std::vector<Value> Values() const { return Collect<Value, 1>(); }

    std::size_t size() const { return nodes.size(); }
    bool empty() const { return nodes.empty(); }
    void reserve(std::size_t count) { nodes.reserve(count); }
    void clear() { *this = {}; }
    value_type& front() { return first->entry; }
    value_type& back() { return last->entry; }
    const value_type& front() const { return first->entry; }
    const value_type& back() const { return last->entry; }
    Iterator<value_type> begin() { return {first}; }
    Iterator<value_type> end() { return {}; }
    Iterator<const value_type> begin() const { return {first}; }
    Iterator<const value_type> end() const { return {}; }

private:
    void swap(OrderedMap& other) noexcept
    {
        nodes.swap(other.nodes);
        std::swap(first, other.first);
        std::swap(last, other.last);
    }
    template<class T, int side> std::vector<T> Collect() const
    {
        std::vector<T> list;
        list.reserve(size());
        for (const auto& entry : *this)
            list.push_back(std::get<side>(entry));
        return list;
    }

    std::unordered_map<Key, Node> nodes;
    Node* first = nullptr;
    Node* last = nullptr;
};
