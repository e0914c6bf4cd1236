/*
 * Builds the asset names of the heart heater's icons and map points from a number, and starts
 * loading or instantiating them. The three kinds of map object differ only in the part name that
 * they give to InstantiatePoint.
 */
#include "data/rules/heart_heater/heart_heater_art.h"

#include "content/assets/asset.h"
#include "data/rules/common_sprites.h"
#include "engine/flow/stream.h"
#include "engine/scene/link.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"

namespace BMHeartHeater {

namespace {

Stream<Link<SceneObject>> InstantiatePoint(std::string_view part, std::int32_t pointType)
{
    // Part "ani" with point type 3 asks for "heart_heater_point_ani_3". The assets must keep this
    // naming, and renumbering the point types would select other assets.
    return BMAsset::InstantiateAsObservable("heartheater", fmt::format("heart_heater_point_{}_{}", part, pointType));
}

} // namespace

void SetBuffIconSprite(std::int32_t passiveIcon, Link<Image> image)
{
    LoadCommonSprite(fmt::format("icon_rogbuff_{}", passiveIcon), image);
}

Stream<Link<SceneObject>> InstantiateMapAni(std::int32_t pointType)
{
    return InstantiatePoint("ani", pointType);
}

Stream<Link<SceneObject>> InstantiateMapIcon(std::int32_t pointType)
{
    return InstantiatePoint("icon", pointType);
}

Stream<Link<SceneObject>> InstantiateParticle(std::int32_t pointType)
{
    return InstantiatePoint("particle", pointType);
}

} // namespace BMHeartHeater
