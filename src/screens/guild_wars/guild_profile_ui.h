#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Image;
class Label;
struct BRGuildBase;
struct BRGuildWarsMatch;
struct BRGuildWarsRank;

// A guild's badge: its mark, its name and, if there is a label for it, its level. Template: "common:GuildProfile".
class GuildProfileUI : public Component {
public:
    Link<Image> guildMarkImage, guildMarkColorIndexImage;
    Link<BCTMPro> guildLevelText; // optional
    Link<Label> guildName;
    FIELDS_OF(Component, guildMarkImage, guildMarkColorIndexImage, guildLevelText, guildName)

    void Init(const BRGuildBase& guild);
    void Init(const BRGuildWarsRank& rank);
    // The guild that the match is against.
    void Init(const BRGuildWarsMatch& match);
    // An empty name leaves the one on show. A mirror of the player's guild is marked as run by the computer.
    void Init(std::int32_t markFlag, std::int32_t markColor, const std::string& guild, std::int64_t guildUID);
};
