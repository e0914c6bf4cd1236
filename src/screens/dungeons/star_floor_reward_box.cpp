/*
 * Sorts a floor's star rewards into three chests, draws each chest's state, and answers a press
 * according to that state. InitStarFloorReward sets what Open later reads: the dungeon, and each
 * slot's state, goal and rewards. Sending a claim doesn't change the chest, so InitStarFloorReward
 * has to be called again to show the new state.
 */
#include "screens/dungeons/star_floor_reward_box.h"

#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/stars.h"
#include "engine/core/share.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/popup_args/dungeons.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/dungeons.h"

namespace {

using enum StarFloorReward::GetState;

constexpr double SecondsBetweenPresses = 1;

StarFloorReward::GetState StateOf(const StarSystemReward& reward, std::int32_t stars)
{
    // Checked first, because a claimed chest still has enough stars and would otherwise look
    // claimable.
    if (BMContents::IsFloorRewardClaimed(reward))
        return Geted;
    return stars >= reward.starIndex ? GetAble : NoGet;
}

} // namespace

COMPONENT(StarFloorReward)
COMPONENT(StarFloorRewardBox)

void StarFloorReward::initFloorReward(GetState state, std::int32_t iGoalCount)
{
    starState = state;
    GoalCount = iGoalCount;
    goalCount->SetText(iGoalCount);
    // None sets the count but leaves the marks as they are.
    if (state == None)
        return;
    for (const auto& [mark, markedState] : {std::pair(getLine, Geted), {getIcon, Geted}, {getEffect, GetAble}})
        ShowPart(mark, state == markedState);
}

void StarFloorRewardBox::Start()
{
    for (const auto& slot : Slots())
        slot->Object()->Get<Button>()->OnPress().ThrottleFirst(SecondsBetweenPresses).Subscribe(this, [this, slot] {
            Open(*slot);
        });
}

void StarFloorRewardBox::InitStarFloorReward(Ref<const DungeonData> dungeonData)
{
    currentDungeonData = std::move(dungeonData);
    const DungeonData& dungeon = *currentDungeonData;
    const auto rows = BMContents::GetFloorStarRewardList(ToInt(dungeon.ModeType()), dungeon.storySeason, dungeon.Floor());
    const std::int32_t stars = BMContents::GetFloorStarCount(dungeon.ModeType(), dungeon.storySeason, dungeon.Floor());

    std::int32_t viewIndex = 0, lastGoal = 0;
    for (const auto& slot : Slots()) {
        ++viewIndex;
        slot->rewards.clear();
        for (const auto& row : rows) {
            if (row->viewIndex != viewIndex)
                continue;
            // The first row of a slot fixes its state and goal; further rows only add rewards.
            if (slot->rewards.empty())
                slot->initFloorReward(StateOf(*row, stars), lastGoal = row->starIndex);
            slot->rewards.push_back(row->GetReward());
        }
        slot->Object()->Show(!slot->rewards.empty());
    }
    // lastGoal is the goal of the last filled slot. With goals 10, 20 and 30 and 15 stars, the
    // text gets 15 and 30, and only the first chest has been earned. Without rows it stays 0.
    starCount->SetText(stars, lastGoal);
    if (starBar)
        starBar->SetFillAmount(ShareOf(stars, lastGoal));
}

void StarFloorRewardBox::Open(const StarFloorReward& slot)
{
    // A chest that is claimed or was not set up matches neither branch, and the press does
    // nothing.
    if (slot.starState == NoGet) {
        const auto preview = Ref<PBPopupboxStarFloorReward>::Make();
        preview->reward = slot.rewards;
        preview->starIndex = slot.GoalCount;
        BMPopupBox::ShowPopupBox(preview);
    } else if (slot.starState == GetAble) {
        claim.Send([&] {
            GameServer::GetDungeonStarRewardReq(ToInt(currentDungeonData->ModeType()), currentDungeonData->storySeason,
                                                currentDungeonData->Floor(), slot.GoalCount);
        });
    }
}
