/*
 * Plays a figure's body animations and what goes with them: flashes, phase effects and the skill
 * cut-in. PlayUnitAnimation moves the boss skeletons and the body, PlayBodyAnimation the body
 * alone, and both ask MayPlay first. The length that Play returns sets how long a flash lasts, and
 * completion callbacks lead from one state to the next, as from entry or resurrection into
 * waiting. The flash and the cut-in have one handle apiece, killed before it is used again.
 */
#include "battle/units/base_play_unit.h"
#include "battle/view/skeleton_flash.h"
#include "battle/view/unit_figure.h"
#include "data/player/player_state.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "engine/ui/tween_animation.h"
#include "engine/ui/tweens.h"

namespace {

constexpr Color CriticalFlash{1, 0, 0, 1};
constexpr float OwnHitFlashSeconds = 0.4f;
constexpr double RaidRevivalDelay = 1;

// A boss falls slowly, and flashes.
constexpr float BossDeathSpeed = 0.4f;
constexpr int BossDeathFlashes = 3;

// For a hero on the left.
constexpr Vec2 CutInPlace{-400, -230};
constexpr float CutInExit = -2000;
constexpr double CutInStay = 1;
constexpr double CutInSlide = 1;

} // namespace

// Die is refused while it is already the current state, so a second death does not start it over.
// Other animations are refused once the unit is really dead.
bool UnitFigure::MayPlay(EUnitAnimation type) const
{
    return type == EUnitAnimation::Die ? currentAnistate != EUnitAnimation::Die : !(unit && unit->isRealDie);
}

float UnitFigure::PlayUnitAnimation(EUnitAnimation type, PlayOptions options)
{
    // Asked here as well as in PlayBodyAnimation, or the boss skeletons would move while the body
    // refuses.
    if (!MayPlay(type))
        return 0;
    // The boss skeletons get only the loop flag. The completion callback goes to the body alone,
    // so it does not run once per skeleton.
    for (const auto& skeleton : bossSkeletons)
        if (skeleton)
            skeleton->Play(EnumName(type), {.loop = options.loop});
    return PlayBodyAnimation(type, std::move(options));
}

float UnitFigure::PlayBodyAnimation(EUnitAnimation type, PlayOptions options)
{
    if (!MayPlay(type))
        return 0;
    currentAnistate = type;
    return skeletonAnimation ? skeletonAnimation->Play(EnumName(type), std::move(options)) : 0;
}

// Each place breathes at a moment of its own.
void UnitFigure::WaitAni()
{
    // Position 3 in team 1 gives 2.1 + 0.4 = 2.5, which wraps round to a start time of 0.5.
    const float phase = std::fmod(0.7f * float(ToInt(identity.position)) + 0.4f * float(ToInt(identity.team)), 2.0f);
    PlayUnitAnimation(EUnitAnimation::PlayWait, {.loop = true, .startTime = phase});
}

float UnitFigure::DashAni(std::function<void()> complete)
{
    return PlayUnitAnimation(EUnitAnimation::Dash, {.onComplete = std::move(complete)});
}

float UnitFigure::EntryAni()
{
    ShowPart(gameObjectPhaseIn, true);
    const auto settle = [this] {
        if (gameObjectPhaseIn && !(identity.isBoss && Content() == ContentsType::WorldRaid))
            gameObjectPhaseIn->Show(false);
        WaitAni();
    };
    return PlayUnitAnimation(EUnitAnimation::Entry, {.onComplete = settle});
}

void UnitFigure::ShootAni(bool bAttackMe, std::function<void()> complete)
{
    HitAni(bAttackMe, Color::White(), 0.5f, std::move(complete));
}

void UnitFigure::CriticalAni(bool bAttackMe, std::function<void()> complete)
{
    HitAni(bAttackMe, CriticalFlash, 1, std::move(complete));
}

// A unit that strikes itself is in the middle of its own motion, which must go on.
void UnitFigure::HitAni(bool bAttackMe, Color flash, float power, std::function<void()> complete)
{
    if (bAttackMe)
        fillSkeleton(Color::White(), 1, 1, OwnHitFlashSeconds);
    else
        fillSkeleton(flash, 1, power, PlayUnitAnimation(EUnitAnimation::Shoot, {.onComplete = std::move(complete)}));
}

void UnitFigure::fillSkeleton(Color color, int loops, float power, float seconds)
{
    flashing.Kill();
    flashing = FlashSkeleton(skeletonAnimation, color, loops, power, seconds);
}

void UnitFigure::DieAni()
{
    ShowPart(gameObjectPhaseOut, true);
    const bool isSlow = identity.isBoss && Content() != ContentsType::WorldRaid; // there he soon rises again
    const float speed = isSlow ? BossDeathSpeed : 1;
    const float seconds =
        PlayUnitAnimation(EUnitAnimation::Die, {.speed = speed, .onComplete = [this] { Object()->Show(false); }});
    // The length is divided by the speed to match the slowed fall: 1.2 at speed 0.4 flashes for 3.
    if (isSlow)
        fillSkeleton(Color::White(), BossDeathFlashes, 1, seconds / speed);
}

void UnitFigure::ResurrectionAni()
{
    // Asked before anything is shown, or a unit that is still really dead would reappear without
    // an animation.
    if (!MayPlay(EUnitAnimation::Resurrection))
        return;
    ShowPart(gameObjectPhaseOut, false);
    Object()->Show(true);
    PlayUnitAnimation(EUnitAnimation::Resurrection, {.onComplete = [this] { WaitAni(); }});
}

void UnitFigure::ResurrectionDelayAni()
{
    // Whether the unit may rise is decided when the wait is over, not when it begins.
    Tween::Idle(this, RaidRevivalDelay).OnComplete([this] {
        SetBuffEffect("ef_raidboss_b_summon_mob");
        ResurrectionAni();
    });
}

void UnitFigure::PlayCutAni()
{
    if (!skillCut || BMUserInfo::State().tagArenaSkipAni)
        return;
    // On the left the cut-in stands at x = -400 and leaves towards -2000. On the right both signs
    // turn, and the negative scale mirrors the picture.
    const float facing = identity.side == UnitPositionType::Left ? 1 : -1;
    // An earlier slide that is still running would move the object away or hide it in the middle
    // of the new showing.
    cutIn.Kill();
    skillCut->transform.SetAnchoredPosition({CutInPlace.x * facing, CutInPlace.y});
    skillCut->transform.SetLocalScale({facing, 1, 1});
    skillCut->Show(true);
    for (const auto& entrance : skillCut->GetAllBelow<TweenAnimation>())
        entrance->Restart();
    cutIn = Tweens::MoveX(skillCut, CutInExit * facing, CutInSlide).SetDelay(CutInStay).OnComplete([cut = skillCut] {
        cut->Show(false);
    });
}
