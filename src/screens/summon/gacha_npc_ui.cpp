/*
 * Plays the keeper and the cube she holds: at rest, while a request is made, and through an
 * opening. SetState is the one switch; it slides her to her place and starts the matching
 * animations or the Open sequence. The overload for the screen's state picks between asking and
 * resting, while openings are set directly. A special opening adds a second act, a copied
 * SpecialGachaPhase that is destroyed when its time is up. An opening that runs out and one that
 * is skipped both finish in EndOpening, which tells the listeners.
 */
#include "screens/summon/gacha_npc_ui.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/summons/br_dimension_gacha.h"
#include "base/records/summons/br_dimension_gacha_summon.h"
#include "data/player/offers/summons.h"
#include "data/rules/events/summon_objects.h"
#include "data/rules/summons/summons.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "engine/ui/tweens.h"
#include "framework/sound/bm_sound.h"

COMPONENT(GachaNPCUI)

namespace {

constexpr float StandingX = 307;
constexpr float AskingX = 690;
constexpr double StepSeconds = 0.8;

// The rings of the grandest opening follow each other the faster the more there are.
constexpr float RingSeconds = 0.19f;
constexpr float RingHaste = 0.03f;
constexpr std::int32_t HastiestRings = 4;

// Counts the cube's slots whose product has a rareness above 1: rarenesses of 1, 2 and 3 give 2. A
// cube the player has no record of gives 0.
std::int32_t CountLegends(std::int32_t gachaID)
{
    const auto cube = BMUserInfo::GetDimensionGacha(gachaID);
    if (!cube)
        return 0;
    return static_cast<std::int32_t>(std::ranges::count_if(
        cube->vecSummon, [](const auto& slot) { return BMResource::GetSummonRareness(*slot->ProductInfo) > 1; }));
}

} // namespace

// The second act of a special opening: the cube comes back, and bursts once more.
class SpecialGachaPhase : public Component {
public:
    Link<SceneObject> cube;
    Link<ParticleSystem> ringParticle;
    Link<SceneObject> rareParticle1, rareParticle2; // for one rare hero, and for several
    std::string sound;
    FIELDS_OF(Component, cube, ringParticle, rareParticle1, rareParticle2, sound)

    void init(std::int32_t gachaType, std::int32_t count)
    {
        BMSound::Instance()->PlayAudioClipEffectSound(sound);
        // The cube may arrive later than the call, so the rest waits for it.
        BMEvent::GetEventNPCCube2(gachaType).NotNone().Subscribe(this, [this, count](Link<SceneObject> made) {
            made->SetParent(cube);
            if (const auto figure = made->GetBelow<SkeletonGraphic>()) {
                // A figure without this animation ends the handler here, before the rings; an
                // object without a figure goes on to them.
                if (!figure->HasAnimation("Gacha_Special2"))
                    return;
                figure->Play("Gacha_Special2");
            }
            // For a count of 0 or 1 the burst stays as the template has it.
            if (ringParticle && count > 1)
                Multiply(count);
        });
    }

private:
    void Multiply(std::int32_t count)
    {
        // Two rings follow at 0.13 seconds, three at 0.10, four or more at 0.07. Without the cap,
        // seven would give a negative interval.
        const float interval = RingSeconds - RingHaste * static_cast<float>(std::min(count, HastiestRings));
        ringParticle->SetFirstBurst({.time = 0, .count = count, .cycles = count, .interval = interval});
        rareParticle1->Show(false);
        rareParticle2->Show(true);
    }
};
COMPONENT(SpecialGachaPhase)

// Marks the painting behind the keeper.
class GachaBackgroundMovie : public Component {
public:
    FIELDS_OF(Component)
};
COMPONENT(GachaBackgroundMovie)

void GachaNPCUI::Start()
{
    // Only the two resting states are played on start; a request or an opening set earlier isn't
    // started a second time.
    if (IsState(ESTATE::WAIT) || IsState(ESTATE::GACHA_RESULT_WAIT))
        SetState(state);
}

void GachaNPCUI::SetState(ESTATE next)
{
    state = next;
    Tweens::MoveX(Object(), next == ESTATE::REQUEST ? AskingX : StandingX, StepSeconds);
    switch (next) {
    case ESTATE::WAIT:
    case ESTATE::GACHA_RESULT_WAIT: return Wait();
    case ESTATE::REQUEST: return Ask();
    case ESTATE::GACHA_NORMAL: opening = RunWith(this, Open(nullptr, 0)); return;
    case ESTATE::GACHA_SPECIAL: opening = RunWith(this, Open(specialPhaseDummy, 1)); return;
    // The rare heroes are counted when the opening starts, from the cube's slots as they are then.
    case ESTATE::GACHA_SPECIAL_SPECIAL: opening = RunWith(this, Open(specialPhaseDummy_ss, CountLegends(gachaID))); return;
    }
}

void GachaNPCUI::SetState(DimensionGachaDataDependency::ESTATE sceneState)
{
    using SceneState = DimensionGachaDataDependency::ESTATE;
    // While the cards are shown she keeps her state.
    if (DimensionGachaDataDependency::ShowsCards(sceneState))
        return;
    // Both resting states look alike, since SetState sends them to Wait; they differ in whether
    // the cube is ready.
    const ESTATE atRest = BMUserInfo::IsCubeReady(gachaID) ? ESTATE::WAIT : ESTATE::GACHA_RESULT_WAIT;
    // Setting the same state again would restart the animations, so an unchanged one is passed
    // over.
    if (const ESTATE next = sceneState == SceneState::REQUEST ? ESTATE::REQUEST : atRest; next != state)
        SetState(next);
}

void GachaNPCUI::Skip()
{
    // True only during an opening without a second act, so a special one plays to its end.
    if (!bSkip)
        return;
    // The sequence is stopped first; otherwise it would reach EndOpening by itself later and
    // report the end twice.
    opening.Stop();
    EndOpening();
}

void GachaNPCUI::TakeCube(Link<SceneObject> cube)
{
    cube->Show(false);
    // Keeper and cube share a parent from here on, which Wait relies on when it places the cube by
    // her sibling index.
    cube->SetParent(gachaNPCAnimation->Object()->Parent());
}

// The cube rises from behind her hand, comes to the front and hovers there.
void GachaNPCUI::Wait()
{
    const auto cube = HeldCube();
    const auto comeForward = [cube] {
        cube->Object()->MoveToLast();
        cube->Play("Gacha_Start2");
        cube->Queue("Gacha_Wait1", {.loop = true});
    };
    cube->Object()->Show(true);
    cube->Object()->SetSiblingIndex(gachaNPCAnimation->Object()->SiblingIndex() + 1);
    if (cube->HasAnimation("Gacha_Start1"))
        cube->Play("Gacha_Start1", {.onComplete = comeForward});
    gachaNPCAnimation->Play("Gacha_Start");
    gachaNPCAnimation->Queue("Gacha_Wait1", {.loop = true});
}

void GachaNPCUI::Ask()
{
    HeldCube()->Object()->Show(false);
    for (const auto& figure : {gachaNPCAnimation, HeldCube()})
        figure->Play("Gacha_Before", {.loop = true});
}

void GachaNPCUI::ShowOpening(bool isOpening)
{
    blockObj->Show(isOpening);
    ShowPart(speech, !isOpening);
}

Sequence GachaNPCUI::Open(Link<SceneObject> secondAct, std::int32_t rareCount)
{
    // Clears a second act left by an opening that was cut off before its own Destroy below.
    if (phase)
        phase->Destroy();
    bSkip = !secondAct;
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_gacha");
    ShowOpening(true);
    Object()->MoveToLast();
    // Ask has hidden the cube, so it is brought back before it plays.
    HeldCube()->Object()->Show(true);
    for (const auto& figure : {gachaNPCAnimation, HeldCube()}) {
        figure->SetSpeed(1); // a cube that is spent for the day is frozen
        figure->Play("Gacha_End");
    }
    openParticle->Play();
    co_await Seconds(normalTime);

    if (secondAct) {
        phase = secondAct->Copy(Object());
        phase->Show(true);
        phase->Get<SpecialGachaPhase>()->init(gachaType, rareCount);
        co_await Seconds(specialTime);
        phase->Destroy();
    }
    // Reached after the normal time alone, or after the normal and special times together.
    EndOpening();
}

void GachaNPCUI::EndOpening()
{
    bSkip = false;
    openParticle->Stop();
    ShowOpening(false);
    Object()->MoveToFirst();
    // Published last, so listeners find the block gone and the speech back, and may set the next
    // state at once.
    completeSubject.Publish(0);
}
