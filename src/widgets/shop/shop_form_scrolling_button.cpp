/*
 * Pages a list of goods with two buttons. A press moves currentIndex by one, slides the content to
 * the position that the list gives for that cell, and then shows only the buttons that still lead
 * somewhere.
 */
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/tweens.h"
#include "widgets/shop/shop_form_scroll_view.h"

// Two buttons that page a list of goods cell by cell, in place of free scrolling.
class ShopFormScrollingButton : public Component {
public:
    Link<Button> rightBtn, leftBtn;
    Link<ShopFormScrollView> scrollview;
    float duration = 0.24f;
    FIELDS_OF(Component, rightBtn, leftBtn, scrollview, duration)

protected:
    void Start() override
    {
        const auto area = scrollview->Object()->Get<ScrollArea>();
        // With dragging off, the content can't move away from currentIndex.
        area->horizontal = area->vertical = false;
        rightBtn->OnPress().Subscribe(this, [this] { TurnTo(currentIndex + 1); });
        leftBtn->OnPress().Subscribe(this, [this] { TurnTo(currentIndex - 1); });
        scrollview->OnItemListReplace().StartWith().Subscribe(this, [this] { UpdateButtons(); });
    }

private:
    void TurnTo(std::int32_t index)
    {
        if (index < 0 || index >= std::ssize(scrollview->item))
            return;
        currentIndex = index;
        Move(scrollview->PositionOf(index));
        UpdateButtons();
    }

    void Move(float x)
    {
        const auto content = scrollview->scrollRect->content;
        // Ends the slide of an earlier press, which would otherwise pull the content against the
        // new one. The target is absolute, so quick presses add no error.
        Tween::KillAllOn(content.Get());
        Tweens::MoveX(content, x, duration).SetEase(Ease::OutSine);
    }

    void UpdateButtons()
    {
        // Of three cells, the first shows only the right button, the second both, the third only
        // the left. The size is signed: an empty list gives -1, which hides the right button.
        rightBtn->Object()->Show(currentIndex < std::ssize(scrollview->item) - 1);
        leftBtn->Object()->Show(currentIndex > 0);
    }

    std::int32_t currentIndex = 0;
};
COMPONENT(ShopFormScrollingButton)
