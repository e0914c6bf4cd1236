/*
 * Shows the price and the stage of a check point reward and, on consent, requests that reward from
 * the server. The argument has to arrive through InitPopupbox before Start, which reads the
 * tower's group and the stage from it. The request goes through the popup's payment guard.
 */
#include "base/records/account/br_resource_info.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/popup_args/towers.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/towers.h"
#include "net/protocol/game/towers.h"
#include "widgets/cells/resource_reward.h"

namespace {

// Serves both as the number of tickets shown and as the count sent with the request, so the two
// agree.
constexpr std::int32_t RewardCount = 1;

} // namespace

// Asks whether a ticket is to be spent on the reward of a training tower's check point. Any answer of the server closes it.
class PopupboxTrainingTowerSkip : public PopupBoxBase {
public:
    Link<Button> OkBtn, CancelBtn;
    Link<ResourceReward> reward; // the ticket
    Link<BCTMPro> descText;
    Link<ParticleSystem> particle;
    FIELDS_OF(PopupBoxBase, OkBtn, CancelBtn, reward, descText, particle)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBTrainingTowerSkip>(boxArg); }

protected:
    void Start() override
    {
        reward->Init(Ref<BRResourceInfo>::Make(ResourceType::TrainingTowerTicket, arg->groupID, -1, RewardCount));
        descText->SetText(arg->stageIndex);
        OkBtn->OnPress().Subscribe(this, [this] { Claim(); });
        CloseOnPress(CancelBtn);
    }

private:
    void Claim()
    {
        const auto close = [this] { CloseSelf(); };
        // The same closing handler is given twice, so a refusal ends the popup just as a success
        // does.
        PaymentOf(*this).Send(
            this,
            [&] {
                particle->Play();
                GameServer::GetTrainingTowerCheckPointRewardReq(arg->groupID, RewardCount);
            },
            GameServer::OnGetTrainingTowerCheckPointReward(), close, close);
    }

    Ref<PBTrainingTowerSkip> arg;
};
COMPONENT(PopupboxTrainingTowerSkip)
