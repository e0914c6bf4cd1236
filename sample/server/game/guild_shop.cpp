/*
 * Sells goods to a guild's members and lets its managers raise the level of the shop. That level
 * and the coins that pay for it are in the guild's record, while purchases are kept by account, so
 * each member has limits of his own. The handlers read purchases through one function that first
 * drops the outdated ones.
 */
#include "content/rows/shop_rows.h"
#include "data/rules/guild/guild.h"
#include "data/rules/shops/shops.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/guilds.h"
#include "server/calls/game/guild_hall.h"

namespace Server {

namespace {

// An account's purchases in the guild's shop.
struct GuildPurchases {
    std::vector<Ref<BRGuildShopGoods>> goods;

    FIELDS(goods)
};

const std::vector<Ref<const BRGuildShopGoodsScript>>& Offers()
{
    return ServerTable<BRGuildShopGoodsScript>("guild_goods");
}

// Goods without a period are sold up to their limit once and for all.
std::int32_t SeasonOf(const BRGuildShopGoodsScript& offer)
{
    switch (offer.PeriodType) {
    case 1: return Season(SeasonType::Daily);
    case 2: return Season(SeasonType::Weekly);
    case 3: return Season(SeasonType::Monthly);
    default: return -1;
    }
}

// Those that still count.
std::vector<Ref<BRGuildShopGoods>>& Purchases()
{
    // Erasing is what renews a limit: a purchase goes once its season differs from the offer's
    // present one, or once its offer has left the table. Without a period both are -1, so it
    // stays.
    auto& goods = Own<GuildPurchases>()->goods;
    std::erase_if(goods, [](const auto& bought) {
        const auto offer = FindBy(Offers(), &BRGuildShopGoodsScript::GoodsUID, bought->GoodsUID);
        return !offer || bought->BuySeason != SeasonOf(*offer);
    });
    return goods;
}

std::vector<Ref<BRGuildShopGoodsScript>> OffersToSend()
{
    std::vector<Ref<BRGuildShopGoodsScript>> offers;
    for (const auto& offer : Offers())
        offers.push_back(offer.Clone());
    return offers;
}

} // namespace

HANDLER(GetGuildShopInfo)
{
    OwnGuild();
    Reply(Purchases(), OffersToSend());
}

HANDLER(LevelUpGuildShop)
{
    const auto guild = ManagedGuild();
    const auto level =
        Require(BMResource::GetGuildShopLevelUpInfo(guild->ShopLevel + 1), BMError::Error_GuildShopAlreadyMaxLevel);
    // The guild's level comes from its contribution and the price from its donations, so paying
    // doesn't lower the level.
    Require(BMGuild::GetGuildLevel(guild->Contribution) >= level->needGuildLevel,
            BMError::Error_GuildShopLevelUpFailed_LowGuildLevel);
    Require(guild->Donation >= level->costGuildCoin, BMError::Error_GuildShopLevelUpFailed_NotEnoughtGuildCoin);
    guild->Donation -= level->costGuildCoin;
    guild->ShopLevel = level->guildShop;
    Reply(PublicRecord(*guild), Purchases(), OffersToSend());
    TellOfGuild(*guild);
}

HANDLER(BuyGuildShopGoods, std::int32_t goodsUID)
{
    const auto offer = Require(FindBy(Offers(), &BRGuildShopGoodsScript::GoodsUID, goodsUID));
    Require(offer->OpenGuildshopLevel <= OwnGuild()->ShopLevel);
    auto& purchases = Purchases();
    auto bought = FindBy(purchases, &BRGuildShopGoods::GoodsUID, goodsUID);
    if (!bought)
        bought = purchases.emplace_back(Ref<BRGuildShopGoods>::Of({.GoodsUID = goodsUID, .BuySeason = SeasonOf(*offer)}));
    // A limit of -1 is none. With a limit of 3, a count of 2 still passes and becomes 3; the next
    // purchase is refused.
    Require(offer->MaxBuyCount == -1 || bought->BuyCount < offer->MaxBuyCount);
    ++bought->BuyCount;
    bought->tmRegDate = Now();
    Pay(*offer->CostInfo);
    Grant(*offer->ItemInfo);
    Reply(bought, Changes());
}

} // namespace Server
