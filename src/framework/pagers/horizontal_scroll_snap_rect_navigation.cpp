/*
 * Keeps a row of dots in step with a pager's page count and current page. A new count destroys the
 * shown dots and copies the hidden icon anew, while a new page only repaints the dots there are.
 */
#include "engine/ui/graphics/image.h"
#include "framework/pagers/scroll_snap_rect.h"

// A dot for each page of a pager, as its children; that of the current page is lit.
class HorizontalScrollSnapRectNavigation : public Component {
public:
    Link<HorizontalScrollSnapRect> snapRect;
    Link<Image> originNavigationIcon;
    Ref<Sprite> onSprite, offSprite;
    Color onColor, offColor;
    FIELDS_OF(Component, snapRect, originNavigationIcon, onSprite, offSprite, onColor, offColor)

protected:
    void Created() override
    {
        // This comes before the subscriptions because MakeDots destroys the children that are on,
        // and would take the icon along if it is one of them.
        originNavigationIcon->Object()->Show(false);
        snapRect->pageCount.Subscribe(this, [this](std::int32_t count) { MakeDots(count); });
        snapRect->currentPage.Subscribe(this, [this](std::int32_t page) { Light(page); });
    }

private:
    void MakeDots(std::int32_t count)
    {
        navigations.clear();
        for (const auto& child : Object()->Children())
            if (child->IsOn())
                child->Destroy();
        for (std::int32_t page = 0; page < count; ++page) {
            const auto dot = originNavigationIcon->Object()->Copy(Object());
            dot->Show(true);
            navigations.push_back(dot->Get<Image>());
        }
        // Fresh copies still look like the icon, and the current page need not change along with
        // the count, so they are painted here.
        Light(snapRect->currentPage.Value());
    }

    void Light(std::int32_t current)
    {
        for (std::int32_t page = 0; page < std::ssize(navigations); ++page) {
            navigations[page]->SetSprite(page == current ? onSprite : offSprite);
            navigations[page]->SetColor(page == current ? onColor : offColor);
        }
    }

    std::vector<Link<Image>> navigations;
};
COMPONENT(HorizontalScrollSnapRectNavigation)
