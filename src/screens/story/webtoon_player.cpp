#include "screens/story/webtoon_player.h"

#include "content/assets/asset.h"
#include "framework/actions/story_playback.h"
#include "screens/story/webtoon_base_action.h"
#include "screens/story/webtoon_pack.h"

COMPONENT(WebtoonPlayer)

namespace {

// Balloons as near as this are read together, and panels as near as this are seen together.
constexpr Vec2 BalloonReach{480, 360};
constexpr Vec2 PanelReach{1920, 720};

} // namespace

Subject<std::int32_t>& WebtoonPlayer::Steps() const
{
    return BMContents::nextWebtoonAction();
}

const StoryEntry* WebtoonPlayer::EntryAt(std::int32_t index) const
{
    const auto at = static_cast<std::size_t>(index);
    return at < data.actionPrefab.size() ? &data.actionPrefab[at] : nullptr;
}

Stream<Link<SceneObject>> WebtoonPlayer::MakeObject(const StoryEntry& entry)
{
    return BMAsset::InstantiateScenarioWebtoonAsObservable(WebtoonPack(data.webtoonID), entry.prefab);
}

void WebtoonPlayer::Prepare(Link<StoryAction> next, const StoryEntry&)
{
    next->Object()->Get<WebtoonBaseAction>()->ActionInit(Object());
}

void WebtoonPlayer::Begin(Link<StoryAction> action)
{
    action->Object()->Get<WebtoonBaseAction>()->ActionStart();
}

// A touch plays the rest of the page in a hurry.
bool WebtoonPlayer::StaysHurried() const
{
    return touchPlay || (editorMode && preAction && preAction->IsLine());
}

bool WebtoonPlayer::CheckNextPage(Link<StoryAction> next) const
{
    if (!preAction)
        return false;
    if (IsNearlyOver())
        return true;
    const Vec3 from = preAction->Object()->transform.WorldPosition();
    const Vec3 to = next->Object()->transform.WorldPosition();
    const Vec2 distance{std::abs(from.x - to.x), std::abs(from.y - to.y)};
    if (preAction->IsLine())
        return !next->IsLine() || distance.x >= BalloonReach.x || distance.y >= BalloonReach.y;
    return distance.x > PanelReach.x || distance.y > PanelReach.y;
}

void WebtoonPlayer::Touch()
{
    StoryPlayer::Touch();
    if (touchPlay && IsOver())
        StoryPlayer::ReachEnd();
}

// By touches, the last picture stays until one more.
void WebtoonPlayer::ReachEnd()
{
    if (touchPlay)
        nextAction = true;
    else
        StoryPlayer::ReachEnd();
}
