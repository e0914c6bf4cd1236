/*
 * Sets up and closes one battle against a hero dungeon stage. The scene supplies the mode when
 * CreateMode is asked for it, and the mode then reads the stage from the battle itself to hand out
 * passives. At the end the scene reports the outcome, and it hides both the retry and the next
 * stage choice in the result.
 */
#include "battle/core/battle_mode.h"
#include "battle/modes/dungeon_battle_scene.h"
#include "battle/units/base_play_unit.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/modes/special_modes.h"
#include "framework/popup_args/dungeon_result.h"
#include "net/protocol/game/dungeons.h"

namespace {

class HeroMode : public BattleMode {
public:
    explicit HeroMode(std::int32_t manaPerTurn) : BattleMode(ContentsType::Hero, manaPerTurn) {}

    // A hero whom the stage favours gives a passive to the whole party.
    void SetBonusPassive(Battle& battle) override
    {
        // Allies are gathered first because the list serves twice for each bonus: to look for the
        // favoured hero, then to hand out the passive.
        std::vector<BasePlayUnit*> allies;
        for (const auto& unit : battle.unitList)
            if (unit->IsAlly())
                allies.push_back(unit.get());
        for (const auto& bonus : BMContents::GetherodungeonBuff(battle.dungeonID)) {
            // One matching ally is enough, and the favoured hero gets the passive too. With allies
            // 101 and 102 and bonuses for 101 and 205, both allies receive the first passive and
            // nobody the second. Two matching bonuses add two passives, as nothing here filters
            // duplicates.
            if (std::ranges::none_of(allies, [&](const auto& ally) { return ally->unitInfo->ID == bonus->unitID; }))
                continue;
            for (const auto& ally : allies)
                ally->bonusPassive.push_back(bonus->passiveID);
        }
    }
};

} // namespace

// A stage of a hero's own dungeon. It is fought once a day, so its result leads only back.
class HeroDungeonPlayScene : public DungeonBattleScene {
public:
    FIELDS_OF(DungeonBattleScene)

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<HeroMode>(changeManaCount); }

    void GameEnd() override
    {
        GameServer::HeroDungeonEndReq(battle->dungeonID, battle->dungeonClear, battle->autoPlayOn,
                                      fmt::format("turn {}", battle->currentTurn));
    }

    void SetUpResult(PBDungeonResult& result) override { result.retryVisible = result.nextStageVisible = false; }
};
COMPONENT(HeroDungeonPlayScene)
