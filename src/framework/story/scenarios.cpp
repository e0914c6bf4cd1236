/*
 * Turns the numbers of chapters, scenarios, movies and figures into asset names and hands these to
 * BMAsset, and keeps the rows of the story album in shared state. LoadScenarios has to finish
 * before GetDungeonScenarioAlbumList can give the fetched rows. The other functions touch no state
 * and need no such load.
 */
#include "framework/story/scenarios.h"

#include "content/assets/asset.h"
#include "content/rows/scenario_rows.h"
#include "content/tables/table_loader.h"
#include "engine/core/managed.h"

namespace BMScenarios {

namespace {

struct State {
    Rows<DungeonScenarioAlbum> dungeonScenarioAlbum;
};
Managed<State> state;

// Both the script and the objects of a scenario take their pack name from here, so the two cannot
// drift apart.
std::string PackOf(std::int32_t scenarioID)
{
    return fmt::format("scenario/scenario{}", scenarioID);
}

void SetChapterPicture(std::string_view kind, std::int32_t id, Link<Image> image)
{
    // Chapter 7 of kind "color" gives chapter_img_color_007; a number of four digits is not cut.
    BMAsset::LoadSprite("bigimage", "bigimageAtlas", fmt::format("chapter_img_{}_{:03}", kind, id), image);
}

} // namespace

Sequence LoadScenarios()
{
    co_await DungeonTables.Fetch();
    // The rows can be listed only after the fetch has ended.
    DungeonTables.List("ScenarioList", state->dungeonScenarioAlbum);
}

const Rows<DungeonScenarioAlbum>& GetDungeonScenarioAlbumList()
{
    // The caller gets the shared list itself, not a copy.
    return state->dungeonScenarioAlbum;
}

Load<Ref<Sprite>> SetScenarioIcon(std::int32_t id, Link<Image> image)
{
    return BMAsset::LoadSpriteAsObservable("spritepacker/scenario", "scenarioAtlas", fmt::format("scenario_{:03}", id), image);
}

void SetScenarioAlbumCharacter(std::int32_t id, Link<Image> image)
{
    SetChapterPicture("color", id, image);
}

void SetScenarioAlbumCharacterLine(std::int32_t id, Link<Image> image)
{
    SetChapterPicture("white", id, image);
}

Load<std::optional<std::string>> CreateScenarioObjectStream(std::int32_t scenarioID)
{
    return BMAsset::LoadTextAsObservable(PackOf(scenarioID), "scenarioData");
}

Stream<Link<SceneObject>> GetScenarioObjectStream(std::int32_t scenarioID, std::string_view name)
{
    return BMAsset::InstantiateScenarioWebtoonAsObservable(PackOf(scenarioID), name);
}

Stream<Link<SceneObject>> InstantiateMovie(std::int32_t number)
{
    return BMAsset::InstantiateAsObservable("movie", fmt::format("movie{}", number));
}

Stream<Link<SceneObject>> InstantiateScenarioCharactor(std::int32_t detailImageID)
{
    return BMAsset::InstantiateScenarioCharacterAsObservable(fmt::format("characters/ch_{}", detailImageID),
                                                             fmt::format("dch_{}", detailImageID));
}

} // namespace BMScenarios
