#include "screens/story/webtoon_player.h"

#include "content/assets/asset.h"
#include "framework/actions/story_playback.h"
#include "screens/story/webtoon_cut_box.h"
#include "screens/story/webtoon_pack.h"

COMPONENT(WebtoonPlayer)

namespace {

// Balloons as near as this are read together, and panels as near as this are seen together.
constexpr Vec2 BalloonReach{480, 360};
constexpr Vec2 PanelReach{1920, 720};
// How far balloons may reach out of their panel.
constexpr float Overhang = 160;

Rect BoundsOf(const Transform& transform)
{
    const auto corners = transform.WorldCorners();
    const auto [left, right] = std::ranges::minmax(corners, {}, &Vec3::x);
    const auto [low, high] = std::ranges::minmax(corners, {}, &Vec3::y);
    return Rect::Between({left.x - Overhang, low.y - Overhang}, {right.x + Overhang, high.y + Overhang});
}

} // namespace

Subject<std::int32_t>& WebtoonPlayer::Steps() const
{
    return BMContents::nextWebtoonAction();
}

// A long comic costs no more than the panels in sight.
void WebtoonPlayer::LateUpdate()
{
    const Rect view = BoundsOf(rootWebtoonBox->Parent()->transform);
    for (const auto& [name, action] : actionList)
        if (const auto panel = action ? action->Object()->Get<WebtoonCutBox>() : nullptr)
            panel->Object()->SetResting(!view.Overlaps(BoundsOf(panel->Object()->transform)));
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
