/*
 * Fills a guild card from the guild's base record. Level and member limit are not in the record
 * but are worked out from its contribution. Mark, level, name and member count are needed in each
 * template, while the other parts are drawn only where they are linked.
 */
#include "widgets/guild/guild_list_scroll_view_base_item.h"

#include "base/enums/modes/join_type.h"
#include "base/records/guild/br_guild_base.h"
#include "content/texts/word_filter.h"
#include "data/rules/guild/guild.h"
#include "engine/core/share.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "widgets/guild/guild_mark.h"
#include "widgets/social/chat_lines.h"

COMPONENT(GuildListScrollViewBaseItem)

void GuildListScrollViewBaseItem::ShowGuild(const BRGuildBase& guild)
{
    const std::int32_t mostMembers = BMGuild::GetGuildMemberCount(guild.Contribution);
    ShowGuildMark(guild, guildMarkImage, guildMarkColorIndexImage);
    guildLevelText->SetText(BMGuild::GetGuildLevel(guild.Contribution));
    GuildName->SetText(guild.Name);
    guildMemberCountText->SetText(guild.MemberCount, mostMembers);
    // The bar is filled by the share of places taken: 15 members of 30 fill half of it.
    if (guildMemberCountProgress)
        guildMemberCountProgress->SetFillAmount(ShareOf(guild.MemberCount, mostMembers));
    if (guildRequireLevelText)
        guildRequireLevelText->SetText(guild.JoinRank);
    if (guildDescText)
        guildDescText->SetText(ChatLines::Message(BMString::Filter(guild.Introduction)));

    const std::pair<Link<SceneObject>, JoinType> marks[] = {{guildOpenTypeOpen, JoinType::guildOpenTypeOpen},
                                                            {guildOpenTypeClose, JoinType::guildOpenTypeClose},
                                                            {guildOpenTypeHide, JoinType::guildOpenTypeHide}};
    // Each mark is compared with the guild's type, so a reused card also loses its former mark. A
    // type that matches none hides all three.
    for (const auto& [mark, type] : marks)
        ShowPart(mark, guild.JoinType == ToInt(type));
}
