/*
 * Tells the two sides of a guild war apart by comparing a guild's uid with that of the player's
 * guild, then picks colours and stored slots by the answer. Any other uid counts as the
 * opponent's. The player's guild must be in the state, as it is read without a check.
 */
#include "screens/guild_wars/guild_wars_sides.h"

#include "base/colors.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_wars_pvp_index.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_state.h"
#include "widgets/rankings/rank_color.h"

using BMUserInfo::State;
using namespace BromExtentions;

namespace GuildWarsSides {

bool IsOwn(std::int64_t guildUID)
{
    return guildUID == State().GuildInfo->UID;
}

Color ColorOf(std::int64_t guildUID)
{
    return IsOwn(guildUID) ? guildwars_team1_color : guildwars_team2_color;
}

Color RankColorOf(std::int64_t guildUID, std::int32_t accountID, std::int32_t rank)
{
    constexpr std::array OpponentsRanks{red2_br, pale_red_br, pale_pale_red_br};
    if (IsOwn(guildUID))
        return RankColor(accountID, rank);
    // Ranks count from 1, so rank 1 takes index 0. Ranks 0 and 4 both give white.
    return rank >= 1 && rank <= std::ssize(OpponentsRanks) ? OpponentsRanks[rank - 1] : Color::White();
}

Ref<BRGuildWarsPvpIndex> StoredSlot(const BRGuildWarsPvpIndex& slot)
{
    return IsOwn(slot.GuildUID) ? State().GuildInfo->GetPvpIndexInfo(slot.Index)
                                : State().guildWars->GetMatchUserPvpIndexInfo(slot.Index);
}

} // namespace GuildWarsSides
