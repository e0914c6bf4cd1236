/*
 * Plays a notice over a unit as one run of tweens that ends by itself. Show works out the word and
 * the colour once, keeps both with the number of the frame, and builds the sequence that destroys
 * the object at its end. IsRepeatedBy compares a further notice with what was kept.
 */
#include "battle/view/buff_string_effect.h"

#include "battle/units/base_play_unit.h"
#include "battle/view/normal_damage_action.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/buffs.h"
#include "engine/flow/clock.h"
#include "engine/ui/tweens.h"

COMPONENT(BuffStringEffect)

namespace {

constexpr double TypingSeconds = 0.4;
constexpr double TintSeconds = 0.5;
constexpr double ShakeSeconds = 0.3;
constexpr double StaySeconds = 2;
constexpr double FadeSeconds = 0.3;
constexpr Tweens::Shaking Shake{.strength = {1.5f, 1.5f, 1.5f}, .vibrato = 40};

Color ColorOf(BuffStateType state)
{
    using enum BuffStateType;
    switch (state) {
    case Buff:
    case CountTurnBuff:
    case TickBuff: return Color::Hex(0x00D2FF);
    case Debuff: return Color::Hex(0xFF3000);
    case Stigma: return Color::Hex(0xC64DFF);
    case DotHeal: return Color::Hex(0x00FF60);
    case DotDamage: return Color::Hex(0xFF0000);
    case CountBuff: return Color::Hex(0x20FFF2);
    case CountDebuff: return Color::Hex(0xFF00FC);
    case AbsoluteTurn:
    case AbsoluteDebuffTurn: return Color::Hex(0x52FFCC);
    case StigmaOverlapEffect: return Color::Hex(0xC231FF);
    default: return Color::Hex(0xFCFF00);
    }
}

Color ColorOf(const UnitNotice& notice)
{
    switch (notice.colorType) {
    case BuffSkillColorType::Green: return NormalDamageAction::HealColor;
    case BuffSkillColorType::Red: return NormalDamageAction::CriticalColor;
    default: return ColorOf(BMUnit::CheckBuffState(notice.buffType));
    }
}

std::string WordOf(const UnitNotice& notice)
{
    // -1 marks a notice without a text of its own, which takes the title of its buff.
    return BMString::GetString(notice.stringID != -1 ? notice.stringID : BMUnit::GetBuffTitle(notice.buffType));
}

// Reds and purples sink into a dark rim and the painting behind it.
bool NeedsLightRim(Color color)
{
    // Green alone decides: 0xFF3000 has 0x30 / 255, about 0.19, and gets the rim, while 0x00D2FF
    // has about 0.82 and does not.
    return color.g < 0.5f;
}

} // namespace

void BuffStringEffect::Show(const UnitNotice& notice)
{
    word = WordOf(notice);
    color = ColorOf(notice);
    begunIn = Clock::FrameCount();

    const auto label = Object()->Get<Label>();
    label->SetText(word);
    label->SetVisibleCharacters(0);
    if (NeedsLightRim(color))
        label->OwnMaterial().outlineColor = Color::Named("cream");

    // Reveal, tint and shake start together and the longest takes 0.5 s, so with 2 s of rest and
    // 0.3 s of fading the object lives for about 2.8 s.
    TweenSequence::New(this)
        .Append(Tweens::Reveal(label, label->CharacterCount(), TypingSeconds).SetEase(Ease::OutSine))
        .Join(Tweens::Tint(label, color, TintSeconds).SetEase(Ease::InOutBounce))
        .Join(Tweens::ShakeScale(Object(), Shake, ShakeSeconds))
        .AppendInterval(StaySeconds)
        .Append(Tweens::Fade(label, 0, FadeSeconds).SetEase(Ease::InOutCirc))
        .OnComplete([this] { Object()->Destroy(); });
}

bool BuffStringEffect::IsRepeatedBy(const UnitNotice& notice) const
{
    // The kept colour is compared, not the label's, which is still on its way there in the first
    // frame.
    return begunIn == Clock::FrameCount() && color == ColorOf(notice) && word == WordOf(notice);
}
