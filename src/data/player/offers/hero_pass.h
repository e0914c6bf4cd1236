#pragma once

#include "base/enums/rewards/hero_pass2_reward_receving_state.h"
#include "base/enums/rewards/hero_pass2_reward_type.h"
#include "content/rows/pass_rows.h"
#include "engine/core/ref.h"

struct BRHeroPassEvent;
struct BRScriptShopInfoEx;

// A reward track for each pass type. A pass of which the player has no record reads as a fresh one.
namespace BMUserInfo {

void AddHeroPassInfo(const Ref<BRHeroPassEvent>& pass);
void AddHeroPassInfo(const std::vector<Ref<BRHeroPassEvent>>& passes);

// The first pass, or a new record that is not stored.
Ref<BRHeroPassEvent> heroPassInfo();
Ref<BRHeroPassEvent> GetHeroPass2Info(std::int32_t passType);
std::int32_t GetHeroPass2Season(std::int32_t passType);
std::int32_t GetHeroPass2EventPoint(std::int32_t passType);

// A ticket that the shop does not list is neither bought nor for sale.
bool IsBoughtHeroPass2Ticket(std::int32_t passType);
// Whether the premium ticket of the first pass can still be bought.
bool CheckBuyHeroPassTicket();

// The point goods, and how many of them reach the next level. None at the last level or without such goods.
struct HeroPassPointPurchase {
    Ref<BRScriptShopInfoEx> info;
    std::int32_t buyCount = 0;
};
std::optional<HeroPassPointPurchase> TryGetHeroPass2PointBuyCostInfoWithNextClearPoint(std::int32_t passType);

HeroPass2RewardRecevingState GetHeroPass2RewardRecevingState(std::int32_t passType, std::int32_t index, HeroPass2RewardType type);
// The last level up to which everything is claimed, at least 0.
std::int32_t GetHeroPass2NowReceivableMinRewardIndex(std::int32_t passType);
bool HasHeroPass2WillReceiveReward(std::int32_t passType);

// Points received of a line of missions, and the progress of one mission. None where the track has no such place.
struct HeroPassProgress {
    std::int64_t current = 0;
    std::int32_t max = 0;
};
std::optional<HeroPassProgress> TryGetHeroPass2GetPointProgress(std::int32_t passType, std::int32_t line);
std::optional<HeroPassProgress> TryGetHeroPass2MissionProgress(std::int32_t passType, std::int32_t line, std::int32_t index);

// Whether one mission is received, or all of a line that the player holds.
bool IsCompletedHeroPass2Mission(std::int32_t passType, std::int32_t line, std::int32_t index);
bool IsCompletedHeroPass2Mission(std::int32_t passType, std::int32_t line);

} // namespace BMUserInfo
