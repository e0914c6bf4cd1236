/*
 * Turns what happens to a unit in battle into what is seen at its figure: numbers, strings and
 * short effects. Listen subscribes to the unit's events, and a change runs through ShowChange,
 * which plays a voice, has ShowHPChange work out the number, then adds a string and an effect for
 * each buff mark. Strings share stringRows, whose index sets their height, and MoveStrings uses
 * the same index to keep them over a moving unit. Effects end in PlayEffect, which attaches them,
 * moves them if asked and destroys them.
 */
#include "battle/core/battle.h"
#include "battle/steps/multi_play_unit_change_info.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/buff_string_effect.h"
#include "battle/view/field_space.h"
#include "battle/view/normal_damage_action.h"
#include "battle/view/unit_figure.h"
#include "data/player/player_state.h"
#include "data/rules/heroes/looks/objects.h"
#include "engine/ui/tweens.h"

namespace {

// Counted from the end of an effect's movement if it has one, so a flight of 0.5 gives a life of
// 1.5.
constexpr double EffectSeconds = 1;
constexpr float LowestString = 1.5f;
constexpr float StringSpacing = 0.1f;
constexpr float StringNearness = 2;

struct StatEffect {
    UnitBuffType type;
    std::string_view name;
};
// Fixed and ratio changes of a stat share one effect. A type that is not listed here plays none.
constexpr StatEffect StatEffects[] = {
    {UnitBuffType::AddFixAttackPoint, "ef_unit_buff_atk"},   {UnitBuffType::AddAttackRatio, "ef_unit_buff_atk"},
    {UnitBuffType::DelFixAttackPoint, "ef_unit_debuff_atk"}, {UnitBuffType::DelAttackRatio, "ef_unit_debuff_atk"},
    {UnitBuffType::AddFixArmorPoint, "ef_unit_buff_def"},    {UnitBuffType::AddArmorRatio, "ef_unit_buff_def"},
    {UnitBuffType::DelFixArmorPoint, "ef_unit_debuff_def"},  {UnitBuffType::DelArmorRatio, "ef_unit_debuff_def"},
    {UnitBuffType::AddFixSpeed, "ef_unit_buff_spd"},         {UnitBuffType::DelFixSpeed, "ef_unit_debuff_spd"},
};

} // namespace

// The unit must be set before this is called, as its events are used at once.
void UnitFigure::Listen()
{
    // Once the rest of a battle is skipped, the numbers and words of all its turns would come at once.
    const auto isWatched = [unit = unit] { return !unit->battle || !unit->battle->skipBattle; };
    unit->OnChange.Where(isWatched).Subscribe(this,
                                              [this](const Ref<const MultiPlayUnitChangeInfo>& delta) { ShowChange(*delta); });
    unit->OnNotice.Where(isWatched).Subscribe(this, [this](const UnitNotice& notice) { AddEffectString(notice); });
    // Deaths and revivals are not filtered by isWatched: they decide whether the figure is hidden
    // or stands, which must also be right after a skip.
    unit->OnDie.Subscribe(this, [this] { DieAni(); });
    unit->OnResurrection.Subscribe(this, [this] { IsRaidEnemy() ? ResurrectionDelayAni() : ResurrectionAni(); });
    unit->OnLiveTurn.Subscribe(this, [this] { SetEffect("ef_raidboss_drain_energy"); });
}

bool UnitFigure::IsRaidEnemy() const
{
    return unit->IsEnermy() && Content() == ContentsType::WorldRaid;
}

void UnitFigure::ShowChange(const MultiPlayUnitChangeInfo& delta)
{
    if (delta.isChangeHP == ChangetHPType::Damage)
        PlayAudioClipVoiceByUnitID(delta.critical ? VoiceType::vIngameAssultBig : VoiceType::vIngameAssultSmall, false);
    // With a share of 0 the change itself adds nothing, and the number comes from the totals the
    // unit has already counted.
    ShowHPChange(delta, 0);

    for (const auto& mark : delta.skillUnitBuff) {
        AddEffectString({.buffType = mark.buffType, .colorType = mark.colorType});
        SetBuffEffect(mark.buffType);
    }
}

void UnitFigure::ShowHPChange(const MultiPlayUnitChangeInfo& delta, float share)
{
    // A counted total of 200, a change of 100 and a share of 0.5 make 250.
    const auto totalWith = [&](SkillNeedUnitState total, double change) {
        return std::int64_t(unit->GetSkillNeedUnitState(total)) + Truncate(change * share);
    };
    // Between the units' steps all comes at once, and is seen as what it comes to.
    const auto atOnce = [&](SkillNeedUnitState total) {
        // The opposite total counts only while a battle has no current unit turn. With 300 healed
        // and 120 damage, the number is then +180; during a turn it is +300.
        return unit->battle && !unit->battle->currentUnitTurn ? std::int64_t(unit->GetSkillNeedUnitState(total)) : 0;
    };
    // The sign chooses the look: above zero is green healing, the rest is shown as damage with the
    // sign turned. A zero therefore takes the damage branch.
    const auto showNumber = [&](std::int64_t change) {
        if (!damageEffect)
            return;
        if (change > 0)
            return damageEffect->SetNumberNPlayGreen(change);
        damageEffect->SetNumberNPlay(-change,
                                     delta.critical || unit->IsSkillNeedUnitState(SkillNeedUnitState::ViewTotalcritical));
    };
    if (delta.isChangeHP == ChangetHPType::Heal) {
        const std::int64_t healed = totalWith(SkillNeedUnitState::TotalHeal, delta.changeHP);
        if (healed == 0)
            return;
        // Every hit shows the changes of all targets, so a healing of five would come five times at once.
        if (std::exchange(healShownIn, Clock::FrameCount()) != Clock::FrameCount())
            SetBuffEffect("ef_unit_heal");
        showNumber(healed - atOnce(SkillNeedUnitState::ViewTotalDamage));
    } else if (delta.isChangeHP == ChangetHPType::Damage) {
        // changeHP is negated because the damage total is counted upwards while the change to the
        // health is negative.
        showNumber(atOnce(SkillNeedUnitState::TotalHeal) - totalWith(SkillNeedUnitState::ViewTotalDamage, -delta.changeHP));
    }
}

// A string takes the lowest free row, so that those of one action stack and none is written over another. What comes several
// times at once, as from three poisons, is written once.
void UnitFigure::AddEffectString(const UnitNotice& notice)
{
    const auto saysTheSame = [&](const auto& word) { return word && word->IsRepeatedBy(notice); };
    if (!buffEffctPrefab || std::ranges::any_of(stringRows, saysTheSame))
        return;
    const auto object = buffEffctPrefab->Instantiate(Object()->Parent());
    const auto string = object->GetBelow<BuffStringEffect>();
    // If no row is free, the search stops at the end and the resize adds one. If the middle one of
    // three is free, row is 1 and the size stays 3. The list does not shrink here, so strings
    // already shown keep their index.
    const auto row = std::ranges::find_if(stringRows, [](const auto& taken) { return !taken; }) - stringRows.begin();
    stringRows.resize(std::max(std::ssize(stringRows), row + 1));
    stringRows[row] = string;
    FieldSpace::Place(*object, StringPlace(row));
    string->Show(notice);
}

// A word stays over its unit, which may hop on before the word fades.
void UnitFigure::MoveStrings()
{
    std::ptrdiff_t row = 0;
    for (const auto& string : stringRows) {
        // The row is counted for empty places too, or a string would drop down as soon as one
        // below it is gone.
        const Vec3 place = StringPlace(row++);
        if (string)
            FieldSpace::Place(*string->Object(), place);
    }
}

// Above the bar, also while the unit is in the air.
Vec3 UnitFigure::StringPlace(std::ptrdiff_t row) const
{
    const Vec3 place = Position();
    // Only the height above the base position is added, not the base's own y. In row 2, with the
    // figure 1 above its base, the string stands at 1.5 + 0.2 + 1 = 2.7.
    const float height = place.y - BasePosition().y;
    return {place.x, LowestString + StringSpacing * float(row) + height, place.z - StringNearness};
}

void UnitFigure::SetEffect(std::string_view name)
{
    PlayEffect(BMUnit::GetUnitGameEffect(name));
}

void UnitFigure::SetEffectToTarget(std::string_view name, Vec3 target, float seconds)
{
    // The target is given in field units relative to the figure's parent. It is turned into a
    // world position now, because the effect will hang below the figure, which has a place of its
    // own.
    const Vec3 inWorld = Object()->Parent()->transform.ToWorld(target * FieldSpace::UnitsPerWorldUnit);
    PlayEffect(BMUnit::GetUnitGameEffect(name), [=](Link<SceneObject> effect) {
        // OutBack runs a little past the target and then settles on it.
        return Tweens::Move(effect, inWorld, seconds, Tweens::Space::World).SetEase(Ease::OutBack);
    });
}

void UnitFigure::SetBuffEffect(std::string_view name)
{
    PlayEffect(BMUnit::GetUnitBuffEffect(name));
}

void UnitFigure::SetBuffEffect(UnitBuffType type)
{
    if (const auto effect = std::ranges::find(StatEffects, type, &StatEffect::type); effect != std::end(StatEffects))
        SetBuffEffect(effect->name);
}

void UnitFigure::PlayEffect(const ObjectStream& load, std::function<Tween(Link<SceneObject>)> move)
{
    // The load may deliver after PlayEffect has returned, so the movement is captured by copy.
    load.NotNone().Subscribe(this, [this, move](Link<SceneObject> effect) {
        effect->SetParent(Object());
        effect->transform.SetLocalPosition({});
        effect->Show(true);
        // The effect's life is tied to the effect itself, and its last step destroys it, so
        // callers have nothing to clear away.
        const auto life = TweenSequence::New(&*effect);
        if (move)
            life.Append(move(effect));
        life.AppendInterval(EffectSeconds).OnComplete([effect] { effect->Destroy(); });
    });
}
