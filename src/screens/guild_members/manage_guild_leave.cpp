#include "base/records/guild/br_guild.h"
#include "data/player/player_state.h"
#include "data/rules/guild/guild.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/guild_members.h"
#include "net/session/request_guard.h"
#include "widgets/guild/guild_mark.h"

// The way out of the guild, in two steps. The guild's scene sees that the player has left, and closes.
class ManageGuildLeave : public Component {
public:
    Link<Image> guildMarkImage, guildColorImage;
    Link<BCTMPro> levelText, nameText;
    Link<Button> leaveFirstBtn, leaveBtn, confirmBtn; // the last one takes it back
    FIELDS_OF(Component, guildMarkImage, guildColorImage, levelText, nameText, leaveFirstBtn, leaveBtn, confirmBtn)

protected:
    void Start() override
    {
        const auto& guild = *BMUserInfo::State().GuildInfo;
        ShowGuildMark(guild, guildMarkImage, guildColorImage);
        levelText->SetText(BMGuild::GetGuildLevel(guild.Contribution));
        nameText->SetText(guild.Name);

        Object()->OnShown().Subscribe(this, [this] { Arm(false); });
        leaveFirstBtn->OnPress().Subscribe(this, [this] { Arm(true); });
        confirmBtn->OnPress().Subscribe(this, [this] { Arm(false); });
        leaveBtn->OnPress().Subscribe(this, [this] { leaving.Send([&] { GameServer::WithdrawGuildReq(); }); });
    }

private:
    void Arm(bool isArmed)
    {
        leaveFirstBtn->Object()->Show(!isArmed);
        leaveBtn->Object()->Show(isArmed);
        confirmBtn->Object()->Show(isArmed);
    }

    AimedGuard leaving;
};
COMPONENT(ManageGuildLeave)
