/*
 * Plays one wave of a run whose state outlasts the battle. The mode reads that state at the start:
 * it leaves out the fallen, restores HP, sorts monsters by wave and adds the run's buffs. At the
 * end the scene gathers the units' new state into an outcome. A victory hands it to the popup
 * where a buff is chosen; a defeat or giving up sends it at once with no buff. For testers, a
 * skipped battle is logged and not reported, and the scene is loaded again with the same seed.
 */
#include "account/firebase_message.h"
#include "base/play_unit_info.h"
#include "base/records/dungeons/br_heart_heater_unit_info.h"
#include "battle/core/battle.h"
#include "battle/core/battle_mode.h"
#include "battle/core/start_hp.h"
#include "battle/core/unit_loading.h"
#include "battle/modes/dungeon_battle_scene.h"
#include "battle/units/base_play_unit.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/battle_random.h"
#include "data/player/battles/heart_heater.h"
#include "data/player/br_local_data.h"
#include "data/player/local_settings.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "data/rules/heroes/lookups.h"
#include "engine/scene/scene_object.h"
#include "framework/actions/battle_skipping.h"
#include "framework/popup_args/dungeon_result.h"
#include "framework/popup_args/heart_heater.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/heart_heater.h"
#include "net/protocol/game/heart_heater.h"
#include "widgets/dungeons/ordeal_dungeon_ui.h"

namespace {

using Outcome = PBHeartHeaterDungeonBuffSelect;

constexpr std::int32_t HeartHeaterText = 1792;
constexpr std::int32_t NoPassive = -1;

// The battle goes on at the wave that the run has reached, with the wounds of both sides and the run's buffs.
class HeartHeaterMode : public BattleMode {
public:
    HeartHeaterMode() : BattleMode(ContentsType::HeartHeaterDungeon) {}

    bool TakesPart(const PlayUnitInfo& unit) const override
    {
        if (unit.team == UnitTeam::Team1p)
            return !BMUserInfo::IsDiedHeartHeaterUnit(unit.unitInfo->UID);
        // Deaths are stored by position for the current wave alone. With the run at wave 2 and
        // position 3 fallen, the monster at position 3 of wave 3 still takes part.
        return unit.waveTurn != BMUserInfo::GetHeartHeaterCurrentWave() || !BMUserInfo::IsDiedHeartHeaterMonster(ToInt(unit.pos));
    }

    // All of its monsters, and none by lot.
    std::vector<PlayUnitInfo> CreatePlayUnitInfoOtherTeam(Battle& battle, UnitTeam team) override
    {
        auto monsters = BattleMode::CreatePlayUnitInfoOtherTeam(battle, team);
        // Overwrites the lot's group for the whole list, so that which monsters appear is the same
        // at each attempt and their stored wounds fit them.
        for (auto& monster : monsters)
            monster.group = -1;
        return monsters;
    }

    void CreatePlayUnit(BasePlayUnit& unit) override { StartHP::HeartHeater(unit); }

    void SetPlayInfo(Battle& battle) override
    {
        // Heroes fight regardless of their waveTurn. At wave 1, monsters of wave 1 fight too,
        // those of wave 2 wait, and those of wave 0 are filed as past, so none is lost from the
        // lists.
        for (const auto& unit : battle.unitList) {
            if (unit->IsAlly() || unit->waveTurn == battle.currentWave)
                battle.unitScriptList.push_back(unit.get());
            else if (unit->waveTurn > battle.currentWave)
                LetWait(battle, *unit);
            else
                battle.preWaveUnit.push_back(unit.get());
        }
    }

    void SetBonusPassive(Battle& battle) override
    {
        const auto buffs = BMUserInfo::GetHeartHeaterPassiveIDList();
        // Appended to what a unit has already, not put in its place.
        for (const auto& unit : battle.GetTeamUnits(battle.myTeam))
            unit->bonusPassive.insert(unit->bonusPassive.end(), buffs.begin(), buffs.end());
    }
};

// A unit that lives has 1 HP at least. As computed: what has decided the battle may not have been played yet.
Ref<BRHeartHeaterUnitInfo> StateOf(const BasePlayUnit& unit, bool isDie)
{
    // One field holds two kinds of key: a hero's UID, or a monster's position as a number. Readers
    // must know from the list which of them it is.
    return Ref<BRHeartHeaterUnitInfo>::Of({.unitUIDorPos = unit.IsAlly() ? unit.unitInfo->UID : ToInt(unit.position),
                                           .unitHP = isDie ? 0 : std::max<std::int64_t>(std::int64_t(unit.calcHP), 1),
                                           .unitMaxHP = std::int64_t(unit.GetMaxHP()),
                                           .isDie = isDie});
}

// A defeat fells every hero and keeps the monsters' wounds. A battle that is given up changes nobody.
Ref<Outcome> CreateHeartHeaterUnitInfoPlayResult(const Battle& battle)
{
    const auto outcome = Ref<Outcome>::Make();
    outcome->wave = battle.currentWave;
    outcome->logdata = fmt::format("turn {}", battle.currentTurn);
    const bool isLost = battle.dungeonClear == DungeonClear::Lost;
    // Neither won nor lost: both lists stay empty, while wave and log text are filled in all the
    // same.
    if (!isLost && battle.dungeonClear != DungeonClear::Won)
        return outcome;
    for (const auto& unit : battle.unitScriptList) {
        // After a victory a hero is dead if it fell in the battle; after a defeat all are, even
        // one that was still standing.
        if (unit->IsAlly())
            outcome->unitInfo.push_back(StateOf(*unit, isLost || unit->IsDie()));
        else if (isLost && unit->waveTurn == battle.currentWave)
            outcome->monsterInfo.push_back(StateOf(*unit, unit->IsDie()));
    }
    return outcome;
}

// Testers may have a skipped battle played once more, in sight and from the same seed, to compare the two.
bool IsComparing()
{
    // Two conditions: a build that is not the real one, and the tester's switch.
    return !BMFirebaseMessage::IsReal() && BRLocalData::Instance().activeHeartHeaterSkipQAFunction;
}

void LogUnit(std::string_view kind, std::string_view name, const BRHeartHeaterUnitInfo& state)
{
    Log::Info("[TEST LOG] heart heater {}: {}, IS_DIE: {}, HP: {} / {}", kind, name, state.isDie ? "True" : "False", state.unitHP,
              state.unitMaxHP);
}

void LogOutcome(const Outcome& outcome, bool isWon)
{
    Log::Info("[TEST LOG] heart heater SKIP QA ---");
    // Waves count from 0 in the data, so wave 0 is logged as round 1.
    Log::Info("[TEST LOG] heart heater CURRENT ROUND: {}", outcome.wave + 1);
    Log::Info("[TEST LOG] heart heater CLEAR STATUS: {}", isWon ? "win" : "lose");
    for (const auto& state : outcome.unitInfo)
        if (const auto hero = BMUserInfo::GetUnitInfo(state->unitUIDorPos))
            LogUnit("UNIT_ID", BMString::GetString(BMUnit::GetUnitNameStringID(hero->ID)), *state);
    for (const auto& state : outcome.monsterInfo)
        LogUnit("MONSTER_POS", EnumName(static_cast<EUnitPosition>(state->unitUIDorPos)), *state);
}

} // namespace

// The battle of a route point of the heart heater.
class HeartHeaterPlayScene : public DungeonBattleScene {
public:
    // Both are optional.
    Link<SceneObject> skipBattleImage;
    Link<OrdealDungeonUI> ordealDungeonUI;
    FIELDS_OF(DungeonBattleScene, skipBattleImage, ordealDungeonUI)

    void WinTest() override { WinAtOnce(); }

protected:
    std::unique_ptr<BattleMode> CreateMode() override { return std::make_unique<HeartHeaterMode>(); }
    Stream<Rewards> OnEndReply() const override { return GameServer::OnHeartHeaterDungeonEndAck(); }

    void SeedRandom() override
    {
        // The second, visible battle. It restarts the random numbers from the stored seed, since a
        // new seed would make the two logs impossible to compare. The skipped battle before it is
        // seeded in the usual way.
        if (IsComparing() && !BMContents::CheckHeartHeaterPlaySkip())
            BMUserInfo::initPlayRand(BMUserInfo::GetPlayRandomSeed());
        else
            DungeonBattleScene::SeedRandom();
    }

    void Prepare() override
    {
        DungeonBattleScene::Prepare();
        // Has to be set before the wave is shown, because NextWaveView reads it from the battle.
        battle->currentWave = BMUserInfo::GetHeartHeaterCurrentWave();
        ShowPart(skipBattleImage, battle->skipBattle);
        if (ordealDungeonUI)
            ordealDungeonUI->Init(BMHeartHeater::GetDungeonInfo(battle->dungeonID));
        // Called by hand for the first wave, as a run that is resumed may open at a later one.
        NextWaveView();
    }

    void NextWaveView() override
    {
        if (ordealDungeonUI)
            ordealDungeonUI->ChangeWave(battle->currentWave);
    }

    void GameEnd() override
    {
        const auto outcome = CreateHeartHeaterUnitInfoPlayResult(*battle);
        // Tested before the verdict, so that the skipped battle of a comparison neither reports
        // anything nor offers a buff. The battle that follows in sight is the one that counts.
        if (IsComparing() && BMContents::CheckHeartHeaterPlaySkip())
            return PlayAgainInSight(*outcome);
        if (battle->dungeonClear == DungeonClear::Won)
            return OfferBuffs(outcome);
        // Reached after a defeat or giving up. No buff has been chosen, so NoPassive takes its
        // place.
        GameServer::HeartHeaterDungeonEndReq(battle->dungeonClear, NoPassive, outcome->wave, outcome->unitInfo,
                                             outcome->monsterInfo, outcome->logdata);
    }

    void SetUpResult(PBDungeonResult& result) override
    {
        result.dungeonName = BMString::GetString(HeartHeaterText);
        result.nextStageVisible = result.retryVisible = false;
    }

private:
    // The report is the popup's from here on.
    void OfferBuffs(const Ref<Outcome>& outcome)
    {
        // Nothing has been sent yet, so no reply will come while the player chooses. The guard is
        // told that it need not wait for one.
        endReport.Answered();
        BMPopupBox::ShowPopupBox(outcome);
    }

    void PlayAgainInSight(const Outcome& outcome)
    {
        endReport.Answered();
        LogOutcome(outcome, battle->dungeonClear == DungeonClear::Won);
        // Both settings are changed before the scene loads again. With skipping still on, the
        // battle would not be in sight; without auto play, the player's own moves would make it
        // differ from the skipped one.
        BMUserInfo::State().skipBattleHeartHeater = false;
        BMUserInfo::SetContentsLocalDataAuto(battle->content, true);
        RunWith(this, Reload());
    }

    // A skipped battle may be over before the change of scene that opened it.
    Sequence Reload()
    {
        // Waits until the running change of scene is over, so that the reload does not fall into
        // the middle of it.
        co_await Until([] { return !BMScene::isMoveScene(); });
        BMScene::ReloadScene();
    }
};
COMPONENT(HeartHeaterPlayScene)
