/*
 * Answers a hit with a sound and one of two animations of the figure; when that ends, listeners
 * are told first and then the figure goes back to waiting.
 */
#include "battle/view/damaged_reaction.h"

#include "battle/units/base_play_unit.h"
#include "battle/view/unit_figure.h"
#include "content/rows/battle/damage_effect_rows.h"
#include "framework/sound/bm_sound.h"

void DamagedReaction::OnHit(const DamageEffectPartData& data, bool bAttackMe, bool isCritical)
{
    const auto figure = Object()->Get<UnitFigure>();
    // A hit that is turned away here publishes no completion, so a caller cannot wait for one per
    // hit.
    if (!Object()->IsShown() || !figure->Unit())
        return;
    if (data.damageAttackSoundType != DamageAttackSoundType::mute)
        BMSound::Instance()->PlayAudioShootEffectSound(data.damageAttackSoundType, data.damageAttackSoundIntensityType,
                                                       figure->Unit()->shootMaterial);

    const auto recover = [this, figure] {
        completions.Publish();
        if (figure)
            figure->WaitAni();
    };
    isCritical ? figure->CriticalAni(bAttackMe, recover) : figure->ShootAni(bAttackMe, recover);
}
