/*
 * Turns a press of the button into a move to the place that moveScene names. Start subscribes Move
 * to the press, and Move reads moveScene at that moment, so a value set after Start still counts.
 * A move goes one of three ways: a scene loaded directly by its type, the inventory loaded with a
 * tab in its arguments, or a call on doors. That same doors object is what IsLeading asks,
 * together with the global scene flag.
 */
#include "widgets/buttons/ui_button_move_scene.h"

#include "data/rules/dungeons/progression.h"
#include "engine/ui/controls/button.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"

COMPONENT(UIButtonMoveScene)

namespace {

void MoveToInventory(ETAP_TYPE tab)
{
    BMScene::LoadScene(Ref<SAInventory>::Make(tab));
}

} // namespace

void UIButtonMoveScene::Start()
{
    // The Button is required here: Start uses it without a check.
    Object()->Get<Button>()->OnPress().Subscribe(this, [this] { Move(); });
}

void UIButtonMoveScene::Move()
{
    using enum ESceneType;
    // There is no default case, so a number outside the enum falls through and does nothing, just
    // like NONE.
    switch (moveScene) {
    case NONE: return;
    case TRANING_TOWER: return BMScene::LoadScene(SceneType::ETrainingTowerDungeon);
    case HERO_MANAGE: return BMScene::LoadScene(SceneType::EUnitList);
    case COMMANDER: return BMScene::LoadScene(SceneType::ECommander);
    case BLACK_SMITH: return BMScene::LoadScene(SceneType::EDimensionBlackSmith);

    case INVENTORY_HERO_PIECE: return MoveToInventory(ETAP_TYPE::HERO_PIECE);
    case INVENTORY_WEAPON: return MoveToInventory(ETAP_TYPE::WEAPON);
    case INVENTORY_ARTIPACT: return MoveToInventory(ETAP_TYPE::ARTIPACT);
    case INVENTORY_ETC: return MoveToInventory(ETAP_TYPE::ETC);
    case INVENTORY_RELIC: return MoveToInventory(ETAP_TYPE::RELIC);
    case INVENTORY_ACCESSORY: return MoveToInventory(ETAP_TYPE::ACCESSORY);
    case INVENTORY_EXCLUSIVE_LOOK_ITEM: return MoveToInventory(ETAP_TYPE::EXCLUSIVE_LOOK_ITEM);

    case DIMENSION_GACHA: return doors.ToSummons(EDimensionGachaTabItemType::Hero);
    case DIMENSION_ACCESSORY_GACHA: return doors.ToSummons(EDimensionGachaTabItemType::EquipItem);

    case GUILD_RAID: return doors.ToGuild(GuildTab::Raid, /*stack=*/true);
    case GUILD_MAIN: return doors.ToGuild(GuildTab::Hall, /*stack=*/true);
    case GUILD_SUPPORT: return doors.ToGuild(GuildTab::Support, /*stack=*/true);

    // Story has a step of its own before the load; keep the two in this order.
    case STORY: BMContents::SendDungeonListScene(); return BMScene::LoadScene(SceneType::EDungeonList);
    case HERO_DUNGEON: return BMScene::LoadScene(SceneType::EHeroDungeonChapterSelect);
    case BOSS_DUNGEON: return BMScene::LoadScene(SceneType::EBossDungeonStageSelect);

    case DIMENSION_GAP: return doors.ToDimensionGap();
    case ARENA: return doors.ToArena(ArenaKind::Arena);
    case TAG_ARENA: return doors.ToArena(ArenaKind::TagArena);
    case WORLD_ARENA: return doors.ToArena(ArenaKind::WorldArena);
    case SHOP: return doors.ToStore();
    case ROGUELIKE_QUEST: return doors.ToHeartHeater();
    }
}
