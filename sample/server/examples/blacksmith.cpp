/*
 * Makes arguments for the blacksmith popups. Many of them need a single number, which With fills
 * in straight from the table; Pieces and FinishNow handle those that also need texts or resources.
 */
#include "framework/popup_args/blacksmith.h"
#include "content/texts/bm_string.h"
#include "framework/popups/popup_box_arg.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::int32_t FreeSlot = 3;
constexpr std::int32_t ClosedSlot = 4;
constexpr std::int32_t Aldric = 1;
constexpr std::int32_t FinishNowQuestion = 11429;

// The field is a pointer to member, so one template can set a slot in one type and a unit ID in
// another. Arg must be the class that the field belongs to.
template<auto field, std::int32_t value, class Arg> Ref<PopupBoxArg> With()
{
    const auto arg = Ref<Arg>::Make();
    (*arg).*field = value;
    return arg;
}

Ref<PopupBoxArg> Pieces()
{
    const auto split = Ref<PBBlackSmithMaterialSplit>::Make();
    split->slot = FreeSlot;
    // The count is 0, so this resource conveys the kind of pieces and the hero they belong to, not
    // a quantity.
    split->resource = Amount(ResourceType::UnitPieces, 0, Aldric);
    return split;
}

Ref<PopupBoxArg> FinishNow()
{
    const auto question = Ref<PBSceneCardSlotImmediateCommit>::Make();
    // The title is found by a text key and the description by a number; GetString takes both.
    question->strTitle = BMString::GetString("smith.finishNow"_text);
    question->strDesc = BMString::GetString(FinishNowQuestion);
    question->cost = Amount(ResourceType::SceneCardSlotImmediateCommit, 2);
    return question;
}

const Popups popups{
    {"PopupboxBlackSmithSlotOpen"_popup, With<&PBBlackSmithSlotOpen::slot, ClosedSlot, PBBlackSmithSlotOpen>},
    {"PopupBoxBlackSmithMaterialSelect"_popup, With<&PBBlackSmithMaterialSelect::slot, FreeSlot, PBBlackSmithMaterialSelect>},
    {"PopupboxBlackSmithMaterialSplit"_popup, Pieces},
    {"PopupboxBlackSmithArtifactManufactor"_popup,
     With<&PBBlackSmithArtifactManufactor::slotIndex, FreeSlot, PBBlackSmithArtifactManufactor>},
    {"PopupBoxSceneCardSlotImmediateCommit"_popup, FinishNow},
    {"PopupboxUniqueArtifactManufactor"_popup, With<&PBUniqueArtifactManufactor::unitID, Aldric, PBUniqueArtifactManufactor>},
};

} // namespace
} // namespace Examples
