#pragma once

#include "base/enums/battle/unit_buff_type.h"
#include "engine/core/ordered_map.h"
#include "engine/scene/scene_object.h"

class BCTMPro;
class Image;
class UnitBuff;

// Describes a unit's buffs of one type. Template: "common:BuffRow".
class IngameBuffScrollViewItem : public Component {
public:
    Link<Image> buffIcon;
    Link<BCTMPro> buffCount, title, desc;
    FIELDS_OF(Component, buffIcon, buffCount, title, desc)

    Ref<const UnitBuff> buff; // one of them; none once all are gone

    // Counts the buff. The row of a type that has no icon stays hidden.
    void SetBuff(Ref<const UnitBuff> shown);
    void UpdateBuff();
    // Buffs that are counted show their stacks or uses instead.
    void AddCount() { ChangeCount(1); }
    void DelCount() { ChangeCount(-1); }
    std::int32_t GetCount() const { return count; }

private:
    void ChangeCount(std::int32_t by);

    std::int32_t count = 0;
    bool stigma = false;
};

// One row for each type among a unit's buffs.
class BuffRows {
public:
    void Add(const Ref<const UnitBuff>& buff, const IngameBuffScrollViewItem& original, Link<SceneObject> parent);
    void Remove(UnitBuffType type);
    void Refresh() const;
    bool IsEmpty() const { return rows.empty(); }

private:
    OrderedMap<UnitBuffType, Link<IngameBuffScrollViewItem>> rows;
};
