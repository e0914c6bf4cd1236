#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "net/protocol/game/guild_members.h"
#include "net/session/request_guard.h"

// Invites a player by name into the player's guild.
class ManageGuildInviteUI : public Component {
public:
    Link<InputField> nickInputField;
    Link<Button> inviteBtn;
    FIELDS_OF(Component, nickInputField, inviteBtn)

protected:
    void Start() override
    {
        inviteBtn->OnPress().Subscribe(
            this, [this] { request.Send([&] { GameServer::InviteGuildMemberReq(nickInputField->Text()); }); });
        nickInputField->OnSubmit().Subscribe(this, [this] { inviteBtn->Press(); });
    }

private:
    RequestGuard request;
};
COMPONENT(ManageGuildInviteUI)
