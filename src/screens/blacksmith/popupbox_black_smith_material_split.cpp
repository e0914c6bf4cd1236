#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/rows/possessions/scene_card_rows.h"
#include "data/rules/items/scene_cards.h"
#include "data/rules/resources.h"
#include "data/rules/summons/summon_lists.h"
#include "framework/popup_args/blacksmith.h"
#include "framework/popup_args/collection.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/scene_cards.h"
#include "net/session/request_guard.h"
#include "screens/blacksmith/smithy_slot_guard.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/scene_card_profile.h"

namespace {

constexpr std::int32_t LeastBonusGrade = 3;
constexpr std::int32_t GreatestBonusGrade = 5;

} // namespace

// The player chooses how many pieces go into a scene card, sees what that does to its chances, and starts the work.
class PopupboxBlackSmithMaterialSplit : public PopupBoxBase {
public:
    Link<Button> closeBtn, okBtn, prevDifficultBtn, nextDifficultBtn;
    Link<BCTMPro> rateSS, rateS, rateA, rateB, rateC, difficultText;
    Link<Label> heroPieceName;
    Link<ResourceReward> cost, heroPiece;
    Link<SceneObject> SceneCard;                 // holds the cards that this hero makes likelier
    Link<SceneCardProfile> slot1SceneCardOrigin; // the one that is copied
    FIELDS_OF(PopupBoxBase, closeBtn, okBtn, prevDifficultBtn, nextDifficultBtn, rateSS, rateS, rateA, rateB, rateC,
              difficultText, heroPieceName, cost, heroPiece, SceneCard, slot1SceneCardOrigin)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBBlackSmithMaterialSplit>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        // The server tells the level by the number of pieces.
        AnswerOnPress(okBtn, [this] {
            SmithySlotGuard(arg->slot).Send([&] { GameServer::SceneCardManufactureReq(arg->slot, arg->resource); });
        });
        prevDifficultBtn->OnPress().Subscribe(this, [this] { ShowLevel(difficult - 1); });
        nextDifficultBtn->OnPress().Subscribe(this, [this] { ShowLevel(difficult + 1); });

        heroPieceName->SetText(BMResource::GetResourceName(arg->resource));
        KeepDrawn(this, [this] { ShowLevel(difficult); });
        ShowBonusCards();
    }

private:
    void ShowLevel(std::int32_t level)
    {
        const std::int32_t highest = BMContents::GetSceneCardCreateCostMaxLevel();
        difficult = std::max(1, std::min(level, highest));
        prevDifficultBtn->Object()->Show(difficult > 1);
        nextDifficultBtn->Object()->Show(difficult < highest);
        difficultText->SetText(difficult);

        const auto row = BMContents::GetSceneCardCreateCost(difficult);
        okBtn->SetUsable(bool(row));
        if (!row)
            return;
        ShowChance(rateC, row->Grade_1_Percent);
        ShowChance(rateB, row->Grade_2_Percent);
        ShowChance(rateA, row->Grade_3_Percent);
        ShowChance(rateS, row->Grade_4_Percent);
        ShowChance(rateSS, row->Grade_5_Percent);
        cost->Init(row->ToCost());
        arg->resource->Value1 = row->UnitPieceCount;
        heroPiece->Init(arg->resource);
    }

    // Each label has its bar beside it.
    static void ShowChance(Link<BCTMPro> label, float percent)
    {
        label->SetText(percent);
        label->Object()->Find("../Bar/Fill")->Get<Image>()->SetFillAmount(percent / 100);
    }

    void ShowBonusCards()
    {
        const auto bonuses = Filtered(BMUnit::GetSceneCardCreateUnitBonusItemList(arg->resource->Type2), [](const auto& bonus) {
            return bonus.Grade >= LeastBonusGrade && bonus.Grade <= GreatestBonusGrade;
        });
        SceneCard->Show(!bonuses.empty());
        const auto origin = slot1SceneCardOrigin->Object();
        origin->Show(false);
        for (const auto& bonus : bonuses) {
            const auto detail = Ref<PBCollectionSceneCardDetail>::Make();
            detail->sceneCard = Ref<BRSceneCard>::Of({.UID = 1, .ID = bonus->itemID, .SkillGrade = 1});
            const auto card = origin->Copy(origin->Parent());
            card->Show(true);
            card->Get<SceneCardProfile>()->Init(detail->sceneCard, /*bDrawEquipedHero=*/false);
            card->Get<Button>()->OnPress().Subscribe(this, [detail] { BMPopupBox::ShowPopupBox(detail); });
        }
    }

    Ref<PBBlackSmithMaterialSplit> arg;
    std::int32_t difficult = 1;
};
COMPONENT(PopupboxBlackSmithMaterialSplit)
