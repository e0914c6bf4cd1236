#pragma once

#include "engine/ui/graphics/skeleton_graphic.h"
#include "widgets/buttons/lockable_button.h"

// The features that an event of the server can close.
ENUM(UIButtonLimitType, None = 0, ArenaAttack = 1, Guild = 2, Roguelike = 3, WorldRaid = 4)

// Locks its button or toggle unless a content is open. It looks once, at its start.
class UIButtonLimitContent : public LockableButton {
public:
    std::int32_t contentType = 0; // its number in the table of what opens when
    std::vector<Link<SkeletonGraphic>> grayScaleSkeleton;
    UIButtonLimitType lockType = UIButtonLimitType::None;
    FIELDS_OF(LockableButton, contentType, grayScaleSkeleton, lockType)

    // Whether the content is open now.
    bool CheckClear() const;

protected:
    void Start() override;
};
