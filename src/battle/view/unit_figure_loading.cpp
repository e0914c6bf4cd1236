/*
 * Builds the visible parts of a battle figure, awaiting one asset after another. SetUnitObject
 * sets the order: the body, the parts that the unit's row asks for, the turn circle, the string
 * prefab and the packs of its skills, then on request the damage number and the cut-in. Most parts
 * go through Carry, which stores the loaded object in a field of the figure, while Put attaches it
 * to a parent. A failed load leaves its field empty, so code that uses a part has to check it. The
 * unit must be set beforehand.
 */
#include "battle/units/base_play_unit.h"
#include "battle/units/held_skills.h"
#include "battle/view/damaged_reaction.h"
#include "battle/view/normal_damage_action.h"
#include "battle/view/unit_figure.h"
#include "content/assets/asset.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/heroes/looks/colors.h"
#include "data/rules/heroes/looks/objects.h"
#include "data/rules/heroes/lookups.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

namespace {

// Marks an effect that the row does not have. An id of 0 is loaded like any other.
constexpr std::int32_t NoEffect = -1;
constexpr std::array RaidTeams{UnitTeam::Team1p, UnitTeam::Team2p, UnitTeam::Team3p};

// An object that has failed to load is skipped.
Link<SceneObject> Put(Link<SceneObject> object, Link<SceneObject> parent, bool shown)
{
    if (object) {
        object->Show(shown);
        object->SetParent(parent);
    }
    // An empty link is handed on too, so after a failed load the caller's field is empty and does
    // not keep an earlier object.
    return object;
}

} // namespace

// A unit without a row still gets its body, turn circle and strings, but no boss parts,
// surroundings or marks. With preLoad false, damageEffect and skillCut are not filled here, and
// the code that shows them passes over them.
Sequence UnitFigure::SetUnitObject(Link<SceneObject> bossUIRoot, Link<SceneObject> skillCutRoot, bool preLoad,
                                   std::int32_t worldRaidBossLevel)
{
    co_await LoadBody();
    if (const auto row = BMUnit::GetUnitInfo(unit->unitInfo->ID)) {
        if (row->Boss)
            co_await LoadBossParts(bossUIRoot, worldRaidBossLevel);
        co_await LoadSurroundings(row);
        if (unit->IsEnermy() && Content() != ContentsType::ArenaAttack)
            co_await LoadMarks(row->Boss);
    }
    co_await Carry(BMUnit::GetUnitGameEffect("ef_position_cycle01"), &UnitFigure::currentTurnCircle, /*shown=*/false);
    InitFlipX();

    damageReaction = Object()->GetOrAdd<DamagedReaction>();
    buffEffctPrefab = co_await BMAsset::LoadIngameObjectAsObservable("particle/effectstring", "stringEffectPrefab");
    // Each pack is awaited, so the sequence does not end before the loads for the skills have run.
    for (const std::string& pack : GetSkillPreloadList(*unit))
        co_await BMAsset::LoadAssetBundleAsObservable(pack, DownloadPriorityType::ASSETBUNDLE);

    if (preLoad) {
        co_await CreateStringEffect();
        co_await InitPlayCutAni(skillCutRoot);
    }
}

// The load is taken by value because the coroutine goes on using it after the caller's expression
// is gone. The field is written only once the load has delivered.
Sequence UnitFigure::Carry(ObjectStream load, Link<SceneObject> UnitFigure::* field, bool shown)
{
    const auto object = co_await Next(load);
    this->*field = Put(object, Object(), shown);
}

Sequence UnitFigure::LoadBody()
{
    co_await Carry(BMUnit::GetUnitSD(*unit->unitInfo), &UnitFigure::gameObjectSpine, /*shown=*/true);
    // Stays null if the body failed to load or has no skeleton. PlayBodyAnimation then returns a
    // length of 0.
    skeletonAnimation = gameObjectSpine ? gameObjectSpine->GetBelow<SkeletonGraphic>() : nullptr;
    if (!skeletonAnimation)
        co_return;
    // Set before the first flash, since fillSkeleton colours this skeleton.
    skeletonAnimation->OwnMaterial().shader = Shader::Fill;
    if (unit->IsEnermy())
        skeletonAnimation->SetSlotColor("rim", Color::Named("foe"));
}

// The new skeleton must not be null. The old one is hidden first, so handing in the current
// skeleton again leaves it visible.
void UnitFigure::SetSkeleton(Link<SkeletonGraphic> skeleton)
{
    ShowPart(skeletonAnimation, false);
    skeletonAnimation = skeleton;
    skeletonAnimation->Object()->Show(true);
}

Sequence UnitFigure::LoadBossParts(Link<SceneObject> bossUIRoot, std::int32_t worldRaidBossLevel)
{
    // Without a root the boss has no models in the interface, but the raid aura below is still
    // loaded.
    if (bossUIRoot) {
        gameObjectBossUI = Put(co_await Next(BMUnit::GetUnitBossUISD(unit->unitInfo->ID)), bossUIRoot, /*shown=*/true);
        gameObjectBossSub = Put(co_await Next(BMUnit::GetUnitBossSubSD(unit->unitInfo->ID)), bossUIRoot, /*shown=*/true);
        if (gameObjectBossSub)
            gameObjectBossSub->transform.SetLocalPosition({});
        // A missing model adds a null, so the interface model keeps its place ahead of the sub
        // model. PlayUnitAnimation skips the nulls.
        for (const auto& model : {gameObjectBossUI, gameObjectBossSub})
            bossSkeletons.push_back(model ? model->GetBelow<SkeletonGraphic>() : nullptr);
    }
    // Levels count from 0 and auras from 1, so level 0 takes aura 1. A negative level takes none.
    if (Content() == ContentsType::WorldRaid && worldRaidBossLevel >= 0)
        co_await Carry(BMUnit::GetUnitAura(worldRaidBossLevel + 1), &UnitFigure::gameObjectAura, /*shown=*/true);
}

Sequence UnitFigure::LoadSurroundings(Ref<const UnitInfo> row)
{
    if (row->AuraID != NoEffect)
        co_await Carry(BMUnit::GetUnitAura(row->AuraID), &UnitFigure::gameObjectAura, /*shown=*/true);
    // Phase-out waits hidden until DieAni shows it, whereas phase-in is visible from the start and
    // is hidden when the entry ends, except for a raid boss.
    if (row->phaseOutID != NoEffect)
        co_await Carry(BMUnit::GetUnitPhaseOut(row->phaseOutID), &UnitFigure::gameObjectPhaseOut, /*shown=*/false);
    if (row->phaseInID != NoEffect)
        co_await Carry(BMUnit::GetUnitPhaseIn(row->phaseInID), &UnitFigure::gameObjectPhaseIn, /*shown=*/true);
    if (row->ShadowFlag)
        co_await Carry(BMUnit::GetUnitShadow(), &UnitFigure::gameObjectSpineShadow, /*shown=*/true);
}

// In a world raid each player marks his own target.
Sequence UnitFigure::LoadMarks(bool isBoss)
{
    if (Content() != ContentsType::WorldRaid) {
        co_await Carry(BMUnit::GetUnitTargetEffect(isBoss), &UnitFigure::gameObjectTargetEffect, /*shown=*/false);
        co_return;
    }
    // The marks are kept by team and start hidden. One that fails to load leaves its team's entry
    // empty, and the others still follow.
    for (const UnitTeam team : RaidTeams) {
        const auto mark = co_await Next(BMUnit::GetUnitTeamTargetEffect(team));
        gameObjectTeamTargetEffect.Set(team, Put(mark, Object(), /*shown=*/false));
    }
}

// The number stands beside the figure, so that it outlasts a death.
Sequence UnitFigure::CreateStringEffect()
{
    const auto number = co_await Next(BMUnit::GetNormalHitDamage());
    damageEffect = number ? Put(number, Object()->Parent(), /*shown=*/false)->Get<NormalDamageAction>() : nullptr;
    if (damageEffect)
        damageEffect->SetBaseUnit(this);
}

Sequence UnitFigure::InitPlayCutAni(Link<SceneObject> root)
{
    if (!root)
        co_return;
    // Kept hidden and used again for each cut-in; PlayCutAni places and shows it.
    skillCut = Put(co_await Next(BMUnit::GetUnitSkillCutDetail()), root, /*shown=*/false);
    if (!skillCut)
        co_return;
    const auto portrait = skillCut->GetBelow<UnitDetailSkeletonHelper>();
    (portrait ? portrait : skillCut->Add<UnitDetailSkeletonHelper>())->SetUnitAnimation(*unit->unitInfo, /*shadow=*/false);
    const auto banner = skillCut->GetBelow<Image>();
    if (!banner)
        co_return;
    banner->SetColor(BMUnit::GetElementGroundColor(BMUnit::GetUnitElement(unit->unitInfo->ID)));
    // An element with the value 3 asks for "ef_cutin_3".
    const auto emblems = fmt::format("ef_cutin_{}", ToInt(identity.element));
    // The pattern becomes the banner's first child, so the banner's other children come after it.
    if (const auto pattern = co_await BMAsset::LoadIngameObjectAsObservable("particle/skill", emblems))
        pattern->Instantiate(banner->Object())->MoveToFirst();
}
