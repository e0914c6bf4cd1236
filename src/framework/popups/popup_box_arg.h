#pragma once

#include "engine/core/ref.h"

enum class EPopupboxType : std::int32_t;

// The base of all that a popup is given. A record carries data in and answers out: the caller fills it, subscribes to its
// subjects and asks for the popup, which publishes on them, as a rule when it closes. Caller and popup share the record.
// String ids are those of the normal table, and -1 is none. Records of the player are the live ones, not copies.
struct PopupBoxArg {
    virtual ~PopupBoxArg() = default;

    // The one popup that takes it. A record says so by OPENS, or lets its maker choose among several.
    virtual EPopupboxType Popup() const;

    // For popups that need nothing.
    static const Ref<PopupBoxArg> empty;
};

// The name is that of the popup's template, and a member of EPopupboxType.
EPopupboxType PopupNamed(std::string_view name);

#define OPENS(Name) \
    EPopupboxType Popup() const override \
    { \
        return PopupNamed(#Name); \
    }
