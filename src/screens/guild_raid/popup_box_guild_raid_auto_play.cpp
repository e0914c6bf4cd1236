#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild_member.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/guild.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/reward_popups.h"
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
        descText->SetText(BMUserInfo::State().GuildMember->RaidTicketCount);
        damageText->SetText(arg->damage);
        CloseOnPress(cancelBtn);
        CloseOnPress(closeBtn);
        skipBtn->OnPress().Subscribe(this, [this] { Skip(); });
        GameServer::OnGuildRaidEndAck().Subscribe(this, [this](const auto& rewards) {
            BMPopupBox::ShowPopupboxReward(rewards);
            CloseSelf();
        });
    }

private:
    // The end of an attempt that is not fought.
    static constexpr std::int32_t AutoClear = 1;

    // A lost request may still have counted, and the new login tells the tickets that are left.
    void Skip()
    {
        skip.Send(
            this,
            [&] {
                skipBtn->SetUsable(false);
                GameServer::GuildRaidEndReq(arg->dungeonID, {}, "", AutoClear);
            },
            nullptr, [this] { skipBtn->SetUsable(true); });
    }

    Ref<PBGuildRaidAutoPlay> arg;
    RequestGuard skip;
};
COMPONENT(PopupBoxGuildRaidAutoPlay)
