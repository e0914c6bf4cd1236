#pragma once

#include "screens/story/story_player.h"
#include "screens/story/story_script.h"

// Plays a comic: panels and balloons on a large page, which moves along. By touches it stops before each new page.
class WebtoonPlayer : public StoryPlayer {
public:
    Link<SceneObject> rootWebtoonBox; // what the camera scales and turns
    FIELDS_OF(StoryPlayer, rootWebtoonBox)

    DataWebtoonBox data;

    Subject<std::int32_t>& Steps() const override;

protected:
    void LateUpdate() override;
    const StoryEntry* EntryAt(std::int32_t index) const override;
    Stream<Link<SceneObject>> MakeObject(const StoryEntry& entry) override;
    void Prepare(Link<StoryAction> next, const StoryEntry& entry) override;
    void Begin(Link<StoryAction> action) override;
    bool TurnsPage(Link<StoryAction> next) override { return touchPlay && CheckNextPage(next); }
    bool AwaitsTouch() const override { return !IsHurried(); }
    bool StaysHurried() const override;
    void Touch() override;
    void ReachEnd() override;

private:
    bool CheckNextPage(Link<StoryAction> next) const;
};
