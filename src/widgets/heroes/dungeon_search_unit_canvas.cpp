/*
 * Loads a unit's battle figure and plays its animations on the SkeletonGraphic of the same object.
 * The loading coroutine takes skeleton data from the unit's prefab and rebuilds the graphic with
 * it; the Async forms run it and then call back. Facing is remembered in flipX, so it can be set
 * before the figure has loaded.
 */
#include "widgets/heroes/dungeon_search_unit_canvas.h"

#include "content/assets/ui_material_modifier.h"
#include "data/player/br_local_data.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/looks/objects.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/graphics/skeleton_graphic.h"

COMPONENT(DungeonSearchUnitCanvas)

namespace {

// A load that gives up still ends its sequence normally, so done runs then too.
Sequence Then(Sequence work, std::function<void()> done)
{
    co_await std::move(work);
    if (done)
        done();
}

} // namespace

Link<SkeletonGraphic> DungeonSearchUnitCanvas::Figure() const
{
    return Object()->Get<SkeletonGraphic>();
}

Sequence DungeonSearchUnitCanvas::InstantiateUnitSDPrefabCoroutine(std::int32_t id, Items items)
{
    // Set before the wait, so that it names the unit asked for last.
    unitID = id;
    const std::int32_t skinIndex = BMUnit::GetSkinIndexBySkinID(BMUnit::CheckHeroSkinItemID(id, items));
    const auto original = Figure() ? co_await Next(BMUnit::LoadUnitSDPrefab(id, skinIndex)) : nullptr;
    const auto model = original ? original->Root().Get<SkeletonGraphic>() : nullptr;
    // Another unit may have been asked for during the wait. If 5 is loading when 8 is requested,
    // unitID is 8 by the time 5 arrives, and 5 is dropped.
    if (!model || unitID != id)
        co_return;
    // Data, skin and facing are set first, because Initialize builds the figure from them.
    Figure()->SetSkeletonData(model->GetSkeletonData());
    Figure()->SetInitialSkin(BMUnit::GetSkin(id, items));
    Figure()->SetInitialFlipX(flipX);
    Figure()->Initialize();
    // The new figure starts afresh, so it can play Die even if the one before it had died.
    currentAnistate = EUnitAnimation::Wait;
}

void DungeonSearchUnitCanvas::InstantiateUnitSDPrefabAsync(std::int32_t id, Items items, std::function<void()> done)
{
    if (Figure())
        loading = RunWith(this, Then(InstantiateUnitSDPrefabCoroutine(id, std::move(items)), std::move(done)));
}

void DungeonSearchUnitCanvas::InstantiateUnitSDPrefabAsync(const Ref<const BRUnitInfoAndItem>& hero, std::function<void()> done)
{
    if (hero)
        InstantiateUnitSDPrefabAsync(hero->ID, hero->itemList, std::move(done));
}

float DungeonSearchUnitCanvas::PlayUnitAnimation(EUnitAnimation type, PlayOptions options)
{
    // The exchange records the new type and compares the old one in one step. A second Die in a
    // row returns 0 without running its callbacks; other types may repeat.
    if (std::exchange(currentAnistate, type) == type && type == EUnitAnimation::Die)
        return 0;
    return PlaySkillAnimation(EnumName(type), std::move(options));
}

float DungeonSearchUnitCanvas::PlaySkillAnimation(std::string_view name, PlayOptions options)
{
    if (!Figure())
        return 0;
    if (Figure()->HasAnimation(name))
        return Figure()->Play(name, std::move(options));
    // Callers may wait for these callbacks to go on, so a missing animation still runs them,
    // onComplete before onEnd. Without a graphic neither is run.
    for (const auto& callback : {options.onComplete, options.onEnd})
        if (callback)
            callback();
    return 0;
}

void DungeonSearchUnitCanvas::SetFlipX(bool on)
{
    flipX = on;
    if (Figure())
        Figure()->SetFlipX(on);
}

void DungeonSearchUnitCanvas::SetMaskable()
{
    // GetOrAdd keeps a repeated call from adding a second modifier.
    Object()->GetOrAdd<UIMaterialModifier>();
    if (Figure())
        Figure()->SetMaterial(BRLocalData::mask2DMaterial());
}
