/*
 * Loads a hero and its targets, and plays the hero's skills on request. SetHero starts MakeHero,
 * which has the targets made the first time, waits for them and for a skill under way, and then
 * swaps the hero. SetPlayAnimation starts Play only if IsReady agrees. `playing` links the two:
 * Play raises it, MakeHero waits for it to fall, and other classes can watch it through Playing().
 */
#include "battle/preview/skill_preview.h"

#include "battle/preview/dungeon_search_unit.h"
#include "content/texts/bm_string.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/selection.h"
#include "framework/popups/message_popups.h"
#include "net/game_server/heroes.h"

COMPONENT(SkillPreview)

namespace {

constexpr std::int32_t SkillLearnedText = 371;
constexpr std::int32_t SkillRaisedText = 372;

constexpr double SecondsToSeeTheHit = 0.6;

struct TargetPlace {
    UnitTeam team;
    EUnitPosition position;
    TeamType side;
};

// Two stand on each side, so that skills aimed at enemies and skills aimed at allies both find
// someone. EFront_1 of Team1p is left free, since MakeHero puts the hero there.
constexpr TargetPlace TargetPlaces[] = {
    {UnitTeam::Team2p, EUnitPosition::EFront_1, TeamType::Enermy},
    {UnitTeam::Team2p, EUnitPosition::EBack_1, TeamType::Enermy},
    {UnitTeam::Team1p, EUnitPosition::EFront_2, TeamType::Ally},
    {UnitTeam::Team1p, EUnitPosition::EBack_1, TeamType::Ally},
};

} // namespace

void SkillPreview::Start()
{
    GameServer::OnUnitSpecialSkillLearn().Subscribe(this, [] { BMPopupBox::ShowToast(BMString::GetString(SkillLearnedText)); });
    GameServer::OnUnitSpecialSkillGradeUp().Subscribe(this, [] { BMPopupBox::ShowToast(BMString::GetString(SkillRaisedText)); });
}

void SkillPreview::SetHero(Ref<BRUnitInfoAndItem> hero)
{
    // A null hero changes nothing: the present one stays.
    if (hero)
        makingHero = RunWith(this, MakeHero(hero));
}

Sequence SkillPreview::MakeHero(Ref<BRUnitInfoAndItem> hero)
{
    co_await NextFrame();
    // Units take their places from the selected dungeon's layout.
    BMUserInfo::SetContentsInit();
    // The targets have a slot of their own, so replacing the hero does not cut their making short.
    // `monster` stays empty until the first target has loaded, and the test for a running slot
    // keeps a second hero from starting another four in that time.
    if (monster.empty() && !makingTargets.IsRunning())
        makingTargets = RunWith(this, MakeTargets(hero));
    // Play is still waiting on the old unit while a skill runs, so the unit must not be destroyed
    // before `playing` falls.
    co_await Until([this] { return !makingTargets.IsRunning() && !playing.Value(); });

    unitParent->DestroyChildren();
    const auto unit = DungeonSearchUnit::Create(hero, UnitTeam::Team1p, EUnitPosition::EFront_1, TeamType::Ally, unitParent);
    unit->Object()->name = "Unit";
    co_await unit->Figure().SetUnitObject(rootBossUi, nullptr, /*preLoad=*/false);
    unit->Figure().EntryAni();
    // Set only once the figure has loaded, so that a half-made unit is not offered for skills.
    unitScript = unit;
}

Sequence SkillPreview::MakeTargets(Ref<BRUnitInfoAndItem> hero)
{
    for (const TargetPlace& place : TargetPlaces) {
        const auto target = DungeonSearchUnit::Create(hero, place.team, place.position, place.side, monsterParent);
        target->Object()->name = "BonusMonster";
        target->Object()->Show(false);
        co_await target->Figure().SetUnitObject(rootBossUi, nullptr, /*preLoad=*/false);
        target->Figure().EntryAni();
        // Each target is added after its own loading, so the list holds only finished ones.
        monster.push_back(target);
    }
}

bool SkillPreview::IsReady() const
{
    // A hero being made also blocks skills, since the one on show is about to be destroyed.
    if (!unitScript || playing.Value() || makingHero.IsRunning())
        return false;
    const EUnitAnimation animation = unitScript->Figure().CurrentAnimation();
    // The entrance counts as ready, so a skill may start before it has played out.
    return animation == EUnitAnimation::PlayWait || animation == EUnitAnimation::Entry;
}

void SkillPreview::SetPlayAnimation(SkillSlot slot)
{
    if (IsReady())
        RunWith(this, Play(slot));
}

Sequence SkillPreview::Play(SkillSlot slot)
{
    playing.Set(true);
    co_await unitScript->PlaySkill(slot, monster);
    // `playing` stays true for this moment too, which holds back the next skill and a change of
    // hero until the hit has been seen.
    co_await Seconds(SecondsToSeeTheHit);
    playing.Set(false);
}
