/*
 * Plays an event dungeon and reports the damage done to each monster in place of a verdict. The
 * mode gives units their starting HP through StartHP, and GameEnd compares the damage with the HP
 * stored for the same dungeon and position. The reply then takes the common way to the result,
 * whose two exits are set here: back to the scene before, or to the team screen for another
 * attempt.
 */
#include "base/enums/modes/party_type.h"
#include "base/records/br_pair_int2.h"
#include "base/records/dungeons/br_event_dungeon_mon_info.h"
#include "battle/core/battle_mode.h"
#include "battle/core/start_hp.h"
#include "battle/modes/dungeon_battle_scene.h"
#include "battle/units/base_play_unit.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/dungeons.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "engine/core/numbers.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/scene_args/stage.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/dungeons.h"
#include "net/protocol/game/dungeons.h"

namespace {

constexpr std::int32_t BattleOverText = 9732;

class EventDungeonMode : public BattleMode {
public:
    // The mana comes from the scene's changeManaCount field, which is 2 unless the scene's data
    // says otherwise.
    explicit EventDungeonMode(std::int32_t manaPerTurn) : BattleMode(ContentsType::EventDungeon, manaPerTurn) {}

    void CreatePlayUnit(BasePlayUnit& unit) override { StartHP::EventDungeon(unit); }
};

} // namespace

// An event dungeon, whose monsters keep their wounds from one attempt to the next. Its end reports damage, and no verdict.
class EventDungeonPlayInit : public DungeonBattleScene {
public:
    FIELDS_OF(DungeonBattleScene)

    void WinTest() override { WinAtOnce(); }

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<EventDungeonMode>(changeManaCount); }

    Stream<std::int32_t> OnStartReply() const override { return GameServer::OnEventDungeonStartAck(); }
    Stream<Rewards> OnEndReply() const override { return GameServer::OnEventDungeonEndAck(); }
    bool HasRepeatPlay() const override { return true; }

    void Prepare() override
    {
        DungeonBattleScene::Prepare();
        // Set at the start, so it holds however the battle ends.
        BMUserInfo::State().openFiestaEventPopupbox = true;
    }

    // A monster that has taken nothing is reported too. What is healed still counts.
    void GameEnd() override
    {
        std::vector<Ref<BRPairInt2>> damages;
        for (const auto& monster : battle->GetTeamUnits(UnitTeam::Team2p)) {
            const std::int32_t position = ToInt(monster->position);
            // The fraction is dropped: 120.9 is reported as 120.
            std::int32_t damage = Truncate(monster->dealmeta.def);
            // One that has fallen has lost all, also where it was killed through its shield.
            const auto stored = BMUserInfo::GetEventDungeonMonsterInfo(battle->dungeonID, position);
            // With 5000 HP stored and 4200 damage counted, a fallen monster is reported with 5000;
            // with 5600 counted it stays at 5600. Stored HP beyond the 32-bit range is capped
            // before the comparison. Without a stored entry the counted damage stands.
            if (stored && monster->IsDie())
                damage = std::max(damage, Saturate32(stored->HP));
            damages.push_back(Ref<BRPairInt2>::Of({position, damage}));
        }
        GameServer::EventDungeonEndReq(battle->dungeonID, damages);
    }

    void SendStartAgain() override
    {
        // The next battle of a series uses the party type of this one, sent both as the party and
        // as its number.
        const PartyType party = BMUserInfo::ConvertPartyInfo(battle->currentPartType);
        GameServer::EventDungeonStartReq(battle->dungeonID, BMUserInfo::GetPartyInfo(party), 0, ToInt(party));
    }

    void SetUpResult(PBDungeonResult& result) override
    {
        // Replaces the dungeon's name, which ShowResult has filled in before this call.
        result.dungeonName = BMString::GetString(BattleOverText);
        // The popup's own way back is turned off because callEnd below leads there; with both, the
        // scene would be left twice.
        result.nextStageVisible = result.endPreScene = false;
        result.callEnd.Subscribe(this, [] { BMScene::PreScene(); });
        // The ID is captured by value, as the callback runs long after the reference to the record
        // has ended.
        result.callbackRetry.Subscribe(this, [dungeonID = result.dungeonID] {
            BMScene::LoadScene(Ref<SAStage>::Make(SceneType::EEventDungeonTeamSetting, ContentsType::EventDungeon, dungeonID),
                               {.stack = false});
        });
    }
};
COMPONENT(EventDungeonPlayInit)
