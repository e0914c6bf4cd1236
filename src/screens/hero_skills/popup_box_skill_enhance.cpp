/*
 * Shows a skill's levels as a ladder and offers the first one not yet learned, with its cost.
 * UpdateUI fetches the hero anew, then ShowLadder stores the next node in awakenPartsID, from
 * which ShowNextStep works out the cost, the missing pieces and the buttons; so the order of these
 * calls matters. Enhance and Buy act on what they left in awakenPartsID and pieceMaterial. Enhance
 * passes Celebrate along with its request, and the redraws come from the signals given to
 * KeepDrawn.
 */
#include "base/record_lists.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/awakening_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/units.h"
#include "data/rules/costs.h"
#include "data/rules/heroes/awakening.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/skills.h"
#include "engine/core/text_id.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/hero_skills.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/heroes.h"
#include "net/game_server/purchases.h"
#include "net/protocol/game/awakening.h"
#include "screens/hero_skills/skill_tree_scroll_view.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/resources/cost_row.h"

namespace {

constexpr std::int32_t NoNode = -1;
constexpr float EffectRise = 30;
constexpr double EffectSeconds = 0.3;
constexpr double EffectFadeSeconds = 0.2;

} // namespace

// Raises a chain skill by a level, which is to learn the awakening node of that level. While that node is closed, the popup also
// tells what opens it, and leads to the tree.
class PopupBoxSkillEnhance : public PopupBoxBase {
public:
    Link<UnitDetailSkeletonHelper> spineHelper;
    Link<SkillTreeScrollView> scrollView;
    Link<Button> enhanceBtn, closeBtn, buyBtn, treeBtn;
    Link<CostRow> costParent;
    Link<Label> treeText;
    Link<SceneObject> maxObject;
    Link<CanvasGroup> levelUpEffectObject;
    Link<SceneObject> levelUpEffect;
    FIELDS_OF(PopupBoxBase, spineHelper, scrollView, enhanceBtn, closeBtn, buyBtn, treeBtn, costParent, treeText, maxObject,
              levelUpEffectObject, levelUpEffect)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBSkillEnhance>(boxArg); }

protected:
    void Start() override;

private:
    void UpdateUI();
    void ShowLadder();
    void ShowNextStep();
    void Enhance();
    void Buy();
    Sequence Celebrate();

    Ref<PBSkillEnhance> arg;
    std::int32_t awakenPartsID = NoNode; // of the next level
    Ref<BRResourceInfo> pieceMaterial;   // pieces of a hero that the player lacks for it
    RunSlot celebration;
};
COMPONENT(PopupBoxSkillEnhance)

void PopupBoxSkillEnhance::Start()
{
    CloseOnPress(closeBtn);
    enhanceBtn->OnPress().Subscribe(this, [this] { Enhance(); });
    buyBtn->OnPress().Subscribe(this, [this] { Buy(); });
    treeBtn->OnPress().Subscribe(this, [] { BMScene::LoadScene(SceneType::UnitDetailSkillTree); });
    // Subscribed before KeepDrawn, because UpdateUI fills the list and each fill is to scroll to
    // the current level, the first included.
    scrollView->OnItemListReplace().Subscribe(this, [this] { scrollView->ScrollToCurrentLevel(); });

    spineHelper->SetUnitAnimation(*arg->unitInfo, /*shadow=*/false);
    levelUpEffectObject->Object()->Show(false);
    KeepDrawn(
        this, [this] { UpdateUI(); }, GameServer::OnUnitDetailUpdateObservable(), GameServer::OnOnBuyShopGoodsErrorCallback());
}

void PopupBoxSkillEnhance::UpdateUI()
{
    // A failed lookup keeps the former record, so the other methods can go on reading
    // arg->unitInfo.
    if (const auto hero = BMUserInfo::GetUnitInfo(arg->unitInfo->UID))
        arg->unitInfo = hero;
    ShowLadder();
    ShowNextStep();
}

void PopupBoxSkillEnhance::ShowLadder()
{
    auto levels = BMUnit::GetSkillLvTreeList(arg->slot);
    // Level 1 has no node to learn, so it is put in front by hand. The ladder is thus never empty,
    // and currentLevel is set on every pass.
    levels.insert(levels.begin(), Ref<SkillLvUp>::Of({.partsInfoID = NoNode, .skillSlot = arg->slot, .skillLv = 1}));

    std::vector<SkillTreeScrollViewInfo> ladder;
    awakenPartsID = NoNode;
    for (const auto& level : levels) {
        ladder.push_back({arg->unitInfo, level});
        // The first unlearned node is the next step and ends the search, while later levels are
        // still listed. With level 2 learned and 3 not, currentLevel stays 2 and awakenPartsID is
        // the node of 3, whatever holds for 4. This needs the levels in rising order.
        if (awakenPartsID != NoNode)
            continue;
        if (level->partsInfoID == NoNode || BMUnit::HasLearnedAwakenParts(*arg->unitInfo, level->partsInfoID))
            scrollView->currentLevel = level->skillLv;
        else
            awakenPartsID = level->partsInfoID;
    }
    scrollView->maxCount = CountOf(ladder) - 1;
    scrollView->SetItemList(std::move(ladder));
}

void PopupBoxSkillEnhance::ShowNextStep()
{
    const bool isComplete = awakenPartsID == NoNode;
    // Only an unmet condition counts as closed; other errors leave the step open here and are told
    // by Enhance. A finished skill is not checked, as it has no node.
    const bool isClosed =
        !isComplete && BMUnit::CheckAwakenLean(*arg->unitInfo, awakenPartsID) == BMError::Error_CheckAwakenNotConditionClear;
    treeBtn->Object()->Show(isClosed);
    treeText->SetText(isClosed ? BMUnit::GetAwakenObstacle(*arg->unitInfo, awakenPartsID)
                               : BMString::GetString("skills.inTree"_text));

    std::vector<Ref<BRResourceInfo>> costs;
    if (!isComplete)
        costs = BMUnit::GetUnitAwakenPartsOpenCost(arg->unitInfo->ID, awakenPartsID);
    costParent->Show(costs);

    // Nobody buys pieces for a step that he can't take yet.
    pieceMaterial = isClosed ? nullptr : LackingPieces(costs);

    maxObject->Show(isComplete);
    // Raising gives way to buying while pieces are lacking. A closed step leaves pieceMaterial
    // null, so it keeps the raise button, and a press on it shows the error from CheckAwakenLean.
    enhanceBtn->Object()->Show(!isComplete && !pieceMaterial);
    buyBtn->Object()->Show(bool(pieceMaterial));
}

void PopupBoxSkillEnhance::Enhance()
{
    if (awakenPartsID == NoNode)
        return;
    if (const BMError error = BMUnit::CheckAwakenLean(*arg->unitInfo, awakenPartsID); error != BMError::None)
        return BMPopupBox::ShowClientError(error);
    PaymentOf(*this).Send(
        this, [&] { GameServer::UnitAwakenReq(arg->unitInfo->UID, awakenPartsID); }, [this] { celebration = Run(Celebrate()); });
}

void PopupBoxSkillEnhance::Buy()
{
    // Without lacking pieces nothing happens; when ShowDirectBuyGoods returns false, the player
    // gets the error instead.
    if (pieceMaterial && !BMPopupBox::ShowDirectBuyGoods(*pieceMaterial, {.reaffirm = false, .countControllAble = true}))
        BMPopupBox::ShowClientError(BMError::Error_CheckAwakenResource1);
}

Sequence PopupBoxSkillEnhance::Celebrate()
{
    BMSound::Instance()->PlayAudioClipEffectSound("sfx_Awaken");
    // A fade left from an earlier run would pull the alpha down again, so it is stopped before the
    // start values are set.
    Tween::KillAllOn(levelUpEffectObject.Get());
    levelUpEffectObject->SetAlpha(1);
    levelUpEffectObject->Object()->Show(true);
    levelUpEffect->transform.SetLocalScale(0);
    levelUpEffect->transform.SetAnchoredPosition({});
    // The scaling is not awaited and so runs alongside the rise. Both take 0.3 seconds, then the
    // fade takes 0.2, and only after these 0.5 seconds is the object hidden.
    Tweens::Scale(levelUpEffect, 1, EffectSeconds).SetEase(Ease::OutBack);
    co_await Tweens::MoveY(levelUpEffect, EffectRise, EffectSeconds).SetEase(Ease::OutBounce);
    co_await Tweens::Fade(levelUpEffectObject, 0, EffectFadeSeconds);
    levelUpEffectObject->Object()->Show(false);
}
