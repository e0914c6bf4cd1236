/*
 * Decides from the opening table whether a content is available and words its condition, and tells
 * which floating buttons a screen shows. CheckContentOpen and GetContentOpenString look up the
 * same row and branch on the same OpenType, so a new condition belongs in both.
 */
#include "data/rules/dungeons/content_opening.h"

#include "base/enums/scene_type.h"
#include "content/rows/content_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/user_rank.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "engine/core/enum.h"

namespace BMContents {

namespace {

// The OpenType of a row. Conditions that are only announced have a text, but keep nothing closed.
enum Condition : std::int32_t { Closed = 0, ByRank = 1, ByDungeon = 2, Announced = 3 };

// ClosedText is used without a value. Each of the other texts is given one: a rank, the name of a
// dungeon or the plain OpenValue.
constexpr std::int32_t ClosedText = 7631;
constexpr std::int32_t ByRankText = 4114;
constexpr std::int32_t ByDungeonText = 4115;
constexpr std::int32_t AnnouncedText = 4116;

// Gives none for a screen without a row, which both callers treat as a hidden button.
Ref<const FloatingBtnInfo> FloatingButtonsOf(SceneType scene)
{
    return FindBy(Tables().floatingBtnInfo, &FloatingBtnInfo::sceneType, ToInt(scene));
}

} // namespace

bool CheckContentOpen(std::int32_t contentID)
{
    const auto rule = Tables().dicContentOpenType.Get(contentID);
    if (!rule)
        return true;

    // What OpenValue means depends on OpenType: for ByRank it is a user rank, for ByDungeon a
    // dungeon id.
    switch (rule->OpenType) {
    case Closed: return false;
    // The rank itself is enough: with an OpenValue of 20, rank 19 is refused and rank 20 admitted.
    case ByRank: return BMUserInfo::GetUserRank() >= rule->OpenValue;
    case ByDungeon: return CheckDungeonClear(rule->OpenValue);
    // Announced ends up here, and so does a type that the enum does not know. Both count as open.
    default: return true;
    }
}

std::string GetContentOpenString(std::int32_t contentID)
{
    const auto rule = Tables().dicContentOpenType.Get(contentID);
    if (!rule)
        return {};

    switch (rule->OpenType) {
    case Closed: return BMString::GetString(ClosedText);
    case ByRank: return BMString::GetString(ByRankText, rule->OpenValue);
    case ByDungeon: return BMString::GetString(ByDungeonText, DungeonName(rule->OpenValue));
    case Announced: return BMString::GetString(AnnouncedText, rule->OpenValue);
    default: return {};
    }
}

bool CheckFloatingMenuBtnView(SceneType scene)
{
    const auto buttons = FloatingButtonsOf(scene);
    return buttons && buttons->floatingMenu == 1;
}

bool CheckFloatingChatBtnView(SceneType scene)
{
    const auto buttons = FloatingButtonsOf(scene);
    return buttons && buttons->floatingChat == 1;
}

} // namespace BMContents
