/*
 * Switches which learned node of a choice is in force, as a paid step of AwakenPartsPopup. The
 * choice is known by radioBoxGroup: cost and check go by the group, while the request and IsTaken
 * go by the offered node itself. DrawGain adds the node that would give way.
 */
#include "base/enums/battle/unit_skill_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/texts/bm_string.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/looks/sprites.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/awakening.h"
#include "net/protocol/game/awakening.h"
#include "screens/awakening/awaken_parts_look.h"
#include "screens/awakening/awaken_parts_popup.h"

namespace {

constexpr std::int32_t SwitchedText = 2299;

} // namespace

// Puts a learned node in force in place of the other of its choice.
class PopupBoxAwakenSkillChange : public AwakenPartsPopup {
public:
    Link<SceneObject> inUse; // holds the next two, which show the node that would give way
    Link<Image> nextSkillIcon;
    Link<Label> inUseName;
    FIELDS_OF(AwakenPartsPopup, inUse, nextSkillIcon, inUseName)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { Offer(*Expect<PBAwakenSkillChange>(boxArg), SwitchedText); }

private:
    void DrawGain() override
    {
        AwakenPartsPopup::DrawGain();
        const auto active = BMUnit::GetActiveAwakenParts(*unitInfo);
        // Finds the first active node of the same group. With nodes 11 and 12 in one group, 11
        // active and 12 offered, that is 11. After the switch the search meets 12 itself, which is
        // why IsTaken also has to hide the display.
        const auto rival = std::ranges::find(active, parts->radioBoxGroup, [](const auto& node) { return node->radioBoxGroup; });
        inUse->Show(rival != active.end() && !IsTaken());
        if (rival == active.end())
            return;
        const UnitAwakenPartsInfo& node = **rival;
        inUseName->SetText(BMString::GetString(node.title));
        // A skill node is drawn with the icon of its skill, other nodes with the icon of the node.
        if (IsSkillParts(node))
            BMUnit::SetSkillIcon(static_cast<UnitSkillType>(node.unitSkillType), node.skillID, nextSkillIcon);
        else
            SetAwakenPartsIcon(node, nextSkillIcon);
    }

    // Only learning a node brings fame.
    std::int32_t FamePoint() const override { return -1; }
    Costs GetCosts() const override { return BMUnit::GetUnitAwakenPartsSelectCost(parts->unitID, parts->radioBoxGroup); }
    BMError Check() const override
    {
        // CheckAwakenSelect is told the group but not the node, so it can't see that this very
        // node is already in force. That case is answered first.
        return IsTaken() ? BMError::Error_CheckAwakenLean : BMUnit::CheckAwakenSelect(*unitInfo, parts->radioBoxGroup);
    }
    // A node that is learned but idle is not taken: being idle is what makes the switch worth
    // offering.
    bool IsTaken() const override { return BMUnit::GetAwakenState(*unitInfo, parts->partsInfoID) == AwakenState::Active; }

    void Send() const override { GameServer::UnitAwakenStateChangeReq(unitInfo->UID, parts->partsInfoID); }

    void Succeed() override
    {
        // After the switch no other node is left to give way, so the display goes before the base
        // carries on.
        inUse->Show(false);
        AwakenPartsPopup::Succeed();
    }
};
COMPONENT(PopupBoxAwakenSkillChange)
