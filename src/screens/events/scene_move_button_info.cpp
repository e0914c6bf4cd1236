/*
 * Turns the number of an event action into the scene that a button opens. SetMoveBtn goes from the
 * action to a destination and from there to the content that must be open for it, and hides the
 * button if no destination results. initBtn adds the texts of an action's row and then puts the
 * row's own content number in place of the derived one.
 */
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
    // A number outside the listed cases matches none and ends at nullopt, just as
    // ActionType_WorldShop does. The caller then falls back on its own default.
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

// What has to be open first, by its number in the opening table; -1 for what always is.
std::int32_t ContentOf(UIButtonMoveScene::ESceneType destination)
{
    using enum UIButtonMoveScene::ESceneType;
    switch (destination) {
    case HERO_DUNGEON: return 1;
    case TRANING_TOWER: return 2;
    case DIMENSION_GAP: return 3;
    case ARENA: return 4;
    case BOSS_DUNGEON: return 8;
    case WORLD_ARENA: return 19;
    case ROGUELIKE_QUEST: return 22;
    default: return -1;
    }
}

} // namespace

void SceneMoveButtonInfo::initBtn(const EventCollectionDefine& action)
{
    if (textTitle)
        textTitle->SetStringID(action.btnDescID);
    if (textPoint)
        textPoint->SetText(action.getPointValue);
    // Has to come before the limit is set below: SetMoveBtn writes a content number too and would
    // overwrite the row's contentType.
    SetMoveBtn(action.actionType);
    if (limitInfo)
        limitInfo->contentType = action.contentType;
}

void SceneMoveButtonInfo::SetMoveBtn(std::int32_t action)
{
    // ActionType_Arena gives ARENA and content 4; ActionType_HeroLevelUp gives HERO_MANAGE and -1.
    // An action without a destination takes moveSceneNum, and the button is hidden if that is
    // NONE.
    const auto destination = DestinationOf(action).value_or(moveSceneNum);
    Object()->Show(destination != UIButtonMoveScene::ESceneType::NONE);
    moveBtn->moveScene = destination;
    if (limitInfo)
        limitInfo->contentType = ContentOf(destination);
}
