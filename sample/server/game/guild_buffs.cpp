// The buffs that a guild's managers raise and start, paid out of its treasury.
#include "data/rules/guild/guild_buffs.h"
#include "content/rows/guild_rows.h"
#include "content/rows/shop_rows.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/shops/shops.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guilds.h"
#include "server/calls/game/guild_hall.h"

namespace Server {

namespace {

// The veteran's guild has these: one that runs, and one that rests.
constexpr std::int32_t MendedMail = 9003, Whetstones = 9001;

// Takes the cost from the treasury at once, so whoever calls this must go on to give what was paid
// for.
Ref<BRGuild> GuildThatPays(std::int32_t cost)
{
    const auto guild = ManagedGuild();
    Require(guild->Donation >= cost, BMError::Error_GuildShopLevelUpFailed_NotEnoughtGuildCoin);
    guild->Donation -= cost;
    return guild;
}

// A guild has one record for each kind, with its present level.
Ref<BRGuildBuff> BuffOf(const BRGuild& guild, std::int32_t kind)
{
    return FindBy(guild.vecBuff, &BRGuildBuff::PassiveID, kind);
}

// Without a record this is the kind's lowest level. Otherwise the record's BuffUID leads to its
// present level, and the next one up is looked for; the result is null when there is none.
Ref<const GuildBuffInfo> NextLevel(const BRGuild& guild, std::int32_t kind)
{
    const auto owned = BuffOf(guild, kind);
    const auto level = owned ? BMGuild::GetGuildBuffUIDInfo(kind, owned->BuffUID) : nullptr;
    return level ? BMGuild::GetGuildBuffLevelInfo(kind, level->BuffLevel + 1) : BMGuild::GetGuildMinLevelBuffInfo(kind);
}

// A new record ends at the present moment, so the buff is owned but does not run until Begin.
// Raising an owned buff changes only its BuffUID, and the time it has left stays.
void Raise(BRGuild& guild, const GuildBuffInfo& level)
{
    auto buff = BuffOf(guild, level.PassiveID);
    if (!buff)
        buff = guild.vecBuff.emplace_back(Ref<BRGuildBuff>::Of({.PassiveID = level.PassiveID, .DurationTime = Now()}));
    buff->BuffUID = level.BuffUID;
}

// What is left of a running buff is kept.
void Begin(BRGuildBuff& buff, const GuildBuffInfo& level)
{
    // With a BuffTime of 60, a buff that has 30 minutes left ends 90 minutes from now, and one
    // that ended yesterday ends 60 minutes from now.
    buff.DurationTime = std::max(buff.DurationTime, Now()).AddMinutes(level.BuffTime);
}

} // namespace

// Plays the manager while a neighbour is master; a guild led by a player is left alone. BeginDay
// calls this after it has set AttendanceCount, from which the day's income is reckoned.
void LetNeighbourManage(BRGuild& guild)
{
    const auto master = guild.GetGuildMaster();
    if (!master || !IsNeighbour(master->AccountID))
        return;
    guild.Donation += FundsPerDonation * guild.AttendanceCount; // each neighbour who is there donates
    const std::int32_t level = BMGuild::GetGuildLevel(guild.Contribution);
    // The shop rises by one level at most in a call, and the treasury pays nothing for it.
    if (const auto shop = BMResource::GetGuildShopLevelUpInfo(guild.ShopLevel + 1); shop && shop->needGuildLevel <= level)
        guild.ShopLevel = shop->guildShop;

    // Takes the money as it answers, so it must stand last in a condition. With 500 in the
    // treasury, a cost of 300 leaves 200; a second cost of 300 is refused and the 200 stay.
    const auto pays = [&guild](std::int32_t cost) {
        const bool canPay = guild.Donation >= cost;
        guild.Donation -= canPay ? cost : 0;
        return canPay;
    };
    // When funds run short, the kinds that come first in the table are served first.
    for (const auto& kind : BMGuild::guildBuffInfo()) {
        if (const auto next = NextLevel(guild, kind->passiveID); next && next->OpenGuildLevel <= level && pays(next->Cost))
            Raise(guild, *next);
        // Looked up after the raise, which may have added the record or changed its level; the
        // price and time are then those of the new level.
        const auto buff = BuffOf(guild, kind->passiveID);
        const auto owned = buff ? BMGuild::GetGuildBuffUIDInfo(kind->passiveID, buff->BuffUID) : nullptr;
        if (owned && buff->DurationTime <= Now() && pays(owned->BuyTimeCost))
            Begin(*buff, *owned);
    }
}

HANDLER(GuildBuffLevelup, std::int32_t kind)
{
    const auto level = Require(NextLevel(*ManagedGuild(), kind));
    const auto guild = GuildThatPays(level->Cost);
    Require(BMGuild::GetGuildLevel(guild->Contribution) >= level->OpenGuildLevel,
            BMError::Error_GuildShopLevelUpFailed_LowGuildLevel);
    Raise(*guild, *level);
    Reply(PublicRecord(*guild));
    TellOfGuild(*guild);
}

HANDLER(BuyGuildBuff, std::int32_t kind)
{
    // Only a buff that the guild already owns can be started, and buying it again while it runs
    // adds to its time.
    const auto buff = Require(BuffOf(*ManagedGuild(), kind));
    const auto level = Require(BMGuild::GetGuildBuffUIDInfo(kind, buff->BuffUID));
    const auto guild = GuildThatPays(level->BuyTimeCost);
    Begin(*buff, *level);
    Reply(PublicRecord(*guild));
    TellOfGuild(*guild);
}

WHEN(MadeVeteran)
{
    const auto guild = GuildOf(AccountID());
    if (!guild || !guild->vecBuff.empty())
        return;
    // The guild has no buffs at this point, so NextLevel gives the lowest level of both kinds.
    // That is why the minimum level's time fits the one started below.
    for (const std::int32_t kind : {MendedMail, Whetstones})
        Raise(*guild, *NextLevel(*guild, kind));
    Begin(*BuffOf(*guild, MendedMail), *BMGuild::GetGuildMinLevelBuffInfo(MendedMail));
}

} // namespace Server
