#pragma once

#include "engine/scene/scene_object.h"

class Battle;
class PlayChain2;
class PlayControlPannel2;
struct PointerEvent;

// Turns the player's taps and drags on his blocks into moves on the board. A tap or a lift places a wait block; a tap or a pull
// downwards gives a slot back. A block that is dragged over another fuses with it or trades places.
class ChainGestures : public Owner {
public:
    virtual ~ChainGestures() = default;

    // Takes the blocks that the panel makes from now on.
    void Init(Link<Battle> played, Link<PlayControlPannel2> panel);
    // True when a block is taken hold of, false when it is let go.
    Stream<bool> SetDrag() const { return holding; }

protected:
    virtual void OnPointerDown(Link<PlayChain2> chain);
    virtual void OnPointerUp(Micros heldFor);
    virtual void OnBeginDrag(Link<PlayChain2> chain);
    // The pointer has come that far from where it went down, in the canvas's units.
    virtual void OnDrag(Vec2 way);
    virtual void OnFusionChain(Link<PlayChain2> target);
    virtual void OnUnfusionChain();
    virtual void OnEndDrag();
    void TradePlaces(Link<PlayChain2> target);
    // A wait block takes a slot, and a slot's comes back.
    void ChangeBar(Link<PlayChain2> chain);
    // Ends whatever is held where it is. A fusion stands.
    void LetGo();

    Link<Battle> battle;
    Link<PlayControlPannel2> pannel;
    Link<PlayChain2> clickChain; // pressed, and still able to become a tap
    Link<PlayChain2> dragChain;

private:
    void Listen(Link<PlayChain2> chain);
    bool MayTake(const PlayChain2& chain) const;
    void DragWaitBlock();
    void ShowTip(const PlayChain2& chain) const;

    Link<PlayChain2> heldChain;
    float dragStartX = 0;
    Reactive<bool> holding{false};
};
