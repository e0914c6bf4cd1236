/*
 * Hangs a unit's model on this object and plays its animations, skins, mirroring and flashes.
 * SetSDSpine has to come first, because the other methods work on the model and skeleton it stores
 * and show nothing without them.
 */
#include "battle/view/unit_sd_spine_helper.h"

#include "battle/view/skeleton_flash.h"
#include "engine/ui/draw_order.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "framework/scenes/bm_scene.h"

COMPONENT(UnitSDSpineHelper)

void UnitSDSpineHelper::SetSDSpine(Link<SceneObject> model, std::int32_t layer, std::int32_t order)
{
    // Both fields are written before the check, so an empty model also clears what was stored.
    gameObjectSpine = model;
    skeletonAnimation = model ? model->GetBelow<SkeletonGraphic>() : nullptr;
    if (!model)
        return;
    model->SetParent(Object());
    const auto place = model->GetOrAdd<DrawOrder>();
    place->layer = layer;
    place->order = order;
    model->Show(true);
    if (skeletonAnimation)
        skeletonAnimation->OwnMaterial().shader = Shader::Fill;
}

void UnitSDSpineHelper::EnableSpine(bool on)
{
    ShowPart(gameObjectSpine, on);
}

void UnitSDSpineHelper::SetSkin(std::string_view name)
{
    // A name the skeleton does not know leaves the present skin on.
    if (skeletonAnimation && skeletonAnimation->HasSkin(name))
        skeletonAnimation->SetSkin(name);
}

float UnitSDSpineHelper::PlayUnitAnimation(EUnitAnimation type, PlayOptions options)
{
    // The state is recorded even without a skeleton; the length returned is then 0.
    currentAnistate = type;
    return skeletonAnimation ? skeletonAnimation->Play(EnumName(type), std::move(options)) : 0;
}

void UnitSDSpineHelper::WaitAni()
{
    PlayUnitAnimation(EUnitAnimation::PlayWait, {.loop = true});
}

void UnitSDSpineHelper::SetFlipX(bool on)
{
    if (!skeletonAnimation)
        return;
    // Written only together with the skeleton, so that the flag does not claim a mirroring that
    // was not applied.
    flipX = on;
    skeletonAnimation->SetFlipX(on);
}

void UnitSDSpineHelper::fillSkeleton(Color color, int loops, float power, float seconds)
{
    // During a change of scene no new flash starts, and one already running is left alone.
    if (BMScene::isMoveScene())
        return;
    flashing.Kill();
    flashing = FlashSkeleton(skeletonAnimation, color, loops, power, seconds);
}
