#pragma once

#include "base/enums/popupbox_stack_order.h"
#include "engine/flow/stream.h"
#include "engine/scene/link.h"
#include "framework/popups/popup_box_arg.h"

class PopupBoxBase;

// Every popup opens and closes through this manager. Requests wait for the next frame, and for the end of a scene change.
// The openers of error, reward and purchase popups have their own headers.
namespace BMPopupBox {

struct PopupOptions {
    bool hasOverlay = true; // dims what lies below, and takes its touches
    bool isOverlayClear = false;
    PopupboxStackOrder order = PopupboxStackOrder::DEFAULT; // a higher one lies above every lower one
};

// Queues the popup that takes this record, and answers the request's uid. Within an order the newest is on top. While one that a
// press has asked for is on its way, further presses get that instead of a second one of its type.
std::int32_t ShowPopupBox(Ref<PopupBoxArg> boxArg, PopupOptions options = {});

// One that needs no record.
std::int32_t ShowPopupBox(EPopupboxType boxType, PopupOptions options = {});

// For those who know a popup by its type only, as one that renews itself.
std::int32_t ShowPopupBoxAs(EPopupboxType boxType, Ref<PopupBoxArg> boxArg, PopupOptions options = {});

// A popup answers at once, and only once; it takes no more touches and is destroyed in the next frame.
void ClosePopupBox(Link<SceneObject> popup);

// All that are open; queued requests stay.
void ClosePopupBox(EPopupboxType type);

// Also withdraws a request whose popup hasn't opened yet. -1 is ignored.
void ClosePopupBox(std::int32_t uid);

// The back key closes the front popup, a tap on what is dimmed the topmost one that dims. These and the next spare popups that
// must stay, and rest during a tutorial.
void CloseFrontPopupBox();
void CloseDimmingPopupBox();
void CloseAllPopupBox();

// Whether one of that type is on its way or open, and whether one is open.
bool CheckPopupBox(EPopupboxType type);
bool CheckContainPopupbox(EPopupboxType type);

// Whether the popup of that request is on its way or open.
bool CheckPopupBox(std::int32_t uid);

// The one on top; none while none is open.
Link<PopupBoxBase> FrontPopup();

// Of the open popups, and of those among them that dim what lies below. One closed in this frame still counts.
std::int32_t GetCountActivePopupbox();
std::int32_t GetCountUseBackActivePopup();

// While it is set, no reward popup opens. A scene change clears it.
bool hideReward();
void SetHideReward(bool hide);

// Nothing opens before the start-up has called this.
void StartGame();

// The work of each frame: destroys what was closed, and opens what was asked for.
void UpdateCheck();

// For the scene manager: the open popups and their overlays go with the old scene, without answering.
void ClearPopupBox();

// For when the old scene stays after all.
void DestroyClearedPopups();

// Destroys a closed popup, which may be none, and restacks the others.
void CloseWaitPopupBox(Link<SceneObject> popup);
void SortPopupBox();

// The holder of the popups' canvas, for scenes that bring none.
Link<SceneObject> CreatePopupCamera();

// A new object from a template of the popups' pack; none if that can't be made.
Stream<Link<SceneObject>> InstantiatePoupBoxPrefab(std::string_view name);

} // namespace BMPopupBox
