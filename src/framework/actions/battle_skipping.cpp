/*
 * Each check pairs the current scene with the option of that same mode, so an option set for one
 * mode skips nothing in another, and outside these three scenes all answer false.
 */
#include "framework/actions/battle_skipping.h"

#include "base/enums/scene_type.h"
#include "data/player/player_state.h"
#include "framework/scenes/bm_scene.h"

namespace BMContents {

bool CheckArenaPlaySkip()
{
    return BMScene::CurrentScene() == SceneType::EPvP && BMUserInfo::State().skipBattlePvp;
}

bool CheckTagArenaPlaySkip()
{
    return BMScene::CurrentScene() == SceneType::ETagArenaPlay && BMUserInfo::State().skipBattleTagPvp;
}

bool CheckHeartHeaterPlaySkip()
{
    return BMScene::CurrentScene() == SceneType::EHeartHeaterPlay && BMUserInfo::State().skipBattleHeartHeater;
}

} // namespace BMContents
