/*
 * Describes the opposing guild in a guild war and the defender picked from it. selectIndex picks a
 * defence slot in matchGuild, while matchPartyInfo and matchUnitInfo hold party slots and heroes,
 * joined by UnitUID. The methods read matchGuild without a null test; the constructor supplies an
 * empty guild, and whoever assigns another must keep it non-null. A missing defence slot is
 * replaced by a fresh record, but a missing hero comes back as null.
 */
#include "data/player/modes/guild_wars_info.h"

#include "base/enums/battle/e_unit_position.h"
#include "base/enums/modes/season_type.h"
#include "base/play_unit_info.h"
#include "base/record_lists.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_base.h"
#include "base/records/guild/br_guild_wars_match.h"
#include "base/records/guild/br_guild_wars_pvp_index.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/seasons.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/numbers.h"

namespace {

Ref<BRGuildWarsPvpIndex> PickedSlot(const GuildWarsInfo& war)
{
    const auto slot = war.GetMatchUserPvpIndexInfo(war.selectIndex);
    return slot ? slot : Ref<BRGuildWarsPvpIndex>::Make();
}

} // namespace

GuildWarsInfo::GuildWarsInfo() : matchGuild(Ref<BRGuildBase>::Make()) {}

// Assigning a new object runs the constructor, so matchGuild becomes an empty guild instead of
// null, and both selections return to -1.
void GuildWarsInfo::Clear()
{
    *this = {};
}

bool GuildWarsInfo::IsMatched() const
{
    const auto& match = matchGuild->GuildWarsMatch;
    // A guild UID of -1 counts as no opponent, and a match left from another season doesn't count
    // either.
    return matchGuild->UID != -1 && match && BMUserInfo::CheckSeasonValue(SeasonType::GuildWars, match->Season);
}

bool GuildWarsInfo::IsAI() const
{
    return BMUserInfo::State().GuildInfo->IsGuildWarsAI(matchGuild->UID);
}

const std::vector<std::int32_t>& GuildWarsInfo::GetGuildBuff() const
{
    // Static, because the method returns a reference that must outlive the call.
    static const std::vector<std::int32_t> none;
    return matchGuild->GuildWarsMatch ? matchGuild->GuildWarsMatch->vecBuffInfo : none;
}

Ref<BRGuildWarsPvpIndex> GuildWarsInfo::GetMatchUserPvpIndexInfo(std::int32_t index) const
{
    return FindBy(matchGuild->vecGuildWarsPvpIndex, &BRGuildWarsPvpIndex::Index, index);
}

void GuildWarsInfo::AddMatchUserPvpIndexInfo(const Ref<BRGuildWarsPvpIndex>& slot)
{
    // Both keys must stay unique. With A in slot 1 and B in slot 2, adding A in slot 2 first
    // removes B's slot, then replaces A's old one, which leaves only A in slot 2.
    RemoveFirst(matchGuild->vecGuildWarsPvpIndex, &BRGuildWarsPvpIndex::Index, slot->Index);
    ReplaceAsLast(matchGuild->vecGuildWarsPvpIndex, slot, &BRGuildWarsPvpIndex::AccountID);
}

std::int32_t GuildWarsInfo::GetMatchUserAccountID() const
{
    return PickedSlot(*this)->AccountID;
}

std::string GuildWarsInfo::GetMatchUserName() const
{
    return PickedSlot(*this)->NickName;
}

std::int32_t GuildWarsInfo::GetMatchUserRank() const
{
    return Saturate32(PickedSlot(*this)->UserRank);
}

std::int32_t GuildWarsInfo::GetMatchUserProfile() const
{
    return PickedSlot(*this)->UserRepresentProfile;
}

std::int32_t GuildWarsInfo::GetMatchUserSkinID() const
{
    return PickedSlot(*this)->UserSkinID;
}

std::vector<Ref<BRPartyInfo>> GuildWarsInfo::GetMatchUserPartyInfo(PartyType partyType) const
{
    // The list mixes the slots of several parties. SlotType tells the party, and SlotIndex the
    // place in it.
    return Filtered(matchPartyInfo, [partyType](const BRPartyInfo& slot) { return slot.SlotType == ToInt(partyType); });
}

Ref<BRUnitInfo> GuildWarsInfo::GetMatchUserUnitInfo(std::int64_t unitUID) const
{
    return FindBy(matchUnitInfo, &BRUnitInfo::UID, unitUID);
}

std::int32_t GuildWarsInfo::GetMatchUserTotalPower(PartyType partyType) const
{
    // Summed as a double and cut to a whole number once at the end, so 10.6 and 10.6 give 21, not
    // 20.
    double power = 0;
    for (const auto& slot : GetMatchUserPartyInfo(partyType))
        power += BMUnit::GetTotalPower(GetMatchUserUnitInfo(slot->UnitUID));
    return Truncate(power);
}

std::vector<Ref<PlayUnitInfo>> GuildWarsInfo::GetMatchUserPartyUnitInfo() const
{
    std::vector<Ref<PlayUnitInfo>> defenders;
    for (const auto& slot : GetMatchUserPartyInfo(static_cast<PartyType>(matchPartyType))) {
        const auto position = static_cast<EUnitPosition>(slot->SlotIndex);
        const auto unit = BRUnitInfoAndItem::CreateUnitInfo(GetMatchUserUnitInfo(slot->UnitUID));
        // Slots without a unit and the commander's slot are left out, so the result can be shorter
        // than the party. Read the place from pos, not from the order in the list.
        if (!unit || position == EUnitPosition::ECommander)
            continue;
        // The skill switches are kept with the party slot, not with the hero, so they are carried
        // over here.
        unit->skillOnOff = slot->SkillOnOff;
        defenders.push_back(Ref<PlayUnitInfo>::Of({.pos = position, .unitInfo = unit}));
    }
    return defenders;
}
