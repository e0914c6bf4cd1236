/*
 * Redraws the counter at once and then at each new turn or wave, working out visibility, place and
 * text afresh from the battle.
 */
#include "battle/scene/hud/dungeon_turn_count_text_ui.h"

#include "battle/core/battle.h"
#include "data/rules/battles/battle_parameters.h"
#include "framework/text/bctm_pro.h"

COMPONENT(DungeonTurnCountTextUI)

namespace {

constexpr std::int32_t TurnText = 1108;
constexpr std::int32_t TurnOfLimitText = 30780;

} // namespace

void DungeonTurnCountTextUI::Init(Link<const Battle> counted)
{
    battle = counted;
    battle->OnNextTurn.Merge(battle->OnNextWave).StartWith().Subscribe(this, [this] { UpdateUI(); });
}

void DungeonTurnCountTextUI::UpdateUI()
{
    const std::int32_t turn = battle->GetCurrentTurn();
    Object()->Show(turn >= 1);
    Object()->transform.SetAnchoredPosition(Position());

    const std::int32_t limit = BMContents::GetDungeonLimitTurnValue(battle->dungeonID);
    // A limit of -1 means that there is none. Otherwise the turn is capped for display: turn 31
    // with a limit of 30 shows as 30.
    text->SetStringID(limit == -1 ? TurnText : TurnOfLimitText);
    text->SetText(limit == -1 ? turn : std::min(turn, limit), limit);
}

// The PvP style is decided first, whatever the stage. Ordinary waves of a raid borrow its place.
Vec2 DungeonTurnCountTextUI::Position() const
{
    const ContentsType content = battle->content;
    if (BMContents::IsPvpStyle(content))
        return pvpPosition;
    // A boss has his display at the top, in a raid below the count of the fallen.
    if (content == ContentsType::WorldRaid)
        return battle->IsBossStage() ? worldRaidPosition : pvpPosition;
    return battle->IsBossStage() ? bossPosition : defaultPosition;
}
