#include "engine/ui/controls/button.h"
#include "framework/popups/bm_popup_box.h"
#include "sample/server/examples/examples.h"
#include "support/game_test.h"

#include <gmock/gmock.h>

class PopupPayments : public GameTest {};

// Each sells a step after which the next is dearer, or something that he would pay for twice.
TEST_F(PopupPayments, APopupStaysUntilItsStepIsAnswered)
{
    const struct {
        EPopupboxType popup;
        std::string_view button;
        std::string request;
    } cases[] = {
        {"PopupBoxAwakenGradeUp"_popup, "ActionBtn", "UnitGradeUpReq"},
        {"PopupboxUnitRarenessUpgrade"_popup, "UpgradeBtn", "UnitRarenessUpgradeReq"},
        {"PopupBoxUnitEquipEnhance"_popup, "EnhanceBtn", "EquipItemGradeUpReq"},
        {"PopupboxExclusiveLookItemEnhance"_popup, "EnhanceBtn", "EquipExclusiveLookItemGradeUpReq"},
        {"PopupCommanderSkillEnhance"_popup, "OkBtn", "CommanderPassiveSkillLvUpReq"},
        {"PopupboxSpeedAcquired"_popup, "Buy", "GetDungeonAutoPlayFastRewardReq"},
        {"PopupboxHeroDungeonSkip"_popup, "OkBtn", "HeroDungeonEndReq"},
        {"PopupBoxGuildDonation"_popup, "DonationBtn", "GuildDonationReq"},
        {"PopupBoxGuildRaidAutoPlay"_popup, "SkipBtn", "GuildRaidEndReq"},
    };
    Go(SceneType::EMenu);
    for (const auto& [popup, button, request] : cases) {
        SCOPED_TRACE(request);
        CloseRewards();
        BMPopupBox::ShowPopupBoxAs(popup, Examples::Of(popup).front().argument());
        Settle();
        TakeRequests();

        servers.DelayReplies(3);
        Named(button)->Get<Button>()->Press();
        Pass(0.5);
        BMPopupBox::CloseFrontPopupBox();
        if (const auto close = Named("Close"); close && close->IsShown())
            close->Get<Button>()->Press();
        Pass(0.5);
        EXPECT_TRUE(IsOpen(popup));
        EXPECT_THAT(TakeRequests(), testing::ElementsAre(request));

        Pass(3);
        Settle();
        BMPopupBox::CloseFrontPopupBox();
        CloseRewards();
        EXPECT_FALSE(IsOpen(popup)) << "it can be closed again";
        ExpectStoreMatchesAccount();
    }
}
