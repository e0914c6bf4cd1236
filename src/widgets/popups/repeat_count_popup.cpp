/*
 * Works out how many plays of a dungeon the player can pay for, and keeps the chooser, the OK
 * button and the cost in step. Both callbacks look the fare up anew, so neither holds on to an old
 * row.
 */
#include "widgets/popups/repeat_count_popup.h"

#include "base/enums/modes/contents_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "content/rows/dungeon_rows.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "framework/scenes/kept_drawn.h"

namespace {

// What one battle of a run costs, and how many a run may have whatever the player holds of that.
struct Fare {
    Type3Key ticket{-1, -1, -1};
    std::int32_t cost = 0;
    std::int64_t mostPlays = 0;
};

// A mode without a case, or a boss dungeon without personalBossInfo, gets the empty fare, which
// allows no plays.
Fare FareOf(const DungeonData& dungeon)
{
    const Type3Key stageTicket{ToInt(ResourceType::TotalDungeonTicket), -1, -1};
    switch (dungeon.ModeType()) {
    case ContentsType::Dungeon: return {stageTicket, dungeon.UseTickCount, 100};
    case ContentsType::HardDungeon:
        // Two stocks bind this mode: 50 stage tickets at a cost of 5 would pay for 10 plays, but 3
        // hard tickets allow only 3.
        return {stageTicket, dungeon.UseTickCount, BMUserInfo::GetResourceValue(ResourceType::HardDungeonTicket)};
    case ContentsType::EventDungeon: return {{ToInt(ResourceType::EventDungeonTicket), -1, -1}, dungeon.UseTickCount, 10};
    case ContentsType::BossDungeon: {
        const auto& boss = dungeon.personalBossInfo;
        return boss ? Fare{{boss->CostType1, boss->CostType2, -1}, boss->Costvalue, 30} : Fare();
    }
    default: return {};
    }
}

} // namespace

void RepeatCountPopup::OfferPlaysOf(std::int32_t dungeonID)
{
    const auto fare = [dungeon = BMContents::GetDungeonData(dungeonID)] { return dungeon ? FareOf(*dungeon) : Fare(); };
    KeepDrawn(this, [this, fare] {
        const auto [ticket, price, mostPlays] = fare();
        // The check avoids a division by zero, so a price of 0 offers no plays. With 47 tickets at
        // 5 each, 9 plays are affordable.
        const std::int64_t affordable = price > 0 ? BMUserInfo::GetResourceValue(ticket) / price : 0;
        chooser->Init(Saturate32(std::min(affordable, mostPlays)));
    });
    chooser->count.Subscribe(this, [this, fare](std::int32_t count) {
        const auto [ticket, price, mostPlays] = fare();
        okBtn->SetUsable(count > 0);
        // The count is widened before the multiplication, so that the product can't overflow 32
        // bits.
        cost->Init(Ref<BRResourceInfo>::Of({ticket.Type1, ticket.Type2, -1, std::int64_t(count) * price}));
    });
}
