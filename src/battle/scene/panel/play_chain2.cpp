/*
 * Draws a block as up to three stacked portraits with a label, a rim and effects, and moves it
 * along its bar. Init must run before the first SetChainCountView, because it builds the stack
 * that ShowUnit indexes. Place and SlideTo share goal, slide and chainActionState; through that
 * state the panel knows whether the block is at rest.
 */
#include "battle/scene/panel/play_chain2.h"

#include "base/colors.h"
#include "battle/core/chain_block.h"
#include "battle/units/base_play_unit.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/unit_util.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tween_animation.h"
#include "engine/ui/tweens.h"

COMPONENT(PlayChainProfile)
COMPONENT(PlayChain2)

namespace {

constexpr int PortraitCount = 3;
constexpr double SlideSeconds = 0.16;
constexpr float FoeScale = 0.8f;
constexpr Color AllyColor = Color::Hex(0xa4beff);
constexpr Color FoePortrait = Color::Hex(0x939393);
constexpr Color FoeGround = Color::Hex(0x4a1c26);

Color RimColor(bool isAlly, bool wait)
{
    if (wait)
        return Color::White();
    return isAlly ? AllyColor : BromExtentions::red_br;
}

// From its beginning: its particles, and the tweens on it.
void Replay(Link<SceneObject> effect)
{
    if (!effect)
        return;
    // Off and on again, so that an effect which is still showing starts over too.
    effect->Show(false);
    effect->Show(true);
    for (const auto& animation : TweenAnimation::AllOn(effect))
        animation->Restart();
}

} // namespace

void PlayChainProfile::SetImage(std::int32_t unit, std::int32_t skin, bool isAlly, bool wait)
{
    // A waiting block is never drawn as a foe's: it has the white rim and full size whichever side
    // it is on.
    const bool isFoe = !wait && !isAlly;
    frame->SetColor(RimColor(isAlly, wait));
    profile->SetColor(isFoe ? FoePortrait : Color::White());
    Object()->transform.SetLocalScale(isFoe ? FoeScale : 1);
    if (ground)
        ground->SetColor(isFoe ? FoeGround : Color::Named("slate"));

    ShowPart(profile, unit != -1);
    ShowPart(ground, unit != -1);
    // Without a unit the frame gives way to emptySlot, but it stays if the template has none.
    ShowPart(frame, unit != -1 || !emptySlot);
    ShowPart(emptySlot, unit == -1);
    // Both ids are stored in any case, and the portrait is loaded only if one of them changed.
    // Going from unit 5 to -1 and back to 5 therefore loads it again.
    if (std::pair(std::exchange(unitID, unit), std::exchange(skinID, skin)) != std::pair(unit, skin))
        LoadPortrait();
}

void PlayChainProfile::SetSpecial(bool on)
{
    if (std::exchange(special, on) != on)
        LoadPortrait();
}

void PlayChainProfile::LoadPortrait()
{
    // `special` is kept even while there is no unit, so the next SetImage loads the right kind of
    // portrait.
    if (unitID != -1)
        (special ? BMUnit::SetUnitSpecialChainImg : BMUnit::SetUnit1ChainImg)(unitID, skinID, profile);
}

void PlayChainProfile::SetBlockMix(bool mix)
{
    if (mix)
        Replay(blockMix);
    else
        ShowPart(blockMix, false);
}

void PlayChainProfile::SetTouchEffect(bool on)
{
    ShowPart(touchingEffect, on);
}

void PlayChain2::Init(bool isActive, bool isOfAlly)
{
    isAlly = isOfAlly;
    profileChain = {profileOriginal};
    for (int i = 1; i < PortraitCount; ++i) {
        const auto copy = profileOriginal->Object()->Copy(profileOriginal->Object()->Parent());
        // With the default step the copies stand 18 and 36 from the original. MoveToFirst puts
        // each one behind those made before it.
        copy->transform.SetAnchoredPosition(copy->transform.AnchoredPosition() + stackStep * float(i));
        copy->MoveToFirst();
        profileChain.push_back(copy->Get<PlayChainProfile>());
    }
    if (!isActive)
        return;
    profileRoot->transform.SetLocalScale(activeScale);
    // The root is scaled but the object itself is not, so its size has to grow by the same factor
    // to match.
    Object()->transform.SetSize(Object()->transform.Size() * activeScale);
}

void PlayChain2::SetChainCountView()
{
    const std::pair<const BasePlayUnit*, SkillSlot> now{block->playUnit.Get(), block->currentChainSkill};
    // `shown` starts empty, so the first call draws. After that only another unit or level does; a
    // change of team or bar alone does not.
    if (std::exchange(shown, now) == now)
        return;
    ShowUnit();
    ShowMarkers();
}

void PlayChain2::ShowUnit()
{
    const auto hero = block->playUnit ? block->playUnit->unitInfo : nullptr;
    const bool isSpecial = block->currentChainSkill == SkillSlot::ChainSkill;
    for (int i = 0; i < PortraitCount; ++i) {
        // The front portrait is there even for an empty slot. At a sum of 2 the second joins it
        // and the third stays hidden; the special skill shows the front one alone.
        const bool isShown = i == 0 || (!isSpecial && i < block->GetChainSumCount());
        profileChain[i]->Object()->Show(isShown);
        if (isShown)
            profileChain[i]->SetImage(hero ? hero->ID : -1, hero ? hero->GetSkinIndex() : -1, isAlly, !block->IsActive());
    }
    profileChain.front()->SetSpecial(isSpecial);
}

void PlayChain2::ShowMarkers()
{
    for (const PlayChainText& label : text_chain)
        label.textObject->Show(label.chainSkill == block->currentChainSkill);
    UnitInfoTeamImage::ShowOnly(teamImg, block->currentTeam);

    const bool isSpecial = block->currentChainSkill == SkillSlot::ChainSkill;
    const bool isMine = UnitUtil::IsMyTeam(block->currentTeam);
    pointImage->SetColor(RimColor(isAlly, !block->IsActive()));
    ShowPart(pointImage, block->IsActive());
    ShowPart(useSpecial, isSpecial);
    ShowPart(pointAllyEffect, block->IsActive() && isMine && !isSpecial);
    ShowPart(pointSpecialEffect, block->IsActive() && isMine && isSpecial);
    ShowPart(pointEnemyEffect, block->IsActive() && !isMine);
}

void PlayChain2::Place(float x, float lift)
{
    // A running slide would go on moving the object after this. The lift goes to profileRoot, so
    // X() is the place in the bar whatever the lift.
    slide.Kill();
    Object()->transform.SetAnchoredPosition({x, 0});
    profileRoot->transform.SetAnchoredPosition({0, lift});
    goal = x;
}

void PlayChain2::SlideTo(float x)
{
    // Layouts repeat, and the same goal must not restart a slide under way or disturb a block at
    // rest. A block that Place has just put at x in state TargetPush still goes through the slide,
    // since only the slide's end sets Wait.
    if (x == goal && (slide || chainActionState == PlayChainActionState::Wait))
        return;
    goal = x;
    chainActionState = PlayChainActionState::TargetPush;
    slide.Kill();
    slide = Tweens::MoveX(Object(), x, SlideSeconds).OnComplete([this] { chainActionState = PlayChainActionState::Wait; });
}

void PlayChain2::BlockMix()
{
    // The mix and the action effect exclude each other: BlockAction switches the mix off in turn.
    ShowPart(blockAction, false);
    for (const auto& portrait : profileChain)
        portrait->SetBlockMix(true);
}

void PlayChain2::BlockAction()
{
    for (const auto& portrait : profileChain)
        portrait->SetBlockMix(false);
    Replay(blockAction);
}

void PlayChain2::ActiveEffectAction()
{
    Replay(activeEffect);
}

void PlayChain2::WaitEffectAction()
{
    Replay(waitEffect);
}

void PlayChain2::SetTouchEffect(bool on)
{
    for (const auto& portrait : profileChain)
        portrait->SetTouchEffect(on);
}
