/*
 * Turns one picture number into the two asset names of a figure, so 7 asks for dch_7 under
 * characters/ch_7.
 */
#include "content/assets/asset.h"
#include "framework/story/scenarios.h"

Stream<Link<SceneObject>> BMScenarios::InstantiateScenarioCharactor(std::int32_t detailImageID)
{
    return BMAsset::InstantiateScenarioCharacterAsObservable(fmt::format("characters/ch_{}", detailImageID),
                                                             fmt::format("dch_{}", detailImageID));
}
