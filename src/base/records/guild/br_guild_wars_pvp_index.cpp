/*
 * Copies a defence slot whole, then clears the skin ids in the copy alone.
 */
#include "base/records/guild/br_guild_wars_pvp_index.h"

Ref<BRGuildWarsPvpIndex> BRGuildWarsPvpIndex::Clone() const
{
    const auto copy = Ref<BRGuildWarsPvpIndex>::Make(*this);
    copy->UserSkinID = 0;
    copy->DefenseParty1AttackSkinID = 0;
    copy->DefenseParty2AttackSkinID = 0;
    return copy;
}
