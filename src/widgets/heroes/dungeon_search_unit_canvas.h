#pragma once

#include "base/enums/battle/e_unit_animation.h"
#include "base/enums/battle/unit_team.h"
#include "engine/draw/skeleton/animation_track.h"
#include "engine/scene/component.h"

class SkeletonGraphic;
struct BRUnitInfoAndItem;
struct CommonItemInfo;

// The battle figure of a hero or a monster, drawn by the SkeletonGraphic on its object. It shows the one asked for last.
class DungeonSearchUnitCanvas : public Component {
public:
    FIELDS_OF(Component)

    using Items = std::vector<Ref<CommonItemInfo>>;

    std::int32_t unitID = -1;
    UnitTeam Team = UnitTeam::None;
    EUnitAnimation currentAnistate = EUnitAnimation::Wait;

    // Skin and look follow from the items. These end when the figure is in place, or could not be had.
    Sequence InstantiateUnitSDPrefabCoroutine(std::int32_t id, Items items);
    // The same with a callback, which is not called without a record or a graphic.
    void InstantiateUnitSDPrefabAsync(std::int32_t id, Items items, std::function<void()> done);
    void InstantiateUnitSDPrefabAsync(const Ref<const BRUnitInfoAndItem>& hero, std::function<void()> done);

    // Answers the animation's length. One that the figure lacks completes and ends at once; nobody dies twice.
    float PlayUnitAnimation(EUnitAnimation type, PlayOptions options = {});
    // The same by name, for those that have no type. It leaves `currentAnistate` as it is.
    float PlaySkillAnimation(std::string_view name, PlayOptions options = {});
    float DashAni(std::function<void()> complete) { return PlayUnitAnimation(EUnitAnimation::Dash, {.onComplete = complete}); }
    void WaitAni() { PlayUnitAnimation(EUnitAnimation::PlayWait, {.loop = true}); }
    void SetFlipX(bool on);
    // For a figure in a list that cuts what it shows.
    void SetMaskable();

    Link<SkeletonGraphic> Figure() const;

private:
    bool flipX = false;
    RunSlot loading;
};
