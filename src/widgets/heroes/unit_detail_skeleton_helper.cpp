/*
 * Loads a figure by its detail ID and drives its pose, tint, flip and size. The hero and commander
 * methods turn a table row into a detail ID for SetDetailSkeleton, which drops the old figure and
 * waits for the new one. Its arrival applies the height limit, the pose and the shadow. A pose set
 * during the wait is kept in aniName, but a flip, tint or stop finds no figure then and does
 * nothing.
 */
#include "widgets/heroes/unit_detail_skeleton_helper.h"

#include "account/device.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "data/rules/commanders/commanders.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/heroes/lookups.h"
#include "engine/core/random.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "framework/sound/bm_sound.h"
#include "framework/story/scenarios.h"

COMPONENT(UnitDetailSkeletonHelper)

namespace {

using Pose = UnitDetailSkeletonHelper::Animation;

// Heroes below this grade have plainer animations.
constexpr std::int32_t FullGrade = 4;
// Both arrays must keep the same order and length: choice 2 is the angry reaction at either level,
// and TouchCount is taken from the second array alone.
constexpr std::array BasicTouches{Pose::BasicTired, Pose::BasicEmbarrassed, Pose::BasicAngry, Pose::BasicSigh, Pose::BasicSmile};
constexpr std::array FullTouches{Pose::Tired, Pose::Embarrassed, Pose::Angry, Pose::Sigh, Pose::Smile};
constexpr std::int32_t TouchCount = FullTouches.size();

constexpr Color OwnTint{1, 1, 1, 1};
constexpr Color DarkTint{0.7f, 0.7f, 0.7f, 1};
constexpr Color ShadowTint{0, 0, 0, 141 / 255.0f};
constexpr float FigureScale = 0.92f;

Pose IdleOf(std::int32_t grade)
{
    return grade < FullGrade ? Pose::BasicWait : Pose::Wait;
}

Pose TouchOf(std::int32_t grade, std::int32_t choice)
{
    // Keeps a choice such as 7 from reading past the arrays. AnyTouch doesn't get this far, as
    // SetUnitTouchAnimation replaces it first.
    if (choice < 0 || choice >= TouchCount)
        return Pose::BasicWait;
    return grade < FullGrade ? BasicTouches[choice] : FullTouches[choice];
}

} // namespace

void UnitDetailSkeletonHelper::Created()
{
    // The canvas takes its new shape a frame after the screen.
    BMDevice::OnChangeResolution()
        .Where([](EResolutionType type) { return type != EResolutionType::NONE; })
        .DelayFrames(2)
        .Subscribe(this, [this] { FitToResolution(); });

    // currentDetailID stays -1 until a figure has arrived, so the template's figure is not loaded
    // over one that is already there.
    if (autoCreate && currentDetailID == -1 && detailID != -1)
        SetDetailSkeleton();
}

void UnitDetailSkeletonHelper::FitToResolution()
{
    if (!detailImage)
        return;
    // A ratio of 1.5 gives a scale of 1.38, and any ratio up to 1 gives 0.92. The height limit
    // comes afterwards because it can only shrink the scale that is set here.
    detailImage->transform.SetLocalScale(std::max(1.0f, BMDevice::GetTargetResolutionUnitRatio()) * FigureScale);
    KeepWithinHeight();
}

void UnitDetailSkeletonHelper::KeepWithinHeight()
{
    // With mostHeight 900 and a figure 1000 high the limit is 0.9, so a scale of 0.92 drops to 0.9
    // and one of 0.8 stays. Reading x alone is enough while the scale is uniform.
    if (const auto figure = mostHeight > 0 ? Figure() : nullptr)
        detailImage->transform.SetLocalScale(
            std::min(detailImage->transform.LocalScale().x, mostHeight / figure->Bounds().height));
}

void UnitDetailSkeletonHelper::SetDetailSkeleton(std::int32_t id, Animation animation, bool bShadow)
{
    // Ending the earlier wait first keeps a slow figure from arriving after a newer request and
    // taking its place.
    figureLoad.End();
    if (detailImage)
        detailImage->Destroy();
    // Stored before the subscription, because the callback reads both fields.
    detailID = id;
    aniName = animation;

    const auto figure = BMScenarios::InstantiateScenarioCharactor(id);
    figureLoad = figure.NotNone().Subscribe(this, [this, bShadow](Link<SceneObject> made) {
        detailImage = made;
        detailImage->SetParent(Object());
        KeepWithinHeight();
        // Takes aniName and not the parameter, so that a SetAnimation made during the wait decides
        // the pose.
        SetAnimation(aniName, false);
        currentDetailID = detailID;
        if (bShadow)
            SetShadow();
    });
}

void UnitDetailSkeletonHelper::SetUnitAnimation(std::int32_t heroID, Animation animation, bool shadow, std::int32_t skinIndex)
{
    const auto hero = BMUnit::ExpectedUnitInfo(heroID);
    if (!hero)
        return;
    // An index of -1 asks for no skin. If no skin row is found for another index, the hero's own
    // DetailIMG is used as well.
    const auto skin = skinIndex == -1 ? nullptr : BMUnit::GetSkinInfoByUnitIDAndIndex(heroID, skinIndex);
    SetDetailSkeleton(skin ? skin->skinDetailID : hero->DetailIMG, animation, shadow);
}

void UnitDetailSkeletonHelper::SetUnitAnimation(const BRUnitInfo& hero, bool shadow)
{
    SetUnitAnimation(hero.ID, IdleOf(hero.Grade), shadow, hero.GetSkinIndex());
}

void UnitDetailSkeletonHelper::SetCommaderAnimation(std::int32_t commanderID, Animation animation, bool shadow)
{
    if (const auto commander = BMCommander::GetCommanderInfo(commanderID))
        SetDetailSkeleton(commander->DetailIMG, animation, shadow);
}

void UnitDetailSkeletonHelper::SetAnimation(Animation animation, bool voice)
{
    aniName = animation;
    if (const auto figure = Figure(); figure && figure->HasAnimation(EnumName(animation))) {
        // StopAnimation leaves the speed at 0, so a new pose has to set it back to 1 or it would
        // stand still.
        figure->SetSpeed(1);
        figure->SetRealTime(true);
        figure->Play(EnumName(animation), {.loop = true});
    }
    // The voice doesn't depend on the figure: it is requested even while the figure is loading or
    // when it lacks the animation.
    if (voice)
        Speak(animation);
}

void UnitDetailSkeletonHelper::SetUnitTouchAnimation(std::int32_t grade, bool voice, std::int32_t choice)
{
    // AnyTouch is drawn here, separately in each helper. For a figure and its shadow to match, the
    // caller must draw one number and pass it to both.
    const Animation touch = TouchOf(grade, choice == AnyTouch ? Random::Range(0, TouchCount) : choice);
    const auto idle = EnumName(IdleOf(grade));
    // The idle is tested first because both branches end in it: either queued behind the reaction,
    // or played directly when the figure lacks that reaction.
    if (const auto figure = Figure(); figure && figure->HasAnimation(idle)) {
        figure->SetSpeed(1);
        if (figure->HasAnimation(EnumName(touch))) {
            figure->Play(EnumName(touch));
            figure->Queue(idle, {.loop = true});
        } else {
            figure->Play(idle, {.loop = true});
        }
    }
    if (voice)
        Speak(touch);
}

void UnitDetailSkeletonHelper::SetFlipX(bool flip)
{
    if (const auto figure = Figure()) {
        figure->SetInitialFlipX(flip);
        figure->SetFlipX(flip);
    }
}

void UnitDetailSkeletonHelper::StopAnimation()
{
    if (const auto figure = Figure())
        figure->SetSpeed(0);
}

void UnitDetailSkeletonHelper::SetOriginalMaterial()
{
    Tint(OwnTint);
}

void UnitDetailSkeletonHelper::SetDark()
{
    Tint(DarkTint);
}

void UnitDetailSkeletonHelper::SetShadow()
{
    Tint(ShadowTint);
}

Link<SkeletonGraphic> UnitDetailSkeletonHelper::Figure() const
{
    // Looked up anew at each call, since detailImage is replaced with every request. It is none
    // before an arrival, so callers have to check it.
    return detailImage ? detailImage->GetBelow<SkeletonGraphic>() : nullptr;
}

void UnitDetailSkeletonHelper::Tint(Color color)
{
    if (const auto figure = Figure())
        figure->SetColor(color);
}

void UnitDetailSkeletonHelper::Speak(Animation animation) const
{
    // Uses the requested ID and not currentDetailID, so the voice can already be that of a figure
    // still on its way.
    BMSound::Instance()->PlayAudioClipVoiceByAni(detailID, animation);
}
