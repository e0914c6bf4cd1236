#pragma once

#include "engine/core/ref.h"

// All draws come from one stored seed: a run can be repeated, and a refused request draws nothing.
namespace Server {

// From 0 up to, but without, 1.
double Chance();

// Both ends may come.
std::int32_t Between(std::int32_t least, std::int32_t most);
float Between(float least, float most);

// One of the rows, each as likely as its weight says: Draw(rows, &Row::Frequency). Throws when there is none.
template<class T, class Weight> Ref<T> Draw(const std::vector<Ref<T>>& rows, Weight weight)
{
    double left = 0;
    for (const auto& row : rows)
        left += std::invoke(weight, *row);
    left *= Chance();
    for (const auto& row : rows)
        if ((left -= std::invoke(weight, *row)) < 0)
            return row;
    return rows.at(rows.size() - 1);
}

template<class T> T Draw(const std::vector<T>& items)
{
    return items.at(static_cast<std::size_t>(Chance() * static_cast<double>(items.size())));
}

} // namespace Server
