/*
 * Finds the dungeon behind a story and writes its floor and stage into the entry's label.
 */
#include "widgets/small/localinformation_story.h"

#include "content/rows/content_rows.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"

COMPONENT(LocalinformationStory)

namespace {

constexpr std::int32_t UsualOpenType = 1;

} // namespace

void LocalinformationStory::SetStoryName(const StorySetInfo& _info)
{
    const auto dungeon = BMContents::GetDungeonData(_info.storyOpenValue);
    if (!dungeon)
        return Object()->Show(false);
    // Type 1 gives an empty text and type 2 gives "2"; the label gets three values either way.
    const std::string openType = _info.storyOpenType == UsualOpenType ? "" : std::to_string(_info.storyOpenType);
    storyName->SetText(dungeon->Floor(), dungeon->FloorIndex(), openType);
}
