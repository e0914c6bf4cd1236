/*
 * Picks out of a server's change set the record that a screen wants to show, and gathers the
 * rewards in new mail. The change set is only read.
 */
#include "framework/extensions/change_sets.h"

#include "base/records/account/br_check_server_info.h"
#include "data/player/records/br_post_resource_info.h"
#include "framework/extensions/reward_lists.h"

namespace BromExtentions {

namespace {

template<class Record> Ref<Record> FirstOf(const std::vector<Ref<Record>>& added, const std::vector<Ref<Record>>& changed)
{
    // An addition wins over any change: with one record added and three changed, the added one is
    // returned. Two empty lists give null.
    return !added.empty() ? added.front() : !changed.empty() ? changed.front() : nullptr;
}

} // namespace

Ref<BRUnitInfo> FirstChangeUnit(const BRCheckServerInfo& changes)
{
    return FirstOf(changes.vecAddUnitInfo, changes.vecChangeUnitInfo);
}

Ref<BRArtifactInfo> FirstChangeArifact(const BRCheckServerInfo& changes)
{
    return FirstOf(changes.vecAddArtifactInfo, changes.vecChangeArtifactInfo);
}

Ref<BRSceneCard> FirstChangeSceneCard(const BRCheckServerInfo& changes)
{
    return FirstOf(changes.vecAddSceneCard, changes.vecChangeSceneCard);
}

void ConvertPostToBrResource(const BRCheckServerInfo& changes, std::vector<Ref<BRResourceInfo>>& list)
{
    // ToRewardList hands out the mail's own records, so each is copied here. Entries already in
    // the list stay in front.
    for (const auto& reward : ToRewardList(changes.vecAddPost))
        list.push_back(Ref<BRPostResourceInfo>::Make(*reward));
}

} // namespace BromExtentions
