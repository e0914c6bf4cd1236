#include "base/records/account/br_resource_info.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/tooltips.h"
#include "framework/popups/popup_box_base.h"
#include "net/session/br_net_game_server.h"
#include "widgets/small/bm_touch.h"
#include "widgets/tooltips/tooltip_contents.h"

namespace {

constexpr float DistanceFromTouch = 50;
constexpr float CatcherOverhang = 5;

// Where a tooltip stands along one axis.
struct Side {
    float pivot;
    float position;
};

// Beyond the touch, or before it where it would leave the canvas. One that fits on neither side begins at the canvas's edge.
Side SideOf(float touch, float length, float canvasLength)
{
    if (touch + DistanceFromTouch + length > canvasLength)
        return {1, std::max(touch - DistanceFromTouch, length)};
    return {0, touch + DistanceFromTouch};
}

} // namespace

// A popup that covers the canvas unseen, and shows one panel beside a touch. The panels are anchored at the lower left.
class TooltipPopup : public PopupBoxBase {
public:
    Ref<Template> listTooltip;
    FIELDS_OF(PopupBoxBase, listTooltip)

protected:
    template<class Contents> Link<Contents> MakeTooltip(const Ref<Template>& panel)
    {
        tooltipObj = panel->Instantiate(Object());
        return tooltipObj->Get<Contents>();
    }

    Sequence PlaceTooltip(Vec3 screenPoint)
    {
        tooltipObj->Show(false);
        co_await NextFrame();
        tooltipObj->Show(true);

        const Vec2 room = CanvasObject()->transform.Size();
        const Vec2 touch = BMTouch::Instance()->ConvertScreenPointToCanvasPoint({screenPoint.x, screenPoint.y}, CanvasObject());
        const Vec2 size = tooltipObj->transform.Size();
        const Side across = SideOf(touch.x, size.x, room.x);
        const Side upwards = SideOf(touch.y, size.y, room.y);
        tooltipObj->transform.SetPivot({across.pivot, upwards.pivot});
        tooltipObj->transform.SetAnchoredPosition({across.position, upwards.position});
    }

    Link<SceneObject> CanvasObject() const { return Object()->GetAbove<Canvas>()->Object(); }

    Link<SceneObject> tooltipObj;
};

// What a cell shows while it is pressed. The cell closes it.
class PopupboxToolTip : public TooltipPopup {
public:
    Ref<Template> resourceTooltip, itemTooltip;
    FIELDS_OF(TooltipPopup, resourceTooltip, itemTooltip)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBToolTip>(boxArg); }

protected:
    void Start() override
    {
        const auto& resource = arg->brResourceInfo;
        if (resource && resource->Type1 == ToInt(ResourceType::Item))
            MakeTooltip<PopupboxToolTipWeapon>(itemTooltip)->Init(resource, arg->brUnitInfo);
        else if (resource)
            MakeTooltip<PopupboxToolTipCommon>(resourceTooltip)->Init(resource);
        else if (!arg->brResourceList.empty())
            MakeTooltip<PopupboxToolTipResource>(listTooltip)->Init(arg->brResourceList);

        if (tooltipObj)
            Run(PlaceTooltip(arg->position));
    }

private:
    Ref<PBToolTip> arg;
};
COMPONENT(PopupboxToolTip)

// The rewards behind a preview. It stays until a touch beside it, or until the battle ends.
class PopupboxRewardInfo : public TooltipPopup {
public:
    FIELDS_OF(TooltipPopup)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBRewardInfo>(boxArg); }

protected:
    void Start() override
    {
        MakeTooltip<PopupboxToolTipResource>(listTooltip)->Init(arg->brResourceList);
        Run(Open());

        auto& server = BRNetGameServer::Instance();
        server.OnDungeonEnd().Merge(server.OnWorldRaidDungeonEnd()).Subscribe(this, [this] { CloseSelf(); });
    }

private:
    Sequence Open()
    {
        co_await PlaceTooltip(arg->position);
        CloseOnPress(MakeTouchCatcher());
    }

    Link<Button> MakeTouchCatcher()
    {
        const auto catcher = Object()->AddChild("TouchCatcher");
        catcher->MoveToFirst();
        catcher->transform.SetAnchors({0, 0}, {1, 1});
        catcher->transform.SetOffsets({-CatcherOverhang, -CatcherOverhang}, CanvasObject()->transform.Size());
        return catcher->Add<Button>();
    }

    Ref<PBRewardInfo> arg;
};
COMPONENT(PopupboxRewardInfo)
