/*
 * Works out what the player has reached, bought and can still claim in a hero pass, chosen by its
 * type. The stored pass record holds the season and the last claimed level of each side, the
 * player's resources hold the points, and the tables hold the levels' thresholds. The record's
 * season selects the table rows, so the pass should be stored before levels or missions are asked
 * for. Mission progress joins the pass's rows to the player's own missions by mission ID.
 */
#include "data/player/offers/hero_pass.h"

#include "base/enums/rewards/resource_type.h"
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/events/br_hero_pass_event.h"
#include "base/records/events/br_mission_info.h"
#include "content/rows/pass_rows.h"
#include "data/player/offers/missions.h"
#include "data/player/offers/shop.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/events/hero_pass_events.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/missions.h"
#include "data/rules/shops/hero_passes.h"
#include "engine/core/numbers.h"

namespace BMUserInfo {

namespace {

Ref<BRHeroPassEvent> PassOrFresh(std::int32_t passType)
{
    const auto pass = GetHeroPass2Info(passType);
    // The fresh record spares callers a null check but is not stored, so changes made to it are
    // lost.
    return pass ? pass : Ref<BRHeroPassEvent>::Make();
}

Ref<BRScriptShopInfoEx> TicketGoods(std::int32_t passType)
{
    const auto goodsUID = BMEvent::GetHeroPass2PremiumTicketGoodsUID(passType);
    return goodsUID != -1 ? GetShopInfo(goodsUID) : nullptr;
}

// The last level up to which the player has claimed all that is open to them.
std::int32_t ClaimedOnBothSides(std::int32_t passType)
{
    const auto pass = PassOrFresh(passType);
    // With a ticket the side that lags behind decides: normal 5 and special 2 give 2. Without one
    // the special side is closed, and the same record gives 5.
    return IsBoughtHeroPass2Ticket(passType) ? std::min(pass->RecvNormalReward, pass->RecvSpecialReward) : pass->RecvNormalReward;
}

template<class Rewards> std::int32_t PointsAmong(const Rewards& rewards, std::int32_t passType)
{
    return Saturate32(SumOf(rewards, [passType](const BRResourceInfo& reward) {
        // Type2 names the pass that the points belong to, so points for another pass add 0.
        return reward.Type1 == ToInt(ResourceType::HeroPassEventPoint) && reward.Type2 == passType ? reward.Value1 : 0;
    }));
}

Rows<PassPointMission> MissionsOfLine(std::int32_t passType, std::int32_t line)
{
    return BMResource::GetHeroPass2PointMissionList(GetHeroPass2Season(passType), passType, line);
}

std::int32_t MissionIDAt(std::int32_t passType, std::int32_t line, std::int32_t index)
{
    return BMResource::GetHeroPass2MissionIDWithPosition(GetHeroPass2Season(passType), passType, line, index);
}

bool IsReceived(std::int32_t missionID)
{
    const auto mission = GetMission(missionID);
    return mission && mission->IsReceived;
}

} // namespace

void AddHeroPassInfo(const Ref<BRHeroPassEvent>& pass)
{
    State().heroPassInfoList.Set(pass->passType, pass);
}

void AddHeroPassInfo(const std::vector<Ref<BRHeroPassEvent>>& passes)
{
    for (const auto& pass : passes)
        AddHeroPassInfo(pass);
}

Ref<BRHeroPassEvent> heroPassInfo()
{
    return PassOrFresh(FirstHeroPass);
}

Ref<BRHeroPassEvent> GetHeroPass2Info(std::int32_t passType)
{
    return State().heroPassInfoList.Get(passType);
}

std::int32_t GetHeroPass2Season(std::int32_t passType)
{
    return PassOrFresh(passType)->Season;
}

std::int32_t GetHeroPass2EventPoint(std::int32_t passType)
{
    return GetResourceIntValue(ResourceType::HeroPassEventPoint, passType);
}

bool IsBoughtHeroPass2Ticket(std::int32_t passType)
{
    const auto ticket = TicketGoods(passType);
    // A ticket counts as bought when its goods exist but can no longer be bought. Missing goods
    // mean not bought, which keeps the special side in progress.
    return ticket && !ticket->CheckBuy();
}

bool CheckBuyHeroPassTicket()
{
    const auto ticket = TicketGoods(FirstHeroPass);
    // This is not the plain opposite of IsBoughtHeroPass2Ticket: without goods both are false.
    return ticket && ticket->CheckBuy();
}

std::optional<HeroPassPointPurchase> TryGetHeroPass2PointBuyCostInfoWithNextClearPoint(std::int32_t passType)
{
    const auto goods = GetShopInfo(BMResource::GetHeroPass2PointGoodsUID(passType));
    if (!goods)
        return std::nullopt;
    const auto points = GetHeroPass2EventPoint(passType);
    const auto next = BMResource::GetHeroPass2NextClearPoint(GetHeroPass2Season(passType), passType, points);
    const auto pointsOfGoods = PointsAmong(goods->GetReward(), passType);
    // Goods that give no points of this pass could never close the gap, and 0 would be a divisor
    // below.
    if (next == -1 || pointsOfGoods <= 0)
        return std::nullopt;
    // The subtraction is done in 64 bits, and a threshold already passed counts as nothing
    // lacking.
    const auto lacking = std::max<std::int64_t>(std::int64_t{next} - points, 0);
    // The division rounds up. Lacking 250 points with goods of 100, (250 + 99) / 100 gives 3
    // purchases, and lacking 0 gives 0.
    return HeroPassPointPurchase{goods, Saturate32((lacking + pointsOfGoods - 1) / pointsOfGoods)};
}

HeroPass2RewardRecevingState GetHeroPass2RewardRecevingState(std::int32_t passType, std::int32_t index, HeroPass2RewardType type)
{
    using enum HeroPass2RewardRecevingState;
    const auto pass = PassOrFresh(passType);
    const bool special = type == HeroPass2RewardType::Speicial;
    const bool reached = GetHeroPass2EventPoint(passType) >= BMResource::GetHeroPass2ClearPoint(pass->Season, passType, index);
    // This test comes before the claimed levels, so a level whose threshold lies above the current
    // points is in progress whatever the record says.
    if (!reached || (special && !IsBoughtHeroPass2Ticket(passType)))
        return InProgress;
    if (!special && type != HeroPass2RewardType::Normal)
        return None;
    const auto claimed = special ? pass->RecvSpecialReward : pass->RecvNormalReward;
    if (index <= claimed)
        return Received;
    // With level 3 claimed last, level 3 is Received, level 4 is CanReceiveNow and a reached level
    // 5 is CanReceive, since the levels before it are still open.
    return index == claimed + 1 ? CanReceiveNow : CanReceive;
}

std::int32_t GetHeroPass2NowReceivableMinRewardIndex(std::int32_t passType)
{
    return std::max(0, ClaimedOnBothSides(passType));
}

bool HasHeroPass2WillReceiveReward(std::int32_t passType)
{
    const auto points = GetHeroPass2EventPoint(passType);
    const auto claimed = ClaimedOnBothSides(passType);
    const auto levels = BMResource::GetHeroPass2MissionInfoList(GetHeroPass2Season(passType), passType);
    // After the ticket is bought, a reward left on either side is enough, because claimed is the
    // lower of the two. With 500 points and level 2 claimed, a level 3 that needs 400 makes this
    // true.
    return AnyOf(levels, [=](const HeroPassMissionList& level) { return level.ClearVal <= points && level.index > claimed; });
}

std::optional<HeroPassProgress> TryGetHeroPass2GetPointProgress(std::int32_t passType, std::int32_t line)
{
    const auto rows = MissionsOfLine(passType, line);
    if (rows.empty())
        return std::nullopt;
    std::int64_t received = 0;
    std::int64_t all = 0;
    for (const auto& row : rows) {
        // The points come from the mission's table row, so missions that the player has not been
        // given still count towards the whole.
        const auto points = PointsAmong(BMMission::GetMissionInfo(row->missionID)->clearReward, passType);
        all += points;
        // Only a collected reward counts, not a mission that is merely fulfilled. Missions of 10,
        // 20 and 30 points with the first two collected give 30 of 60.
        if (IsReceived(row->missionID))
            received += points;
    }
    return HeroPassProgress{Saturate32(std::min(received, all)), Saturate32(all)};
}

std::optional<HeroPassProgress> TryGetHeroPass2MissionProgress(std::int32_t passType, std::int32_t line, std::int32_t index)
{
    const auto missionID = MissionIDAt(passType, line, index);
    if (missionID == -1)
        return std::nullopt;
    const auto mission = GetMission(missionID);
    // The table row turns the player's collected value into current and required amounts. The
    // current one is capped below, so 12 of 10 is given as 10 of 10.
    const auto progress = BMMission::GetMissionInfo(missionID)->CheckMissionProgress(mission ? mission->StartCollectionValue : 0);
    // A mission that the player has not been given yet has not begun.
    return HeroPassProgress{mission ? std::min<std::int64_t>(progress.cur, progress.clear) : 0, progress.clear};
}

bool IsCompletedHeroPass2Mission(std::int32_t passType, std::int32_t line, std::int32_t index)
{
    return IsReceived(MissionIDAt(passType, line, index));
}

bool IsCompletedHeroPass2Mission(std::int32_t passType, std::int32_t line)
{
    // A mission that the player has not been given does not count as left, so a line is complete
    // when each given mission is collected, and also when it has no rows.
    const auto isLeft = [](const PassPointMission& row) { return GetMission(row.missionID) && !IsReceived(row.missionID); };
    return !AnyOf(MissionsOfLine(passType, line), isLeft);
}

} // namespace BMUserInfo
