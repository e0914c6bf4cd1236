/*
 * Produces arguments for the general question, confirmation and resource choice popups. Question
 * fills in the title and description that the yes/no types have in common, and its callers add an
 * icon, a button text, a cost or materials. The texts are looked up through BMString when an
 * argument is built, and resource lists start from the shared Materials.
 */
#include "framework/popup_args/dialogs.h"
#include "base/enums/bm_error.h"
#include "content/texts/bm_string.h"
#include "framework/popup_args/yes_no.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

constexpr std::int32_t PurchaseTitle = 79;
// The text key becomes a number at compile time, so it can be used like the plain text IDs beside
// it.
constexpr std::int32_t PurchaseQuestion = "purchaseQuestion"_text;
constexpr std::int32_t BuyText = 1358;

// Returns the exact type instead of PopupBoxArg, so that callers can still set the fields that
// belong to it alone.
template<class Arg> Ref<Arg> Question()
{
    const auto question = Ref<Arg>::Make();
    question->strTitle = BMString::GetString(PurchaseTitle);
    question->strDesc = BMString::GetString(PurchaseQuestion);
    return question;
}

Ref<PopupBoxArg> PlainQuestion()
{
    return Question<PBYesNo>();
}

// Starts from the full question and empties the title, so the description stays the same as in the
// titled variant.
Ref<PopupBoxArg> QuestionWithoutTitle()
{
    const auto question = Question<PBYesNo>();
    question->strTitle.clear();
    return question;
}

Ref<PopupBoxArg> Leaving()
{
    const auto question = Ref<PBCloseGame>::Make();
    question->strDesc = BMString::GetString("closeGame.hint"_text);
    return question;
}

Ref<PopupBoxArg> QuestionWithIcon()
{
    const auto question = Question<PBYesNo>();
    question->icon = Amount(ResourceType::Gold, 1);
    return question;
}

Ref<PopupBoxArg> QuestionWithTwoYeses()
{
    const auto question = Question<PBYesYesNo>();
    // The button takes the text's ID, unlike the title and description, which take finished
    // strings.
    question->strYesBtn = BuyText;
    return question;
}

Ref<PopupBoxArg> QuestionWithCost()
{
    const auto question = Question<PBCostYesNo>();
    question->cost = Amount(ResourceType::Gold, 12'500);
    return question;
}

Ref<PopupBoxArg> QuestionWithMaterials()
{
    const auto question = Question<PBMaterialYesNo>();
    question->resourceList = Materials();
    return question;
}

// It serves the plain message too.
Ref<PopupBoxArg> MessageWithMaterials()
{
    const auto message = Ref<PBMaterialConfirm>::Make();
    // The message is taken from the error texts, by the error's numeric value.
    message->strDesc = BMString::GetErrorString(ToInt(BMError::Error_CheckTierUpResource1));
    message->resourceList = Materials();
    return message;
}

Ref<PopupBoxArg> ResourceChoice()
{
    const auto choice = Ref<PBResourceSelect>::Make();
    choice->list = Materials();
    // Both ends are included: heroes 3, 4, 5 and 6 each add an entry of 10 pieces, so four choices
    // follow the materials.
    for (std::int32_t hero = 3; hero <= 6; ++hero)
        choice->list.push_back(Amount(ResourceType::UnitPieces, 10, hero));
    return choice;
}

// One function may serve several popup types, as PlainQuestion and MessageWithMaterials do; the
// argument is the same and just the popup differs.
const Popups popups{
    {"PopupboxYesNo"_popup, PlainQuestion},
    {"PopupboxYesNo"_popup, QuestionWithoutTitle, "untitled"},
    {"PopupboxYesNo"_popup, QuestionWithIcon, "icon"},
    {"PopupboxYesNoNotCheckClickOutside"_popup, PlainQuestion},
    {"PopupBoxCloseGame"_popup, Leaving},
    {"PopupboxYesYesNo"_popup, QuestionWithTwoYeses},
    {"PopupboxCostYesNo"_popup, QuestionWithCost},
    {"PopupboxMaterialYesNo"_popup, QuestionWithMaterials},
    {"PopupboxConfirm"_popup, MessageWithMaterials},
    {"PopupboxMaterialConfirm"_popup, MessageWithMaterials},
    {"PopupboxResourceSelect"_popup, ResourceChoice},
};

} // namespace
} // namespace Examples
