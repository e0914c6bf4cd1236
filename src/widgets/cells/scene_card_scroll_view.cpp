/*
 * Lists scene cards and carries the selection and the skill-up marks over a refill by keeping them
 * as records, not as cells. InitItem draws a card and then applies both again. The selection goes
 * by UID, so it means one owned card, while the skill-up mark goes by ID and can fall on several
 * copies. Greying isn't applied again by InitItem, so SetGrayScaleItem should be called after a
 * filling.
 */
#include "widgets/cells/scene_card_scroll_view.h"

#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/item_info.h"
#include "data/player/local_settings.h"
#include "data/player/records/inventory_filters.h"
#include "data/rules/items/items.h"
#include "engine/ui/controls/button.h"

COMPONENT(SceneCardScrollView)

namespace {

bool ShowsWearers()
{
    // With no stored choice the wearers stay hidden.
    const auto choice = BMUserInfo::GetInventoryEquipedHeroVisibleData();
    return choice && choice->scenecard;
}

bool CanWear(const BRUnitInfo& hero, const BRSceneCard& card)
{
    const auto row = BMUnit::GetItemInfo(card.ID);
    // A free card has -1 here. One worn by hero 7 passes for hero 7 but fails for hero 8, even if
    // 8 meets its condition.
    if (!row || (card.EquipUnitUID != -1 && card.EquipUnitUID != hero.UID))
        return false;
    return BMUnit::CheckUseCondition(hero.ID, hero.Grade, row->equipConditionType, row->equipConditionValue) ==
           UseConditionResult::Met;
}

Link<SceneCardProfile> CardOf(const std::vector<Link<SceneCardProfile>>& cards, const Ref<BRSceneCard>& record)
{
    // Records without a uid all hold -1 and would otherwise match one another.
    if (!record || record->UID == -1)
        return nullptr;
    for (const auto& card : cards)
        if (card->info && card->info->UID == record->UID)
            return card;
    return nullptr;
}

} // namespace

Link<SceneCardProfile> SceneCardScrollView::GetItem(const Ref<BRSceneCard>& record) const
{
    return CardOf(item, record);
}

void SceneCardScrollView::SetSelectItem(Link<SceneCardProfile> res)
{
    for (const auto& card : item)
        card->DeselectItem();
    // Never left null, since InitItem reads its UID; a card without a record counts as no
    // selection.
    selectItem = res && res->info ? res->info : Ref<BRSceneCard>::Make();
    if (res)
        res->SelectItem();
}

void SceneCardScrollView::ShowSkillUpGuide(Ref<BRSceneCard> res)
{
    skillUpTarget = res ? res : Ref<BRSceneCard>::Make();
    for (const auto& card : item)
        MarkSkillUp(card);
}

void SceneCardScrollView::MarkSkillUp(Link<SceneCardProfile> card) const
{
    // The target card itself is marked too if it is in the list.
    if (card->info && card->info->ID == skillUpTarget->ID)
        card->VisibleSkillUp();
    else
        card->InvisibleSkillUp();
}

void SceneCardScrollView::SetGrayScaleItem(const BRUnitInfo& unitInfo)
{
    // Cards without a record keep the look they have.
    for (const auto& card : item)
        if (card->info)
            card->SetGrayScale(!CanWear(unitInfo, *card->info));
}

void SceneCardScrollView::UpdateEquipHeroVisible()
{
    for (const auto& card : item)
        card->SetVisibleEquipedHero(ShowsWearers());
}

void SceneCardScrollView::InitFirstItem(Link<SceneObject> view)
{
    if (const auto button = view->Get<Button>())
        button->OnPress().Subscribe(this, [this, card = view->Get<SceneCardProfile>()] { itemClickSubject.Publish(card); });
}

void SceneCardScrollView::InitItem(Link<SceneCardProfile> card, const Ref<BRSceneCard>& record, std::int32_t)
{
    card->Init(record, ShowsWearers());
    // Has to follow Init, whose redraw takes the frame off.
    if (card->info && card->info->UID == selectItem->UID)
        card->SelectItem();
    MarkSkillUp(card);
}

Link<SceneCardProfile> SceneCardScrollView::RecycleItem(const Views& cards, const Ref<BRSceneCard>& record)
{
    // Picks the card that already shows this uid, so its profile needn't fetch the picture again.
    return CardOf(cards, record);
}
