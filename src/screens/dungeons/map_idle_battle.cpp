#include "base/records/heroes/br_party_info.h"
#include "battle/preview/dungeon_search_unit.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_setup.h"
#include "battle/view/damaged_reaction.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/skills.h"
#include "engine/ui/tweens.h"
#include "screens/dungeons/dungeon_list_scene_init.h"
#include "widgets/team/own_party.h"

namespace {

constexpr double MonsterHP = 1e9;
constexpr Vec3 MonsterApproach{5, 0, 0};
constexpr double ApproachSeconds = 1;
constexpr double SecondsBetweenActions = 1;
// The first hit after so many actions fells the monster.
constexpr std::size_t ActionsPerMonster = 10;

} // namespace

// The story party's endless show fight on the map, against one bonus monster after another.
class MapIdleBattle : public Component {
public:
    Link<DungeonListSceneInit> sceneScript; // is told of each hit on the monster
    Link<SceneObject> UnitRootObject;       // on a battle field
    Link<SceneObject> rootBossUi;           // may be none
    FIELDS_OF(Component, sceneScript, UnitRootObject, rootBossUi)

protected:
    void Start() override;

private:
    Sequence Fight();
    Sequence UnitLoading();
    Sequence LoadHero(Ref<BRPartyInfo> slot);
    Sequence CreateVirtualMonster();
    Sequence NextActionUnit();
    Sequence KillMonsterUnit();
    void CountHit();

    std::vector<Link<DungeonSearchUnit>> allUnit; // the heroes, then the monster
    Link<DungeonSearchUnit> monster;
    std::size_t actionUnitIndex = 0;
    bool killAction = false;
};
COMPONENT(MapIdleBattle)

void MapIdleBattle::Start()
{
    RunWith(this, Fight());
}

// Where no monster lives, the heroes only stand.
Sequence MapIdleBattle::Fight()
{
    co_await UnitLoading();
    while (monster) {
        while (!killAction)
            co_await NextActionUnit();
        co_await KillMonsterUnit();
        co_await CreateVirtualMonster();
    }
}

// The map has made its selection a frame later, and with it the layout and the floor's monsters.
Sequence MapIdleBattle::UnitLoading()
{
    co_await NextFrame();
    for (const auto& slot : OwnParty(PartyType::Dungeon))
        if (slot->UnitUID != -1 && BMUserInfo::GetUnitInfo(slot->UnitUID))
            co_await LoadHero(slot);
    co_await CreateVirtualMonster();
}

Sequence MapIdleBattle::LoadHero(Ref<BRPartyInfo> slot)
{
    const auto hero = DungeonSearchUnit::Create(BMUserInfo::GetUnitAndItemInfo(slot->UnitUID), UnitTeam::Team1p,
                                                static_cast<EUnitPosition>(slot->SlotIndex), TeamType::Ally, UnitRootObject);
    hero->Object()->name = fmt::format("Unit{}", slot->SlotIndex);
    co_await hero->Figure().SetUnitObject(rootBossUi, nullptr, /*preLoad=*/false);
    hero->Figure().EntryAni();
    allUnit.push_back(hero);
}

Sequence MapIdleBattle::CreateVirtualMonster()
{
    const std::int32_t monsterID = BMUnit::GetWaitStoryMonster();
    const auto row = monsterID != -1 ? BMUnit::GetUnitInfo(monsterID) : nullptr;
    if (!row)
        co_return;
    const auto record = BRUnitInfoAndItem::CreateUnitInfo(-1, monsterID, /*level=*/1, /*tier=*/1, /*grade=*/-1, row->Rareness);
    monster = DungeonSearchUnit::Create(record, UnitTeam::Team2p, EUnitPosition::EFront_1, TeamType::Enermy, UnitRootObject);
    monster->Unit().baseAbility[ToInt(EUnitAbilityType::HP)] = MonsterHP;
    InitUnitAbility(monster->Unit());
    allUnit.push_back(monster);

    const auto object = monster->Object();
    object->name = "BonusMonster";
    object->Show(false);
    UnitFigure& figure = monster->Figure();
    co_await figure.SetUnitObject(rootBossUi, nullptr, /*preLoad=*/false);
    figure.Reaction()->OnComplete().Subscribe(this, [this] { CountHit(); });

    object->Show(true);
    figure.WaitAni();
    figure.SetPosition(figure.BasePosition() + MonsterApproach);
    Tweens::Scale(object, 0, ApproachSeconds).From();
    co_await figure.MoveTo(figure.BasePosition(), ApproachSeconds);
}

Sequence MapIdleBattle::NextActionUnit()
{
    co_await Seconds(SecondsBetweenActions);
    const auto actor = allUnit[actionUnitIndex++ % allUnit.size()];
    co_await actor->PlaySkill(actor == monster ? SkillSlot::Chain1 : BMUnit::GetWaitStoryUnitUseSkill(actor->unitID()), allUnit);
}

void MapIdleBattle::CountHit()
{
    sceneScript->timeRewardUpdate.Publish(0);
    if (actionUnitIndex > ActionsPerMonster) {
        actionUnitIndex = 0;
        killAction = true;
    }
}

// Marked as dead, it is not roused by a missile that is still in the air.
Sequence MapIdleBattle::KillMonsterUnit()
{
    std::erase(allUnit, monster);
    monster->Unit().isRealDie = true;
    co_await Seconds(monster->Figure().PlayUnitAnimation(EUnitAnimation::Die));
    monster->Object()->Destroy();
    killAction = false;
}
