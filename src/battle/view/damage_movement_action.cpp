/*
 * Brings one effect object from request to removal. Create asks for the template, and InitAction,
 * run when it arrives, hides, layers, parents and mirrors it. After that StartSetting places and
 * shows it, PlayAction sets it moving and Remove ends it. Starts and ends go through InWorld,
 * which adds a pivot, an offset mirrored for the attacker's side and a spread, and converts the
 * sum from table units through the field's transform.
 */
#include "battle/view/damage_movement_action.h"

#include "battle/view/effect_cue.h"
#include "battle/view/field_space.h"
#include "battle/view/part_sounds.h"
#include "battle/view/skill_cut_anchors.h"
#include "content/patch/catalog.h"
#include "data/player/battles/battle_random.h"
#include "data/player/player_state.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/heroes/looks/objects.h"
#include "engine/core/random.h"
#include "engine/ui/tweens.h"

namespace {

constexpr std::string_view SkippedPack = "particle/skill";
constexpr std::int32_t FieldLayer = 10;

bool IsMovie(const SceneObject& object)
{
    return std::ranges::any_of(object.ComponentList(),
                               [](const Component* part) { return part->ClassName() == "ParticleMovie"; });
}

} // namespace

bool DamageMovementAction::IsEnabled(const DamageEffectPartData& data)
{
    const bool isSkipped = BMUserInfo::State().tagArenaSkipAni && data.assetBundle == SkippedPack;
    return !isSkipped && !data.prefeb.empty() && !data.assetBundle.empty();
}

Ref<DamageMovementAction> DamageMovementAction::Create(Ref<const DamageEffectPartData> data, Link<UnitFigure> attacker,
                                                       Link<UnitFigure> target)
{
    const auto action = Ref<DamageMovementAction>::Make();
    action->data = data;
    action->attacker = attacker;
    action->target = target;
    // The attacker must exist here: its parent becomes the field in whose space the places are
    // counted.
    action->field = attacker->Object()->Parent();

    // For the other side a pack may hold a variant, which needs no mirror.
    const bool isLeft = attacker->Who().side == UnitPositionType::Left;
    // For an attacker that is not on the left, a prefeb `hit` is looked for as `hit_r`; if the
    // pack has none, `hit` itself is requested and marked for mirroring.
    const std::string variant = data->prefeb + "_r";
    const bool hasVariant = !isLeft && BMPatcher::IsExistAsset<Template>(data->assetBundle, variant);
    const auto take = [own = action.Get(), needsMirror = !isLeft && !hasVariant](Link<SceneObject> object) {
        own->InitAction(object, needsMirror);
    };
    action->request =
        BMUnit::GetDamageParticle(data->assetBundle, hasVariant ? variant : data->prefeb).NotNone().Subscribe(&*attacker, take);
    return action;
}

void DamageMovementAction::InitAction(Link<SceneObject> object, bool needsMirror)
{
    effect = object;
    effect->Show(false);
    effect->SetLayerOfTree(data->Layer);
    // A movie goes on the cut canvas without any mirroring; if there is no such canvas, it stays
    // under the parent it arrived with.
    if (IsMovie(*effect)) {
        if (const auto canvas = SkillCutCanvasObject::skillcutCanvas())
            effect->SetParent(canvas);
        return;
    }

    // The object joins the field first and moves on with its world placement kept, so the size it
    // has on the field survives the change of parent.
    effect->SetParent(field);
    if (const auto parent = ParentOfEffect(); parent && parent != field)
        effect->SetParent(parent, SceneObject::Keeping::WorldPlacement);
    Transform& transform = effect->transform;
    // The scale is multiplied, not set, so that the template's own size is kept: {2, 2, 1} becomes
    // {-2, 2, 1}, or {-2, -2, 1} with bFlipWithYScale.
    if (needsMirror && data->bScaleXFlip)
        transform.SetLocalScale(transform.LocalScale() * Vec3{-1, data->bFlipWithYScale ? -1.0f : 1.0f, 1});
    // This turn goes by the side alone, so it also applies to a variant.
    if (data->bRotateYFlip && attacker->Who().side == UnitPositionType::Right)
        transform.SetLocalRotation(transform.LocalRotation() + Vec3{0, 180, 0});
}

Link<SceneObject> DamageMovementAction::ParentOfEffect() const
{
    if (data->bFixPosition)
        return SkillCutBGObject::skillcutBG();
    const auto skillObject = data->Layer == FieldLayer ? nullptr : Scene::FindByTag("SkillObject");
    return skillObject ? skillObject->Parent() : field;
}

Vec3 DamageMovementAction::GetPivotPos(UnitTargetEffectType type) const
{
    using enum UnitTargetEffectType;
    const auto figure = type == Attaker || type == AttakerAlly || type == AttakerBase ? attacker : target;
    switch (type) {
    case All: return BMContents::GetCenterPosition();
    case Attaker:
    case Deffencer: return figure ? figure->Position() : Vec3{};
    case AttakerAlly:
    case DeffencerAlly: return figure ? BMContents::GetTeamPosition(figure->Who().team) : Vec3{};
    case AttakerBase:
    case DeffencerBase: return figure ? figure->BasePosition() : Vec3{};
    default: return {};
    }
}

Vec3 DamageMovementAction::InWorld(UnitTargetEffectType pivot, Vec3 offset, Vec3 spread) const
{
    // The spread is not mirrored. For an attacker on the right, a pivot at x 2 and an offset of x
    // 1 give 1, which is 250 in the field's units before ToWorld.
    const Vec3 place = GetPivotPos(pivot) + FieldSpace::Mirrored(offset, attacker->Who().side) + spread;
    return field->transform.ToWorld(place * FieldSpace::UnitsPerWorldUnit);
}

void DamageMovementAction::StartSetting()
{
    PlayPartSounds(data->soundEffect);
    if (!effect || !attacker)
        return;
    // A movie keeps its place on the screen.
    if (!IsMovie(*effect)) {
        // One random factor serves all axes, so the starts lie on a line through the start
        // position: a range of {2, 4, 0} and a factor of 0.25 give {0.5, 1, 0}.
        const Vec3 spread = data->startRangePosition * Random::Range(-0.5f, 0.5f);
        effect->transform.SetWorldPosition(InWorld(data->startTargetType, data->startPosition, spread));
    }
    effect->Show(true);
    for (const auto& cue : effect->GetAllBelow<EffectCue>())
        cue->Cue(*attacker);
}

void DamageMovementAction::PlayAction()
{
    using enum DamageMovementType;
    struct Movement {
        DamageMovementType type;
        Tween (DamageMovementAction::*start)();
    };
    static constexpr Movement movements[] = {
        {MoveTime, &DamageMovementAction::MoveStraight}, {JumpTime, &DamageMovementAction::Jump},
        {MoveDist, &DamageMovementAction::Jump},         {JumpDist, &DamageMovementAction::Jump},
        {TraceTarget, &DamageMovementAction::Trace},
    };

    if (!effect || !attacker || data->movementType == DontMove)
        return;
    if (const auto row = std::ranges::find(movements, data->movementType, &Movement::type); row != std::end(movements))
        (this->*row->start)().SetEase(FieldSpace::EaseOf(data->movementEase));
    else
        Log::WarningOnce(fmt::format("there is no damage movement of the kind {}", ToInt(data->movementType)));
}

Vec3 DamageMovementAction::SpreadEnd() const
{
    // Each call draws a new number, so a movement asks once and keeps the result as its end.
    return InWorld(data->endTargetType, data->endPosition, data->endRangePosition * BMUserInfo::GetLocalPlayRandF(-0.5f, 0.5f));
}

Tween DamageMovementAction::MoveStraight()
{
    return Tweens::Move(effect, SpreadEnd(), data->endTime, Tweens::Space::World);
}

Tween DamageMovementAction::Jump()
{
    // The jump runs in world space, so its height needs the field's scale too: 2 becomes 500 times
    // the field's y scale.
    const float height = data->JumpHeight * FieldSpace::UnitsPerWorldUnit * field->transform.WorldScale().y;
    return Tweens::Jump(effect, SpreadEnd(), height, 1, data->endTime, Tweens::Space::World);
}

// It sets out anew in every frame, and so follows its anchor until it is removed.
Tween DamageMovementAction::Trace()
{
    const Tween move = Tweens::Move(effect, InWorld(data->endTargetType, data->endPosition), data->endTime, Tweens::Space::World);
    // The Ref keeps the action alive for as long as the tween holds this callback.
    return move.OnUpdate([move, self = Ref<DamageMovementAction>::From(this)] {
        if (self->attacker && self->data->endTime > 0)
            move.Retarget(self->InWorld(self->data->endTargetType));
    });
}

void DamageMovementAction::Remove()
{
    // A request still under way is ended first, so that no object turns up after the removal.
    request.End();
    if (effect)
        effect->Destroy();
}
