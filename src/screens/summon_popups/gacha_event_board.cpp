/*
 * Fills the grid of slots of the event box and its lists of best rewards. The board is rebuilt
 * from the player's records by index, where a missing record stands for a closed slot, and each
 * cell takes its look from that record and its position. A press on a slot is only published, with
 * the cell itself, and the listener decides what follows.
 */
#include "screens/summon_popups/gacha_event_board.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/summons/br_gacha_event_reward.h"
#include "content/rows/event_rows.h"
#include "data/player/offers/gacha_event.h"
#include "data/rules/events/events.h"
#include "engine/ui/controls/button.h"
#include "framework/element_holders.h"

COMPONENT(GachaEventScrollViewItem)
COMPONENT(GachaEventScrollView)
COMPONENT(GachaEventRewardScrollView)

namespace {

constexpr std::int32_t SlotsInRow = 10;

} // namespace

void GachaEventScrollViewItem::Init(const Ref<BRGachaEventReward>& opened, std::int32_t index)
{
    gachaIndex = index;
    // Adding the row number shifts the colours by one per row, which makes a chequerboard. Slot 0
    // gives 0 and is red; slot 10, right below it, gives 10 + 1 = 11 and is grey.
    const bool isRed = (index + index / SlotsInRow) % 2 == 0;
    receiveBtn->Object()->Show(!opened);
    redObj->Show(!opened && isRed);
    grayObj->Show(!opened && !isRed);
    particle->Show(false);

    // -1 equals none of the grades, so a closed slot shows no grade mark.
    const std::int32_t grade = opened ? BMResource::GetEventRandomGainRewardGrade(*opened->Reward) : -1;
    gradeA->Show(grade == GachaEventGrade::A);
    gradeS->Show(grade == GachaEventGrade::S);
    gradeSS->Show(grade == GachaEventGrade::SS);
    GetedReward->Object()->Show(bool(opened));
    if (opened)
        GetedReward->Init(opened->Reward);
    else
        Run(Sparkle(isRed ? 0 : particleGap));
}

Sequence GachaEventScrollViewItem::Sparkle(double delay)
{
    co_await NextFrame();
    co_await Seconds(delay);
    particle->Show(true);
}

void GachaEventScrollView::UpdateUI()
{
    std::vector<Ref<BRGachaEventReward>> slots;
    for (std::int32_t index = 0; index < BMResource::GetEventRandomGainScriptRewardCount(); ++index)
        slots.push_back(BMUserInfo::GetGachaEventRewardInfo(index));
    SetItemList(std::move(slots));
}

void GachaEventScrollView::InitFirstItem(Link<SceneObject> object)
{
    const auto slot = object->Get<GachaEventScrollViewItem>();
    // Publishes the cell and not an index, so the listener reads the gachaIndex that the cell
    // holds at the press.
    slot->receiveBtn->OnPress().Subscribe(slot.Get(), [this, slot] { itemClickSubject.Publish(slot); });
}

void GachaEventRewardScrollView::UpdateUI(const Rows<EventRandomGainReward>& rows)
{
    std::vector<Ref<BRResourceInfo>> rewards;
    for (const auto& row : rows)
        rewards.push_back(row->GetReward());
    SetItemList(std::move(rewards));
}

void GachaEventRewardScrollView::InitItem(Link<ResourceReward> cell, const Ref<BRResourceInfo>& reward, std::int32_t)
{
    cell->Init(reward);
    // Looks the reward up by its content, not by a slot number; a record that is found counts as
    // drawn.
    const bool isDrawn = BMUserInfo::GetGachaEventRewardInfo(*reward);
    const auto marks = cell->Object()->Get<Pair2SceneObjectUI>();
    marks->obj1->Show(isDrawn);
    marks->obj2->Show(!isDrawn);
}
