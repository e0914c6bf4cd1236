// The boxes on the story map, and the alien bosses that are found in them.
#include "content/rows/dungeon_rows.h"
#include "content/tables/table_store.h"
#include "data/player/modes/user_alien_info.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/heroes/abilities.h"
#include "sample/server/core/handler.h"

namespace Server {

namespace {

constexpr std::int32_t MostBoxes = 3;
constexpr std::int32_t VeteranBoxes = 2;
constexpr std::int64_t HoursPerBox = 3;
constexpr double HoursToFight = 2;
// Several players and tries are to wear a boss down.
constexpr double HPFactor = 10;

// Kept by its finder's account: he has one at a time.
struct AlienBoss {
    Ref<BRAlienDungeonInfo> info;
    std::vector<Ref<BRAlienDungeonPlayRank>> ranking;
    FIELDS(info, ranking)
};

// A player's part in the bosses that he has fought.
struct AlienPlays {
    std::vector<Ref<BRAlienDungeonPlayInfo>> plays;
    FIELDS(plays)
};

// None when the finder has another by now.
Ref<AlienBoss> FindBoss(std::int32_t finderID, std::int64_t uid)
{
    const auto boss = Find<AlienBoss>(finderID);
    return boss && boss->info->UID == uid ? boss : nullptr;
}

// None when it has fallen or fled.
Ref<BRAlienDungeonInfo> OwnBossAtLarge()
{
    const auto boss = Find<AlienBoss>(AccountID());
    return boss && boss->info->ClearFlag == 0 && Now() <= boss->info->tmEnd ? boss->info : nullptr;
}

Ref<BRAlienMonInfo> FreshMonster(const BRDungeonMonsterData& row)
{
    const auto monster =
        BRUnitInfoAndItem::CreateUnitInfo(-1, row.unit_id, row.unit_level, row.unit_tier, row.unit_grade, row.unit_rareness);
    const RoleStatMap noRoleStats;
    const std::int64_t hp = Truncate64(HeroAbilities(*monster, noRoleStats).Total(EUnitAbilityType::HP) * HPFactor);
    return Ref<BRAlienMonInfo>::Of({row.position, hp, hp});
}

// Any of the plain alien dungeons.
Ref<BRAlienDungeonInfo> RaiseBoss()
{
    const auto isAlien = [](const DungeonData& dungeon) {
        return dungeon.alienMonsterID > 0 && dungeon.alienType == AlienType::NORMAL_BOSS;
    };
    const Ref<DungeonData> dungeon = Draw(Filtered(BMContents::Tables().dungeonInfo.Values(), isAlien));
    const auto info = Ref<BRAlienDungeonInfo>::Of({.UID = NewUid(),
                                                   .AccountID = AccountID(),
                                                   .NickName = OwnCard()->NickName,
                                                   .DungeonID = dungeon->DungeonID(),
                                                   .ClearFlag = 0,
                                                   .tmStart = Now(),
                                                   .tmEnd = Now().AddHours(HoursToFight)});
    for (const auto& row : dungeon->MonsterList())
        info->vecMonInfo.push_back(FreshMonster(*row));
    *Own<AlienBoss>() = {info, {}};
    return info;
}

Ref<const FloorNameInfo> ReachedFloor(std::int32_t floor, std::int32_t season)
{
    const std::int32_t newest = BMContents::GetCurrentClearNextDungeonWithSeason(ContentsType::Dungeon, season);
    Require(newest != 0 && floor <= BMContents::GetDungeonFlow(newest));
    const auto floors = BMResource::AllWith(BMContents::Tables().floorNameInfoList, &FloorNameInfo::storySeason, season);
    return Require(FindBy(floors, &FloorNameInfo::floor, floor));
}

} // namespace

HANDLER(CheckDetectMonster, std::int32_t floor, std::int32_t season)
{
    const auto place = ReachedFloor(floor, season);
    auto& search = *State().alienInfo;
    Require(search.DetectMonState > 0);
    --search.DetectMonState;
    search.tmLastTrial = Now();

    const bool isFound = !OwnBossAtLarge() && Between(0, 99) < place->AlienDetectRatio;
    const auto boss = isFound ? RaiseBoss() : nullptr;
    if (!isFound)
        Grant(place->ResourceType1, place->ResourceType2, place->ResourceVal1);
    Reply(Changes(), boss, nullptr, isFound);
}

HANDLER(AlienDungeonTotalInfo)
{
    std::vector<Ref<BRAlienDungeonInfo>> bosses;
    if (const auto own = OwnBossAtLarge())
        bosses.push_back(own);
    const auto plays = Own<AlienPlays>()->plays;
    for (const auto& play : plays)
        if (const auto boss = FindBoss(play->DetectAccountID, play->UID); boss && !std::ranges::count(bosses, boss->info))
            bosses.push_back(boss->info);
    Reply(bosses, plays);
}

HANDLER(AlienDungeonOneInfo, std::int32_t finderID, std::int64_t uid, std::int32_t startScene)
{
    const auto boss = Require(FindBoss(finderID, uid));
    Reply(boss->info, boss->ranking, startScene);
}

WHEN(Created)
{
    State().alienInfo->tmLastDetect = Now();
}

WHEN(MadeVeteran)
{
    State().alienInfo->DetectMonState = VeteranBoxes;
}

WHEN(TimePasses)
{
    auto& search = *State().alienInfo;
    const std::int64_t boxes = (Now() - search.tmLastDetect).TotalHours() / HoursPerBox;
    if (boxes <= 0)
        return;
    search.DetectMonState = std::int32_t(std::min<std::int64_t>(search.DetectMonState + boxes, MostBoxes));
    search.tmLastDetect = search.tmLastDetect.AddHours(double(boxes * HoursPerBox));
}

} // namespace Server
