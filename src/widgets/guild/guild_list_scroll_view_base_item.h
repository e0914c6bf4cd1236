#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Image;
class Label;
struct BRGuildBase;

// What a card tells of a guild: its mark, level, name and members, and how it takes new ones. The base of the rows in lists of
// guilds, and the head of the guild's own hall.
class GuildListScrollViewBaseItem : public Component {
public:
    Link<Image> guildMarkImage, guildMarkColorIndexImage;
    Link<BCTMPro> guildLevelText;
    Link<Label> GuildName;
    Link<BCTMPro> guildMemberCountText;
    Link<Image> guildMemberCountProgress;                                       // optional
    Link<BCTMPro> guildRequireLevelText;                                        // optional
    Link<SceneObject> guildOpenTypeOpen, guildOpenTypeClose, guildOpenTypeHide; // optional: one of them is shown
    Link<Label> guildDescText;                                                  // optional
    FIELDS_OF(Component, guildMarkImage, guildMarkColorIndexImage, guildLevelText, GuildName, guildMemberCountText,
              guildMemberCountProgress, guildRequireLevelText, guildOpenTypeOpen, guildOpenTypeClose, guildOpenTypeHide,
              guildDescText)

    void ShowGuild(const BRGuildBase& guild);
};
