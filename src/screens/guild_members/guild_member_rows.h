#pragma once

#include "base/records/guild/br_guild_member.h"
#include "engine/ui/controls/button.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/text/bctm_pro.h"
#include "net/session/request_guard.h"

// What the rows of members and of applicants share: who it is, and when he was last there.
class GuildPlayerRow : public Component {
public:
    Link<Image> titleImage;
    Link<BCTMPro> levelText, attackText, remainTimeText;
    Link<Label> nameText;
    FIELDS_OF(Component, titleImage, levelText, attackText, remainTimeText, nameText)

    Ref<BRGuildMember> info;

    void Init(const Ref<BRGuildMember>& member);
    bool Shows(const Ref<BRGuildMember>& member) const;
};

// A member, as the list shows him. Its buttons open his profile, and what the master may do with him.
class GuildMemberScrollViewItem : public GuildPlayerRow {
public:
    Link<Image> backColor, tierBox;
    Link<BCTMPro> contributionText, todayDonationText, guildRaidJoinText;
    Link<Button> detailInfo, succesBtn;
    Link<SceneObject> guildMaster, guildSubMaster;
    FIELDS_OF(GuildPlayerRow, backColor, tierBox, contributionText, todayDonationText, guildRaidJoinText, detailInfo, succesBtn,
              guildMaster, guildSubMaster)

    void Init(const Ref<BRGuildMember>& member);

private:
    void ShowGrade();
};

class GuildMemberScrollView : public RowScrollView<GuildMemberScrollViewItem, Ref<BRGuildMember>> {
protected:
    void InitFirstItem(Link<SceneObject> made) override;
};

// One who has applied, to be taken in or turned away.
class GuildSignupUserScrollViewItem : public GuildPlayerRow {
public:
    Link<Button> cancleBtn, succesBtn;
    FIELDS_OF(GuildPlayerRow, cancleBtn, succesBtn)

protected:
    void Start() override;

private:
    RequestGuard request;
};

class GuildSignupUserScrollView : public RowScrollView<GuildSignupUserScrollViewItem, Ref<BRGuildMember>> {};
