#include "battle/view/effect_cue.h"

#include "battle/view/unit_figure.h"
#include "framework/sound/bm_sound.h"

// Gives an effect the look and the sound of its attacker's element, so that one motion serves every hero.
class ElementCue : public EffectCue {
public:
    // Both go by element, from Fire on; an attacker without one takes the first.
    std::vector<Ref<Template>> looks;
    std::vector<std::int32_t> soundIDs;
    FIELDS_OF(Component, looks, soundIDs)

    void Cue(UnitFigure& attacker) override
    {
        const auto index = std::size_t(std::max(ToInt(attacker.Who().element) - ToInt(ElementType::Fire), 0));
        if (index < looks.size() && looks[index])
            looks[index]->Instantiate(Object());
        if (index < soundIDs.size())
            BMSound::Instance()->PlayAudioClipUnitEffectSound(soundIDs[index]);
    }
};
COMPONENT(ElementCue)

// Shows the attacker's portrait.
class CutInCue : public EffectCue {
public:
    FIELDS_OF(Component)

    void Cue(UnitFigure& attacker) override { attacker.PlayCutAni(); }
};
COMPONENT(CutInCue)
