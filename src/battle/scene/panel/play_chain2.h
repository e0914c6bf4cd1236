#pragma once

#include "base/enums/battle/skill_slot.h"
#include "battle/scene/bars/unit_info_ui.h"

struct ChainBlock;

// Where a block is in the panel's moves. Only one that waits is a target for a dragged one.
enum class PlayChainActionState { Wait, Drag, TargetSum, TargetPush };

// One of the stacked portraits of a block.
class PlayChainProfile : public Component {
public:
    Link<Image> frame, profile;
    // These are optional.
    Link<Image> ground;
    Link<SceneObject> emptySlot; // stands in for the frame while there is no unit
    Link<SceneObject> blockMix, touchingEffect;
    FIELDS_OF(Component, frame, profile, ground, emptySlot, blockMix, touchingEffect)

    // -1 is no unit.
    void SetImage(std::int32_t unit, std::int32_t skin, bool isAlly, bool wait);
    void SetSpecial(bool on);
    void SetBlockMix(bool mix);
    void SetTouchEffect(bool on);

private:
    void LoadPortrait();

    std::int32_t unitID = -1;
    std::int32_t skinID = -1;
    bool special = false;
};

// The label of one chain level.
struct PlayChainText {
    SkillSlot chainSkill = SkillSlot::None;
    Link<SceneObject> textObject;

    FIELDS(chainSkill, textObject)
};

// The picture of a ChainBlock. Template: "common:playChain2".
class PlayChain2 : public Component {
public:
    Link<SceneObject> profileRoot; // what a drag lifts or pulls down
    Link<PlayChainProfile> profileOriginal;
    Vec2 stackStep{0, 18}; // from one portrait to the one behind it
    float activeScale = 1; // of a slot of the active bar
    Link<Image> pointImage;
    std::vector<PlayChainText> text_chain;
    // These are optional.
    std::vector<UnitInfoTeamImage> teamImg;
    Link<SceneObject> pointAllyEffect, pointEnemyEffect, pointSpecialEffect, useSpecial;
    Link<SceneObject> blockAction, activeEffect, waitEffect;
    FIELDS_OF(Component, profileRoot, profileOriginal, stackStep, activeScale, pointImage, text_chain, teamImg, pointAllyEffect,
              pointEnemyEffect, pointSpecialEffect, useSpecial, blockAction, activeEffect, waitEffect)

    Ref<ChainBlock> block;
    PlayChainActionState chainActionState = PlayChainActionState::TargetPush;

    // Once, before it shows a block.
    void Init(bool isActive, bool isOfAlly);
    // Shows the unit and the level that the block has now.
    void SetChainCountView();

    float X() const { return Object()->transform.AnchoredPosition().x; }
    float Lift() const { return profileRoot->transform.AnchoredPosition().y; }
    // At once; and in a short slide, after which it waits.
    void Place(float x, float lift);
    void SlideTo(float x);

    void BlockMix();
    void BlockAction();
    void ActiveEffectAction();
    void WaitEffectAction();
    void SetTouchEffect(bool on);

private:
    void ShowUnit();
    void ShowMarkers();

    std::vector<Link<PlayChainProfile>> profileChain; // the front one first
    std::optional<std::pair<const BasePlayUnit*, SkillSlot>> shown;
    bool isAlly = true;
    float goal = 0;
    Tween slide;
};
