/*
 * Turns dungeons and chapters into asset names and starts loading them. Battle maps and paintings
 * go from dungeon and wave to a map number, and from there to the name of the asset. Where no
 * number is found, the result is a load with an empty value, so callers must expect an empty link
 * or sprite.
 */
#include "data/rules/dungeons/dungeon_art.h"

#include "content/assets/asset.h"
#include "data/rules/common_sprites.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/flow/load.h"
#include "engine/flow/stream.h"
#include "engine/scene/link.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"

namespace BMContents {

Stream<Link<SceneObject>> GetMapPrefab(std::int32_t dungeonID)
{
    return GetWaveMapPrefab(dungeonID, 0);
}

Stream<Link<SceneObject>> GetWaveMapPrefab(std::int32_t dungeonID, std::int32_t wave)
{
    const auto number = GetWaveMapNumber(dungeonID, wave);
    if (!number)
        return Load<Link<SceneObject>>::Of({});
    // The same string names the folder below "maps/" and the object in it.
    const auto map = GetMapString(*number);
    return BMAsset::InstantiateIngameObjectAsObservable("maps/" + map, map);
}

Stream<Ref<Sprite>> GetMapPainting(std::int32_t dungeonID)
{
    const auto number = GetWaveMapNumber(dungeonID, 0);
    if (!number)
        return Load<Ref<Sprite>>::Of({});
    // The folder uses the string from GetMapString, but the painting is named by the plain number:
    // map 12 has "background12".
    return BMAsset::LoadAsObservable<Sprite>("maps/" + GetMapString(*number), fmt::format("background{}", *number));
}

Stream<Link<SceneObject>> GetSkillCutBGOjbect()
{
    return BMAsset::InstantiateIngameObjectAsObservable("common", "SkillCutBGObject");
}

void SetChapterBtnImg(std::int32_t storySeason, std::int32_t chapter, Link<Image> image)
{
    // The chapter is padded to three digits: season 1, chapter 7 gives "btn_chapter_1_007".
    LoadCommonSprite(fmt::format("btn_chapter_{}_{:03}", storySeason, chapter), image);
}

} // namespace BMContents
