#pragma once

#include "base/records/fwd.h"
#include "engine/scene/component.h"

class BCTMPro;
class Image;
class Label;

// One line of a ranking by damage: the player, and his share of the boss's HP. Template: "common:RankerDamageInfoUI".
class RankerDamageInfoUI : public Component {
public:
    Link<BCTMPro> rankText;
    Link<Image> profile; // with a ResourceIconHelper
    Link<BCTMPro> levelText;
    Link<Label> nickText;
    Link<BCTMPro> damageText, damagePercentText;
    Link<Image> progress;
    FIELDS_OF(Component, rankText, profile, levelText, nickText, damageText, damagePercentText, progress)

    // None changes nothing.
    void Init(const Ref<BRGuildRaidPlay>& rankInfo, std::int64_t maxHp);
    void Init(const Ref<BRAlienDungeonPlayRank>& rankInfo, std::int64_t maxHp);

private:
    template<class Line> void Show(const Line& line, std::int32_t level, std::int64_t maxHp);
};
