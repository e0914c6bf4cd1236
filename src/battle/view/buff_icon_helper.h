#pragma once

#include "base/enums/battle/unit_buff_type.h"
#include "battle/units/fwd.h"
#include "engine/scene/component.h"

class BCTMPro;
class Image;

// A buff's picture in a unit's bar, with its turns or its count.
class BuffIconHelper : public Component {
public:
    // None once UpdateBuff has found it gone from its holder.
    Ref<const UnitBuff> buff;
    UnitBuffType type{}; // also then

    // The icon of a type that has no picture hides itself.
    void SetBuff(Ref<const UnitBuff> value);
    void UpdateBuff();

private:
    Link<Image> buffIcon;
    Link<BCTMPro> turn;
    FIELDS_OF(Component, buffIcon, turn)
};
