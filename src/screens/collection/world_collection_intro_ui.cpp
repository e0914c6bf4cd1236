#include "screens/collection/world_collection_intro_ui.h"

#include "base/record_lists.h"
#include "data/player/battles/battle_random.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

COMPONENT(WorldCollectionIntroUI)

namespace {

template<class T> T PickOne(const std::vector<T>& choices)
{
    return choices.empty() ? T{} : choices[BMUserInfo::GetLocalPlayRand(0, CountOf(choices))];
}

void Place(UnitDetailSkeletonHelper& figure, std::int32_t detailID, Vec2 position)
{
    if (detailID < 0)
        return;
    figure.SetDetailSkeleton(detailID, UnitDetailSpineAniType::BasicWait, /*bShadow=*/false);
    figure.Object()->transform.SetAnchoredPosition(position);
}

} // namespace

void WorldCollectionIntroUI::Start()
{
    const WorldCollectionIntroInfo cast = PickOne(infos);
    Place(*unit1, cast.heroDetailID1, cast.heroPos1);
    Place(*unit2, cast.heroDetailID2, cast.heroPos2);
    Place(*unit3, cast.heroDetailID3, cast.heroPos3);
    Place(*enemy1, cast.enemyDetailID1, cast.enemyPos1);
    Place(*enemy2, cast.enemyDetailD2, cast.enemyPos2);
    enemyBackImg->SetSprite(PickOne(enemyBack));
    villanImg->SetSprite(PickOne(relicList));
}
