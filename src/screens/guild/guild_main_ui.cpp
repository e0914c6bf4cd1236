/*
 * Draws the hall's summary of the player's guild and keeps it up to date. Draw reads everything
 * from the player's state and is run again through KeepGuildDrawn, also when the hall is shown
 * again, so no values are stored here between draws. The notice button opens the popup for
 * changing the text.
 */
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/social/guild.h"
#include "data/rules/guild/guild.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/popup_args/guild.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/text/bctm_pro.h"
#include "screens/guild/guild_panel.h"
#include "widgets/guild/guild_drawn.h"
#include "widgets/guild/guild_list_scroll_view_base_item.h"

// What the hall tells of the guild: its card, its funds, today's donations and the master's notice, which he can change here.
class GuildMainUI : public Component {
public:
    Link<Image> guildLevelProgress;
    Link<BCTMPro> guildResourceCount;
    Link<GuildListScrollViewBaseItem> item;
    Link<BCTMPro> guildExpText;
    Link<Button> guildMasterNoticeBtn;
    Link<SceneObject> guildMasterNoticeEnableImg;
    Link<Label> guildMasterNoticeText;
    Link<BCTMPro> guildDonationText;
    FIELDS_OF(Component, guildLevelProgress, guildResourceCount, item, guildExpText, guildMasterNoticeBtn,
              guildMasterNoticeEnableImg, guildMasterNoticeText, guildDonationText)

protected:
    void Start() override
    {
        guildMasterNoticeBtn->OnPress().Subscribe(this, [] {
            const auto arg = Ref<PBGuildChangeText>::Make();
            // The same popup argument without this flag is used in the hall for a member's own
            // comment.
            arg->guildmasterComment = true;
            BMPopupBox::ShowPopupBox(arg);
        });
        // Also when the hall is entered again: a new day brings new donations.
        KeepGuildDrawn(this, [this] { Draw(); }, Object()->OnShown().Skip(1));
    }

private:
    void Draw()
    {
        const auto& player = BMUserInfo::State();
        item->ShowGuild(*player.GuildInfo);
        guildResourceCount->SetText(player.GuildInfo->Donation);
        ShowGuildExp(guildLevelProgress, guildExpText);
        // The master's right is read on each draw, so after a change of master the button follows
        // with the next one.
        guildMasterNoticeBtn->SetUsable(player.GuildMember->IsGuildMaster());
        guildMasterNoticeEnableImg->Show(player.GuildMember->IsGuildMaster());
        const std::string& notice = player.GuildInfo->Comment;
        // A guild without a notice shows a fixed text instead of an empty label.
        guildMasterNoticeText->SetText(notice.empty() ? BMString::GetString("guild.noNotice"_text) : notice);
        guildDonationText->SetText(BMUserInfo::GetGuildDonationCount(*player.GuildMember), BMGuild::GetGuildDonationMaxCount());
    }
};
COMPONENT(GuildMainUI)
