#pragma once

#include "content/rows/rows.h"
#include "engine/flow/load.h"
#include "engine/flow/sequence.h"
#include "engine/scene/link.h"

#include <optional>

class Image;
struct DungeonScenarioAlbum;
struct Sprite;

// The story album, and what the scenarios' packs hold.
namespace BMScenarios {

// Reads the story album.
Sequence LoadScenarios();
const Rows<DungeonScenarioAlbum>& GetDungeonScenarioAlbumList();

// Pictures of a chapter, by the number in its row: of its entry, and of its title.
Load<Ref<Sprite>> SetScenarioIcon(std::int32_t id, Link<Image> image);
void SetScenarioAlbumCharacter(std::int32_t id, Link<Image> image);
void SetScenarioAlbumCharacterLine(std::int32_t id, Link<Image> image);

// The script of a scenario, and a new object from a template of its pack; none when it is missing.
Load<std::optional<std::string>> CreateScenarioObjectStream(std::int32_t scenarioID);
Stream<Link<SceneObject>> GetScenarioObjectStream(std::int32_t scenarioID, std::string_view name);

// A new movie, with its player.
Stream<Link<SceneObject>> InstantiateMovie(std::int32_t number);

// A new large figure of a hero or a commander, by the number of its picture.
Stream<Link<SceneObject>> InstantiateScenarioCharactor(std::int32_t detailImageID);

} // namespace BMScenarios
