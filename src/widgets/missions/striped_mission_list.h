/*
 * Turns mission ids into a list of striped rows. A derived list calls ShowMissions, which looks up
 * the records and hands them on; InitItem then fills each row and sets its ground. Row must offer
 * Init for a record and a `background` whose alpha can be set.
 */
#pragma once

#include "base/records/events/br_mission_info.h"
#include "data/player/offers/missions.h"
#include "engine/ui/graphics/image.h"
#include "framework/lists/row_scroll_view.h"

// Missions in rows whose grounds are by turns a little stronger and weaker.
template<class Row> class StripedMissionList : public RowScrollView<Row, Ref<BRMissionInfo>> {
    using List = RowScrollView<Row, Ref<BRMissionInfo>>;

public:
    float firstMissionItemAlphaValue = 0.078f, secondMissionItemAlphaValue = 0.031f;
    FIELDS_OF(List, firstMissionItemAlphaValue, secondMissionItemAlphaValue)

protected:
    // Those of them that the player holds.
    void ShowMissions(const std::vector<std::int32_t>& missionIDs)
    {
        std::vector<Ref<BRMissionInfo>> held;
        // Ids without a record are skipped and the others keep their order. Rows are numbered
        // after that, so a gap doesn't break the stripes.
        for (const std::int32_t missionID : missionIDs)
            if (const auto record = BMUserInfo::GetMission(missionID))
                held.push_back(record);
        this->SetItemList(std::move(held));
    }

    void InitItem(Link<Row> row, const Ref<BRMissionInfo>& record, std::int32_t index) override
    {
        row->Init(record);
        // Rows 0, 2 and 4 take the first value, 0.078 by default, and rows 1 and 3 the second,
        // 0.031.
        row->background->SetAlpha(index % 2 == 0 ? firstMissionItemAlphaValue : secondMissionItemAlphaValue);
    }
};
