/*
 * Copies a hidden template into a row of page dots and shows the mark of the current one alone.
 */
#include "framework/pagers/tiny_navigation_ui.h"

#include "engine/ui/layout/layout.h"

COMPONENT(TinyNavigationUI)

void TinyNavigationUI::Init(std::int32_t navigationCount)
{
    images.clear();
    // The template must stand outside content, or it would be destroyed here before it is copied.
    content->DestroyChildren();
    for (std::int32_t made = 0; made < navigationCount; ++made) {
        const auto dot = origin->Object()->Copy(content);
        dot->Show(true);
        images.push_back(dot->Get<Pair2ImageUI>());
    }
    UpdateUI(0);
    Layout::RebuildNow(Object());
}

void TinyNavigationUI::UpdateUI(std::int32_t index)
{
    for (std::int32_t dot = 0; dot < std::ssize(images); ++dot)
        images[dot]->image2->Object()->Show(dot == index);
}

void TinyNavigationUI::Created()
{
    origin->Object()->Show(false);
}
