#pragma once

#include "engine/ui/controls/button.h"
#include "framework/lists/row_scroll_view.h"
#include "framework/pagers/scroll_snap_rect.h"

struct GuildMark;

// One emblem on the carousel.
class GuildMarkScrollViewItem : public Component {
public:
    Link<Image> mark;
    FIELDS_OF(Component, mark)

    std::int32_t pos = 0;   // its place on the carousel
    std::int32_t index = 0; // what a guild's MarkFlag holds

    void Init(const Ref<const GuildMark>& row, std::int32_t place);
};

// The emblems side by side. A pressed one is published as selected.
class GuildMarkScrollView : public RowScrollView<GuildMarkScrollViewItem, Ref<const GuildMark>> {
public:
    Link<HorizontalScrollSnapRect> snapRect;
    FIELDS_OF(RowScrollView, snapRect)

protected:
    void InitFirstItem(Link<SceneObject> made) override;
};
