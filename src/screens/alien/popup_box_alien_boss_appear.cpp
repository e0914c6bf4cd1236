/*
 * Presents a boss on the usual card and closes itself when ShownSeconds have passed, without any
 * press. InitPopupbox must have stored the argument before Start, which hands its dungeonInfo to
 * the card.
 */
#include "framework/popup_args/dungeons.h"
#include "framework/popups/popup_box_base.h"
#include "screens/alien/alien_boss_scroll_view_item.h"

namespace {

constexpr double ShownSeconds = 1;

} // namespace

// Shows for a moment the boss that was in a box.
class PopupBoxAlienBossAppear : public PopupBoxBase {
public:
    Link<AlienBossScrollViewItem> scrollViewItem;
    FIELDS_OF(PopupBoxBase, scrollViewItem)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBAlienBossAppear>(boxArg); }

protected:
    void Start() override
    {
        scrollViewItem->Init(arg->dungeonInfo);
        Timer(ShownSeconds).Subscribe(this, [this] { CloseSelf(); });
    }

private:
    Ref<PBAlienBossAppear> arg;
};
COMPONENT(PopupBoxAlienBossAppear)
