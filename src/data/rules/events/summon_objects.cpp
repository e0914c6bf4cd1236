/*
 * Creates objects for the summon screens by building pack and asset names from a number. The
 * number is not checked here, so it has to belong to an existing asset.
 */
#include "data/rules/events/summon_objects.h"

#include "content/assets/asset.h"
#include "engine/flow/stream.h"
#include "engine/scene/link.h"
#include "engine/scene/scene_object.h"

namespace BMEvent {

namespace {

Stream<Link<SceneObject>> Numbered(std::string_view pack, std::string_view name, std::int32_t number)
{
    // The number is appended without padding: btn_cube_event_ and 3 give btn_cube_event_3.
    return BMAsset::InstantiateAsObservable(pack, fmt::format("{}{}", name, number));
}

// An animation that has a pack to itself.
Stream<Link<SceneObject>> NumberedAnimation(std::string_view name, std::int32_t number)
{
    // The pack repeats the asset's name: cube and 4 load cube4 from ani/cube4.
    return Numbered(fmt::format("ani/{}{}", name, number), name, number);
}

} // namespace

Stream<Link<SceneObject>> GetEventGachaBtnNew(std::int32_t gachaType)
{
    return Numbered("common", "btn_cube_event_", gachaType);
}

Stream<Link<SceneObject>> GetEventNPCCube2(std::int32_t gachaID)
{
    // These share one pack, and the number is the summon's id, not its type.
    return Numbered("ani/gacha", "npccube", gachaID);
}

Stream<Link<SceneObject>> GetEventCubeNew(std::int32_t gachaType)
{
    return NumberedAnimation("cube", gachaType);
}

Stream<Link<SceneObject>> GetEventAni(std::int32_t aniIndex)
{
    return NumberedAnimation("e_ani", aniIndex);
}

} // namespace BMEvent
