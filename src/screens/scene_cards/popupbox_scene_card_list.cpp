/*
 * Serves two tasks with one list, told apart by state: at ESTATE::NONE it offers cards for a
 * hero's slot, otherwise materials for enhanceCard. Candidates supplies the records, Touched
 * treats a tap according to state, and each replacement of the list's items leads to ShowState.
 * ShowPreview draws the forecast for the chosen materials. ConfirmLevelUp hands card and materials
 * to a confirming popup, whose subjectEnhance comes back here to send the order.
 */
#include "base/colors.h"
#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "base/records/items/br_scene_card.h"
#include "base/uids_of.h"
#include "content/rows/possessions/item_info.h"
#include "content/rows/resource_columns.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/scene_cards.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/items.h"
#include "data/rules/items/scene_cards.h"
#include "data/rules/items/slots.h"
#include "data/rules/resources.h"
#include "framework/actions/equipping.h"
#include "framework/popup_args/scene_cards.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_arg.h"
#include "framework/popups/popup_payment.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/scene_cards.h"
#include "net/session/request_guard.h"
#include "widgets/buttons/amber_button.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/cells/scene_card_profile.h"
#include "widgets/cells/scene_card_scroll_view.h"
#include "widgets/items/level_up_list_popup.h"
#include "widgets/small/level_progress.h"

namespace {

constexpr std::int32_t SurplusDuplicateQuestion = 2486;
constexpr std::int32_t GrownMaterialQuestion = 16507;
constexpr std::int32_t LeastGrownSkillGrade = 2;

// A card with no item row counts as -1, which places it ahead of grades from 0 up in the ascending
// order of materials. WearableBy has already dropped such cards.
std::int32_t GradeOf(const BRSceneCard& card)
{
    const auto item = BMUnit::GetItemInfo(card.ID);
    return item ? item->itemGrade : -1;
}

std::vector<Ref<BRSceneCard>> WearableBy(const BRUnitInfo& hero)
{
    // An EquipUnitUID of -1 marks a card that no hero wears, so cards worn by others are not
    // offered, nor is the one already in the slot.
    auto cards = Filtered(BMUserInfo::GetSceneCardList(), [&](const BRSceneCard& card) {
        const auto item = BMUnit::GetItemInfo(card.ID);
        return item && card.EquipUnitUID == -1 &&
               BMUnit::CheckUseCondition(hero.ID, hero.Grade, item->equipConditionType, item->equipConditionValue) ==
                   UseConditionResult::Met;
    });
    // Grade decides before EXP: a card of grade 5 with 0 EXP stands above one of grade 4 with 900.
    SortByDescending(cards, [](const auto& card) { return std::pair{GradeOf(*card), card->EXP}; });
    return cards;
}

} // namespace

// The scene cards for a hero's slot, or the materials for a card's level-up.
class PopupboxSceneCardList : public LevelUpListPopup<SceneCardScrollView, BRSceneCard> {
public:
    Link<SceneObject> equipUI; // the card that is in the slot now
    Link<SceneCardProfile> equipCardProfile, enhanceCardProfile;
    Link<Button> moveEnhanceBtn, releaseBtn, enhanceBtn;
    Link<BCTMPro> nextLevelText, progressText;
    Link<Label> enhanceCardName;
    Link<Image> progress;
    Link<ResourceReward> enhanceCost;
    Vec2 wideListSize, narrowListSize; // without and with a card in the slot
    FIELDS_OF(LevelUpListPopup, equipUI, equipCardProfile, enhanceCardProfile, moveEnhanceBtn, releaseBtn, enhanceBtn,
              nextLevelText, progressText, enhanceCardName, progress, enhanceCost, wideListSize, narrowListSize)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBSceneCardList>(boxArg); }

protected:
    void Start() override
    {
        // equipCard is read at the press, not now, because ShowState replaces it whenever the list
        // is filled.
        moveEnhanceBtn->OnPress().Subscribe(this, [this] { EnterLevelUp(equipCard); });
        // A card uid of -1 in the request empties the slot.
        releaseBtn->OnPress().Subscribe(
            this, [this] { release.Send([this] { SendEquipChange(arg->unitInfo->UID, ServedSlot(), -1); }); });
        enhanceBtn->OnPress().Subscribe(this, [this] { ConfirmLevelUp(); });
        // Subscribed ahead of Open, so that a filling made there is not missed.
        scrollView->OnItemListReplace().Subscribe(this, [this] { ShowState(); });
        Open(arg->sceneCard);
    }

    // Returned by reference, so a newer record of the hero assigned through it is what the rest of
    // this class reads from the argument.
    Ref<BRUnitInfo>& ServedHero() override { return arg->unitInfo; }

    Records Candidates() const override
    {
        // Without a hero there is no slot to choose for, and the list is empty.
        if (state == ESTATE::NONE)
            return arg->unitInfo ? WearableBy(*arg->unitInfo) : Records{};

        Records spare = SpareOf(BMUserInfo::GetSceneCardList());
        // False sorts before true, so copies of arg->sceneCard lead, then come low grades and
        // little EXP. If that card has ID 7, a spare 7 of grade 5 gives {false, 5, ...} and
        // precedes another card's {true, 1, 0}. With no such card the first part is true
        // throughout, and grade and EXP decide.
        SortBy(spare, [this](const auto& card) {
            return std::tuple{!arg->sceneCard || card->ID != arg->sceneCard->ID, GradeOf(*card), card->EXP};
        });
        return spare;
    }

    Ref<BRSceneCard> Current(std::int64_t uid) const override { return BMUserInfo::GetSceneCardInfo(uid); }

    void Touched(const Ref<BRSceneCard>& card) override
    {
        if (state == ESTATE::NONE)
            return ShowInfo(card);
        // Tested before CheckMaterial, so that a chosen card can be taken back even when the list
        // of materials is full.
        if (IsChosen(*card))
            return Unchoose(card);

        // The warning about a surplus duplicate is no refusal: the player is asked, and the card
        // is chosen on consent. Other verdicts except None end in an error message.
        const BMError verdict = CheckMaterial(*card);
        if (verdict == BMError::None)
            Choose(card);
        else if (verdict == BMError::Warning_CheckSceneCardMaxSkillLevelAddDuplicateCard)
            BMPopupBox::ShowQuestion(BMString::GetString(SurplusDuplicateQuestion), this, [this, card] { Choose(card); });
        else
            BMPopupBox::ShowClientError(verdict);
    }

    // Needs enhanceCard, which is dereferenced throughout, so it may run only during a level-up.
    void ShowPreview() override
    {
        const auto next = BMUnit::GetNextSceneCard(*enhanceCard, materialList);
        materialScrollView->ShowSkillUpGuide(enhanceCard);
        ShowLevelProgress(*progressText, *progress, next->EXP, BMUnit::GetSceneCardLevelUpExp(*enhanceCard));
        // Gives the levels gained, not the level reached: from 3 to 5 it reads 2.
        nextLevelText->SetText(BMUnit::GetSceneCardLevel(*next) - BMUnit::GetSceneCardLevel(*enhanceCard));

        enhanceCardName->SetText(BMResource::GetResourceName(ToInt(ResourceType::SceneCard), enhanceCard->ID, -1));
        enhanceCardProfile->Init(enhanceCard, /*bDrawEquipedHero=*/false);
        // Set after Init, so that the forecast grade is what stays in the label. White is set
        // explicitly, or a label once yellow would stay so after the material that raised the
        // grade is taken back.
        enhanceCardProfile->SkillLevelText->SetText(next->SkillGrade);
        enhanceCardProfile->SkillLevelText->SetColor(next->SkillGrade > enhanceCard->SkillGrade ? BromExtentions::yellow_br
                                                                                                : BromExtentions::white);
        enhanceCost->Init(ResourceOf(ToInt(ResourceType::Gold), -1, BMUnit::GetSceneCardLevelUpGold(materialList)));
        // Whether the card can be raised at all and whether materials are chosen are shown apart.
        // ConfirmLevelUp tests for an empty choice itself.
        enhanceBtn->SetUsable(BMUnit::CheckSceneCardEnhance(*enhanceCard));
        ShowReady(enhanceBtn, !materialList.empty());
    }

private:
    // A negative itemType is lifted to 0 before the cast: -1 becomes 0, while 2 stays 2.
    EItemType ServedSlot() const { return static_cast<EItemType>(std::max(arg->itemType, 0)); }

    // After each filling of the list.
    void ShowState()
    {
        const bool isChoosing = state == ESTATE::NONE;
        // Leaving the hero out during a level-up makes equipCard null, which hides the slot's
        // card, makes moveEnhanceBtn unusable and skips the greying below.
        const auto hero = isChoosing ? arg->unitInfo : nullptr;
        equipCard = hero ? FindBy(hero->vecSceneCardInfo, &BRSceneCard::UID, BMUnit::GetWornKey(*hero, ServedSlot())) : nullptr;
        equipUI->Show(bool(equipCard));
        equipCardProfile->Init(equipCard, /*bDrawEquipedHero=*/false);
        moveEnhanceBtn->SetUsable(equipCard && BMUnit::CheckSceneCardEnhance(*equipCard));
        scrollView->ShowSkillUpGuide(enhanceCard);
        if (hero)
            scrollView->SetGrayScaleItem(*hero);
        if (isChoosing)
            ResizeList(equipCard ? narrowListSize : wideListSize);
    }

    // The order decides which error is shown: a worn card touched while the list is full is
    // refused for being worn. The last check needs enhanceCard to be set.
    BMError CheckMaterial(const BRSceneCard& card) const
    {
        if (card.EquipUnitUID != -1)
            return BMError::Error_MaterialSceneCardVaildEquipUnitUID;
        if (IsFull())
            return BMError::Error_SceneCardEnhanceFull10Material;
        return BMUnit::CheckSceneCardLevelup(*enhanceCard, materialList, card);
    }

    void ShowInfo(const Ref<BRSceneCard>& card)
    {
        const auto info = Ref<PBSceneCardInfo>::Make();
        info->itemType = arg->itemType;
        info->unitInfo = arg->unitInfo;
        info->sceneCard = card;
        // A level-up asked for in the info popup is carried on in this list, with the card chosen
        // there as the target.
        info->enhanceCallBack.Subscribe(this, [this](const Ref<BRSceneCard>& target) { EnterLevelUp(target); });
        BMPopupBox::ShowPopupBox(info);
    }

    // One at a time: until the reply, the list still shows what has been spent.
    void ConfirmLevelUp()
    {
        if (PaymentOf(*this).IsBusy())
            return;
        if (materialList.empty())
            return BMPopupBox::ShowClientError(BMError::Error_SceneCardEnhanceEmptyMaterial);
        const auto order = Ref<PBSceneCardEnhance>::Make();
        order->sceneCard = enhanceCard;
        order->materialList = materialList;
        // The uids are copied now, so the order sends what the popup showed even if the choice
        // changes before the player confirms.
        order->subjectEnhance.Subscribe(this, [this, card = enhanceCard->UID, materials = UidsOf(materialList)] {
            PaymentOf(*this).Send([&] { GameServer::SceneCardLevelUpReq(card, materials); });
        });
        // Holds its own Ref to the order, since the question may be answered after this method has
        // returned.
        const auto showOutcome = [order] { BMPopupBox::ShowPopupBox(order); };
        // One grown material is enough for the question: 10 EXP at grade 1 counts, and so does
        // grade 2 with no EXP.
        if (AnyOf(materialList, [](const BRSceneCard& card) { return card.EXP > 0 || card.SkillGrade >= LeastGrownSkillGrade; }))
            BMPopupBox::ShowQuestion(BMString::GetString(GrownMaterialQuestion), this, showOutcome);
        else
            showOutcome();
    }

    Ref<PBSceneCardList> arg;
    // Renewed by ShowState; null during a level-up or when no card of the hero matches the slot's
    // key.
    Ref<BRSceneCard> equipCard;
    RequestGuard release;
};
COMPONENT(PopupboxSceneCardList)
