#include "data/player/possessions/displaced_heroes.h"

#include "base/records/heroes/br_party_info.h"

namespace {

Managed<std::vector<Ref<BRPartyInfo>>> displaced;

} // namespace

std::vector<Ref<BRPartyInfo>>& BMUserInfo::DisplacedHeroes()
{
    return *displaced;
}
