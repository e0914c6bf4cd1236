#include "sample/server/core/chance.h"

#include "sample/server/core/records.h"

#include <random>

namespace Server {

namespace {

struct ChanceSeed {
    std::uint32_t value = 20240101;

    FIELDS(value)
};

} // namespace

// The standard fixes this generator's numbers, so they are the same on every machine.
double Chance()
{
    using Generator = std::minstd_rand;
    const auto seed = Shared<ChanceSeed>();
    seed->value = static_cast<std::uint32_t>(Generator(seed->value)());
    return static_cast<double>(seed->value - Generator::min()) / Generator::max();
}

std::int32_t Between(std::int32_t least, std::int32_t most)
{
    return Truncate(std::floor(least + Chance() * (static_cast<double>(most) - least + 1)));
}

float Between(float least, float most)
{
    return least + static_cast<float>(Chance()) * (most - least);
}

} // namespace Server
