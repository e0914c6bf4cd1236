/*
 * Plays the opening of a reward box as one sequence of animations, effects and a sound. The first
 * artifact among the rewards decides the grade, which selects the variant of each animation and of
 * most effects. Each step awaits the one before, and the order in which objects are placed also
 * sets what covers what.
 */
#include "battle/modes/boss_reward_box.h"

#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "content/assets/asset.h"
#include "content/rows/possessions/item_info.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/items/items.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "framework/sound/bm_sound.h"

namespace {

// The box's grade for an item's.
std::int32_t BoxGrade(std::int32_t itemGrade)
{
    // Grade 5 gives 2, grade 4 gives 1 and any other gives 0, so names built from it end in 0 to
    // 2.
    return itemGrade == 5 ? 2 : itemGrade == 4 ? 1 : 0;
}

NextValue<Link<SceneObject>> Place(const std::string& name, Link<SceneObject> parent)
{
    return Next(BMAsset::InstantiateAsObservable("ani/bossdrop_box", name).NotNone().Select([parent](Link<SceneObject> made) {
        made->SetParent(parent);
        made->Show(true);
        return made;
    }));
}

} // namespace

Sequence PlayBossRewardBox(std::vector<Ref<BRResourceInfo>> rewards, Link<SceneObject> parent)
{
    const auto artifact = FindBy(rewards, &BRResourceInfo::Type1, ToInt(ResourceType::Artifact));
    const auto item = artifact ? BMUnit::GetItemInfo(artifact->Type2) : nullptr;
    const auto box = item ? co_await Place("bossdungeonRewardBox", parent) : nullptr;
    // Reached with no box if there is no artifact or its item is unknown.
    if (!box)
        co_return;
    BMUnit::SetCurrentGameSpeed(1);
    const std::string grade = std::to_string(BoxGrade(item->itemGrade));
    const auto figure = box->Get<SkeletonGraphic>();

    // The length is kept and awaited later, so that the smoke can be placed while the box is
    // falling.
    const float falling = figure->Play("Entry_" + grade);
    co_await Place("ef_ui_boss_falling_smoke", parent);
    box->MoveToLast();
    co_await Seconds(falling);
    co_await Seconds(figure->Play("Wait_" + grade));

    co_await Place("ef_ui_boss_openning_" + grade, parent);
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_accessory_gacha_open");
    co_await Seconds(figure->Play("Open_" + grade));

    co_await Place("ef_ui_boss_box_" + grade, parent);
    // The box is moved over the effect just placed, and the front effect then comes over the box.
    box->MoveToLast();
    co_await Place("ef_ui_boss_front_box_" + grade, parent);
    co_await Seconds(figure->Play("OpenWait_" + grade));
}
