#pragma once

#include "base/enums/rewards/goods_open_client_type.h"
#include "content/rows/rows.h"
#include "content/rows/shop_form_def.h"
#include "engine/scene/link.h"

class Image;
struct BRPackman;
struct BRResourceInfo;
struct CashBoxInfo;
struct GuildShopLevelInfo;
struct OrdealShopGoodsGroup;
struct PackmanGoodsInfo;
struct PackmanLevelInfo;
struct ScriptShopInfo;

// Shops, their goods and their pictures.
namespace BMResource {

Ref<const ShopFormDef> GetShopFormDefInfo(std::int32_t shopUID);
Rows<ShopFormDef> GetShopFormDefList(ShopFormDef::ShopLotation location);

// Whether the mission of a shop, or of any shop in one place, is cleared and its reward not yet taken.
bool HasClearedShopFormMission(ShopFormDef::ShopType shop);
bool HasClearedShopFormMission(ShopFormDef::ShopLotation location);
// Whether the store shows this shop now: some come and go with their goods.
bool IsShopOpen(const ShopFormDef& shop);
// Whether a shop, or any open one in one place, has that reward or goods that cost nothing.
bool HasShopGift(ShopFormDef::ShopType shop);
bool HasShopGift(ShopFormDef::ShopLotation location);

// The first goods that this kind of occasion opens for the player, or none.
Ref<const ScriptShopInfo> CheckGoodsOpenClient(GoodsOpenClientType type);

// The missions of a rank-up pack, ascending; and the pack of a mission, or 0.
std::vector<std::int32_t> GetRankupMissions(std::int32_t goodsUID);
std::int32_t GetRankupGoodsUIDWithRankupMissionID(std::int32_t missionID);

// The days that a subscription lasts.
std::int32_t MaxMonthlyDealDay();
std::vector<Ref<BRResourceInfo>> GetMonthlyDealImmediateGetRewards(std::int32_t goodsUID);
Ref<BRResourceInfo> GetMonthlyDealDailyReward(std::int32_t goodsUID);

Rows<CashBoxInfo> GetCashBox(std::int32_t boxId);

Ref<const PackmanGoodsInfo> GetPackmanGoodsInfo(std::int32_t goodsUID);
Ref<const PackmanLevelInfo> GetPackmanLevelInfo(const BRPackman& packman);
Ref<const PackmanLevelInfo> GetPackmanNextLevelInfo(const BRPackman& packman);

Ref<const OrdealShopGoodsGroup> GetOrdealTowerShopGoodsInfo(std::int32_t goodsUID);
// The next floor above this one at which new goods open, or -1.
std::int32_t NextOrdealShopStageIndex(std::int32_t stageIndex);

std::int32_t GetGuildShopMaxLevel();
Ref<const GuildShopLevelInfo> GetGuildShopLevelUpInfo(std::int32_t level);

// The player's relation with the world shop: its level, the points that end that level, and those at which it began.
std::int32_t GetRelationLevel();
std::int32_t GetCurrentLevelReliationMaxExp();
std::int32_t GetPrevLevelReliationMaxExp();

void SetGoodsPackageSprite(std::int32_t imageNumber, Link<Image> image);
void SetSkinGoodsSprite(std::int32_t imageNumber, Link<Image> image);
void SetShopBannerImage(std::int32_t imageNumber, Link<Image> image);
void SetShopTabIconSprite(std::int32_t index, Link<Image> image);

} // namespace BMResource
