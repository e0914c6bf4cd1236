/*
 * Draws the rows of the large chat and handles the presses on them. ChatTypeUI picks a template
 * for each line and holds one ChatUI made from it, which it keeps as long as the next line suits
 * the same template. ChatUI must get its line through Init before Start runs, because Start
 * chooses its subscriptions by the kind of line.
 */
#include "screens/floating/chat_scroll_view.h"

#include "base/enums/rewards/resource_type.h"
#include "base/records/dungeons/br_alien_dungeon_info.h"
#include "base/records/social/br_chat_info.h"
#include "content/texts/bm_string.h"
#include "data/player/battles/alien_dungeons.h"
#include "data/player/server_time.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/extensions/numbers.h"
#include "framework/extensions/times.h"
#include "framework/popups/message_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/alien_dungeons.h"
#include "net/protocol/game/profile.h"
#include "net/session/request_guard.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/social/chat_lines.h"

namespace {

constexpr std::int32_t OwnLineText = 10248;
constexpr std::int32_t OpenedFromChat = 1;
constexpr double AgeRefreshSeconds = 1;

} // namespace

// What a row of the large chat shows: a line with its sender and its age, or the advert for an alien dungeon.
class ChatUI : public Component {
public:
    Link<Label> nicknameText, descText;
    Link<ResourceIconHelper> profile; // these three: not on an advert
    Link<BCTMPro> timerText;
    Link<Button> userInfoBtn;
    Link<Button> advertise; // only on an advert
    FIELDS_OF(Component, nicknameText, descText, profile, timerText, userInfoBtn, advertise)

    void Init(Ref<BRClientChatInfo> line)
    {
        chatInfo = std::move(line);
        // An advert takes its name and text from the dungeon's record. The early return keeps Init
        // away from the controls that its template lacks.
        if (const auto& dungeon = chatInfo->advertise) {
            nicknameText->SetText(ChatLines::Name(dungeon->NickName));
            descText->SetText(BromExtentions::ValueToString(BMUserInfo::GetAlienDungeonMonsterCurrentHPAll(*dungeon)));
            return;
        }
        const BRChatInfo& said = *chatInfo->chatInfo;
        nicknameText->SetText(ChatLines::Name(said.Nickname));
        descText->SetText(ChatLines::Message(said));
        profile->SetIconType(ToInt(ResourceType::Profile), said.RepresentProfile, BMUnit::GetSkinIndexBySkinID(said.SkinID));
        ShowAge();
    }

protected:
    void Start() override
    {
        // Decided once for each object. That still holds when a row gets another line, since
        // ChatTypeUI makes a new ChatUI if the template changes. The handlers read chatInfo at the
        // press and so act on the present line.
        if (chatInfo->advertise) {
            advertise->OnPress().Subscribe(this, [this] { OpenDungeon(); });
            return;
        }
        userInfoBtn->OnPress().Subscribe(this, [this] { OpenSender(); });
        Object()->OnFrame().ThrottleFirst(AgeRefreshSeconds).Subscribe(this, [this] { ShowAge(); });
    }

private:
    void ShowAge()
    {
        if (timerText)
            timerText->SetText(BromExtentions::GetTimeOverString(BMUserInfo::GetTime() - chatInfo->time));
    }

    void OpenDungeon()
    {
        const auto& dungeon = chatInfo->advertise;
        inquiry.Send([&] { GameServer::AlienDungeonOneInfoReq(dungeon->AccountID, dungeon->UID, OpenedFromChat); });
    }

    // The reply opens his profile.
    void OpenSender()
    {
        // For the player's own line no request is sent; he gets a short message instead.
        if (ChatLines::IsOwn(*chatInfo->chatInfo))
            BMPopupBox::ShowToast(BMString::GetString(OwnLineText));
        else
            inquiry.Send([&] { GameServer::GetUserInfoReq(chatInfo->chatInfo->AccountID); });
    }

    Ref<BRClientChatInfo> chatInfo;
    RequestGuard inquiry;
};
COMPONENT(ChatUI)
COMPONENT(ChatTypeUI)
COMPONENT(ChatScrollView)

void ChatTypeUI::Init(Ref<BRClientChatInfo> line)
{
    // The old line's template is worked out again from chatInfo, so chatInfo may be replaced only
    // after the comparison. Replaced earlier, both sides would be equal and a ChatUI of the wrong
    // kind would stay.
    const auto source = TemplateFor(*line);
    if (uiObj && source != TemplateFor(*chatInfo))
        uiObj->Object()->Destroy();
    chatInfo = std::move(line);
    // The row is empty by now: content from an earlier line had a template, which differs from
    // null, and was destroyed above.
    if (!source)
        return;
    // Reached after Destroy as well, so this relies on uiObj reading as empty once its object is
    // gone.
    if (!uiObj)
        uiObj = source->Instantiate(Object())->Get<ChatUI>();
    uiObj->Init(chatInfo);
}

// A line that only claims to be an advert has no dungeon.
Ref<Template> ChatTypeUI::TemplateFor(const BRClientChatInfo& line) const
{
    // Tested first, so that the spoken line is looked at only when there is no dungeon.
    if (line.advertise)
        return advertise;
    if (!ChatLines::IsSpoken(*line.chatInfo))
        return nullptr;
    return ChatLines::IsOwn(*line.chatInfo) ? mineChat : yourChat;
}
