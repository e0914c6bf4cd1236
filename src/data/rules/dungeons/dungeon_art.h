#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/link.h"

class Image;
class SceneObject;
struct Sprite;

// The maps and pictures of dungeons.
namespace BMContents {

// A new object of a dungeon's battle map; none for an unknown dungeon. Boss dungeons change it between waves (counted from 0).
Stream<Link<SceneObject>> GetMapPrefab(std::int32_t dungeonID);
Stream<Link<SceneObject>> GetWaveMapPrefab(std::int32_t dungeonID, std::int32_t wave);
// The painting of that map.
Stream<Ref<Sprite>> GetMapPainting(std::int32_t dungeonID);
// A new backdrop for the cut-ins of skills.
Stream<Link<SceneObject>> GetSkillCutBGOjbect();

void SetChapterBtnImg(std::int32_t storySeason, std::int32_t chapter, Link<Image> image);

} // namespace BMContents
