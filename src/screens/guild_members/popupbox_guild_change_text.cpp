#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "content/texts/word_filter.h"
#include "data/player/player_state.h"
#include "engine/core/text.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "framework/popup_args/guild.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/guild_members.h"

namespace {

constexpr std::int32_t NoticeTitle = 9723;

} // namespace

// Edits the guild's notice, or what the player says in the guild's hall.
class PopupboxGuildChangeText : public PopupBoxBase {
public:
    Link<BCTMPro> title, limitText;
    Link<InputField> inputFiled;
    Link<Button> closeBtn, sendBtn;
    FIELDS_OF(PopupBoxBase, title, limitText, inputFiled, closeBtn, sendBtn)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBGuildChangeText>(boxArg); }

protected:
    void Start() override
    {
        const auto& player = BMUserInfo::State();
        if (arg->guildmasterComment)
            title->SetStringID(NoticeTitle);
        inputFiled->SetText(arg->guildmasterComment ? player.GuildInfo->Comment : player.GuildMember->Comment);
        inputFiled->OnValue().Subscribe(this, [this](const std::string& text) {
            limitText->SetText(Utf16Length(text), inputFiled->CharacterLimit());
            strChat = BMString::Filter(text);
        });
        CloseOnPress(closeBtn);
        sendBtn->OnPress().Subscribe(this, [this] { PaymentOf(*this).Send(this, [this] { Send(); }, [this] { CloseSelf(); }); });
    }

private:
    void Send()
    {
        if (arg->guildmasterComment)
            GameServer::ChangeGuildCommentReq(strChat);
        else
            GameServer::ChangeGuildMemberCommentReq(strChat);
    }

    Ref<PBGuildChangeText> arg;
    std::string strChat;
};
COMPONENT(PopupboxGuildChangeText)
