#include "base/records/guild/br_guild.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/freeze_while.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/guild_members.h"
#include "screens/guild_members/guild_list_create_guild_ui.h"

// What the player's guild says of itself. Its name stays.
class PopupBoxGuildSetting : public PopupBoxBase {
public:
    Link<Button> closeBtn, changeGuildSettingBtn;
    Link<BCTMPro> guildNameText;
    Link<GuildListCreateGuildUI> form;
    FIELDS_OF(PopupBoxBase, closeBtn, changeGuildSettingBtn, guildNameText, form)

    void InitPopupbox(Ref<PopupBoxArg>) override { form->Fill(*BMUserInfo::State().GuildInfo); }

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        guildNameText->SetText(BMUserInfo::State().GuildInfo->Name);
        changeGuildSettingBtn->OnPress().Subscribe(this, [this] {
            const auto guild = Ref<BRGuildBase>::Make();
            form->Describe(*guild);
            PaymentOf(*this).Send(this, [&] { GameServer::ChangeGuildInfoReq(guild); }, [this] { CloseSelf(); });
        });
        FreezeWhile(*form, [this] { return PaymentOf(*this).IsBusy(); });
    }
};
COMPONENT(PopupBoxGuildSetting)
