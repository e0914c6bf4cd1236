#pragma once

#include <string>

// What a player whose version may no longer run is told, and where the new one is.
struct UpdateNotice {
    std::string text;
    std::string storeLink;

    // That of the patch-info row; without a row, the edition's own.
    static UpdateNotice Current();

    void OpenStore() const;
};
