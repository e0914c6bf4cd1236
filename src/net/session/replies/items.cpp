#include "data/player/br_local_data.h"
#include "framework/extensions/change_sets.h"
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
    Publish(Session().OnEquipExclusiveLookItemGradeUpAck, hasWorked ? BromExtentions::FirstChangeUnit(*changes) : nullptr);
    if (hasWorked)
        RefreshHero(changes);
}

// The inventory

// Its lists wait for the popup that plays the result, which then publishes on OnItemRefreshList.
REPLY(ItemGradeUp, Changes changes)
{
    if (const Rewards rewards = Gain(changes); !rewards.empty())
        BRLocalData::Instance().upgradeLastReward = rewards.front();
    Publish(Session().OnItemUpGrade, Session().OnItemRefreshList());
}

REFUSAL(ItemGradeUp)
{
    ShowErrorAndTell(error, Session().OnItemUpGradeError);
}

REPLY(ExclusiveLookItemGradeUp, Changes changes, bool hasWorked)
{
    Apply(changes);
    Publish(Session().OnExclusiveLookItemGradeUpAck, hasWorked);
    Publish(Session().OnItemUpGrade, std::nullopt);
}

REPLY(ItemSell, Changes changes)
{
    Publish(Session().OnItemSell, Gain(changes));
}

REPLY(DecomItemRandomBox, Changes changes)
{
    GainAndShow(changes);
    Publish(Session().OnDecomItemRandomBoxAck, 0);
}

REPLY(CubeReward, Changes changes)
{
    GainAndShow(changes);
    Publish(Session().OnCubeRewardAck, 0);
}

REPLY(GetSelectBoxReward, Changes changes)
{
    ShowRewards(Gain(changes));
    Publish(Session().OnGetSelectBoxRewardAck, 0);
}
