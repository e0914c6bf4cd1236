#pragma once

#include "battle/core/chain_board.h"
#include "engine/scene/template.h"

class Image;
class PlayChain2;
class PlayControlPannelSkillTip;

// The tray with the active bar and the player's wait bar. It pictures the battle's ChainBoard, and changes nothing in it.
// Template: "common:controlPannel2".
class PlayControlPannel2 : public Component {
public:
    using Chains = std::vector<Link<PlayChain2>>;
    static constexpr float SunkY = -120;
    static constexpr double SinkSeconds = 0.2;

    Link<Image> activeBar; // the line behind the slots, and their parent
    Link<SceneObject> waitBar;
    Link<PlayControlPannelSkillTip> skillTip;
    bool skipAction = false; // nothing is laid out
    FIELDS_OF(Component, activeBar, waitBar, skillTip, skipAction)

    Ref<Template> playAllyChainPrefab, playEnermyChainPrefab;
    Reactive<bool> chainBlind{true}; // false while the units act

    // Each new block, before it is laid out.
    Stream<Link<PlayChain2>> OnCreateChain() const { return created; }

    // Follows the board from now on, while it is shown.
    void InitPannel(Link<const Battle> shown);
    // Sinks while the units act, so that only the active bar is left.
    void ChangeState(EPlayStepType step);
    // Makes, redraws, moves and destroys blocks until they are as the board has them. A dragged one stays where it is.
    void UpdatePlayChainList();

    // In the order of their bars.
    const Chains& ActiveChains() const { return activeChains; }
    const Chains& WaitChains() const { return waitChains; }
    // The resting block of the same bar and team that the dragged one is over, if any.
    Link<PlayChain2> GetControlChain(Link<PlayChain2> drag) const;
    Link<PlayChain2> ChainOf(const Ref<ChainBlock>& block) const;

private:
    Link<PlayChain2> CreateChain2(const Ref<ChainBlock>& block, std::int32_t index);
    // Takes the picture of a block out of `chains`.
    Link<PlayChain2> Take(Chains& chains, const Ref<ChainBlock>& block) const;
    void ShowBar(Chains& chains, const ChainBar& bar, float pitch, std::int32_t firstPlace);
    void ActionChain(const Ref<ChainBlock>& block);
    void DropActingChain();
    void PlayEffectOn(const Stream<Ref<ChainBlock>>& blocks, void (PlayChain2::*effect)());

    Link<const Battle> battle;
    Chains activeChains, waitChains;
    Link<PlayChain2> actingChain; // has left the active bar, and stands before it
    Subject<Link<PlayChain2>> created;
};
