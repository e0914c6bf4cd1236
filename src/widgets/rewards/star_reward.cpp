/*
 * Draws a dungeon's stars as earned or not, by flags in the player's collection. InitStar handles
 * each star and then calls StarShown, where StarRewardBig adds a hop for the earned ones.
 */
#include "widgets/rewards/star_reward.h"

#include "data/player/br_local_data.h"
#include "data/player/possessions/collection.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/dungeons/stars.h"
#include "engine/core/numbers.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"

namespace {

constexpr std::int32_t Stars = 3;

constexpr float HopHeight = 20;
constexpr double HopSeconds = 0.3;
constexpr double SecondsBetweenHops = 0.15;

} // namespace

COMPONENT(StarReward)
COMPONENT(StarRewardBig)

void StarReward::InitStar(std::int32_t dungeonID, CollectionType collectionType)
{
    // With fewer than three stars nothing is drawn, which also keeps the index below within the
    // list.
    if (std::ssize(listStar) < Stars)
        return;
    const auto flags = Saturate32(BMUserInfo::GetCollectionValue(collectionType, dungeonID));
    for (const auto& row : BMContents::GetDungeonStarRewardList(dungeonID)) {
        // Indices count from 1, so star 3 is listStar[2]; rows beyond 1 to 3 are ignored.
        if (row->starIndex < 1 || row->starIndex > Stars)
            continue;
        const auto& star = listStar[row->starIndex - 1];
        const bool isEarned = BMContents::GetStarRewardFlag(row->starIndex, flags);
        star->SetMaterial(isEarned ? nullptr : BRLocalData::grayScale());
        star->SetColor(Color::Named(isEarned ? "star" : "plainFrame"));
        star->Object()->Show(true);
        StarShown(row->starIndex, isEarned);
    }
}

void StarRewardBig::StarShown(std::int32_t starIndex, bool isEarned)
{
    // Read once, before the first hop. On a later call a star could be in mid-air, and that spot
    // would become its resting place.
    if (restPositions.empty())
        for (const auto& star : listStar)
            restPositions.push_back(star->Object()->transform.AnchoredPosition());

    const auto star = listStar[starIndex - 1]->Object();
    const Vec2 rest = restPositions[starIndex - 1];
    // The old hop must end before the star is put back, or it would carry it off again.
    Tween::KillAllOn(star.Get());
    star->transform.SetAnchoredPosition(rest);
    // The stars start after 0.15, 0.3 and 0.45 seconds, each when the hop before it is half done.
    if (isEarned)
        Tweens::Jump(star, {rest.x, rest.y, 0}, HopHeight, /*hops=*/1, HopSeconds)
            .SetDelay(starIndex * SecondsBetweenHops)
            .SetEase(Ease::Linear)
            .SnapToWhole();
}
