/*
 * Offers a button for each arena and hides those that an event has locked. Ways is the one table
 * that ties a button to its arena, its content and the tutorial event that waits for it, and the
 * other methods look things up there. Outside a tutorial a press goes straight to Doors. Inside
 * one, the event first arrives in OnTutorialEvent and is held in awaitedStep; the press then
 * completes it, and the lobby opens once the arena admits the player.
 */
#include "base/enums/modes/contents_type.h"
#include "data/rules/events/locks.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "framework/actions/arena_doors.h"
#include "framework/actions/doors.h"
#include "framework/popup_args/tutorial.h"
#include "framework/popups/popup_box_base.h"
#include "framework/story/bm_tutorial.h"
#include "framework/story/tutorial_item.h"

// The door to the three arenas. In a tutorial its buttons only complete the step that waits for them, which then asks.
class PopupboxArenaSelect : public PopupBoxBase {
public:
    Link<Button> arenaBtn, tagArenaBtn, worldArenaBtn, closeBtn; // all optional
    FIELDS_OF(PopupBoxBase, arenaBtn, tagArenaBtn, worldArenaBtn, closeBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override
    {
        BMTutorial::OnDispatchEvent().Subscribe(this, [this](const Ref<TutorialEvent>& event) { OnTutorialEvent(*event); });
        // Another kind of argument, or none, leaves arg empty, which counts as being outside a
        // tutorial.
        arg = boxArg.As<PBTutorialArg>();
    }

    void OnTutorialEvent(const TutorialEvent& event)
    {
        // Held in a local because the search returns an iterator into it, which would dangle if
        // Ways() were a temporary.
        const auto ways = Ways();
        const auto door = std::ranges::find(ways, event.tutorialEventType, &Door::awaitedBy);
        if (door == ways.end())
            return;
        // An event that closes this arena hides the button that the step waits for.
        if (IsInTutorial() && BMEvent::CheckArenaLockEvent(door->content))
            return BMTutorial::PutOff();
        awaitedStep.Await(event);
    }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        for (const Door& door : Ways()) {
            // In a tutorial the press itself opens nothing, so the popup has to listen for the
            // admission.
            if (IsInTutorial())
                ArenaDoors::OpenLobbyWhenAdmitted(this, door.kind);
            ShowPart(door.button, !BMEvent::CheckArenaLockEvent(door.content));
            // The door is captured by value: the array from Ways() is gone when the loop ends,
            // long before a press.
            if (door.button)
                door.button->OnPress().Subscribe(this, [this, door] { Knock(door); });
        }
        if (!IsInTutorial())
            return;
        // Must follow the loop, which may just have shown this button.
        ShowPart(worldArenaBtn, false);
        // Comes last, so the buttons are wired and shown before the tutorial is told that this
        // step is done.
        if (arg->eventItem && arg->eventItem->eventItem)
            arg->eventItem->eventItem->Completed();
    }

private:
    struct Door {
        Link<Button> button;
        ArenaKind kind;
        ContentsType content;
        TutorialEventType awaitedBy;
    };

    std::array<Door, 3> Ways() const
    {
        using enum TutorialEventType;
        return {{{arenaBtn, ArenaKind::Arena, ContentsType::ArenaAttack, WaitMoveArenaScene},
                 {tagArenaBtn, ArenaKind::TagArena, ContentsType::TagArenaAttack, WaitMoveTagArenaScene},
                 {worldArenaBtn, ArenaKind::WorldArena, ContentsType::WorldArena, WaitMoveWorldArenaScene}}};
    }

    bool IsInTutorial() const { return arg && arg->isTutorialUI; }

    void Knock(const Door& door)
    {
        if (IsInTutorial())
            awaitedStep.Complete(door.awaitedBy);
        else
            doors.ToArena(door.kind);
    }

    Ref<PBTutorialArg> arg;
    AwaitedStep awaitedStep;
    Doors doors;
};
COMPONENT(PopupboxArenaSelect)
