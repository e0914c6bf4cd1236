/*
 * Handles replies about equipment and the inventory. What a hero wears is applied and then redrawn
 * through the hero stream, while opened boxes, cubes and broken-up items go through GainAndShow
 * before their own stream is told. Upgrades in the inventory publish on OnItemUpGrade once the
 * changes are in the store.
 */
#include "net/game_server/items.h"
#include "data/player/br_local_data.h"
#include "framework/extensions/change_sets.h"
#include "net/protocol/game/items.h"
#include "net/protocol/game/items_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;

// What a hero wears

REPLY(UnitEquipInfoChange, List<BRUnitEquipInfo>, Changes changes)
{
    ApplyAndRefreshHero(changes);
}

REPLY(EquipItemGradeUp, Changes changes)
{
    ApplyAndRefreshHero(changes);
}

REPLY(RuneGradeUp, Changes changes)
{
    ApplyAndRefreshHero(changes);
}

REPLY(RuneChange, Changes changes)
{
    ApplyAndRefreshHero(changes);
}

REPLY(RuneSlotOpen, Changes changes)
{
    ApplyAndRefreshHero(changes);
}

REPLY(EquipExclusiveLookItemGradeUp, Changes changes, bool hasWorked)
{
    Apply(changes);
    // The changes are applied whether or not the upgrade has worked. A failed attempt sends
    // nullptr, by which subscribers can tell it from a success, and skips the hero redraw below.
    Publish(OnEquipExclusiveLookItemGradeUpAck, hasWorked ? BromExtentions::FirstChangeUnit(*changes) : nullptr);
    if (hasWorked)
        RefreshHero(changes);
}

// The inventory

// Its lists wait for the popup that plays the result, which then publishes on OnItemRefreshList.
REPLY(ItemGradeUp, Changes changes)
{
    // The first gain alone is remembered. The test for an empty list is needed because front() has
    // no defined result there; in that case the former upgradeLastReward stays.
    if (const Rewards rewards = Gain(changes); !rewards.empty())
        BRLocalData::Instance().upgradeLastReward = rewards.front();
    Publish(OnItemUpGrade, OnItemRefreshList());
}

REFUSAL(ItemGradeUp)
{
    ShowErrorAndTell(error, OnItemUpGradeError);
}

REPLY(ExclusiveLookItemGradeUp, Changes changes, bool hasWorked)
{
    Apply(changes);
    Publish(OnExclusiveLookItemGradeUpAck, hasWorked);
    // Sends nullopt where ItemGradeUp sends OnItemRefreshList(), so subscribers get no stream to
    // wait for here.
    Publish(OnItemUpGrade, std::nullopt);
}

REPLY(ItemSell, Changes changes)
{
    // The gains go to the subscribers alone; no popup is opened here.
    Publish(OnItemSell, Gain(changes));
}

REPLY(DecomItemRandomBox, Changes changes)
{
    GainAndShow(changes);
    Publish(OnDecomItemRandomBoxAck, 0);
}

REPLY(CubeReward, Changes changes)
{
    GainAndShow(changes);
    Publish(OnCubeRewardAck, 0);
}

REPLY(GetSelectBoxReward, Changes changes)
{
    GainAndShow(changes);
    Publish(OnGetSelectBoxRewardAck, 0);
}
