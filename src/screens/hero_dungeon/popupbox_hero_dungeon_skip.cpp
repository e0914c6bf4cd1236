#include "data/player/battles/hero_dungeons.h"
#include "data/player/possessions/resources.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/particle_system.h"
#include "framework/popup_args/hero_dungeon.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/dungeons.h"
#include "net/protocol/game/dungeons.h"

namespace {

constexpr std::int32_t ClearedBySkip = 3;

} // namespace

// Asks before a stage is cleared without a battle. The stage screen shows what that brings.
class PopupboxHeroDungeonSkip : public PopupBoxBase {
public:
    Link<Button> OkBtn, CancelBtn;
    Link<BCTMPro> descText;
    Link<ParticleSystem> particle;
    FIELDS_OF(PopupBoxBase, OkBtn, CancelBtn, descText, particle)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBHeroDungeonSkip>(boxArg); }

protected:
    void Start() override
    {
        CloseOnPress(CancelBtn);
        descText->SetText(BMContents::RequireDungeonData(arg->dungeonID)->Stage_index,
                          BMUserInfo::GetResourceValue(ResourceType::HeroDungeonTicket));
        OkBtn->OnPress().Subscribe(this, [this] { Skip(); });
        GameServer::OnDungeonEnd().Subscribe(this, [this] { CloseSelf(); });
        // The stage may have been skipped though the reply was lost.
        OnNewRecords().Subscribe(this, [this] {
            if (BMUserInfo::CheckClearHeroDungeonToday(arg->dungeonID))
                CloseSelf();
        });
    }

private:
    void Skip()
    {
        PaymentOf(*this).Send([&] {
            particle->Play();
            GameServer::HeroDungeonEndReq(arg->dungeonID, ClearedBySkip, /*AuthEnable=*/false, "");
        });
    }

    Ref<PBHeroDungeonSkip> arg;
};
COMPONENT(PopupboxHeroDungeonSkip)
