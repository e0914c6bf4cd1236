#pragma once

#include "framework/lists/base_scroll_view.h"
#include "widgets/rankings/ranker_damage_info_ui.h"

// The members by their damage to a raid's boss.
class RankerDamageInfoScrollView : public BaseScrollView<RankerDamageInfoUI, Ref<BRGuildRaidPlay>> {
public:
    Link<SceneObject> createObj; // the line that is copied
    FIELDS_OF(BaseScrollView, createObj)

    std::int64_t maxHP = 0; // the whole, of which each has a share; set before a filling

protected:
    void Created() override { createObj->Show(false); }
    const SceneObject& CreateItemAsset(const Ref<BRGuildRaidPlay>&) override { return *createObj; }
    void InitItem(Link<RankerDamageInfoUI> line, const Ref<BRGuildRaidPlay>& play, std::int32_t) override
    {
        line->Init(play, maxHP);
    }
};
