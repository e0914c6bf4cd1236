/*
 * Sets marks on the cards of a hero list by uid, and fills and reuses the cards. SetParty and
 * SetBlock keep their lists, and InitItem hands both to each card it fills, which is how these
 * marks outlast a refill. The press of a card goes out through itemClickSubject.
 */
#include "widgets/heroes/unit_profile_scroll_view.h"

#include "content/assets/asset.h"
#include "data/player/br_local_data.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/unit_awaken_slot_helper.h"

COMPONENT(UnitProfileScrollView)

namespace {

constexpr double PopInSeconds = 0.3;

bool Shows(const UnitProfile& card, const std::vector<std::int64_t>& uids)
{
    // A card without a record matches no list.
    return card.info && std::ranges::count(uids, card.info->UID) > 0;
}

void MarkAsAway(UnitProfile& card, const Template& badge)
{
    if (card.profile)
        card.profile->SetMaterial(BRLocalData::grayScale());
    if (const auto button = card.Object()->Get<Button>())
        button->SetUsable(false);
    badge.Instantiate(card.Object());
}

} // namespace

void UnitProfileScrollView::SetParty(std::vector<std::int64_t> uids)
{
    uidList = std::move(uids);
    // Cards that aren't in the list get false, so a new list also clears the marks of the one
    // before.
    for (const auto& card : item)
        card->SetParty(Shows(*card, uidList));
}

void UnitProfileScrollView::SetBlock(std::vector<std::int64_t> uids)
{
    blockList = std::move(uids);
    for (const auto& card : item)
        card->SetBlock(Shows(*card, blockList));
}

void UnitProfileScrollView::SetGrayScaleNoneUID()
{
    // Sets the block mark but leaves blockList alone, so the next SetBlock or InitItem goes by
    // that list again.
    for (const auto& card : item)
        card->SetBlock(Shows(*card, {ToInt(BRUnitInfo::ETYPE::NONE)}));
}

void UnitProfileScrollView::SetLevelObjDiactive()
{
    for (const auto& card : item) {
        ShowPart(card->level, false);
        ShowPart(card->awakenSlotInfo, false);
    }
}

void UnitProfileScrollView::SetUseRequest(std::int64_t uid)
{
    const auto badge = BMAsset::LoadAsObservable("common", "unit_profile_useRequestPf");
    // The cards are searched when the template arrives, not when the request is made, so the list
    // as it stands then counts.
    badge.NotNone().Subscribe(this, [this, uid](const Ref<Template>& loaded) {
        for (const auto& card : item)
            if (Shows(*card, {uid}))
                MarkAsAway(*card, *loaded);
    });
}

void UnitProfileScrollView::InitFirstItem(Link<SceneObject> view)
{
    // The handler holds the card and not its record, so it stays right when the card gets another
    // hero.
    if (const auto button = view->Get<Button>())
        button->OnPress().Subscribe(this, [this, card = view->Get<UnitProfile>()] { itemClickSubject.Publish(card); });
    // From() makes the given scale the start: a card of scale 1 begins at 2 and shrinks to 1,
    // dipping a little below it on the way because of OutBack.
    if (ani == INIT_ANIMATION::SCALE_OUT_BACK)
        Tweens::Scale(view, view->transform.LocalScale() + Vec3{1, 1, 1}, PopInSeconds).From().SetEase(Ease::OutBack);
}

void UnitProfileScrollView::InitItem(Link<UnitProfile> card, const Ref<BRUnitInfo>& hero, std::int32_t)
{
    card->Init(hero, uidList, blockList);
}

Link<UnitProfile> UnitProfileScrollView::RecycleItem(const Views& cards, const Ref<BRUnitInfo>& hero)
{
    // Compares the record objects, not the uids: a hero whose record was replaced by a new object
    // finds no card here.
    const auto found = std::ranges::find_if(cards, [&](const auto& card) { return card->info.Get() == hero.Get(); });
    return found != cards.end() ? *found : nullptr;
}
