/*
 * Builds the arguments for the tooltip and help popups and lists them under their popup types.
 * Each function makes a new argument, fills in its content and, for tooltips, a place on the
 * screen, and returns it.
 */
#include "framework/popup_args/tooltips.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr Vec3 TouchPoint{480, 260, 0};
constexpr std::int32_t HoldRewardHint = "help.holdReward"_text;
constexpr std::int32_t GrowthHelp = "help.growth"_text;
constexpr std::int32_t RecallHelp = "help.recall"_text;

// Gold leaves the id at -1, while the item variant names 10104. The amount is 1 in both.
template<ResourceType type, std::int32_t id = -1> Ref<PopupBoxArg> Tooltip()
{
    const auto tooltip = Ref<PBToolTip>::Make();
    tooltip->brResourceInfo = Amount(type, 1, id);
    tooltip->position = TouchPoint;
    return tooltip;
}

// Arg can be any popup argument with a brResourceList and a position, which lets two popup types
// share this body.
template<class Arg> Ref<PopupBoxArg> ListTooltip()
{
    const auto tooltip = Ref<Arg>::Make();
    tooltip->brResourceList = Materials();
    tooltip->position = TouchPoint;
    return tooltip;
}

Ref<PopupBoxArg> Hint()
{
    const auto hint = Ref<PBInformationTooltip>::Make();
    hint->strID = HoldRewardHint;
    hint->pos = {-200, 0};
    return hint;
}

Ref<PopupBoxArg> Help()
{
    const auto help = Ref<PBHelpContent>::Make();
    help->strs = {GrowthHelp, RecallHelp, HoldRewardHint};
    return help;
}

// Naming the fields lets a row switch the overlay off without giving a variant. Rows of the same
// type are told apart by their variant.
const Popups popups{
    {.type = "PopupboxToolTip"_popup, .argument = Tooltip<ResourceType::Gold>, .hasOverlay = false},
    {.type = "PopupboxToolTip"_popup, .argument = Tooltip<ResourceType::Item, 10104>, .variant = "item", .hasOverlay = false},
    {.type = "PopupboxToolTip"_popup, .argument = ListTooltip<PBToolTip>, .variant = "list", .hasOverlay = false},
    {.type = "PopupboxRewardInfo"_popup, .argument = ListTooltip<PBRewardInfo>, .hasOverlay = false},
    {.type = "PopupBoxInformationTooltip"_popup, .argument = Hint, .hasOverlay = false},
    {"PopupBoxHelpContent"_popup, Help},
};

} // namespace
} // namespace Examples
