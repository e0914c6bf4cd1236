#pragma once

#include "engine/core/ref.h"

struct BRPairInt2;
struct BRPartyInfo;
struct BRUnitInfo;
struct BRWorldRaidDailyReward;

namespace BMUserInfo {

void AddWorldRaidDailyReward(const Ref<BRWorldRaidDailyReward>& reward);
void AddWorldRaidDailyReward(const std::vector<Ref<BRWorldRaidDailyReward>>& rewards);
Ref<BRWorldRaidDailyReward> GetWorldRaidDailyReward(std::int32_t groupID);
// Whether all of today's rewards of the group are taken.
bool CheckWorldRaidDailyReward(std::int32_t groupID);

const std::vector<Ref<BRPairInt2>>& GetWorldRaidClearInfo();
std::int32_t GetWorldRaidTotalPower();

bool CheckWorldRaidSingleDungeonOpen(std::int32_t groupID);
bool CheckWorldRaidPartyDungeonOpen(std::int32_t groupID);
// The highest group whose party dungeon is open, or -1.
std::int32_t GetWorldRaidPlayblePartyHighestGroupID();

// False while the selected content is played live with others.
bool IsPlayingSingleGame();

// Copies of the heroes and slots that the player brings to a room: those placed, then the strongest others for empty positions.
struct WorldRaidParty {
    std::vector<Ref<BRUnitInfo>> unitInfo;
    std::vector<Ref<BRPartyInfo>> partyInfo;
};
WorldRaidParty MakeWorldRaidPartyInfo(std::int32_t unitTeam);
WorldRaidParty MakeWorldRaidPartyInfo1P();

} // namespace BMUserInfo
