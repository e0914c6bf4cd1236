/*
 * Counts the leading batches that two frames share, up to the first that differs. Vertices are
 * compared by value through the indices, so a batch still matches when its vertices have moved
 * within the list.
 */
#include "engine/draw/draw_list.h"

#include <algorithm>

namespace {

bool AreEqual(const Vertex& a, const Vertex& b)
{
    return a.position == b.position && a.uv == b.uv && a.color == b.color;
}

std::span<const std::uint32_t> IndicesOf(const DrawList& list, const DrawList::Batch& batch)
{
    return std::span(list.indices).subspan(batch.firstIndex, batch.indexCount);
}

} // namespace

std::size_t DrawList::BatchesAsIn(const DrawList& earlier) const
{
    // With another size or background, no batch counts as unchanged.
    if (width != earlier.width || height != earlier.height || background != earlier.background)
        return 0;
    const auto isSameVertex = [&](std::uint32_t now, std::uint32_t then) {
        return AreEqual(vertices[now], earlier.vertices[then]);
    };
    const auto isSameBatch = [&](const Batch& now, const Batch& then) {
        return now.state == then.state && std::ranges::equal(IndicesOf(*this, now), IndicesOf(earlier, then), isSameVertex);
    };
    return std::size_t(std::ranges::mismatch(batches, earlier.batches, isSameBatch).in1 - batches.begin());
}
