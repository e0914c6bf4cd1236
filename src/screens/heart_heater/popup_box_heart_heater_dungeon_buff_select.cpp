/*
 * Turns the bonus passives of a won battle into a row of buffs, each one level above what the
 * player holds, and reports the battle's end together with the chosen one. Start copies a cell for
 * each buff that can still rise and picks the first; a press moves the choice, Confirm sends it,
 * and the server's reply closes the box. Once the report is sent the choice is frozen.
 */
#include "base/records/dungeons/br_heart_heater_passive_info.h"
#include "battle/core/battle.h"
#include "battle/scene/end_report.h"
#include "data/player/battles/heart_heater.h"
#include "data/player/player_state.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "engine/ui/controls/aimed_presses.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/heart_heater.h"
#include "framework/popups/popup_box_base.h"
#include "net/game_server/heart_heater.h"
#include "net/protocol/game/heart_heater.h"
#include "screens/heart_heater/heart_heater_buff_ui.h"

namespace {

constexpr std::int32_t NoPassive = -1;

// None for a buff at its highest level.
Ref<BRHeartHeaterPassiveInfo> NextLevelOf(std::int32_t passiveType)
{
    const auto held = BMUserInfo::GetHeartHeaterPassiveInfo(passiveType);
    // A passive held at level 2 is looked up at level 3, and one not held at level 1. If the rules
    // have no such level, the result is null and Start offers nothing for it.
    const auto next = Ref<BRHeartHeaterPassiveInfo>::Of({passiveType, (held ? held->countValue : 0) + 1});
    return BMHeartHeater::GetPassiveInfo(*next) ? next : nullptr;
}

} // namespace

// The choice of a buff after a won battle. It reports the battle's end, and only the reply closes it.
class PopupBoxHeartHeaterDungeonBuffSelect : public PopupBoxBase {
public:
    Link<SceneObject> layout;
    Link<Button> confirmBtn, closeBtn;
    Link<HeartHeaterBuffUI> origin; // this and the next are copied
    Link<SceneObject> splitBar;
    Link<SceneObject> emptyObj; // shown when no buff can rise any more
    FIELDS_OF(PopupBoxBase, layout, confirmBtn, closeBtn, origin, splitBar, emptyObj)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBHeartHeaterDungeonBuffSelect>(boxArg); }

protected:
    void Start() override
    {
        origin->Object()->Show(false);
        splitBar->Show(false);
        for (const std::int32_t passiveType : BMUserInfo::State().vecClearBonusPassiveType)
            if (const auto next = NextLevelOf(passiveType))
                Offer(next);
        emptyObj->Show(buffs.empty());
        // One buff is chosen from the outset, so confirming without a press still sends a real
        // one. With no buffs the report carries NoPassive.
        if (!buffs.empty())
            Choose(buffs.front());

        AimedPresses(*confirmBtn).Subscribe(this, [this] { Confirm(); });
        CloseOnPress(closeBtn);
        closeBtn->Object()->Show(false);
        GameServer::OnHeartHeaterDungeonEndAck().Subscribe(this, [this] {
            report.Answered();
            CloseSelf();
        });
    }

private:
    void Offer(const Ref<BRHeartHeaterPassiveInfo>& passive)
    {
        // A bar goes before each buff but the first: three buffs get two bars.
        if (!buffs.empty())
            splitBar->Copy(layout)->Show(true);
        const auto buff = origin->Object()->Copy(layout)->Get<HeartHeaterBuffUI>();
        buff->Init(passive);
        buff->Object()->Show(true);
        // After sending, presses are ignored, so the marked cell stays the one in the report.
        buff->Object()->Get<Button>()->OnPress().Where([this] { return !report.IsSent(); }).Subscribe(this, [this, buff] {
            Choose(buff);
            buff->PlaySelectAni();
        });
        buffs.push_back(buff);
    }

    void Choose(Link<HeartHeaterBuffUI> chosen)
    {
        selectPassiveType = chosen->GetPassiveType();
        for (const auto& buff : buffs)
            buff->Deselect();
        chosen->Select();
    }

    void Confirm()
    {
        confirmBtn->SetUsable(false);
        // The members are read when the request runs, so a repeat after a login sends the same
        // choice and battle data.
        const auto request = [this] {
            GameServer::HeartHeaterDungeonEndReq(DungeonClear::Won, selectPassiveType, arg->wave, arg->unitInfo, arg->monsterInfo,
                                                 arg->logdata);
        };
        report.Send(request, /*againAfterLogin=*/true);
    }

    Ref<PBHeartHeaterDungeonBuffSelect> arg;
    std::vector<Link<HeartHeaterBuffUI>> buffs;
    std::int32_t selectPassiveType = NoPassive;
    EndReport report;
};
COMPONENT(PopupBoxHeartHeaterDungeonBuffSelect)
