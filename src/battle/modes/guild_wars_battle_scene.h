#pragma once

#include "battle/modes/dungeon_battle_scene.h"
#include "battle/units/fwd.h"

// What the two battles of a guild war share: blocks, war buffs, and the way back to the war.

namespace GuildWarsBattle {

inline constexpr std::int32_t MostBlocks = 10;

// A guild's war buffs, for the units of one side.
void GiveBuffs(const UnitList& units, const std::vector<std::int32_t>& buffs);
const std::vector<std::int32_t>& OwnBuffs();

} // namespace GuildWarsBattle

class GuildWarsBattleScene : public DungeonBattleScene {
public:
    FIELDS_OF(DungeonBattleScene)

    void WinTest() override { WinAtOnce(); }

protected:
    void SetUpResult(PBDungeonResult& result) override;

private:
    void ReturnToWar();

    RequestGuard refresh;
};
