/*
 * Keeps the player's guild, membership, invitations, shop purchases and supports in the player
 * state and answers questions about them. Setters for a whole list replace it, while those for a
 * single purchase or support replace the record with the same key or append it. Daily counts
 * aren't reset here; their time is compared with the daily season whenever they are read.
 */
#include "data/player/social/guild.h"

#include "base/record_lists.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_base.h"
#include "base/records/guild/br_guild_buff.h"
#include "base/records/guild/br_guild_member.h"
#include "base/records/guild/br_guild_resource_request_info.h"
#include "base/records/guild/br_guild_resource_support_info.h"
#include "base/records/guild/br_guild_shop_goods.h"
#include "base/records/guild/br_guild_shop_goods_script.h"
#include "content/rows/guild_rows.h"
#include "data/player/player_state.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/rules/guild/guild_buffs.h"
#include "engine/core/numbers.h"
#include "engine/core/sort.h"

namespace BMUserInfo {

namespace {

std::vector<Ref<BRGuildResourceSupportInfo>> SupportsToday()
{
    // While the daily season is unknown, every stored support counts as today's.
    return Filtered(State().guildSupportInfo, [](const auto& support) { return CheckSameSeasonDay(support.tmLastSupport); });
}

} // namespace

void SetGuildInfo(const Ref<BRGuild>& guild)
{
    State().GuildInfo = guild;
    // If the member list lacks the player's account, the earlier GuildMember stays in place.
    if (const auto own = FindBy(guild->vecMember, &BRGuildMember::AccountID, State().AccountID))
        State().GuildMember = own;
}

void SetGuildMemberInfo(const Ref<BRGuildMember>& member)
{
    State().GuildMember = member;
    // A GuildUID of -1 means that the player has no guild, so the guild and its chat lines must go
    // as well.
    if (member->GuildUID != -1)
        return;
    // A blank guild rather than a null one, because the buff lookups below and GetGuildChatChannel
    // read GuildInfo without testing it.
    State().GuildInfo = Ref<BRGuild>::Make();
    State().guildChatList.clear();
}

// The count belongs to the day of the last donation.
std::int32_t GetGuildDonationCount(const BRGuildMember& member)
{
    // A member who gave 3 times yesterday and not yet today has a count of 0, though the record
    // still says 3.
    return CheckSameSeasonDay(member.tmLastDonation) ? member.DonationCount : 0;
}

bool IsInGuild()
{
    using enum BRGuildMember::EMEMBER_STATE;
    const auto& member = State().GuildMember;
    const auto state = member ? static_cast<BRGuildMember::EMEMBER_STATE>(member->MemberState) : NONE;
    // An applicant who still waits has a member record too, but isn't in the guild yet.
    return state != NONE && state != GUILD_WAIT_MEMBER && state != GUILD_LEAVE;
}

void AddFindGuild(std::vector<Ref<BRGuildBase>> guilds)
{
    State().FindGuild = std::move(guilds);
}

void AddInviteGuild(std::vector<Ref<BRGuildBase>> guilds)
{
    State().InviteGuild = std::move(guilds);
}

void RemoveInviteGuild(const std::vector<std::int64_t>& guildUIDs)
{
    // Ids that match no invitation are ignored.
    std::erase_if(State().InviteGuild, [&](const auto& guild) { return std::ranges::count(guildUIDs, guild->UID) > 0; });
}

std::vector<Ref<BRGuildShopGoodsScript>> GetGuildShopList(std::int32_t shopLevel)
{
    // Goods of lower levels stay on offer: shop level 3 shows those that open at 1, 2 and 3.
    const auto isOpen = [shopLevel](const BRGuildShopGoodsScript& goods) { return goods.OpenGuildshopLevel <= shopLevel; };
    auto offered = Filtered(State().guildShopGoodsScriptList, isOpen);
    SortBy(offered, [](const auto& goods) { return goods->GoodsUID; });
    return offered;
}

Ref<BRGuildShopGoods> GetGuildShopBuyInfo(std::int32_t goodsUID)
{
    return FindBy(State().GuildShopGoodsInfo, &BRGuildShopGoods::GoodsUID, goodsUID);
}

void SetGuildShopBuyInfo(const Ref<BRGuildShopGoods>& bought)
{
    ReplaceOrAppend(State().GuildShopGoodsInfo, bought, &BRGuildShopGoods::GoodsUID);
}

void SetGuildSupportInfo(std::vector<Ref<BRGuildResourceSupportInfo>> supports)
{
    State().guildSupportInfo = std::move(supports);
}

void AddGuildSupportInfo(const Ref<BRGuildResourceSupportInfo>& support)
{
    // A support belongs to one supporter, guild and request. Its new record takes the place of the
    // old one, so SupportCount has to carry the full count, not just what was added.
    ReplaceOrAppend(State().guildSupportInfo, support, [](const BRGuildResourceSupportInfo& record) {
        return std::tuple(record.SupportAccountID, record.GuildUID, record.RequestUID);
    });
}

std::int32_t GetGuildSupportCount()
{
    return Saturate32(SumOf(SupportsToday(), &BRGuildResourceSupportInfo::SupportCount));
}

std::int32_t GetGuildSupportCount(const BRGuildResourceRequestInfo& request)
{
    return Saturate32(SumOf(SupportsToday(), [&](const BRGuildResourceSupportInfo& support) {
        // Account and request number must both match; other supports add 0 to the sum.
        return support.SupportAccountID == request.AccountID && support.RequestUID == request.RequestUID ? support.SupportCount
                                                                                                         : 0;
    }));
}

// Looks at levels alone, so a buff whose time has run out can still be returned, unlike in
// GetBuyGuildBuffList.
Ref<BRGuildBuff> GetGuildTopLevelBuff(std::int32_t passiveID)
{
    Ref<BRGuildBuff> top;
    std::int32_t topLevel = 0;
    for (const auto& buff : State().GuildInfo->vecBuff) {
        const auto row = buff->PassiveID == passiveID ? BMGuild::GetGuildBuffUIDInfo(passiveID, buff->BuffUID) : nullptr;
        // The first buff with a row is taken whatever its level. After that only a higher level
        // wins, so of levels 2, 5 and 5 the second buff is returned.
        if (row && (!top || row->BuffLevel > topLevel)) {
            top = buff;
            topLevel = row->BuffLevel;
        }
    }
    return top;
}

std::vector<Ref<BRGuildBuff>> GetBuyGuildBuffList()
{
    // The time is read once, so all buffs are measured against the same moment. One that ends
    // exactly then is already over.
    return Filtered(State().GuildInfo->vecBuff, [now = GetTime()](const BRGuildBuff& buff) { return buff.DurationTime > now; });
}

Ref<BRGuildBuff> GetBuyGuildBuff(std::int32_t passiveID)
{
    // Searches the running buffs only, so one that has ended is not found.
    return FindBy(GetBuyGuildBuffList(), &BRGuildBuff::PassiveID, passiveID);
}

} // namespace BMUserInfo
