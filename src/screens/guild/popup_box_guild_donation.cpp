/*
 * Shows the guild's mark and donation total beside the member's own donation, the reward and the
 * price of one more gift, and sends the gift on a press. The figures come from the player state
 * and from the common guild terms, and Draw puts them on the controls anew each time it runs.
 * Donate checks the price first, then sends the request through the payment helper, which also
 * gets the closing of the popup.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "content/rows/guild_rows.h"
#include "data/player/player_state.h"
#include "data/player/social/guild.h"
#include "data/rules/guild/guild.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/popups/purchase_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/purchases.h"
#include "net/protocol/game/guild_hall.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/guild/guild_drawn.h"
#include "widgets/guild/guild_mark.h"

// A member's gift to the guild: its price, and what it brings.
class PopupBoxGuildDonation : public PopupBoxBase {
public:
    Link<Image> guildIconImage, guildColorImage;
    Link<Button> donationBtn, closeBtn;
    Link<BCTMPro> guildDonationValue;
    Link<ResourceReward> myDonationReward, getDonationReward, requireDonationReward;
    Link<BCTMPro> guildDonationText;
    FIELDS_OF(PopupBoxBase, guildIconImage, guildColorImage, donationBtn, closeBtn, guildDonationValue, myDonationReward,
              getDonationReward, requireDonationReward, guildDonationText)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        donationBtn->OnPress().Subscribe(this, [this] { Donate(); });
        // Draw isn't called directly here. KeepGuildDrawn gets it, along with the answer to a shop
        // purchase as a further signal.
        KeepGuildDrawn(this, [this] { Draw(); }, GameServer::OnBuyShopGoodsAck());
    }

private:
    void Draw()
    {
        const auto& [guild, member] = std::tie(BMUserInfo::State().GuildInfo, BMUserInfo::State().GuildMember);
        const auto& terms = BMGuild::guildCommonInfo();
        ShowGuildMark(*guild, guildIconImage, guildColorImage);
        guildDonationValue->SetText(guild->Donation);
        // The two coins here are dummy resource types that let ResourceReward show plain numbers:
        // first what this member has given so far, then what one gift yields.
        myDonationReward->Init(Ref<BRResourceInfo>::Of({ResourceType::DummyGuildDonationCoin, -1, -1, member->Donation}));
        getDonationReward->Init(Ref<BRResourceInfo>::Of({ResourceType::DummyGuildContribution, -1, -1, terms.DonationReward}));
        requireDonationReward->Init(Cost());
        guildDonationText->SetText(BMUserInfo::GetGuildDonationCount(*member), terms.DonationCount);
    }

    // Both the price on show and the one that Donate tests come from here, so they can't drift
    // apart.
    static Ref<BRResourceInfo> Cost()
    {
        return Ref<BRResourceInfo>::Of({ResourceType::LvUpMet, -1, -1, BMGuild::guildCommonInfo().DonationGold});
    }

    void Donate()
    {
        // When the check fails, no request goes out and the popup stays open. Closing is left to
        // the callback given to Send, not done right after it.
        if (BMPopupBox::HasOrOffer(*Cost(), BMError::Error_GuildDonationNotEnoughtResource))
            PaymentOf(*this).Send(this, [] { GameServer::GuildDonationReq(); }, [this] { CloseSelf(); });
    }
};
COMPONENT(PopupBoxGuildDonation)
