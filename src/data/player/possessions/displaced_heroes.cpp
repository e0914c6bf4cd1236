#include "data/player/possessions/displaced_heroes.h"

#include "base/records/heroes/br_party_info.h"

namespace {

Managed<OrderedMap<Type3Key, BMUserInfo::DisplacedHero>> displaced;

} // namespace

OrderedMap<Type3Key, BMUserInfo::DisplacedHero>& BMUserInfo::DisplacedHeroes()
{
    return *displaced;
}
