/*
 * Lets the player choose two pieces of equipment in two steps and sends them to a smithy slot. The
 * step decides which held resources are listed: first whatever has an artifact group, then only
 * what shares the group of the first piece. Every pick redraws the cells, the expected grade and
 * the button, which can be used only when both pieces are there.
 */
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/resource_columns.h"
#include "data/player/player_state.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "data/rules/items/smithy.h"
#include "framework/popup_args/blacksmith.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/blacksmith.h"
#include "net/session/request_guard.h"
#include "screens/blacksmith/smithy_slot_guard.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/resource_reward_scroll_view.h"

// Two pieces of equipment of one group go into a slot, and come out as an artifact.
class PopupBoxBlackSmithArtifactManufactor : public PopupBoxBase {
public:
    enum class STATE { SELECT_COST1, SELECT_COST2 };

    Link<ResourceRewardScrollView> materialScrollView;
    Link<SceneObject> emptyUI;
    Link<BCTMPro> stepText;
    Link<Button> slot1Btn, slot2Btn, closeBtn, close2Btn, manufactorBtn;
    Link<ResourceReward> slot1, slot2, cost;
    Link<SceneObject> slot1Ring, slot2Ring;             // around the cell that the next pick fills
    std::vector<Link<SceneObject>> resultArtifactGrade; // from grade 1
    FIELDS_OF(PopupBoxBase, materialScrollView, emptyUI, stepText, slot1Btn, slot2Btn, closeBtn, close2Btn, manufactorBtn, slot1,
              slot2, cost, slot1Ring, slot2Ring, resultArtifactGrade)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBlackSmithArtifactManufactor>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        CloseOnPress(close2Btn);
        AnswerOnPress(manufactorBtn, [this] {
            // Sent through the guard of the slot, the same one that the slot's own buttons use.
            SmithySlotGuard(arg->slotIndex).Send([&] { GameServer::ArtifactManufactureReq(arg->slotIndex, {first, second}); });
        });
        slot1Btn->OnPress().Subscribe(this, [this] { Enter(STATE::SELECT_COST1); });
        // The second step compares with the first piece, so without one the press leads back to
        // the first step.
        slot2Btn->OnPress().Subscribe(this, [this] { Enter(first ? STATE::SELECT_COST2 : STATE::SELECT_COST1); });
        materialScrollView->OnItemSelect().Subscribe(this, [this](Link<ResourceReward> cell) { Pick(cell->brResourceInfo); });

        // Until a first piece is picked there is no group to take a price from, so the cost reads
        // 0.
        cost->Init(ResourceOf(ToInt(ResourceType::ArtifactMaterial), -1, 0));
        ShowCells();
        Enter(STATE::SELECT_COST1);
    }

private:
    void Enter(STATE next)
    {
        // Set before the list is filtered, since IsCandidate reads it.
        state = next;
        const bool isFirst = state == STATE::SELECT_COST1;
        slot1Ring->Show(isFirst);
        slot2Ring->Show(!isFirst);
        stepText->SetStringID(isFirst ? "smith.chooseFirst"_text : "smith.chooseSecond"_text);

        const auto candidates =
            Filtered(BMUserInfo::State().UserResourceInfo.Values(), [this](const auto& held) { return IsCandidate(held); });
        emptyUI->Show(candidates.empty());
        materialScrollView->SetItemList(candidates);
    }

    bool IsCandidate(const BRResourceInfo& held) const
    {
        // Only items of which at least one is held are considered; here `Type2` is the item and
        // `Value1` the amount.
        if (held.Type1 != ToInt(ResourceType::Item) || held.Value1 <= 0)
            return false;
        const std::int32_t group = BMUnit::GetArtifactCreateGroup(held.Type2);
        if (state == STATE::SELECT_COST1)
            return group != -1;
        // The same item may be used twice only if two are held: with one sword it drops out of the
        // second list, with two it stays. `first` is set here, as the second step is entered only
        // with a piece in it.
        return group == BMUnit::GetArtifactCreateGroup(first->Type2) && (held.Type2 != first->Type2 || held.Value1 > 1);
    }

    void Pick(const Ref<BRResourceInfo>& held)
    {
        // A copy, because the amount is cut to the one piece that is used and the player's own
        // record must keep its count.
        const auto piece = held.Clone();
        piece->Value1 = 1;
        // The step doesn't change after the second pick, so picking again simply replaces the
        // second piece.
        if (state == STATE::SELECT_COST2) {
            second = piece;
            return ShowCells();
        }

        first = piece;
        // A new first piece may belong to another group, so the second one must be chosen afresh.
        second = nullptr;
        if (const auto price = BMUnit::GetArtifactCreateTable(BMUnit::GetArtifactCreateGroup(first->Type2)))
            cost->Init(Ref<BRResourceInfo>::Make(*price));
        ShowCells();
        Enter(STATE::SELECT_COST2);
    }

    void ShowCells()
    {
        for (const auto& [cell, piece] : {std::pair{slot1, first}, std::pair{slot2, second}}) {
            cell->Object()->Show(bool(piece));
            if (piece)
                cell->Init(piece);
        }
        // Grades count from 1 and the list from 0: grade 3 shows the mark at index 2. Without a
        // first piece the grade is 0, which matches no mark.
        const std::int32_t grade = first ? BMUnit::GetItemViewColor(first->Type2) : 0;
        for (std::int32_t index = 0; index < CountOf(resultArtifactGrade); ++index)
            resultArtifactGrade[index]->Show(index + 1 == grade);
        manufactorBtn->SetUsable(first && second);
    }

    Ref<PBBlackSmithArtifactManufactor> arg;
    STATE state = STATE::SELECT_COST1;
    Ref<BRResourceInfo> first, second; // none while their cells are empty
};
COMPONENT(PopupBoxBlackSmithArtifactManufactor)
