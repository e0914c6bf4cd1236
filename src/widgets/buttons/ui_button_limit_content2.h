#pragma once

#include "widgets/buttons/lockable_button.h"

// Locks its button until a dungeon has been cleared.
class UIButtonLimitContent2 : public LockableButton {
public:
    std::int32_t dungeonID = 0;
    FIELDS_OF(LockableButton, dungeonID)

    // Looks again.
    void Init();
    bool IsLocked() const { return !isClear; }

protected:
    void Start() override { Init(); }

private:
    bool isClear = false;
};
