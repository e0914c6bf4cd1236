/*
 * Names a comic's pack: the ID 12 gives webtoon/webtoon12.
 */
#pragma once

#include "engine/core/format.h"

inline std::string WebtoonPack(std::int32_t webtoonID)
{
    return fmt::format("webtoon/webtoon{}", webtoonID);
}
