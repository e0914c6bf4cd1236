#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild_member.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/guild_raid.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/popups/reward_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/guild_raid.h"
#include "net/protocol/game/guild_raid.h"
#include "net/session/request_guard.h"

// Spends a ticket on the player's last damage instead of on a battle. Any end of a raid battle closes it.
class PopupBoxGuildRaidAutoPlay : public PopupBoxBase {
public:
    Link<BCTMPro> descText, damageText;
    Link<Button> cancelBtn, closeBtn, skipBtn;
    FIELDS_OF(PopupBoxBase, descText, damageText, cancelBtn, closeBtn, skipBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGuildRaidAutoPlay>(boxArg); }

protected:
    void Start() override
    {
        KeepDrawn(this, [this] { descText->SetText(Tickets()); });
        damageText->SetText(arg->damage);
        CloseOnPress(cancelBtn);
        CloseOnPress(closeBtn);
        skipBtn->OnPress().Subscribe(
            this, [this] { PaymentOf(*this).Send([&] { GameServer::GuildRaidEndReq(arg->dungeonID, {}, "", AutoClear); }); });
        GameServer::OnGuildRaidEndAck().Subscribe(this, [this](const auto& rewards) {
            BMPopupBox::ShowPopupboxReward(rewards);
            CloseSelf();
        });
        // The attempt may have been made though the reply was lost.
        OnNewRecords().Subscribe(this, [this, before = Tickets()] {
            if (Tickets() < before)
                CloseSelf();
        });
    }

private:
    // The end of an attempt that is not fought.
    static constexpr std::int32_t AutoClear = 1;

    static std::int32_t Tickets() { return BMUserInfo::State().GuildMember->RaidTicketCount; }

    Ref<PBGuildRaidAutoPlay> arg;
};
COMPONENT(PopupBoxGuildRaidAutoPlay)
