#include "engine/core/ordered_nodes.h"

#include <bit>
#include <utility>

void OrderedNodes::Append(Node* node)
{
    Reserve(count + 1);
    EnterChain(node);
    node->before = std::exchange(last, node);
    (node->before ? node->before->after : first) = node;
    ++count;
}

void OrderedNodes::Remove(const Node* node)
{
    Node** place = &chains[ChainIndex(node->hash)];
    while (*place != node)
        place = &(*place)->sameChain;
    *place = node->sameChain;
    (node->before ? node->before->after : first) = node->after;
    (node->after ? node->after->before : last) = node->before;
    --count;
}

// The map is empty before the first value goes, since a destructor may look into it.
void OrderedNodes::Clear(void (*destroy)(Node*))
{
    OrderedNodes old;
    Swap(old);
    for (Node* node = old.first; node;)
        destroy(std::exchange(node, node->after));
}

// Twice as many chains as nodes keep them short.
void OrderedNodes::Reserve(std::size_t wanted)
{
    if (2 * wanted <= chains.size())
        return;
    chains.assign(std::bit_ceil(2 * wanted), nullptr);
    for (Node* node = first; node; node = node->after)
        EnterChain(node);
}

void OrderedNodes::Swap(OrderedNodes& other) noexcept
{
    chains.swap(other.chains);
    std::swap(first, other.first);
    std::swap(last, other.last);
    std::swap(count, other.count);
}

void OrderedNodes::EnterChain(Node* node)
{
    node->sameChain = std::exchange(chains[ChainIndex(node->hash)], node);
}
