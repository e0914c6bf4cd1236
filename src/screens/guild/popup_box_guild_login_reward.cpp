/*
 * Lists the steps of guild attendance, with the rewards of each for the member and for the guild,
 * and marks those that today's count has reached. The popup hands the rows of the rules to the
 * scroll view, and each item compares its own step with the count in the player state. Nothing
 * here sends a request: the window is for reading only.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_rows.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/popups/popup_box_base.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/guild/guild_drawn.h"

// A count of attending members, and what it earns them and the guild.
class GuildLoginRewardScrollViewItem : public Component {
public:
    Link<SceneObject> back, clearObj, nonClearObj;
    Link<BCTMPro> countText;
    Link<SceneObject> personalRewardObj, contributionRewardObj;
    Link<ResourceReward> rewardDummy;
    FIELDS_OF(Component, back, clearObj, nonClearObj, countText, personalRewardObj, contributionRewardObj, rewardDummy)

    void Init(const Ref<const GuildConvertAttendance>& info, std::int32_t index)
    {
        // Reaching the number exactly is enough: with a UserCount of 10, an attendance of 10
        // clears the step and 9 doesn't.
        const bool isReached = BMUserInfo::State().GuildInfo->AttendanceCount >= info->UserCount;
        // Rows 0, 2, 4 and so on get the backing, which stripes the list.
        back->Show(index % 2 == 0);
        clearObj->Show(isReached);
        nonClearObj->Show(!isReached);
        countText->SetText(info->UserCount);
        AddRewards(personalRewardObj, info->memberRewardList);
        AddRewards(contributionRewardObj, info->contributionRewardList);
    }

private:
    void AddRewards(Link<SceneObject> parent, const Rows<BRResourceInfo>& rewards)
    {
        // One hidden template serves both lists, and the parent decides where a copy goes. Copies
        // are added to what the parent already holds; none are taken away here.
        rewardDummy->Object()->Show(false);
        for (const auto& reward : rewards)
            rewardDummy->CopyTo(parent, reward.Clone());
    }
};
COMPONENT(GuildLoginRewardScrollViewItem)

class GuildLoginRewardScrollView : public RowScrollView<GuildLoginRewardScrollViewItem, Ref<const GuildConvertAttendance>> {};
COMPONENT(GuildLoginRewardScrollView)

// What today's attendance has earned, and what it may still earn. The server gives it by itself.
class PopupBoxGuildLoginReward : public PopupBoxBase {
public:
    Link<GuildLoginRewardScrollView> scrollView;
    Link<BCTMPro> attendanceText;
    Link<Button> closeBtn;
    FIELDS_OF(PopupBoxBase, scrollView, attendanceText, closeBtn)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        KeepGuildDrawn(this, [this] {
            // The heading and the rows read the same count, so they are drawn in one go to agree
            // with each other.
            attendanceText->SetText(BMUserInfo::State().GuildInfo->AttendanceCount);
            scrollView->SetItemList(BMGuild::guildAttendance());
        });
    }
};
COMPONENT(PopupBoxGuildLoginReward)
