/*
 * Builds the scene object of a unit and keeps its place, facing, layer and marks. Create copies
 * the unit's lasting traits into the identity, places the figure by them and enters it in a shared
 * list, where Of finds it by its unit. Places are in units of the world, and FieldSpace converts
 * them to and from the scene's. Each late update moves the words and the shadow after the figure,
 * and its destruction takes along the objects it has elsewhere.
 */
#include "battle/view/unit_figure.h"

#include "battle/core/battle.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/buff_string_effect.h"
#include "battle/view/field_space.h"
#include "battle/view/normal_damage_action.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/battles/battlefield_layout.h"
#include "data/rules/heroes/lookups.h"
#include "engine/platform/window.h"
#include "engine/ui/draw_order.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "framework/sound/bm_sound.h"

namespace {

constexpr float ControlViewHeight = 4.4f;
constexpr float OverheadScale = ControlViewHeight * FieldSpace::UnitsPerWorldUnit / Window::ReferenceHeight;
// How much of a piece's height over the ground its shadow follows.
constexpr float ShadowLift = 0.2f;

Managed<FigureList> figures;

} // namespace

Link<UnitFigure> UnitFigure::Create(Link<const BasePlayUnit> unit, Link<SceneObject> field)
{
    const std::int32_t unitID = unit->unitInfo->ID;
    const auto row = BMUnit::GetUnitInfo(unitID);
    // A missing row or a size that isn't positive counts as 1; the size is also a divisor below.
    const float size = row && row->ViewSize > 0 ? row->ViewSize : 1;

    const auto object = field->AddChild(fmt::format("{}_{}", unit->team, unit->position));
    object->transform.SetLocalScale(size);
    const auto figure = object->Add<UnitFigure>();
    figure->unit = unit;
    figure->identity = {
        unit->team, unit->position, unit->unitPositionType, BMUnit::GetElementType(unitID), unit->MeleeAttackXGap, unit->isBoss};

    figure->overhead = object->AddChild("Overhead");
    FieldSpace::Place(*figure->overhead, {0, BMUnit::GetHPBarPosition(unitID), 0});
    // Dividing by the size cancels the scale of the parent, so bars are equally large on all
    // figures: at size 2 the local scale is halved.
    figure->overhead->transform.SetLocalScale(OverheadScale / size);
    figure->overhead->Add<DrawOrder>()->layer = FieldSpace::BarLayer;

    figure->SetLayer();
    // Place and layer are looked up by the identity, which must be filled before. There is no body
    // yet, so the facing is only remembered.
    figure->SetBasePosition();
    figure->Listen();
    // Links to destroyed figures stay in the list until the next creation, which is why Of tests
    // each one.
    std::erase(*figures, nullptr);
    figures->push_back(figure);
    return figure;
}

Link<UnitFigure> UnitFigure::Of(Link<const BasePlayUnit> unit)
{
    const auto found = std::ranges::find_if(*figures, [&](Link<UnitFigure> figure) { return figure && figure->unit == unit; });
    // Without the test of `unit`, none would match a figure whose own unit is gone.
    return unit && found != figures->end() ? *found : nullptr;
}

ContentsType UnitFigure::Content() const
{
    return unit && unit->battle ? unit->battle->content : ContentsType::None;
}

void UnitFigure::Destroyed()
{
    RemoveDamageEffect();
    for (const auto& word : stringRows)
        if (word)
            word->Object()->Destroy();
    // These can hang under other roots, so destroying the figure's object alone would leave them
    // in the scene.
    for (const auto& elsewhere : {gameObjectBossUI, gameObjectBossSub, skillCut})
        if (elsewhere)
            elsewhere->Destroy();
}

void UnitFigure::RemoveDamageEffect()
{
    if (damageEffect)
        damageEffect->Object()->Destroy();
}

Vec3 UnitFigure::Position() const
{
    return FieldSpace::PlaceOf(*Object());
}

Vec3 UnitFigure::BasePosition() const
{
    // Goes by the identity and not by the unit, so it still answers when the unit is gone.
    return BMContents::GetUnitPosition(identity.team, identity.position);
}

void UnitFigure::SetPosition(Vec3 place)
{
    FieldSpace::Place(*Object(), place);
}

Tween UnitFigure::MoveTo(Vec3 place, double seconds)
{
    return FieldSpace::MoveTo(Object(), place, seconds);
}

void UnitFigure::SetBasePosition()
{
    // Unlike NextTurnBasePosition alone, this also undoes a turn that a motion has made.
    NextTurnBasePosition();
    InitFlipX();
}

void UnitFigure::SetLayer()
{
    const auto place = BMContents::GetUnitObjectData(identity.team, identity.position);
    const auto order = Object()->GetOrAdd<DrawOrder>();
    // A place without data falls back to the common unit layer, at order 0.
    order->layer = ToInt(place ? place->sortingLayer : UnitSortingLayerType::SL5_Unit);
    order->order = place ? place->sortRayer : 0;
}

void UnitFigure::InitFlipX()
{
    SetFlipX(identity.side == UnitPositionType::Right);
}

void UnitFigure::SetFlipX(bool on)
{
    // Kept even without a body, so that GetFlipX answers all the same.
    flipX = on;
    if (skeletonAnimation)
        skeletonAnimation->SetFlipX(on);
    for (const auto& skeleton : bossSkeletons)
        if (skeleton)
            skeleton->SetFlipX(on);
}

Rect UnitFigure::Bounds() const
{
    if (!skeletonAnimation)
        return {};
    // The skeleton's bounds are in its own units: a point 200 high, at scales of 1 and 0.5, lies
    // 100 / UnitsPerWorldUnit above the figure's position.
    const Vec2 scale = Object()->transform.LocalScale().XY() * gameObjectSpine->transform.LocalScale().XY();
    const auto onField = [&](Vec2 point) { return Position().XY() + point * scale / FieldSpace::UnitsPerWorldUnit; };
    const Rect body = skeletonAnimation->Bounds();
    return Rect::Between(onField(body.Min()), onField(body.Max()));
}

void UnitFigure::LateUpdate()
{
    MoveStrings();
    if (!gameObjectSpineShadow)
        return;
    // A figure 10 up in the air lifts its shadow by only 2, while x and z follow in full. The
    // result is in the parent's space, hence the parent's conversion in the next step.
    const Vec3 onGround = Object()->transform.LocalPosition() * Vec3{1, ShadowLift, 1};
    gameObjectSpineShadow->transform.SetWorldPosition(Object()->Parent()->transform.ToWorld(onGround));
}

void UnitFigure::EnableSpine(bool on)
{
    ShowPart(gameObjectSpine, on);
}

void UnitFigure::VisibleCurrentCircle(bool on)
{
    ShowPart(currentTurnCircle, on);
}

void UnitFigure::SetTargetingEnable(UnitTeam team, bool on)
{
    // A team without a mark of its own uses the common one.
    const auto mark = gameObjectTeamTargetEffect.Get(team);
    ShowPart(mark ? mark : gameObjectTargetEffect, on);
}

void UnitFigure::PlayAudioClipVoiceByUnitID(VoiceType type, bool soundDelayLock) const
{
    // This reads the unit and not the identity, so the unit must still exist.
    const BRUnitInfoAndItem& hero = *unit->unitInfo;
    if (soundDelayLock)
        BMSound::Instance()->PlayAudioClipVoiceByUnitID(hero.ID, type, hero.GetSkinIndex());
    else
        BMSound::Instance()->PlayAudioClipInGameVoiceByUnitID(hero.ID, type, hero.GetSkinIndex());
}
