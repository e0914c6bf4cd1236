#pragma once

#include <cstddef>
#include <vector>

// What every OrderedMap has in common, compiled once: nodes in a line of insertion and in chains by their hash.
// The nodes' memory is the map's business.
class OrderedNodes {
public:
    struct Node {
        std::size_t hash = 0;
        Node* before = nullptr;
        Node* after = nullptr;
        Node* sameChain = nullptr;
    };

    OrderedNodes() = default;
    OrderedNodes(const OrderedNodes&) = delete;

    // The first of the nodes that may have this hash.
    Node* Chain(std::size_t hash) const { return chains.empty() ? nullptr : chains[ChainIndex(hash)]; }
    Node* First() const { return first; }
    Node* Last() const { return last; }
    std::size_t Count() const { return count; }

    void Append(Node* node);
    void Remove(const Node* node);
    // Forgets all nodes, and hands each to `destroy`.
    void Clear(void (*destroy)(Node*));
    void Reserve(std::size_t wanted);
    void Swap(OrderedNodes& other) noexcept;

private:
    // The golden ratio spreads keys that differ only in a few bits.
    std::size_t ChainIndex(std::size_t hash) const { return (hash * 0x9E3779B97F4A7C15ull >> 32) & (chains.size() - 1); }
    void EnterChain(Node* node);

    std::vector<Node*> chains; // a power of two of them, or none
    Node* first = nullptr;
    Node* last = nullptr;
    std::size_t count = 0;
};
