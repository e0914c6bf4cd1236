#pragma once

#include "engine/core/log.h"

// The row of a family's table for an enumerator. A value without one is logged, and gives none.
template<class Row, std::size_t Size> const Row* FindRow(const Row (&rows)[Size], decltype(Row::type) type)
{
    for (const Row& row : rows)
        if (row.type == type)
            return &row;
    Log::WarningOnce(fmt::format("{} {} has no rule in battles", TypeName<decltype(type)>(), type));
    return nullptr;
}
