/*
 * Ties a button's lock to the clearing of one dungeon: Init reads the state, draws it and keeps it
 * for IsLocked, which doesn't look again itself.
 */
#include "widgets/buttons/ui_button_limit_content2.h"

#include "content/texts/bm_string.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"

COMPONENT(UIButtonLimitContent2)

namespace {

constexpr std::int32_t OpensAfterDungeonText = 4115;

} // namespace

void UIButtonLimitContent2::Init()
{
    isClear = BMContents::CheckDungeonClear(dungeonID);
    ShowUsable(isClear);
    if (!isClear)
        ShowReason(BMString::GetString(OpensAfterDungeonText, BMContents::DungeonName(dungeonID)));
}
