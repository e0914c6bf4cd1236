#pragma once

#include "base/enums/battle/dungeon_clear.h"
#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/in_game_mode.h"
#include "base/enums/battle/team_type.h"
#include "base/enums/battle/warning_alram_type.h"
#include "base/enums/heroes/voice_type.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/e_repeat_status.h"
#include "battle/core/battle_view.h"
#include "battle/core/chain_board.h"
#include "battle/steps/step_queue.h"

class BattleMode;
class StepRoute;
struct BRPartyInfo;
struct DungeonData;

ENUM(MultyPlayGamePartState, WaitContol = 0, Action = 1, Wait = 2)

// A unit begins its step.
struct UnitStepBegin {
    Link<BasePlayUnit> unit;
    VoiceType unitSound = VoiceType::None;
};

// A skill that is announced: as it is used, or with the turns that are left until then.
struct BattleAlarm {
    WarningAlramType alramType = WarningAlramType::None;
    std::int32_t alramStringID = 0;
    std::int32_t turns = -1;
};

// The turns until a monster uses its third skill.
struct BossSkillTurn {
    Link<BasePlayUnit> unit;
    std::int32_t turns = 0;
};

// A team's mark on its target comes or goes.
struct TargetMark {
    Link<BasePlayUnit> unit;
    UnitTeam team = UnitTeam::None;
    bool enable = false;
};

// The state of one battle, and its lookups. What happens in it stands in the headers of the topics: battle_setup.h begins it,
// and step_queue.h keeps it going. The generator is global, so one battle runs at a time.
class Battle final : public Linkable {
public:
    // Without a route the steps stay on this client.
    explicit Battle(std::unique_ptr<BattleMode> mode, std::unique_ptr<StepRoute> route = nullptr,
                    BattleView& view = BattleView::None());
    ~Battle();
    std::string LogName() const override { return "the battle"; }
    // Stops all that is being played and lets go of the view. The state can still be read.
    void Close();

    // Whether this client computes the steps.
    bool IsRoomManager() const;
    // What is being fought.
    bool IsWorldRaid() const;
    bool IsLiveWorldRaid() const;
    bool IsTagArena() const;
    bool IsDungeonOf(ContentsType type) const;
    bool IsAlienWorldBoss() const;
    bool IsBossStage() const { return isBossStatge; }
    std::int32_t GetCurrentTurn() const { return currentTurn; }

    // The first that fits, or none. Units are those on the field, dead or alive.
    Link<PlayBaseTeam> GetBaseTeam(UnitTeam team) const;
    Link<PlayBaseTeam> GetBaseTeamAccountID(std::int32_t account) const;
    Link<BasePlayUnit> GetUnit(UnitTeam team, EUnitPosition position) const;
    Link<BasePlayUnit> GetUnit(EUnitPosition position) const; // of the player's team
    template<class Record> Link<BasePlayUnit> GetUnit(const Record& record) const
    {
        return GetUnit(record.team, record.position);
    }
    Link<BasePlayUnit> GetWaitUnit(const MultiPlayUnitInfo& record) const;

    UnitList GetTeamUnits(UnitTeam team) const;
    UnitList GetControlLiveUnit(UnitTeam team) const;
    UnitList GetLiveUnit(TeamType side) const;
    std::int32_t GetLiveUnitCount(UnitTeam team) const;
    std::int32_t GetDieTeamUnitCount(UnitTeam team) const;

    // The enemies' points for deaths and for turns survived, in all waves so far.
    std::int32_t GetEnemyDieCount() const;
    std::int32_t GetEnemyLiveCount() const;
    // From 0 to 3.
    std::int32_t GetWorldRaidBossLevelCount() const;
    // Of the HP that have been played.
    float GetHPRatio(TeamType side) const;

    // For testers. Ask `testTools` before building a line.
    bool GetSkilltest() const { return testTools && skilltestLog; }
    void QaTestLog(std::string line) const;
    // Notes the name of the calling step.
    void LogStep(const char* step = __builtin_FUNCTION()) const;

    const std::unique_ptr<BattleMode> mode;
    const std::unique_ptr<StepRoute> route;
    BattleView* view;

    // What is fought: the player's selection as the battle began. He may have selected something else since.
    ContentsType content;
    std::int32_t dungeonID;
    ContentsType currentPartType; // whose party fights
    InGameMode inGameMode = InGameMode::ChainMode;
    Ref<const DungeonData> currentDungeonData;
    std::int32_t changeManaCount; // gained in each turn but the first
    std::int32_t maxLevel = -1;   // of all units in the tag arena, while an event sets one
    float nextTurnWaitTime = 1;   // the rest after a unit's step
    std::vector<Ref<BRPartyInfo>> userParty;

    // Who fights
    std::vector<std::unique_ptr<PlayBaseTeam>> teamInfo;
    std::vector<std::unique_ptr<BasePlayUnit>> unitList; // of all waves
    UnitList unitScriptList;                             // on the field
    UnitList waitUnitScriptList;                         // of later waves
    UnitList preWaveUnit;                                // of earlier waves
    UnitTeam myTeam = UnitTeam::Team1p;
    bool isBossStatge = false;

    // Where it stands
    std::int32_t currentWave = 0;
    std::int32_t currentTurn = 0;
    std::int32_t currentEnemyDieCount = 0; // of the waves that have left
    std::int32_t currentEnemyLiveCount = 0;
    std::int32_t unitCalcChangeID = 0; // the id of the next change of HP
    std::int32_t useMana = 0;          // what the player's own fusions have cost; never above 0
    Link<BasePlayUnit> currentUnitTurn;
    Link<BasePlayUnit> lastAttacker;
    ChainBoard board{*this};
    bool isControlOpen = false; // the player may arrange his blocks and press start

    // How it is played
    bool skipBattle = false;
    bool autoPlayOn = false;
    bool autoPlayed = false; // in this control step
    RunSlot autoPlay;
    ERepeatStatus repeatStatus = ERepeatStatus::None;
    bool testTools = false; // the testers' window is offered, and the rules write their trace
    bool skilltestLog = false;

    // Whose steps are played
    StepQueue steps;
    std::int32_t RoomManager = -1; // the account that computes; -1 for this client
    bool startGame = true;         // this client has computed the start
    MultyPlayGamePartState multyState = MultyPlayGamePartState::WaitContol;
    Ref<StartSyncAllInfo> syncInfo;

    // How it has ended
    std::int32_t dungeonClear = DungeonClear::Undecided;
    TeamType winTeam = TeamType::None;
    bool checkGameEnd = false; // the end has been found
    bool hasEnded = false;     // and played

    // In the order of a battle. All are published in a skipped one too.
    Subject<> OnLoadingComplete;
    Subject<std::int32_t> OnRemainTurnCount; // a warning of the turn limit; on the room manager, and not when skipped
    Subject<> OnNextTurn;                    // its changes are applied
    Subject<BossSkillTurn> OnBossSkillTurn;
    Subject<> OnUpdateAuto;   // `autoPlayOn` has been set, or is to be shown again
    Subject<> OnOfferControl; // the battle waits for the start button
    Subject<> OnAutoPlay;     // auto play takes this control step
    Subject<TargetMark> OnTargetMark;
    Subject<UnitStepBegin> OnUnitStepBegin;
    Subject<BattleAlarm> OnAlarm;
    Subject<Link<BasePlayUnit>> OnUnitStepEnd; // its actions are over; the rest follows
    Subject<> OnStepClosed;                    // the rest is over too, also of an empty slot
    Subject<UnitList> OnUnitsLeave;            // the old wave; those who stay go back to their places
    Subject<> OnNextWave;                      // the new wave is on the field
    Subject<> OnEnd;                           // once, however many end packets are played
    Subject<std::string> OnQATestLog;
};
