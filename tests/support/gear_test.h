#pragma once

#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/units.h"
#include "data/rules/items/slots.h"
#include "engine/scene/scene.h"
#include "engine/ui/input/simulated_input.h"
#include "framework/popups/bm_popup_box.h"
#include "support/game_test.h"

// For tests of what heroes wear. The veteran stands in the hub, and one of his heroes is fully dressed.
class GearTest : public GameTest {
protected:
    GearTest() { Go(SceneType::EMenu); }

    static Ref<BRUnitInfo> Hero() { return BMUserInfo::GetUnitInfoFromID(3); }

    static std::int64_t Worn(EItemType slot) { return BMUnit::GetWornKey(*Hero(), slot); }

    void Open(EPopupboxType popup, Ref<PopupBoxArg> arg)
    {
        BMPopupBox::ShowPopupBoxAs(popup, std::move(arg));
        Settle();
        TakeRequests();
    }

    // Presses a cell or card of the list on show.
    template<class List, class Test> void Choose(Test fits)
    {
        const auto& cells = Scene::Root().GetBelow<List>(SceneObject::Search::ShownOnly)->item;
        const auto cell = std::ranges::find_if(cells, [&](const auto& view) { return fits(*view); });
        ASSERT_NE(cell, cells.end());
        ASSERT_TRUE(SimulatedInput::Tap((*cell)->Object()));
        Settle();
    }

    // For shows, between whose steps replies may come.
    void Watch(int seconds)
    {
        for (int step = 0; step < 2 * seconds; ++step) {
            Pass(0.5);
            servers.AwaitReplies();
        }
    }

    void DismissError()
    {
        EXPECT_TRUE(IsOpen("PopupboxConfirm"_popup));
        Press("Confirm");
    }
};
