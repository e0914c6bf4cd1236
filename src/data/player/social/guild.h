#pragma once

#include "engine/core/ref.h"

struct BRGuild;
struct BRGuildBase;
struct BRGuildBuff;
struct BRGuildMember;
struct BRGuildResourceRequestInfo;
struct BRGuildResourceSupportInfo;
struct BRGuildShopGoods;
struct BRGuildShopGoodsScript;

// The player's guild: membership, shop, supports and buffs.
namespace BMUserInfo {

// Also takes the player's own member record from the guild's list. If it is not there, the one held so far stays.
void SetGuildInfo(const Ref<BRGuild>& guild);
// Whoever is in no guild any more loses its name, its buffs and its chat.
void SetGuildMemberInfo(const Ref<BRGuildMember>& member);

// How often a member has donated today.
std::int32_t GetGuildDonationCount(const BRGuildMember& member);

// Not while he has only applied.
bool IsInGuild();

// These replace the search result and the invitations.
void AddFindGuild(std::vector<Ref<BRGuildBase>> guilds);
void AddInviteGuild(std::vector<Ref<BRGuildBase>> guilds);
void RemoveInviteGuild(const std::vector<std::int64_t>& guildUIDs);

// The goods that a shop of that level offers, by goods id.
std::vector<Ref<BRGuildShopGoodsScript>> GetGuildShopList(std::int32_t shopLevel);
Ref<BRGuildShopGoods> GetGuildShopBuyInfo(std::int32_t goodsUID);
void SetGuildShopBuyInfo(const Ref<BRGuildShopGoods>& bought);

void SetGuildSupportInfo(std::vector<Ref<BRGuildResourceSupportInfo>> supports);
void AddGuildSupportInfo(const Ref<BRGuildResourceSupportInfo>& support);
// Supports given today: all, or those to one request.
std::int32_t GetGuildSupportCount();
std::int32_t GetGuildSupportCount(const BRGuildResourceRequestInfo& request);

// The buff of that passive with the highest level, running or not.
Ref<BRGuildBuff> GetGuildTopLevelBuff(std::int32_t passiveID);
// Buffs that still run.
std::vector<Ref<BRGuildBuff>> GetBuyGuildBuffList();
Ref<BRGuildBuff> GetBuyGuildBuff(std::int32_t passiveID);

} // namespace BMUserInfo
