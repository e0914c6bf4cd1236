/*
 * Works out the card that the chosen materials would make and sets it beside the present one:
 * stats on the page, level and skill grade in pairs, the gold to pay and, for a worn card, the
 * change to its hero. No order is sent from here. The enhance button publishes subjectEnhance on
 * the argument, and its subscriber has to send the order.
 */
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/rows/resource_columns.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/scene_cards.h"
#include "data/rules/items/slots.h"
#include "framework/popup_args/scene_cards.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_box_base.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "screens/scene_cards/scene_card_page.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/scene_card_scroll_view.h"
#include "widgets/heroes/unit_detail_stat_diff_ui.h"

// What a level-up will make of a scene card, before it is ordered.
class PopupboxSceneCardEnhance : public PopupBoxBase {
public:
    Link<SceneCardPage> page;
    Link<BCTMPro> currentEnhaceCount, nextEnhaceCount, currentSkillGradeText, nextSkillGradeText;
    Link<SceneCardScrollView> materialScrollView;
    Link<ResourceReward> enhanceCost;
    Link<Button> enhanceBtn, closeBtn;
    Link<UnitDetailStatDiffUI> diffUI; // optional
    FIELDS_OF(PopupBoxBase, page, currentEnhaceCount, nextEnhaceCount, currentSkillGradeText, nextSkillGradeText,
              materialScrollView, enhanceCost, enhanceBtn, closeBtn, diffUI)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBSceneCardEnhance>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        AnswerOnPress(enhanceBtn, [this] { arg->subjectEnhance.Publish(); });
        // What it promises may no longer hold.
        OnNewRecords().Subscribe(this, [this] { CloseSelf(); });

        const BRSceneCard& card = *arg->sceneCard;
        // The page, both pairs and the comparison draw on this one forecast, so their figures
        // agree with each other.
        const auto next = BMUnit::GetNextSceneCard(card, arg->materialList);
        page->Init(arg->sceneCard, *next);
        ShowStep(currentEnhaceCount, BMUnit::GetSceneCardLevel(card), nextEnhaceCount, BMUnit::GetSceneCardLevel(*next));
        ShowStep(currentSkillGradeText, card.SkillGrade, nextSkillGradeText, next->SkillGrade);
        materialScrollView->SetItemList(arg->materialList);
        // The price comes from the materials alone; the card being raised plays no part in it.
        enhanceCost->Init(ResourceOf(ToInt(ResourceType::Gold), -1, BMUnit::GetSceneCardLevelUpGold(arg->materialList)));
        OfferComparison(next);
    }

private:
    // Only what rises stands out.
    static void ShowStep(Link<BCTMPro> nowText, std::int32_t now, Link<BCTMPro> nextText, std::int32_t next)
    {
        nowText->SetText(now);
        nextText->SetText(next);
        // A level that goes from 4 to 4 turns the right-hand number mist, one that goes from 4 to
        // 5 leaves its colour alone. Nothing here sets the colour back.
        if (next == now)
            nextText->SetColor(Color::Named("mist"));
    }

    // Does nothing where the template has no diffUI or the card has no wearer. The match relies on
    // the forecast carrying the UID and EquipUnitUID of the card it was made from.
    void OfferComparison(const Ref<BRSceneCard>& next)
    {
        const auto wearer = BMUserInfo::GetUnitInfo(next->EquipUnitUID);
        if (!diffUI || !wearer)
            return;
        // Only a card slot's key is a card's uid.
        for (const EItemType slot : {EItemType::SceneCardSlot1, EItemType::SceneCardSlot2, EItemType::SceneCardSlot3})
            if (BMUnit::GetWornKey(*wearer, slot) == next->UID) {
                // The wearer still has the present card in this slot, so giving the forecast as
                // its replacement compares before with after.
                diffUI->Init({.unitUID = wearer->UID, .itemType = ToInt(slot), .sceneCardInfo = next});
                diffUI->Object()->Show(true);
            }
    }

    Ref<PBSceneCardEnhance> arg;
};
COMPONENT(PopupboxSceneCardEnhance)
