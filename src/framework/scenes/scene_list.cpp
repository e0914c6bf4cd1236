/*
 * Tells for a scene type which asset to load and from which pack. Scenes in downloaded packs are
 * rows of a table; those that ship with the program are named in a switch and have no row, so
 * their pack comes back empty. BeginChange puts pack and name into the destination of a change,
 * where an empty pack means a load from the built-in one, without fade-in or fetching. A type with
 * neither a case nor a row yields an empty name, which MayLoad refuses.
 */
#include "account/auth.h"
#include "framework/scenes/bm_scene.h"

namespace BMScene {

namespace {

using enum SceneType;

// The texts are views into string literals, which last as long as the program, so a row can be
// returned by value without copying them.
struct PackedScene {
    SceneType type;
    // Rows are filled by position and both texts have the same type, so a swapped pack and name
    // would still compile.
    std::string_view pack;
    // Tells the scenes of one pack apart: in scenes/menuscene, MenuScenePrefab belongs to EMenu
    // and MenuSceneShopPrefabNew to EStore.
    std::string_view name;
};

// The scenes of a mode also go into the lists that the README names under "A battle mode".
constexpr PackedScene PackedScenes[] = {
    {EAlienPlayScene, "scenes/alien", "alienplayscene"},
    {EAlienDungeonTeamSetting, "scenes/alien", "alienDungeonTeamSelectPrefab"},
    {EBossDungeonPlay, "scenes/bossdungeon", "BossDungeonPlayPrefab"},
    {EBossDungeonTeamSetting, "scenes/bossdungeon", "BossDungeonTeamSelectPrefab"},
    {EBossDungeonStageSelect, "scenes/bossdungeon", "BossDungeonStageSelectPrefab"},
    {ECommander, "scenes/commander", "CommanderPrefab"},
    {EDimensionGacha, "scenes/dimensiongacha", "DimensionGachaPrefabNew"},
    {EDimensionGachaStore, "scenes/dimensiongacha", "DimensionGachaShopPrefab"},
    {EDimensionGachaPremiumHeroSummon, "scenes/dimensiongacha", "DimensionGachaPremiumHeroSummonPrefab"},
    {EDimensionBlackSmith, "scenes/dimensiongacha", "DimensionBlackSmithPrefab"},
    {EDimentionGapStageSelect, "scenes/dimensiongap", "DungeonDimensionGapStageSelectPrefab"},
    {EDimentionGapTeamSelect, "scenes/dimensiongap", "DungeonDimensionGapTeamSelectPrefab"},
    {EDimentionGapPlay, "scenes/dimensiongap", "DungeonDimensionGapPlayPrefab"},
    {EDungeonList, "scenes/dungeon", "DungeonListScenePrefab"},
    {EDungeonTeamSetting, "scenes/dungeon", "DungeonTeamSelectPrefab"},
    {EDungeonPlay, "scenes/dungeon", "DungeonPlayPrefab"},
    {EDungeonScenarioReview, "scenes/dungeon", "DungeonScenarioReviewPrefab"},
    {EHardDungeonTeamSetting, "scenes/dungeon", "HardDungeonTeamSelectPrefab"},
    {EHardDungeonPlay, "scenes/dungeon", "HardDungeonPlayPrefab"},
    {EEventDungeonTeamSetting, "scenes/eventdungeon", "EventDungeonTeamSelectPrefab"},
    {EEventDungeonPlayScene, "scenes/eventdungeon", "EventDungeonPlayPrefab"},
    {EGuildList, "scenes/guild", "GuildListScenePrefab"},
    {EGuildMain, "scenes/guild", "GuildMainPrefabNew"},
    {EGuildDungeonTeamSetting, "scenes/guild", "GuildDungeonTeamSelectPrefab"},
    {EGuildDungeonPlay, "scenes/guild", "GuildDungeonPlayPrefab"},
    {EGuildWarsDefenseTeamSetting, "scenes/guild", "GuildWarsDefenseTeamSelectPrefab"},
    {EGuildWarsAttackTeamSetting, "scenes/guild", "GuildWarsAttackTeamSelectPrefab"},
    {EGuildWarsPvpPlay, "scenes/guild", "GuildWarsPvpPlayPrefab"},
    {EGuildWarsPvePlay, "scenes/guild", "GuildWarsPvePlayPrefab"},
    {EGuildWarsEntrance, "scenes/guild", "GuildWarsEntrancePrefab"},
    {EHeartHeaterMain, "scenes/heartheater", "HeartHeaterMainPrefab"},
    {EHeartHeaterTeamSetting, "scenes/heartheater", "HeartHeaterTeamSelectPrefab"},
    {EHeartHeaterPlay, "scenes/heartheater", "HeartHeaterDungeonPlayPrefab"},
    {EHeartHeaterSelect, "scenes/heartheater", "HeartHeaterSelectPrefab"},
    {EHeroDungeon, "scenes/herodungeon", "HeroDungeonPrefab"},
    {EHeroDungeonTeamSetting, "scenes/herodungeon", "HeroDungeonTeamSelectPrefab"},
    {EHeroDungeonPlay, "scenes/herodungeon", "HeroDungeonPlayPrefab"},
    {EHeroDungeonShop, "scenes/herodungeon", "HeroDungeonShopPrefab"},
    {EHeroDungeonChapterSelect, "scenes/herodungeon", "HeroDungeonSelectChapterPrefab"},
    {EInventory, "scenes/inventory", "InventoryPrefab"},
    {EMenu, "scenes/menuscene", "MenuScenePrefab"},
    {EStore, "scenes/menuscene", "MenuSceneShopPrefabNew"},
    {FriendAttackTeamSelectScene, "scenes/menuscene", "FriendAttackTeamSelect"},
    {FriendPvPScene, "scenes/menuscene", "FriendPvPPlayScene"},
    {ESkinShop, "scenes/menuscene", "SkinShopScenePrefab"},
    {EOrdealDungeonStageSelect, "scenes/ordeal", "DungeonOrdealStageSelectPrefab"},
    {EOrdealDungeonTeamSetting, "scenes/ordeal", "DungeonOrdealTeamSelectPrefab"},
    {EOrdealDungeonPlay, "scenes/ordeal", "DungeonOrdealPlayPrefab"},
    {EORdealTowerShop, "scenes/ordeal", "DungeonOrdealShopPrefab"},
    {EPvP, "scenes/pvp", "PvpPlay"},
    {EPvPEntrance, "scenes/pvp", "pvpentrance"},
    {EPvPDefenseTemSetting, "scenes/pvp", "pvpDefenseTeamSelect"},
    {EPvPAttackTemSetting, "scenes/pvp", "pvpAttackTeamSelect"},
    {EPvPReady, "scenes/pvp", "pvpready"},
    {EPVPReplayScene, "scenes/pvp", "pvpReplayScene"},
    {ETagArenaPlay, "scenes/pvp", "TagPvpPlay"},
    {ETagArenaEntrance, "scenes/pvp", "TagArenaEntranceScenePrefab"},
    {ETagArenaDefenseTeamSetting, "scenes/pvp", "TagArenaDefenseTeamSelectScenePrefab"},
    {ETagArenaAttackTeamSetting, "scenes/pvp", "TagArenaAttackTeamSelectScenePrefab"},
    {ETagArenaReady, "scenes/pvp", "TagArenaReadyScenePrefab"},
    {ETagArenaReplay, "scenes/pvp", "TagArenaReplay"},
    {EWorldArenaEntrance, "scenes/pvp", "WorldArenaEntrance"},
    {EWorldArenaTeamSetting, "scenes/pvp", "WorldArenaTeamSelect"},
    {EWorldArenaMatchTeamSetting, "scenes/pvp", "WorldArenaMatchTeamSelect"},
    {EWorldArenaPlay, "scenes/pvp", "WorldArenaPlay"},
    {EWorldArenaReplayScene, "scenes/pvp", ""},
    {EWorldAIArenaPlay, "scenes/pvp", "WorldAIArenaPlay"},
    {EContentsRanking, "scenes/ranking", "ContentsRankingScenePrefab"},
    {RhythmDungeonPlay, "scenes/rhythmdungeon", "RhythmDungeonPlayPrefab"},
    {RhythmDungeonTeamSelect, "scenes/rhythmdungeon", "RhythmDungeonTeamSelectPrefab"},
    {RhythmDungeonStageSelect, "scenes/rhythmdungeon", "RhythmDungeonStageSelectPrefab"},
    {ETrainingTowerPlay, "scenes/trainingtowerdungeon", "TrainingTowerPlayPrefab"},
    {ETrainingTowerDungeon, "scenes/trainingtowerdungeon", "TrainingTowerDungeonPrefab"},
    {ETrainingTowerDungeonTeamSetting, "scenes/trainingtowerdungeon", "TrainingTowerDungeonTeamSelectPrefab"},
    {ETutorial, "scenes/tutorial", "TutorialPrefab"},
    {ETutorialPlay, "scenes/tutorial", "TutorialDungeonPlayPrefab"},
    {EUnitList, "scenes/unit", "UnitListScenePrefab"},
    {EUnitDetail, "scenes/unit", "UnitDetailPrefab"},
    {EUnitSkillDetail, "scenes/unit", "UnitSkillDetailPrefab"},
    {UnitDetailSkillTree, "scenes/unit", "UnitDetailSkillTreePrefab"},
    {EUnitDetailSkin, "scenes/unit", "UnitDetailSkinPrefab"},
    {EWorldScene, "scenes/world", "WorldScenePrefabNew"},
    {EWorldPackmanScenePrefab, "scenes/world", "WorldPackmanScenePrefab"},
    {EWorldCollectionBook, "scenes/world", "WorldCollectionBookPrefab"},
    {EWorldShop, "scenes/world", "WorldSceneShopPrefab"},
    {EWorldRaidMain, "scenes/worldraid", "WorldRaidMainScenePrefab"},
    {EWorldRaidSingleTeamSetting, "scenes/worldraid", "WorldRaidSingleTeamSelectScenePrefab"},
    {EWorldRaidPartyMatchSetting, "scenes/worldraid", "WorldRaidMatchScenePrefab"},
    {EWorldRaidPartyTeamSetting, "scenes/worldraid", "WorldRaidPartyTeamSelectScenePrefab"},
    {EWorldRaidSinglePlay, "scenes/worldraid", "WorldRaidSinglePlayPrefab"},
    {EWorldRaidMultyPlay, "scenes/worldraid", "WorldRaidPlayPrefab"},
};

// Scans from the top, so of two rows with the same type the first would win. Callers needn't check
// for a missing row: they get empty texts.
PackedScene Find(SceneType type)
{
    const auto found = std::ranges::find(PackedScenes, type, &PackedScene::type);
    // Naming only the type leaves both views empty. For EAuth, which has no row,
    // GetSceneAssetBundleName therefore returns an empty pack.
    return found == std::end(PackedScenes) ? PackedScene{type} : *found;
}

} // namespace

// Goes by the order of the enum and not by the table: whatever lies from EResourceUpdate to
// EAwakenTree, both included, counts as shipped. The built-in types must therefore stay adjacent
// in SceneType; a packed type added between them would be kept off the back stack and would not
// reach BMTutorial::NextTutorial. True doesn't promise a row in the table: whether a scene can be
// loaded shows in GetSceneName.
bool IsPackedScene(SceneType sceneType)
{
    return sceneType < EResourceUpdate || sceneType > EAwakenTree;
}

// Built-in scenes are answered by the cases, the rest by the table: EStore reaches the default and
// gives MenuSceneShopPrefabNew. For a packed scene the name also selects what FetchPacks preloads.
std::string GetSceneName(SceneType sceneType)
{
    switch (sceneType) {
    // The update and sign-in scenes have one asset for the global build and one for the other. The
    // type is the same in both, so callers needn't tell them apart.
    case EResourceUpdate: return BMAuth::CheckGlobalBuild() ? "ResourceUpdateScene" : "ResourceUpdateSceneKR";
    case EAuth: return BMAuth::CheckGlobalBuild() ? "AuthScene" : "AuthSceneKR";
    case ECheat: return "CheatScene";
    case EAwakenTree: return "AwakenTree";
    default: return std::string(Find(sceneType).name);
    }
}

// Needs no cases for built-in scenes, since Find gives them an empty pack. EUnitList gives
// scenes/unit, which FetchPacks loads, checking its dependencies, before the scene itself.
std::string GetSceneAssetBundleName(SceneType scene)
{
    return std::string(Find(scene).pack);
}

} // namespace BMScene
