/*
 * Works out by how much a player's idle yield is raised and how much idle time has been counted.
 * GetIdleBonus gathers the fractions from the player's current state, and Raised applies them to
 * an amount. TakeIdleSteps turns elapsed time into steps and changes the record, so a second call
 * with the same time finds nothing left to count.
 */
#include "data/rules/dungeons/idle_rewards.h"

#include "base/records/dungeons/br_dungeon_auto_play_info.h"
#include "base/records/guild/br_guild_buff.h"
#include "base/records/shops/br_sub_scription_sale_info.h"
#include "content/rows/guild_rows.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "data/player/social/guild.h"
#include "data/rules/guild/guild_buffs.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/resources.h"
#include "data/rules/shops/shops.h"
#include "engine/core/numbers.h"

namespace BMContents {

namespace {

constexpr std::int32_t MaterialBuff = 1;
constexpr std::int32_t GoldBuff = 2;
// Skin effects are stored in thousandths: 50 becomes 0.05.
constexpr float PerMille = 0.001f;

// Of all subscriptions that still run.
float MonthlyBonus()
{
    float bonus = 0;
    // The last moment of the term still counts, and the ratios of several running subscriptions
    // are added, not multiplied.
    for (const auto& [type, subscription] : BMUserInfo::State().dicSubscriptionSaleInfo)
        if (BMUserInfo::GetTime() <= subscription->tmBuyDate.AddDays(BMResource::MaxMonthlyDealDay()))
            bonus += BMResource::GetMonthlyRelicBuffRatio(subscription->SubscriptionType);
    return bonus;
}

IdleBonus BonusOf(std::int32_t guildBuff, SkinCollecitonEffect skinEffect)
{
    const auto bought = BMUserInfo::GetBuyGuildBuff(guildBuff);
    const auto buff = bought ? BMGuild::GetGuildBuffInfo(bought->BuffUID) : nullptr;
    // hasGuildBuff follows the purchase alone: it is true even when no buff row is found and the
    // guild fraction stays 0.
    return {.monthly = MonthlyBonus(),
            .guild = buff ? buff->BuffValue : 0,
            .skin = float(BMUnit::GetSkinCollectionEffectValue(skinEffect)) * PerMille,
            .hasGuildBuff = bool(bought)};
}

} // namespace

std::int64_t IdleBonus::Raised(std::int64_t amount, std::int64_t minutes, std::int64_t steps) const
{
    // Saturating arithmetic stops at the limit of the type where a plain product would overflow.
    std::int64_t total = SaturatingMultiply(amount, SaturatingMultiply(minutes, steps));
    // Each bonus is taken from the base, not from the raised total. For amount 10, 1 minute and 3
    // steps with bonuses 0.25 and 0.05, the base 30 gains 7 and 1, giving 38.
    for (const float bonus : {monthly, guild, skin})
        total = SaturatingAdd(total, Truncate64(bonus * float(amount) * float(minutes) * float(steps)));
    return total;
}

IdleBonus GetIdleBonus(ResourceType type)
{
    switch (type) {
    case ResourceType::Gold: return BonusOf(GoldBuff, SkinCollecitonEffect::AutoPlayAddGold);
    case ResourceType::LvUpMet: return BonusOf(MaterialBuff, SkinCollecitonEffect::AutoPlayAddLevelupMaterial);
    default: return {};
    }
}

IdleBonus GetFastRewardBonus(ResourceType type)
{
    IdleBonus bonus = GetIdleBonus(type);
    bonus.skin = 0;
    return bonus;
}

DateTime GetIdleRewardEnd(const BRDungeonAutoPlayInfo& idle)
{
    return idle.LastRewardDate.AddHours(idle.RewardPeriodHours);
}

std::int64_t TakeIdleSteps(BRDungeonAutoPlayInfo& idle, DateTime until, std::int32_t stepSeconds)
{
    // A time before the last update counts as 0 steps, so the record never moves backwards.
    const std::int64_t steps = std::max<std::int64_t>((until - idle.LastUpdateDate).TotalSeconds() / std::max(stepSeconds, 1), 0);
    // Moves by whole steps, not to the given time: after 13 seconds with steps of 5, 2 steps are
    // counted and 3 seconds remain for the next call.
    idle.LastUpdateDate = idle.LastUpdateDate.AddSeconds(double(steps * stepSeconds));
    return steps;
}

} // namespace BMContents
