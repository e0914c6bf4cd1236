#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/text/bctm_pro.h"
#include "widgets/cells/resource_icon_helper.h"

struct BRGuildRaidRank;
struct BRGuildRaidUserRank;
struct GuildOldRaidRank;
struct GuildOldRaidRankMember;

// What every line of a raid ranking shows: a guild, in the colour of its place.
class GuildRaidRankLine : public Component {
public:
    Link<SceneObject> back; // the stripe of every other line
    Link<BCTMPro> rankText, guildLevelText;
    Link<Label> guildName;
    Link<Image> guildColorImage, guildMarkImage;
    FIELDS_OF(Component, back, rankText, guildLevelText, guildName, guildColorImage, guildMarkImage)

protected:
    template<class Line> void ShowGuild(const Line& line, std::int32_t index);
    static void ShowFace(Link<ResourceIconHelper> face, std::int32_t profileID, std::int32_t skinID);
};

// A guild with its master, its points and the stages that it has cleared.
class GuildRaidRankScrollViewItem : public GuildRaidRankLine {
public:
    Link<ResourceIconHelper> guildMasterProfile;
    Link<BCTMPro> guildMasterLevel;
    Link<Label> nickName;
    Link<BCTMPro> areaName, areaStageID, areaStagePercentText;
    FIELDS_OF(GuildRaidRankLine, guildMasterProfile, guildMasterLevel, nickName, areaName, areaStageID, areaStagePercentText)

    void Init(const Ref<BRGuildRaidRank>& info, std::int32_t index);
};

class GuildRaidRankScrollView : public RowScrollView<GuildRaidRankScrollViewItem, Ref<BRGuildRaidRank>> {};

// A player with his damage.
class GuildRaidUserRankScrollViewItem : public GuildRaidRankLine {
public:
    Link<ResourceIconHelper> userProfile;
    Link<Label> nickName;
    Link<BCTMPro> userLevel, playCount;
    FIELDS_OF(GuildRaidRankLine, userProfile, nickName, userLevel, playCount)

    void Init(const Ref<BRGuildRaidUserRank>& info, std::int32_t index);
};

class GuildRaidUserRankScrollView : public RowScrollView<GuildRaidUserRankScrollViewItem, Ref<BRGuildRaidUserRank>> {};

// A guild of the earlier days. A press selects it.
class GuildRaidOldRankScrollViewItem : public GuildRaidRankLine {
public:
    Link<BCTMPro> areaStageID;
    Link<SceneObject> selectIcon;
    FIELDS_OF(GuildRaidRankLine, areaStageID, selectIcon)

    std::int64_t guildUid = -1;

    void Init(const Ref<const GuildOldRaidRank>& info, std::int32_t index);
    void SelectItem() { selectIcon->Show(true); }
    void DeselectItem() { selectIcon->Show(false); }
};

class GuildRaidOldRankScrollView : public RowScrollView<GuildRaidOldRankScrollViewItem, Ref<const GuildOldRaidRank>> {
public:
    void SetSelectItem(Link<GuildRaidOldRankScrollViewItem> line);

protected:
    void InitFirstItem(Link<SceneObject> line) override;
};

// A member of such a guild.
class GuildRaidOldRankUserScrollViewItem : public Component {
public:
    Link<SceneObject> back;
    Link<ResourceIconHelper> guildMasterProfile;
    Link<Label> nickName;
    FIELDS_OF(Component, back, guildMasterProfile, nickName)

    void Init(const Ref<const GuildOldRaidRankMember>& info, std::int32_t index);
};

class GuildRaidOldRankUserScrollView
    : public RowScrollView<GuildRaidOldRankUserScrollViewItem, Ref<const GuildOldRaidRankMember>> {};

// The selected one of those guilds, with its members.
class GuildRaidOldRankInfo : public Component {
public:
    Link<GuildRaidOldRankUserScrollView> scrollView;
    Link<Image> guildColorImage, guildMarkImage;
    Link<Label> guildName;
    Link<SceneObject> hint; // until a guild is selected
    FIELDS_OF(Component, scrollView, guildColorImage, guildMarkImage, guildName, hint)

    void init(const GuildOldRaidRank& info);
};
