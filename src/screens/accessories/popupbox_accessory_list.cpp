/*
 * Lists the accessories that can be put on, best grade first, and opens the info popup for the one
 * chosen. The opener's flag selects which of the two accessory kinds are gathered. Replies to a
 * fusion, a fixed stat change or a lock change rebuild the list, since the info popup opened from
 * here can lead to such changes.
 */
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/accessories.h"
#include "data/rules/items/accessories.h"
#include "framework/popup_args/accessories.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/accessories.h"
#include "widgets/items/item_scroll_views.h"
#include "widgets/items/slot_choice_popup.h"

// The accessories that nobody wears. Each opens its own popup, from which it is put on the hero.
class PopupboxAccessoryList : public SlotChoicePopup {
public:
    Link<AccessoryScrollView> accessoryScrollView;
    FIELDS_OF(SlotChoicePopup, accessoryScrollView)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBAccessoryList>(boxArg); }

protected:
    void Start() override
    {
        Follow(*accessoryScrollView);
        accessoryScrollView->OnItemSelect().Subscribe(this, [this](Link<AccessoryProfile> card) { OpenInfo(card->GetInfo()); });

        KeepDrawn(
            this, [this] { UpdateList(); }, GameServer::OnAccessoryComposeAck(), GameServer::OnAccessoryStatChangeFixAck(),
            GameServer::OnAccessoryChangeLockAck());
    }

private:
    void UpdateList()
    {
        // The list is built afresh from the player's data on every update. With both bits set, the
        // two kinds are joined and then sorted as one, so a high grade of the second kind comes
        // before a low grade of the first.
        std::vector<Ref<BRAccessoryInfo>> free;
        for (const auto& [kind, type] : {std::pair(AccessoryListType::Accessory1, EItemType::Accessory1),
                                         std::pair(AccessoryListType::Accessory2, EItemType::Accessory2)})
            if (arg->flag & ToInt(kind))
                std::ranges::copy(BMUserInfo::GetEquipableAccessoryList(type), std::back_inserter(free));
        SortByDescending(free, [](const auto& accessory) { return BMUnit::GetAccessoryGrade(accessory->ID); });
        accessoryScrollView->SetItemList(free);
    }

    void OpenInfo(Ref<BRAccessoryInfo> accessory) const
    {
        const auto info = Ref<PBAccessoryInfo>::Make();
        info->accessoryInfo = std::move(accessory);
        info->unitInfo = arg->unitInfo;
        // These bits decide what the info popup offers. Without FUSION and the stat change bit,
        // its buttons for them are not offered when it is opened from here.
        info->flag = ToInt(PBAccessoryInfoButtonFlag::LOCK) | ToInt(PBAccessoryInfoButtonFlag::EQUIP);
        BMPopupBox::ShowPopupBox(info);
    }

    Ref<PBAccessoryList> arg;
};
COMPONENT(PopupboxAccessoryList)
