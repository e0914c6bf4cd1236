#include "screens/events/scene_move_button_info.h"

#include "base/enums/rewards/event_action.h"
#include "content/rows/event_rows.h"
#include "framework/text/bctm_pro.h"
#include "widgets/buttons/ui_button_limit_content.h"

COMPONENT(SceneMoveButtonInfo)

namespace {

std::optional<UIButtonMoveScene::ESceneType> DestinationOf(std::int32_t action)
{
    using enum EventAction;
    using enum UIButtonMoveScene::ESceneType;
    switch (static_cast<EventAction>(action)) {
    case ActionType_GetHero:
    case ActionType_DimensionGacha: return DIMENSION_GACHA;
    case ActionType_HeroLevelUp:
    case ActionType_HeroTierUp:
    case ActionType_HeroAwaken: return HERO_MANAGE;
    case ActionType_GetItem:
    case ActionType_GetAccessory:
    case ActionType_AccessoryGacha_1st:
    case ActionType_AccessoryGacha_10st: return DIMENSION_ACCESSORY_GACHA;
    case ActionType_ItemGradeUp: return INVENTORY_WEAPON;
    case ActionType_GetArtifact:
    case ActionType_GetSceneCard: return COMMANDER;
    case ActionType_ArtifactGradeUp: return INVENTORY_ARTIPACT;
    case ActionType_SceneCardLevel: return INVENTORY_RELIC;
    case ActionType_StoryDungeon:
    case ActionType_AlienDungeon:
    case ActionType_HardDungeon: return STORY;
    case ActionType_Arena: return ARENA;
    case ActionType_DimensionGap: return DIMENSION_GAP;
    case ActionType_HeroDungeon: return HERO_DUNGEON;
    case ActionType_TrainingTower: return TRANING_TOWER;
    case ActionType_StartQuestRoguelike: return ROGUELIKE_QUEST;
    case ActionType_BossDungeon: return BOSS_DUNGEON;
    case ActionType_WorldArena:
    case ActionType_WorldArena_Join: return WORLD_ARENA;
    case ActionType_Shop: return SHOP;
    case ActionType_WorldShop: break;
    }
    return std::nullopt;
}

} // namespace

void SceneMoveButtonInfo::initBtn(const EventCollectionDefine& action)
{
    if (textTitle)
        textTitle->SetStringID(action.btnDescID);
    if (textPoint)
        textPoint->SetText(action.getPointValue);
    if (limitInfo)
        limitInfo->contentType = action.contentType;
    SetMoveBtn(action.actionType);
}

void SceneMoveButtonInfo::SetMoveBtn(std::int32_t action)
{
    const auto destination = DestinationOf(action);
    Object()->Show(bool(destination));
    moveSceneNum = destination.value_or(UIButtonMoveScene::ESceneType::NONE);
    moveBtn->moveScene = moveSceneNum;
}
