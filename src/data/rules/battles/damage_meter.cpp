/*
 * Sums what each unit did in a battle, in one map keyed by team and position. Both AddDealMeta
 * overloads end in that map; the packet one first builds a new record, so later sums go into that
 * record and leave the packet alone.
 */
#include "data/rules/battles/damage_meter.h"

#include "base/type3_key.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/deal_meta.h"
#include "engine/core/managed.h"

namespace BMContents {

namespace {

struct State {
    OrderedMap<Type3Key, Ref<DealMeta>> dealmeta;
};
Managed<State> state;

} // namespace

OrderedMap<Type3Key, Ref<DealMeta>>& dealmeta()
{
    return state->dealmeta;
}

void AddDealMeta(const Ref<DealMeta>& deal)
{
    const auto place = Type3Key::GetKey(deal->team, deal->pos);
    // Add gives false for a taken place, and only then is there a sum to add to: attack 100 and
    // then 50 leaves 150 on the first record.
    if (state->dealmeta.Add(place, deal))
        return;

    DealMeta& sum = *state->dealmeta.Get(place);
    sum.attack += deal->attack;
    sum.def += deal->def;
    sum.heal += deal->heal;
    sum.shild += deal->shild;
    sum.defCnt += deal->defCnt;
    sum.healCnt += deal->healCnt;
    sum.atkCnt += deal->atkCnt;
}

void AddDealMeta(const Ref<BRUnitInfoAndItem>& unitInfo, TeamType side, const PlayerDealMetaPacket& packet)
{
    AddDealMeta(Ref<DealMeta>::Of({
        .team = packet.team,
        .teamType = side,
        .unitInfo = unitInfo,
        .pos = packet.pos,
        .attack = packet.attack,
        .def = packet.def,
        .heal = packet.heal,
        .shild = packet.shild,
        .defCnt = packet.defCnt,
        .healCnt = packet.healCnt,
        .atkCnt = packet.atkCnt,
    }));
}

} // namespace BMContents
