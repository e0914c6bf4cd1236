#include "widgets/rewards/star_reward.h"

#include "data/player/br_local_data.h"
#include "data/player/possessions/collection.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/dungeons/stars.h"
#include "engine/core/numbers.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"

namespace {

constexpr std::int32_t Stars = 3;

} // namespace

COMPONENT(StarReward)

void StarReward::InitStar(std::int32_t dungeonID, CollectionType collectionType)
{
    if (std::ssize(listStar) < Stars)
        return;
    const auto flags = Saturate32(BMUserInfo::GetCollectionValue(collectionType, dungeonID));
    for (const auto& row : BMContents::GetDungeonStarRewardList(dungeonID)) {
        if (row->starIndex < 1 || row->starIndex > Stars)
            continue;
        const auto& star = listStar[row->starIndex - 1];
        star->SetMaterial(BMContents::GetStarRewardFlag(row->starIndex, flags) ? nullptr : BRLocalData::grayScale());
        star->Object()->Show(true);
    }
}
