// Finding a delta, and noting changes in it.

#include "battle/core/play_base_team.h"
#include "battle/steps/play_skill_action_packet.h"
#include "battle/units/base_play_unit.h"

namespace {

// Team and position together identify a unit, since either alone can match several. The pointer
// leads into the vector, so it holds only until the list grows.
const Ref<MultiPlayUnitChangeInfo>* FindDelta(const std::vector<Ref<MultiPlayUnitChangeInfo>>& deltas, const BasePlayUnit& unit)
{
    for (const auto& delta : deltas)
        if (delta->position == unit.position && delta->team == unit.team)
            return &delta;
    return nullptr;
}

} // namespace

MultiPlayUnitChangeInfo& GetUnitTarget(std::vector<Ref<MultiPlayUnitChangeInfo>>& deltas, const BasePlayUnit& target)
{
    const auto* found = FindDelta(deltas, target);
    // The reference is to the record behind the Ref and not to the vector's slot, which may move
    // when the list grows.
    return found ? **found : *deltas.emplace_back(MultiPlayUnitChangeInfo::Of(target));
}

MultiPlayTeamChangeInfo& GetTeamTarget(std::vector<Ref<MultiPlayTeamChangeInfo>>& deltas, const PlayBaseTeam& target)
{
    for (const auto& delta : deltas)
        if (delta->team == target.team)
            return *delta;
    // The values are those of the first call. A later one finds this record as it is, and doesn't
    // take up mana spent since.
    return *deltas.emplace_back(Ref<MultiPlayTeamChangeInfo>::Of(
        {target.team, target.ChainUseCount, target.currentMana.Value(), target.maxMana.Value()}));
}

MultiPlayUnitChangeInfo& MultiPlayUnitChangeInfo::GetUnitTarget(const BasePlayUnit& target)
{
    // Without the :: the member's own name would hide the free function.
    return ::GetUnitTarget(changeUnit, target);
}

void MultiPlayUnitChangeInfo::AddSkillUnitBuff(UnitBuffType buffType, BuffSkillColorType colorType)
{
    skillUnitBuff.push_back({buffType, colorType});
}

void MultiPlayUnitChangeInfo::ChangeSkillUnitBuff(const UnitBuff& buff)
{
    const auto packet = UnitBuffPacket::Of(buff);
    // If buff 7 is noted with 3 turns and then with 2, one entry remains, with 2.
    const auto noted = std::ranges::find(changeBuff, packet.uidBuff, &UnitBuffPacket::uidBuff);
    (noted != changeBuff.end() ? *noted : changeBuff.emplace_back()) = packet;
}

void MultiPlayUnitChangeInfo::ChageUnitPassive(const UnitPassive& passive)
{
    const auto packet = UnitPassivePacket::Of(passive);
    // The entries are Refs, so the ids are compared through them, and a match has its whole Ref
    // replaced.
    const auto noted =
        std::ranges::find_if(changePassive, [&](const auto& other) { return other->uidPassive == packet->uidPassive; });
    (noted != changePassive.end() ? *noted : changePassive.emplace_back()) = packet;
}
