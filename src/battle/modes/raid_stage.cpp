/*
 * Keeps the boss behind the field in step with the battle. Load fetches his phase effects and his
 * spine and gives him the look of the wave, and NextWaveAni later carries him from one look to the
 * next or takes him away. His reactions start only from the waiting animation and end in it, so
 * that they don't cut each other off.
 */
#include "battle/modes/raid_stage.h"

#include "data/rules/heroes/looks/objects.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/scene/scene_object.h"
#include "framework/element_holders.h"

COMPONENT(RaidStage)

namespace {

constexpr std::int32_t BehindTheField = 0, BehindTheFog = 1;

// The first wave has the skin's plain look.
constexpr std::int32_t PhaseOfFirstWave = 2, LastPhase = 5;

constexpr int HitFlashes = 3;
constexpr float HitFlashPower = 0.5f;
constexpr double BellSeconds = 4;
constexpr double RestBeforeBoss = 0.5;

Link<SceneObject> Put(Link<SceneObject> effect, Link<SceneObject> parent)
{
    // The effect may be missing. One that was loaded is hidden first, since only a change of wave
    // shows it.
    if (effect) {
        effect->Show(false);
        effect->SetParent(parent);
    }
    return effect;
}

} // namespace

Sequence RaidStage::Load(Ref<const WorldRaidDungeonList> raid, std::int32_t wave)
{
    gameObjectPhaseOut = Put(co_await Next(BMUnit::GetUnitPhaseOut(raid->phaseOutID)), bossBackSpine->Object());
    gameObjectPhaseIn = Put(co_await Next(BMUnit::GetUnitPhaseIn(raid->phaseInId)), bossBackSpine->Object());
    bossBackSpine->SetSDSpine(co_await Next(BMUnit::GetUnitSD(raid->bossBackID, {})), BehindTheField, BehindTheFog);
    bossBackSpine->InitFlipX(UnitPositionType::Right);
    if (wave > 0)
        ShowPhase(wave);
    bossBackSpine->WaitAni();
}

void RaidStage::TakeMap(Link<SceneObject> map)
{
    const auto pieces = map ? map->GetBelow<Pair3SceneObjectUI>() : nullptr;
    // Without a map or its Pair3SceneObjectUI all three links become empty, so none stays behind
    // from an earlier map.
    fog = pieces ? std::array{pieces->obj1, pieces->obj2, pieces->obj3} : decltype(fog){};
}

void RaidStage::Clear()
{
    bossBackSpine->EnableSpine(false);
    for (const auto& piece : fog)
        ShowPart(piece, false);
}

void RaidStage::ShowPhase(std::int32_t wave)
{
    // Wave 1 gives Phase3, wave 2 gives Phase4, and from wave 3 on it stays at Phase5.
    bossBackSpine->SetSkin(fmt::format("Phase{}", std::min(wave + PhaseOfFirstWave, LastPhase)));
}

void RaidStage::DieAni()
{
    if (!bossBackSpine->IsPlayWaitAni())
        return;
    // The length of the animation is also that of the flashes, so both end together.
    const float seconds =
        bossBackSpine->PlayUnitAnimation(EUnitAnimation::Shoot, {.onComplete = [this] { bossBackSpine->WaitAni(); }});
    bossBackSpine->fillSkeleton(Color::White(), HitFlashes, HitFlashPower, seconds);
}

void RaidStage::resurrectionAni()
{
    if (bossBackSpine->IsPlayWaitAni())
        bossBackSpine->PlayUnitAnimation(EUnitAnimation::Attack5, {.onComplete = [this] { bossBackSpine->WaitAni(); }});
}

Sequence RaidStage::NextWaveAni(std::int32_t wave, bool isBoss)
{
    // Before a boss the effect shows even if the spine is already hidden; otherwise only with a
    // visible spine.
    ShowPart(gameObjectPhaseOut, isBoss || bossBackSpine->IsSpineShown());
    co_await Seconds(bossBackSpine->PlayUnitAnimation(EUnitAnimation::Die));
    if (isBoss) {
        Clear();
        // The bell isn't awaited: this sequence ends after a frame and half a second, while the
        // bell rings on for its four seconds.
        Run(RingWarningBell());
        co_await NextFrame();
        co_await Seconds(RestBeforeBoss);
        co_return;
    }
    ShowPart(gameObjectPhaseOut, false);
    ShowPart(gameObjectPhaseIn, true);
    ShowPhase(wave);
    bossBackSpine->PlayUnitAnimation(EUnitAnimation::Entry, {.onComplete = [this] {
                                         ShowPart(gameObjectPhaseIn, false);
                                         bossBackSpine->WaitAni();
                                     }});
}

Sequence RaidStage::RingWarningBell()
{
    const auto bell = co_await Next(BMUnit::GetUnitGameEffect("ef_warning_bell"));
    if (bell) {
        bell->SetParent(warnings);
        bell->transform.SetLocalPosition({});
        bell->Show(true);
    }
    co_await Seconds(BellSeconds);
    // NextWaveAni returns before a boss without hiding this effect, so it ends here, with the bell
    // or without one.
    ShowPart(gameObjectPhaseOut, false);
    if (bell)
        bell->Destroy();
}

void RaidStage::HidePhaseEffects()
{
    ShowPart(gameObjectPhaseIn, false);
    ShowPart(gameObjectPhaseOut, false);
}
