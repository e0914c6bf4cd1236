#pragma once

#include "engine/core/ordered_map.h"
#include "engine/flow/load.h"
#include "engine/scene/component.h"

class StoryAction;
struct StoryEntry;

// Plays the entries of a story one after another: each asks for the next when it is over. Where nothing stands for an entry, it
// is passed over.
//
// By itself the story goes on until it has ended. Paused, it holds the next entry back. By touches, it waits where there is
// something to read. A touch hurries what is under way by the speed of the whole game.
class StoryPlayer : public Component {
public:
    bool editorMode = false; // for those who write stories
    FIELDS_OF(Component, editorMode)

    bool puase = false;
    bool touchPlay = false;

    // The popup's buttons. This one pauses, or leads from touches back to playing by itself.
    void PauseStory();
    void TouchPlayStory();

    // Nothing further begins, and the game has its normal speed.
    void EndStory();

    // Hears 0 from an action that is over, and 1 from the player at the story's end.
    virtual Subject<std::int32_t>& Steps() const = 0;

protected:
    void Created() override;
    void Start() override { NextAction(); }
    void Destroyed() override { EndStory(); }

    // None beyond the last.
    virtual const StoryEntry* EntryAt(std::int32_t index) const = 0;
    virtual Stream<Link<SceneObject>> MakeObject(const StoryEntry& entry) = 0;
    // The player has paused the story, or lets it go on.
    virtual void ModeChanged() {}
    // Readies an action that plays for the first time.
    virtual void Prepare(Link<StoryAction> action, const StoryEntry& entry) = 0;
    virtual void Begin(Link<StoryAction> action) = 0;
    // A new object may be kept for the next touch.
    virtual bool TurnsPage(Link<StoryAction>) { return false; }
    // Whether the next entry waits for a touch, in the mode of touches.
    virtual bool AwaitsTouch() const = 0;
    virtual bool StaysHurried() const { return false; }
    virtual void Touch();
    // Beyond the last entry.
    virtual void ReachEnd();

    bool IsOver() const { return actionIndex >= 0 && !EntryAt(actionIndex); }
    // Or at the last entry.
    bool IsNearlyOver() const { return !EntryAt(actionIndex + 1); }
    bool IsHurried() const { return isHurried; }

    OrderedMap<std::string, Link<StoryAction>> actionList; // all that have begun, by their entries' names
    Link<StoryAction> preAction;                           // the one that began last
    bool nextAction = false;                               // an entry is held back

private:
    void NextAction() { Advance(/*mayRest=*/true); }
    void Advance(bool mayRest);
    Sequence RestThenAdvance();
    void HoldBack();
    void SetHurried(bool on);
    void NextActionTarget();
    void PlayNew(Link<SceneObject> object);
    void PassOver(std::string_view reason);
    void Release();

    std::int32_t actionIndex = -1;
    bool isHurried = false;
    bool hasEnded = false;
};
