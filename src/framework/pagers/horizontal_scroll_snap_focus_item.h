#pragma once

#include "framework/pagers/scroll_snap_rect.h"

// A page that has its full size only while its pager rests on it.
class HorizontalScrollSnapFocusItem : public Component {
public:
    Link<HorizontalScrollSnapRect> snapScript;
    FIELDS_OF(Component, snapScript)

protected:
    void Created() override;

private:
    void ShowFocus(bool hasFocus);
};
