#pragma once

#include "engine/scene/component.h"
#include "net/session/request_guard.h"

class Button;
class Image;
class Label;
class Pair2ImageUI;
class ResourceIconHelper;
struct BRGuildWarsPvpIndex;

ENUM(GuildWarsTeamType, Team1 = 0, Team2 = 1)

// A star for each of a member's two defence teams. One that was beaten shines in the colour of the guild that beat it.
class GuildWarsPvpPointUI : public Component {
public:
    Link<Pair2ImageUI> star1, star2; // image1: the player's guild
    FIELDS_OF(Component, star1, star2)

    void Init(const BRGuildWarsPvpIndex& slot);
};

// A member of either guild on the battlefield. A touch asks for his defence teams, which then open. Template:
// "common:GuildWarsMember".
class GuildWarsMatchUserProfile : public Component {
public:
    std::int32_t index = 0; // of his slot
    GuildWarsTeamType team = GuildWarsTeamType::Team1;
    Link<ResourceIconHelper> profile;
    Link<GuildWarsPvpPointUI> pointUI;
    Link<Image> team1Frame, team2Frame;
    Link<Label> nickName;
    Link<Button> profileBtn;
    FIELDS_OF(Component, index, team, profile, pointUI, team1Frame, team2Frame, nickName, profileBtn)

    Ref<BRGuildWarsPvpIndex> info;

    void Init(const Ref<BRGuildWarsPvpIndex>& slot);
    std::int32_t GetIndex() const { return index; }

protected:
    void Start() override;
};

// All members' slots of both guilds.
class GuildWarsMatchUsersUI : public Component {
public:
    std::vector<Link<GuildWarsMatchUserProfile>> team1Users, team2Users;
    FIELDS_OF(Component, team1Users, team2Users)

    void Init();

    // Sends a request whose reply opens a popup over the battlefield, one at a time.
    void Ask(const RequestGuard::Action& request) { question.Send(request); }

private:
    RequestGuard question;
};
