#pragma once

#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BRResourceInfo;
struct BRScriptCountPrice;
struct BRScriptShopGoodsInfo;
struct BRScriptShopInfo;

// One goods of the shop. Its answers follow the player's purchases, so it need not be rebuilt after one.
struct BRScriptShopInfoEx {
    Ref<BRScriptShopInfo> info;
    std::vector<Ref<BRScriptShopGoodsInfo>> list; // what it gives
    Ref<BRScriptCountPrice> countPrice;
    std::string costValue;  // the store's price text, for goods sold for real money
    std::int32_t index = 0; // its place in the server's list

    // Whether it is sold for real money.
    bool IsStoreProduct() const;
    // Whether the next one costs nothing.
    bool IsFree() const;

    // False outside its two dates, or after its days for new players.
    bool IsInSalePeriod() const;
    // Whether the condition for its sale is met, and whether shop lists show it.
    bool CheckOpenSale() const;
    bool CheckVisibleSale() const;

    // When the sale ends, or its limit begins anew. None where its period has no such time.
    std::optional<DateTime> PeriodEnd() const;

    // Whether the limit allows another purchase: after that many, or after those that the player has made.
    bool CheckBuy(std::int32_t buyCount) const;
    bool CheckBuy() const;
    std::int32_t GetBuyCount() const;

    std::vector<Ref<BRResourceInfo>> GetReward() const;
    // The same with the contents of each cash box in its place.
    std::vector<Ref<BRResourceInfo>> GetDisplayReward() const;

    // The price of the next purchase, and a new record with that of the next buyCount ones (at least one).
    Ref<const BRResourceInfo> GetCost() const;
    Ref<BRResourceInfo> GetCost(std::int32_t buyCount) const;

    // How many purchases in a row the player can pay for and the limit allows.
    std::int32_t GetNumberOfAvailablePurchases() const;
};
