/*
 * Places a panel beside a touch, for two popups that differ in how they close. Each makes its
 * panel from a template, fills it in Start and then runs PlaceTooltip, which needs the filled
 * panel's size. The pressed-cell popup leaves closing to its opener, while the reward popup adds a
 * touch catcher once its panel stands.
 */
#include "widgets/tooltips/tooltip_popup.h"

#include "base/records/account/br_resource_info.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/tooltips.h"
#include "net/game_server/dungeons.h"
#include "net/game_server/world_raid.h"
#include "widgets/small/bm_touch.h"
#include "widgets/tooltips/tooltip_contents.h"

namespace {

constexpr float DistanceFromTouch = 50;
constexpr float CatcherOverhang = 5;

// Where a tooltip stands along one axis.
struct Side {
    // With 0 the panel extends onwards from position, with 1 it ends there.
    float pivot;
    float position;
};

// Beyond the touch, or before it where it would leave the canvas. One that fits on neither side begins at the canvas's edge.
Side SideOf(float touch, float length, float canvasLength)
{
    // On a canvas of 1000, a panel of 300 touched at 600 would end at 950, so it begins at 650.
    // Touched at 800 it would reach 1150, so it ends at 750 instead. A panel of 700 touched at 400
    // fits on neither side: it ends at 700 and thus begins at 0.
    if (touch + DistanceFromTouch + length > canvasLength)
        return {1, std::max(touch - DistanceFromTouch, length)};
    return {0, touch + DistanceFromTouch};
}

} // namespace

Sequence TooltipPopup::PlaceTooltip(Vec3 screenPoint)
{
    // The panel stays out of sight for a frame, so it is not seen where the template put it, and
    // is measured once it is shown again.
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

Link<Button> TooltipPopup::MakeTouchCatcher()
{
    const auto catcher = Object()->AddChild("TouchCatcher");
    // The panel already exists, so a catcher left as the last child would lie over it and take its
    // touches too.
    catcher->MoveToFirst();
    catcher->transform.SetAnchors({0, 0}, {1, 1});
    catcher->transform.SetOffsets({-CatcherOverhang, -CatcherOverhang}, CanvasObject()->transform.Size());
    return catcher->Add<Button>();
}

Link<SceneObject> TooltipPopup::CanvasObject() const
{
    return Object()->GetAbove<Canvas>()->Object();
}

// What a cell shows while it is pressed. The cell closes it.
class PopupboxToolTip : public TooltipPopup {
public:
    Ref<Template> listTooltip, resourceTooltip, itemTooltip;
    FIELDS_OF(TooltipPopup, listTooltip, resourceTooltip, itemTooltip)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBToolTip>(boxArg); }

protected:
    void Start() override
    {
        const auto& resource = arg->brResourceInfo;
        // A single resource goes before the list, and an item gets the equipment panel instead of
        // the common one.
        if (resource && resource->Type1 == ToInt(ResourceType::Item))
            MakeTooltip<PopupboxToolTipWeapon>(itemTooltip)->Init(resource, arg->brUnitInfo);
        else if (resource)
            MakeTooltip<PopupboxToolTipCommon>(resourceTooltip)->Init(resource);
        else if (!arg->brResourceList.empty())
            MakeTooltip<PopupboxToolTipResource>(listTooltip)->Init(arg->brResourceList);

        // With neither a resource nor a list no panel was made, and there is nothing to place.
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
    Ref<Template> listTooltip;
    FIELDS_OF(TooltipPopup, listTooltip)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBRewardInfo>(boxArg); }

protected:
    void Start() override
    {
        MakeTooltip<PopupboxToolTipResource>(listTooltip)->Init(arg->brResourceList);
        Run(Open());

        GameServer::OnDungeonEnd().Merge(GameServer::OnWorldRaidDungeonEnd()).Subscribe(this, [this] { CloseSelf(); });
    }

private:
    Sequence Open()
    {
        // The catcher waits for the placing, so a touch during the hidden frame does not close the
        // popup.
        co_await PlaceTooltip(arg->position);
        CloseOnPress(MakeTouchCatcher());
    }

    Ref<PBRewardInfo> arg;
};
COMPONENT(PopupboxRewardInfo)
