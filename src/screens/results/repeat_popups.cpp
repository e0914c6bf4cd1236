#include "base/enums/modes/contents_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "content/rows/dungeon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "framework/extensions/numbers.h"
#include "framework/popup_args/battle.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/post_resource_reward_scroll_view.h"
#include "widgets/small/count_chooser.h"

namespace {

constexpr std::int32_t OutOfText = 56;

// What one battle of a run costs, and how many a run may have whatever the player holds of that.
struct Fare {
    Type3Key ticket{-1, -1, -1};
    std::int32_t cost = 0;
    std::int64_t mostPlays = 0;
};

Fare FareOf(const DungeonData& dungeon)
{
    const Type3Key stageTicket{ToInt(ResourceType::TotalDungeonTicket), -1, -1};
    switch (dungeon.ModeType()) {
    case ContentsType::Dungeon: return {stageTicket, dungeon.UseTickCount, 100};
    case ContentsType::HardDungeon:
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

// Asks how many battles a run is to have.
class PopupboxDungeonRepeatSet : public PopupBoxBase {
public:
    Link<CountChooser> chooser;
    Link<ResourceReward> cost;
    Link<Button> okBtn, cancelBtn;
    FIELDS_OF(PopupBoxBase, chooser, cost, okBtn, cancelBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBDungeonRepeatSet>(boxArg); }

protected:
    void Start() override
    {
        const auto dungeon = BMContents::GetDungeonData(arg->dungeonID);
        const Fare fare = dungeon ? FareOf(*dungeon) : Fare();
        const std::int64_t affordable = fare.cost > 0 ? BMUserInfo::GetResourceValue(fare.ticket) / fare.cost : 0;
        chooser->Init(Saturate32(std::min(affordable, fare.mostPlays)));
        chooser->count.Subscribe(this, [this, fare](std::int32_t count) {
            okBtn->SetUsable(count > 0);
            cost->Init(Ref<BRResourceInfo>::Of({fare.ticket.Type1, fare.ticket.Type2, -1, std::int64_t(count) * fare.cost}));
        });
        CloseOnPress(cancelBtn);
        CloseOnPress(okBtn, [this] { arg->repeatCallback.Publish(chooser->count.Value()); });
    }

    Ref<PBDungeonRepeatSet> arg;
};
COMPONENT(PopupboxDungeonRepeatSet)

// How far a run has come, and what it has brought.
class RepeatTally : public PopupBoxBase {
public:
    Link<BCTMPro> repeatCount, winLoseText;
    Link<ResourceRewardScrollView> rewardScrollView, postScrollView;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, repeatCount, winLoseText, rewardScrollView, postScrollView, closeBtn)

protected:
    template<class Run> void Show(const Run& run)
    {
        using BromExtentions::ValueToString;
        CloseOnPress(closeBtn);
        repeatCount->text()->SetText(
            BMString::GetString(OutOfText, ValueToString(run.repeatPlayCount), ValueToString(run.repeatCount)));
        winLoseText->SetText(run.winCount, run.loseCount);
        ShowSplitRewards(run.repeatReward, rewardScrollView, postScrollView);
    }
};

// During a run: offers to make the running battle its last.
class PopupboxDungeonRepeatStop : public RepeatTally {
public:
    Link<Button> repeatStopBtn;
    FIELDS_OF(RepeatTally, repeatStopBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBDungeonRepeatStop>(boxArg); }

protected:
    void Start() override
    {
        Show(*arg);
        CloseOnPress(repeatStopBtn, [this] { arg->repeatStopCallback.Publish(0); });
    }

    Ref<PBDungeonRepeatStop> arg;
};
COMPONENT(PopupboxDungeonRepeatStop)

class PopupboxDungeonRepeatResult : public RepeatTally {
public:
    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBDungeonRepeatResult>(boxArg); }

protected:
    void Start() override { Show(*arg); }

    Ref<PBDungeonRepeatResult> arg;
};
COMPONENT(PopupboxDungeonRepeatResult)
