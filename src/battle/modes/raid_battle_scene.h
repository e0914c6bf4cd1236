#pragma once

#include "battle/modes/dungeon_battle_scene.h"
#include "battle/modes/raid_stage.h"
#include "battle/scene/hud/die_count_info.h"

struct WorldRaidDungeonList;

// What the world raid shows alone and in company: the boss behind the field, the count of kills and the waves' warnings.
// Template: "common:RaidBattleScene".
class RaidBattleScene : public DungeonBattleScene {
public:
    Link<RaidStage> stage;
    Link<DieCountInfo> dieCountInfo; // optional
    FIELDS_OF(DungeonBattleScene, stage, dieCountInfo)

protected:
    const WorldRaidDungeonList& Raid() const;

    Stream<Rewards> OnEndReply() const override;
    Sequence LoadMap() override;
    Sequence MapSubObjectLoading() override;
    Stream<Ref<Template>> LoadBarTemplate(const BasePlayUnit& unit) override;
    void InitHUD() override;
    Sequence NextWaveAni(std::int32_t wave, bool isBoss) override;
    void NextWaveView() override;
    void SetUpResult(PBDungeonResult& result) override;

    void SendEnd(const std::vector<std::int32_t>& others, std::int32_t turns, std::int32_t blocks, std::int32_t power) const;

private:
    void Follow(BasePlayUnit& foe);
};
