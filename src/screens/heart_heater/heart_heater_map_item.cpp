/*
 * Draws one node of the route with the lines that lead to it, and answers touches on it. Init
 * first works out whether the node is current, movable or unmovable; its effects, the alpha of its
 * icon and its decorations depend on that state. Decorations load asynchronously, and a redraw
 * ends the pending loads before it builds new ones. A touch opens a dungeon's popup, while a
 * resurrection point opens its own popup or asks before moving there.
 */
#include "screens/heart_heater/heart_heater_map_item.h"

#include "account/firebase_message.h"
#include "base/records/dungeons/br_heart_heater_route.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/heart_heater.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "data/rules/heart_heater/heart_heater_art.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/heart_heater.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/heart_heater.h"

COMPONENT(HeartHeaterMapLine)
COMPONENT(HeartHeaterMapItem)

using namespace BMUserInfo;
using enum HeartHeaterMapState;

namespace {

constexpr std::int32_t MoveToResurrectionText = 35521;
constexpr double SecondsBetweenTouches = 1;

} // namespace

void HeartHeaterMapLine::Init(std::int32_t index)
{
    const bool isPassed = IsPassedHeartHeaterRoute(toIndex, index);
    const bool isAhead = IsMovableHeartHeaterRoute(index);
    passedLine->Show(isPassed);
    // A reachable node lights up just the lines that come from cleared points. Its other lines
    // show neither this nor the default look, because defaultLine is also off for a reachable
    // node.
    activeLine->Show(isAhead && IsClearHeartHeaterRoute(toIndex));
    defaultLine->Show(!isPassed && !isAhead);
}

void HeartHeaterMapItem::Start()
{
    // Further touches within a second are dropped, so a double tap doesn't open the popup twice.
    btnPoint->OnPress().ThrottleFirst(SecondsBetweenTouches).Subscribe(this, [this] { Touched(); });
}

void HeartHeaterMapItem::Init()
{
    UpdateState();
    for (const auto& line : lines)
        line->Init(index);
    UpdateParticle();
    UpdatePointObject();

    const auto point = GetHeartHeaterRouteInfo(index);
    dungeonIDText->Object()->Show(!BMFirebaseMessage::IsReal() && point && point->PointValue != 0);
    dungeonIDText->SetText(point ? point->PointValue : 0);
}

Vec2 HeartHeaterMapItem::GetPosition() const
{
    return rect->transform.AnchoredPosition();
}

void HeartHeaterMapItem::UpdateState()
{
    // The current index is tested first, so it wins even if the route to that node also counts as
    // movable.
    state = index == GetHeartHeaterCurrentIndex() ? CURRENT : IsMovableHeartHeaterRoute(index) ? MOVABLE : UNMOVABLE;
}

bool HeartHeaterMapItem::IsPassed() const
{
    return state == UNMOVABLE && IsClearHeartHeaterRoute(index);
}

void HeartHeaterMapItem::UpdateParticle()
{
    clickEffect->Show(state == CURRENT);
    nextPointEffect->Show(state == MOVABLE);
    passPointEffect->Show(IsPassed());
}

void HeartHeaterMapItem::UpdatePointObject()
{
    // Pending loads end before the old decorations go. Otherwise one that finishes late would add
    // a decoration of the former state to the new ones.
    decoLoads.EndAll();
    for (const auto& deco : std::exchange(decos, {}))
        deco->Destroy();
    iconRoot->Get<CanvasGroup>()->SetAlpha(IsCurrent() || IsPassed() ? alphaValue : 1);

    const auto type = GetHeartHeaterMapType(index);
    if (type == HeartHeaterMapType::None)
        return;
    Decorate(BMHeartHeater::InstantiateMapIcon(ToInt(type)), iconRoot);
    // The player's figure stands on the current node, which therefore goes without the animated
    // decoration.
    if (!IsCurrent())
        Decorate(BMHeartHeater::InstantiateMapAni(ToInt(type)), aniRoot);
    Decorate(BMHeartHeater::InstantiateParticle(ToInt(type)), particleRoot);
}

void HeartHeaterMapItem::Decorate(const Stream<Link<SceneObject>>& load, Link<SceneObject> root)
{
    load.NotNone().Subscribe(&decoLoads, [this, root](Link<SceneObject> deco) {
        deco->SetParent(root);
        decos.push_back(deco);
    });
}

void HeartHeaterMapItem::Touched()
{
    // TouchedResurrection decides by the state, which may have changed since the node was last
    // drawn.
    UpdateState();
    const auto type = GetHeartHeaterMapType(index);
    if (type == HeartHeaterMapType::Recurrection)
        return TouchedResurrection();
    if (!BMHeartHeater::IsDungeonPoint(type))
        return;
    const auto point = Ref<PBHeartHeaterDungeonInfo>::Make();
    point->pointIndex = index;
    BMPopupBox::ShowPopupBox(point);
}

void HeartHeaterMapItem::TouchedResurrection()
{
    // The player may have closed the popup without using the point, so a touch offers it again
    // until the point is cleared.
    if (state == CURRENT && !IsClearHeartHeaterRoute(index))
        BMPopupBox::ShowPopupBox("PopupBoxHeartHeaterResurrection"_popup);
    if (state != MOVABLE)
        return;
    BMPopupBox::ShowQuestion(BMString::GetString(MoveToResurrectionText), this,
                             [this] { move.Send([&] { GameServer::MoveHeartHeaterReq(index); }); });
}
