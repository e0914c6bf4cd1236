/*
 * Turns the battle scene into a test bench, where a tester puts units on the field, plays a chosen
 * skill or ends a turn, and reads a unit's values. Start goes without the base's Begin and loads
 * tables, map and teams by itself; buttons and lists are wired once that is done. Commands that
 * change the battle are dropped while IsBusy is true, and SandboxRoute asks for nothing after a
 * step, so one command is played out before the next begins.
 */
#include "battle/scene/sandbox/skill_creator_scene.h"

#include "account/auth.h"
#include "account/firebase_message.h"
#include "battle/core/battle_mode.h"
#include "battle/core/play_base_team.h"
#include "battle/core/start_passives.h"
#include "battle/core/turn_loop.h"
#include "battle/core/unit_loading.h"
#include "battle/scene/sandbox/unit_report.h"
#include "battle/steps/next_play_chain_sync.h"
#include "battle/steps/next_trun_sync.h"
#include "battle/steps/play_game_packet.h"
#include "battle/steps/step_payloads.h"
#include "battle/steps/step_requests.h"
#include "battle/steps/step_route.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/unit_figure.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/tables/table_loader.h"
#include "content/texts/bm_string.h"
#include "content/texts/language.h"
#include "data/player/battles/battle_random.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/selection.h"
#include "data/rules/battles/unit_util.h"
#include "data/rules/dungeons/content_loader.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/tables.h"
#include "data/rules/items/common_item_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/input_field.h"
#include "framework/sound/bm_sound.h"

COMPONENT(SkillCreatorScene)

namespace {

// The order is that of the list entries: WireLists names them from this array, and PositionIn
// turns an index back into a position, so index 2 is EBack_1.
constexpr std::array Positions{EUnitPosition::EFront_1, EUnitPosition::EFront_2, EUnitPosition::EBack_1, EUnitPosition::EBack_2,
                               EUnitPosition::EBack_3,  EUnitPosition::EBack_4,  EUnitPosition::EBack_5};

// After a step the sandbox waits for the next command.
class SandboxRoute final : public StepRoute {
public:
    void NextPart(Battle&) override {}
};

UnitTeam TeamIn(Link<Dropdown> list)
{
    // The index is cast as it stands. This holds only while battle->teamInfo, which names the
    // entries in CreateTeamInfo, is in the order of the enum's values.
    return static_cast<UnitTeam>(list->Index());
}

EUnitPosition PositionIn(Link<Dropdown> list)
{
    // An index outside the array, such as -1, gives None instead of reading past its ends.
    return list->Index() >= 0 && list->Index() < std::ssize(Positions) ? Positions[list->Index()] : EUnitPosition::None;
}

// What is no number counts as the least value.
std::int32_t NumberIn(Link<InputField> field, std::int32_t least)
{
    // With a least value of 1, "abc" and "-5" both give 1, and "30" gives 30.
    return std::max(ParseInt(field->Text()).value_or(least), least);
}

Sequence ReloadSoundScriptData()
{
    const auto sound = BMSound::Instance();
    co_await sound->LoadEffectSound(true);
    co_await sound->LoadVoiceSound(true);
    co_await sound->LoadVoiceLanguage(true);
}

} // namespace

std::unique_ptr<StepRoute> SkillCreatorScene::CreateRoute()
{
    return std::make_unique<SandboxRoute>();
}

void SkillCreatorScene::Start()
{
    // On the live service the object is only hidden. No battle is made then, which Destroyed in
    // the base class allows for.
    if (BMFirebaseMessage::IsReal()) {
        Log::Warning("the skill sandbox opens only in test builds");
        return Object()->Show(false);
    }
    BMSound::Instance()->InitSound();
    // Set before the battle is made, so that whatever reads the flag finds it from the start.
    BRLocalData::Instance().skillCreateScene = true;
    OpenPanel(false);
    OpenStringPanel(false);
    // Only the battle is made, without Begin, so there is no control panel and no gestures, and
    // the handlers of FollowBattle aren't bound.
    CreateBattle();
    loading = RunWith(this, InitSceneSkillCreator());
}

void SkillCreatorScene::Destroyed()
{
    PlayBaseScene::Destroyed();
    // The speed buttons change a setting that isn't the scene's own, so it is put back to 1 for
    // whatever comes next.
    BMUnit::SetCurrentGameSpeed(1);
}

Sequence SkillCreatorScene::InitSceneSkillCreator()
{
    // Set by hand, as the sandbox asks for no start packet that would tell the player's team.
    UnitUtil::myTeam() = UnitTeam::Team1p;
    co_await ReloadScriptData();
    BMUserInfo::initPlayRand();
    // Wired after the first load, so that no press or choice reaches a scene without its tables
    // and teams.
    WireButtons();
    WireLists();
}

void SkillCreatorScene::SetEditString()
{
    if (IsBusy())
        return;
    // ArenaAttack holds only until ReloadScriptData has found the dungeon and takes the mode from
    // its data.
    BMUserInfo::SetContents(ContentsType::ArenaAttack, dungeonID);
    loading = RunWith(this, ReloadScriptData());
}

// The order counts: the dungeon tables have to be in before the dungeon is looked up, and the
// battle's dungeon fields have to be filled before LoadMap reads them. It runs at the start and
// again for each SetEditString, so units may already stand on the field.
Sequence SkillCreatorScene::ReloadScriptData()
{
    BMAuth::SetCameraFixAction(!actionCamera, /*save=*/false);
    co_await BMString::LoadStringInfo(true);
    co_await ReloadSoundScriptData();
    co_await BMUnit::LoadUnitInfo();
    co_await BMContents::LoadDungeonInfo();
    if (const auto dungeon = BMContents::RequireDungeonData(dungeonID))
        BMUserInfo::SetContents(dungeon->ModeType(), dungeonID);
    battle->content = BMUserInfo::State().SelectContents;
    battle->dungeonID = BMUserInfo::State().SelectDungeon;
    battle->currentDungeonData = BMContents::GetCurrentDungeonData();

    co_await LoadTestFiles();
    co_await LoadMap();
    InitCamera();
    CreateTeamInfo();
    for (const auto& unit : battle->unitScriptList) {
        // After a reload the units may still hold their former team objects, so they are linked to
        // those the battle has now. On the first load the list is empty.
        unit->teamInfo = battle->GetBaseTeam(unit->team);
        UnitFigure::Of(unit)->SetBasePosition();
    }
}

Sequence SkillCreatorScene::LoadTestFiles()
{
    // Fetch comes first, since the lists below are read from what it has brought.
    co_await TestTables.Fetch();
    TestTables.List("equip", testFiles.equip);
    TestTables.List("artifact", testFiles.artifact);
    TestTables.List("artifactEffect", testFiles.artifactEffect);
    TestTables.List("awaken", testFiles.awaken);
    TestTables.List("scenecard", testFiles.scenecard);
}

void SkillCreatorScene::CreateTeamInfo()
{
    battle->mode->CreateTeamInfo(*battle);
    battle->board.InitPannel();
    std::vector<std::string> names;
    for (const auto& team : battle->teamInfo) {
        // Test teams start without these stats, whatever the mode has put there.
        team->awakenRoleStat.clear();
        names.push_back(EnumName(team->team));
    }
    for (const auto& list : {selectTeam, selectInfoTeam, UnitCreateData.team})
        list->SetOptions(names);
}

void SkillCreatorScene::WireButtons()
{
    // A button that isn't set in the scene is passed over, so a layout may leave some out.
    const auto wire = [this](Link<Button> button, std::function<void()> action) {
        if (button)
            button->OnPress().Subscribe(this, std::move(action));
    };
    wire(OpenOptionBtn, [this] { OpenPanel(true); });
    wire(CloseOptionBtn, [this] { OpenPanel(false); });
    wire(OpenStringBtn, [this] { OpenStringPanel(true); });
    wire(CloseStringBtn, [this] { OpenStringPanel(false); });
    // Not kept in loading, so IsBusy doesn't count it and other commands stay open meanwhile.
    wire(soundReLoadBtn, [this] { RunWith(this, ReloadSoundScriptData()); });
    // This only records the choice; soundReLoadBtn does the loading.
    wire(koreaVoiceBtn, [] { BMAuth::Unsaved().selectVoiceLanguage = ToInt(Language::Korean); });
    wire(japanVoiceBtn, [] { BMAuth::Unsaved().selectVoiceLanguage = ToInt(Language::Japanese); });
    wire(ChainBtn1, [this] { OnClickSkill(SkillSlot::Chain1); });
    wire(ChainBtn2, [this] { OnClickSkill(SkillSlot::Chain2); });
    wire(ChainBtn3, [this] { OnClickSkill(SkillSlot::Chain3); });
    wire(SkillBtn, [this] { OnClickSkill(SkillSlot::ChainSkill); });
    wire(AddTurn, [this] { NextTurn(); });
    wire(CameraResetBtn, [this] { InitCamera(); });
    wire(speed1x, [] { BMUnit::SetCurrentGameSpeed(1); });
    wire(speed1dot4x, [] { BMUnit::SetCurrentGameSpeed(1.4f); });
    wire(speed2x, [] { BMUnit::SetCurrentGameSpeed(2); });
    wire(UnitCreateData.setUnit, [this] {
        // A press while busy is dropped, not kept for later.
        if (!IsBusy())
            loading = RunWith(this, CreateTestUnit());
    });
}

void SkillCreatorScene::WireLists()
{
    std::vector<std::string> names;
    for (const EUnitPosition position : Positions)
        names.push_back(EnumName(position));
    for (const auto& list : {selectPosition, selectInfoPosition, UnitCreateData.position})
        list->SetOptions(names);

    // Either list may change first, so both feed one handler. If the chosen position is empty, the
    // former selectPlayerUnit stays.
    selectTeam->OnValue().Merge(selectPosition->OnValue()).Subscribe(this, [this] {
        if (const auto unit = battle->GetUnit(TeamIn(selectTeam), PositionIn(selectPosition)))
            selectPlayerUnit = unit;
    });
    // Here too an empty position changes nothing: the text of the last unit stays.
    selectInfoTeam->OnValue().Merge(selectInfoPosition->OnValue()).Subscribe(this, [this] {
        if (battle->GetUnit(TeamIn(selectInfoTeam), PositionIn(selectInfoPosition)))
            UpdateStringSelectedUnit();
    });
}

void SkillCreatorScene::OpenPanel(bool open)
{
    OptionPanel->Show(open);
    // The command buttons make way for the panel and come back when it closes.
    for (const auto& button : {OpenOptionBtn, ChainBtn1, ChainBtn2, ChainBtn3, SkillBtn, CameraResetBtn})
        ShowPart(button, !open);
    ShowPart(selectTeam, !open);
}

void SkillCreatorScene::OpenStringPanel(bool open)
{
    OptionStringPanel->Show(open);
    ShowPart(OpenStringBtn, !open);
}

void SkillCreatorScene::UpdateStringSelectedUnit()
{
    UnitInfoText->SetText(UnitReport(battle->GetUnit(TeamIn(selectInfoTeam), PositionIn(selectInfoPosition)).Get()));
}

bool SkillCreatorScene::IsBusy() const
{
    // Covers a command from its load to its last step: a running load, a step in play or one still
    // queued. Without a battle it is true as well, so callers needn't check for one.
    return !battle || loading.IsRunning() || battle->steps.current.IsRunning() || !battle->steps.nextSteps.empty();
}

// Fully awakened, with the test files' artifacts and cards. None for an unknown id.
Ref<BRUnitInfoAndItem> SkillCreatorScene::DescribedHero() const
{
    const std::int32_t id = NumberIn(UnitCreateData.unitID, -1);
    if (!BMUnit::CheckUnit(id))
        return nullptr;
    std::vector<Ref<CommonItemInfo>> items;
    const std::int32_t skinIndex = NumberIn(UnitCreateData.unitSkin, 0);
    // Index 0 means no skin and isn't looked up; an index without a skin adds no item, and the
    // hero is still made.
    if (const auto skin = skinIndex > 0 ? BMUnit::GetSkinInfoByUnitIDAndIndex(id, skinIndex) : nullptr)
        items.push_back(CommonItemInfo::GetCopyInfo(skin->skinItemID));
    // Whatever was typed, the level is at least 1 and the tier at least 0.
    return BRUnitInfoAndItem::CreateUnitInfo(-1, id, NumberIn(UnitCreateData.unitLevel, 1), NumberIn(UnitCreateData.unitTier, 0),
                                             0, BMUnit::GetUnitInfo(id)->Rareness, items, testFiles.artifact,
                                             BMUnit::GetUnitAwakenTestPartsInfo(id), testFiles.scenecard);
}

Sequence SkillCreatorScene::CreateTestUnit()
{
    const UnitTeam team = TeamIn(UnitCreateData.team);
    const EUnitPosition position = PositionIn(UnitCreateData.position);
    // The former unit goes even if the new id turns out to be unknown, and the position is then
    // left empty.
    if (const auto former = battle->GetUnit(team, position)) {
        fieldUnits.Remove(former);
        RemoveUnit(*battle, former);
    }

    if (const auto hero = DescribedHero()) {
        const auto unit = UnitLoading(*battle, team, position, hero);
        unit->isTestUnit = true;
        // The unit joins the list before its passives are set, so that a look through the battle's
        // units finds it. What is seen of it comes last, after its values.
        battle->unitScriptList.push_back(unit);
        SetPassive(*battle, {unit}, {}, {});
        InitUnitScriptInfo(*battle, {unit});
        co_await InitObjectUnits({unit});
    }
    // Read anew, since the selected unit may be the one just replaced. It is null for an empty
    // position, which OnClickSkill checks.
    selectPlayerUnit = battle->GetUnit(TeamIn(selectTeam), PositionIn(selectPosition));
}

void SkillCreatorScene::OnClickSkill(SkillSlot slot)
{
    if (!selectPlayerUnit || IsBusy())
        return;
    // Clears what earlier commands left on the units before this one adds its own.
    for (const auto& unit : battle->unitScriptList)
        unit->ClearDamageStringEffectValue();
    NextPlayChainSync step;
    RM_NextPlayChainUnitNotNull(*battle, slot, *selectPlayerUnit, step);
    StartUnitReq(*battle, NextPlayChainSyncPacket::Of(step));
}

void SkillCreatorScene::NextTurn()
{
    if (IsBusy())
        return;
    // One record is carried through the phases of the turn in order: end, buffs, turn skills,
    // start. The packet is made from it last, when each phase has had its turn.
    NextTrunSync turn;
    RM_TurnEnd(*battle, turn);
    RM_TurnBuff(*battle, turn);
    RM_TurnSkill(*battle, turn.preTurnActionSkill);
    RM_TurnStart(*battle, turn);
    NextTurnReq(*battle, NextTrunSyncPacket::Of(turn));
}
