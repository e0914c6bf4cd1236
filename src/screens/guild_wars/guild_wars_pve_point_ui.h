#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Pair2ImageUI;
struct BRGuildWarsMatch;

// How both guilds share the damage to the war's boss, and the stars that it gives them.
class GuildWarsPvePointUI : public Component {
public:
    std::vector<Link<Pair2ImageUI>> stars; // the player's guild takes them from the left, the other one from the right
    Link<BCTMPro> team1TotalDealPercent, team2TotalDealPercent;
    Link<BCTMPro> team1TotalDeal, team2TotalDeal; // optional
    FIELDS_OF(Component, stars, team1TotalDealPercent, team2TotalDealPercent, team1TotalDeal, team2TotalDeal)

    void Init(const BRGuildWarsMatch& match);
};
