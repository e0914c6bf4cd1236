#include "base/enums/modes/party_type.h"
#include "battle/core/battle_mode.h"
#include "battle/core/start_hp.h"
#include "battle/modes/damage_tally.h"
#include "battle/modes/dungeon_battle_scene.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/units/base_play_unit.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/selection.h"
#include "framework/popup_args/battle.h"
#include "framework/scenes/bm_scene.h"
#include "net/session/br_net_game_server.h"

namespace {

constexpr std::int32_t BattleOverText = 9732;

class EventDungeonMode : public BattleMode {
public:
    EventDungeonMode() : BattleMode(ContentsType::EventDungeon) {}

    void CreatePlayUnit(BasePlayUnit& unit) override { StartHP::EventDungeon(unit); }
};

} // namespace

// An event dungeon, whose monsters keep their wounds from one attempt to the next. Its end reports damage, and no verdict.
class EventDungeonPlayInit : public DungeonBattleScene {
public:
    FIELDS_OF(DungeonBattleScene)

    void WinTest() override { WinAtOnce(); }

protected:
    std::unique_ptr<BattleMode> CreateMode() override
    {
        BMUserInfo::SetContents(ContentsType::EventDungeon, BMUserInfo::State().SelectDungeon);
        return std::make_unique<EventDungeonMode>();
    }

    Stream<std::int32_t> OnStartReply() const override { return BRNetGameServer::Instance().OnEventDungeonStartAck(); }
    Stream<Rewards> OnEndReply() const override { return BRNetGameServer::Instance().OnEventDungeonEndAck(); }
    bool HasRepeatPlay() const override { return true; }

    void Prepare() override
    {
        DungeonBattleScene::Prepare();
        BMUserInfo::State().openFiestaEventPopupbox = true;
    }

    // A monster that takes nothing is reported too.
    void LoadingComplete() override
    {
        for (const auto& unit : battle->GetTeamUnits(UnitTeam::Team2p)) {
            tally.Add(unit->position, 0);
            unit->OnChange.Subscribe(this, [this, unit](const Ref<const MultiPlayUnitChangeInfo>& delta) {
                if (delta->isChangeHP == ChangetHPType::Damage)
                    tally.Add(unit->position, -delta->changeHP);
            });
        }
    }

    void GameEnd() override
    {
        BRNetGameServer::Instance().proxy.EventDungeonEndReq(RmiContext::FastEncryp, BMUserInfo::State().SelectDungeon, tally.Report());
    }

    void SendStartAgain() override
    {
        const PartyType party = BMUserInfo::ConvertPartyInfo(battle->currentPartType);
        BRNetGameServer::Instance().proxy.EventDungeonStartReq(RmiContext::Reliable, BMUserInfo::State().SelectDungeon,
                                                               BMUserInfo::GetPartyInfo(party), 0, ToInt(party));
    }

    void SetUpResult(PBDungeonResult& result) override
    {
        result.dungeonName = BMString::GetString(BattleOverText);
        result.nextStageVisible = result.endPreScene = false;
        result.callEnd.Subscribe(this, [] { BMScene::PreScene(); });
        result.callbackRetry.Subscribe(this, [] { BMScene::LoadScene(SceneType::EEventDungeonTeamSetting, /*stack*/ false); });
    }

private:
    DamageTally tally;
};
COMPONENT(EventDungeonPlayInit)
