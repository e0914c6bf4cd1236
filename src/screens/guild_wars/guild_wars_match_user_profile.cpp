/*
 * Draws the members of both guilds on the battlefield and asks the server about one when his card
 * is touched. GuildWarsMatchUsersUI gathers the cards, sorts them by team and gives each its slot
 * from the player state, and the card then paints itself and its two stars. Touches go through the
 * one request guard of that parent. A reply reaches every subscribed card, and the one whose slot
 * it names redraws itself from the stored record.
 */
#include "screens/guild_wars/guild_wars_match_user_profile.h"

#include "base/enums/modes/guild_wars_index_type.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_wars_pvp_index.h"
#include "data/player/modes/guild_wars_info.h"
#include "data/player/player_state.h"
#include "data/rules/heroes/looks/skins.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/element_holders.h"
#include "net/game_server/guild_wars.h"
#include "net/protocol/game/guild_wars.h"
#include "screens/guild_wars/guild_wars_sides.h"
#include "widgets/cells/resource_icon_helper.h"

COMPONENT(GuildWarsPvpPointUI)
COMPONENT(GuildWarsMatchUserProfile)
COMPONENT(GuildWarsMatchUsersUI)

namespace {

constexpr std::int32_t Nobody = -1;

} // namespace

void GuildWarsPvpPointUI::Init(const BRGuildWarsPvpIndex& slot)
{
    const bool isOwn = GuildWarsSides::IsOwn(slot.GuildUID);
    // A star stays dark until its team is beaten. Then a single picture shows: image1 for a slot
    // of the opponents, image2 for one of the player's own guild.
    const auto show = [isOwn](Link<Pair2ImageUI> star, std::int32_t state) {
        const bool isBeaten = state == ToInt(GuildWarsIndexType::Attack_Lose);
        star->image1->Object()->Show(isBeaten && !isOwn);
        star->image2->Object()->Show(isBeaten && isOwn);
    };
    show(star1, slot.DefenseParty1Attack);
    show(star2, slot.DefenseParty2Attack);
}

void GuildWarsMatchUserProfile::Start()
{
    profileBtn->OnPress().Subscribe(this, [this] {
        Object()->GetAbove<GuildWarsMatchUsersUI>()->Ask([&] {
            // The request has room for 32 bits of the guild's uid.
            GameServer::GetGuildWarsPvpIndexReq(static_cast<std::int32_t>(info->GuildUID), info->Index);
        });
    });
    GameServer::OnGetGuildWarsPvpIndexAck().Subscribe(this, [this](const Ref<BRGuildWarsPvpIndex>& slot) {
        // Both guilds are looked up by slot index, so the index alone does not tell a card whether
        // the reply is meant for it. The guild has to match too.
        if (slot->Index != info->Index || slot->GuildUID != info->GuildUID)
            return;
        // If the store no longer has the slot, the card keeps its last picture.
        if (const auto stored = GuildWarsSides::StoredSlot(*slot))
            Init(stored);
    });
}

void GuildWarsMatchUserProfile::Init(const Ref<BRGuildWarsPvpIndex>& slot)
{
    // Kept for later: the press handler takes its request from here, and replies are matched
    // against it.
    info = slot;
    profile->SetIconType(ToInt(ResourceType::Profile), slot->UserRepresentProfile,
                         BMUnit::GetSkinIndexBySkinID(slot->UserSkinID));
    pointUI->Init(*slot);
    nickName->SetText(slot->NickName);

    // The two sides face each other.
    const bool isOwn = GuildWarsSides::IsOwn(slot->GuildUID);
    team1Frame->Object()->Show(isOwn);
    team2Frame->Object()->Show(!isOwn);
    profile->Object()->transform.SetLocalScale({isOwn ? 1.f : -1.f, 1, 1});
}

void GuildWarsMatchUsersUI::Init()
{
    // Init can run more than once, and without emptying the lists a card would be entered again
    // each time.
    team1Users.clear();
    team2Users.clear();
    for (const auto& card : Object()->GetAllBelow<GuildWarsMatchUserProfile>(SceneObject::Search::ShownOnly))
        (card->team == GuildWarsTeamType::Team1 ? team1Users : team2Users).push_back(card);

    const auto fill = [](Link<GuildWarsMatchUserProfile> card, const Ref<BRGuildWarsPvpIndex>& slot) {
        if (slot)
            card->Init(slot);
        card->Object()->Show(bool(slot));
    };
    for (const auto& card : team1Users)
        fill(card, BMUserInfo::State().GuildInfo->GetPvpIndexInfo(card->GetIndex()));
    for (const auto& card : team2Users) {
        const auto slot = BMUserInfo::State().guildWars->GetMatchUserPvpIndexInfo(card->GetIndex());
        // An opponent's slot with the account -1 is handled like a missing one, so its card is
        // hidden.
        fill(card, slot && slot->AccountID != Nobody ? slot : nullptr);
    }
}
