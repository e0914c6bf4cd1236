/*
 * Supplies made-up alien bosses with which popups and scenes can be shown without a server. Boss
 * builds one and adds it to the player's state, and the other functions wrap it in a popup's
 * argument or make it the selected one. The two tables at the end tie these functions to popups
 * and scenes. The bosses stay in the state, so one example can add to what another has left.
 */
#include "base/record_lists.h"
#include "base/records/all.h"
#include "data/player/battles/alien_dungeons.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/player/server_time.h"
#include "data/rules/modes/special_modes.h"
#include "framework/popup_args/dungeons.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::int32_t Nightmare = 35001, CinderWraith = 35003, DeepOne = 35101;
// Must differ from the player's own account number, since Boss takes an equal one for the player
// and gives the boss his name.
constexpr std::int32_t Stranger = 7;
constexpr std::int64_t MaxHP = 1'250'000;

std::int32_t Player()
{
    return BMUserInfo::State().AccountID;
}

// Only the client knows of it.
Ref<BRAlienDungeonInfo> Boss(std::int32_t dungeonID, std::int32_t finderID, std::int64_t hp, bool isOver = false)
{
    // The UID is one more than the number of bosses in the state, so it has to be worked out
    // before this one is added. The end lies an hour and a half ahead even for a boss that is
    // over; ClearFlag alone sets that one apart.
    const auto boss =
        Ref<BRAlienDungeonInfo>::Of({.UID = std::ssize(BMUserInfo::State().AlienDungeonInfo) + 1,
                                     .AccountID = finderID,
                                     .NickName = finderID == Player() ? BMUserInfo::State().NickName : "Thistledown",
                                     .DungeonID = dungeonID,
                                     .ClearFlag = isOver,
                                     .tmEnd = BMUserInfo::GetTime().AddHours(1.5),
                                     .vecMonInfo = {Ref<BRAlienMonInfo>::Of({1, hp, MaxHP})}});
    BMUserInfo::AddAlienDungeonInfo(boss);
    // The play record repeats the boss's UID and dungeon, so that the two can be matched.
    if (isOver)
        BMUserInfo::AddAlienPlayDungeonInfo(Ref<BRAlienDungeonPlayInfo>::Of({finderID, boss->UID, dungeonID, 1, 0, 2}));
    return boss;
}

Ref<PopupBoxArg> Bosses()
{
    // Between them the four cover a boss that is over with no health left, the player's own at
    // full health, a stranger's at a third (416,666), and one that is over with 250,000 left. The
    // popup gets no argument, as the list is in the player's state.
    Boss(Nightmare, Stranger, 0, /*isOver=*/true);
    Boss(CinderWraith, Player(), MaxHP);
    Boss(DeepOne, Stranger, MaxHP / 3);
    Boss(Nightmare, Stranger, MaxHP / 5, /*isOver=*/true);
    return PopupBoxArg::empty;
}

Ref<PopupBoxArg> NoBosses()
{
    // Without this, bosses from examples shown before would still be listed.
    BMUserInfo::ClearAlienDungeonInfo();
    return PopupBoxArg::empty;
}

template<std::int32_t DungeonID, std::int64_t HP> Ref<PopupBoxArg> Stage()
{
    const auto stage = Ref<PBAlienBossStageInfo>::Make();
    // The health picks the case: full means that the player has just found the boss, and 0 that it
    // is over.
    stage->dungeonInfo = Boss(DungeonID, HP == MaxHP ? Player() : Stranger, HP, HP == 0);
    // Nobody has done damage to a boss at full health, so its ranking stays empty.
    if (HP == MaxHP)
        return stage;
    // The player comes last, at rank 5. His name is passed as a C string because the braced list
    // needs elements of one type.
    for (const std::string name : {"Thistledown", "Fenn", "Old Marrow", "Kestrel", BMUserInfo::State().NickName.c_str()}) {
        const std::int32_t rank = CountOf(stage->vecRank) + 1;
        // The shares are 5, 4, 3, 2 and 1 fifteenths, so together they make up the health that is
        // lost, but for rounding. With HP 0 the first has 416,666 and the last 83,333.
        stage->vecRank.push_back(Ref<BRAlienDungeonPlayRank>::Of({.AccountID = rank == 5 ? Player() : rank,
                                                                  .Rank = rank,
                                                                  .Nickname = name,
                                                                  .Exp = 30'000 / rank,
                                                                  .Damage = (MaxHP - HP) * (6 - rank) / 15,
                                                                  .RepresentProfile = rank}));
    }
    return stage;
}

Ref<PopupBoxArg> Appearance()
{
    const auto found = Ref<PBAlienBossAppear>::Make();
    found->dungeonInfo = Boss(Nightmare, Player(), MaxHP);
    return found;
}

// The kind is not derived from the dungeon, so the two arguments have to be changed together.
template<std::int32_t DungeonID, AlienType Kind> Ref<PopupBoxArg> RankRewards()
{
    const auto rewards = Ref<PBAlienRankReward>::Make();
    rewards->rewardInfo = BMContents::GetAlienBossRewardInfo(DungeonID);
    rewards->alienType = Kind;
    return rewards;
}

template<std::int32_t DungeonID> void SelectBoss()
{
    // A scene's function returns nothing, so the boss, here at half health, is handed over through
    // the player's state.
    BMUserInfo::State().selectAlienInfo = Boss(DungeonID, Stranger, MaxHP / 2);
    BMUserInfo::SetContents(ContentsType::AlienNomalDungeon, DungeonID);
}

// Template arguments fix the dungeon, health and kind, so each entry is a function without
// parameters. The third column tells further examples of the same popup apart.
const Popups popups{
    {"PopupboxAlienBossList"_popup, Bosses},
    {"PopupboxAlienBossList"_popup, NoBosses, "empty"},
    {"PopupboxAlienBossStageInfo"_popup, Stage<CinderWraith, MaxHP / 3>},
    {"PopupboxAlienBossStageInfo"_popup, Stage<Nightmare, MaxHP>, "own"},
    {"PopupboxAlienBossStageInfo"_popup, Stage<DeepOne, 0>, "fallen"},
    {"PopupBoxAlienBossAppear"_popup, Appearance},
    {"PopupboxAlienRankReward"_popup, RankRewards<Nightmare, AlienType::NORMAL_BOSS>},
    {"PopupboxAlienRankReward"_popup, RankRewards<DeepOne, AlienType::WORLD_BOSS>, "world"},
};

const Scenes scenes{
    {SceneType::EAlienDungeonTeamSetting, SelectBoss<CinderWraith>},
    {SceneType::EAlienPlayScene, SelectBoss<DeepOne>},
};

} // namespace
} // namespace Examples
