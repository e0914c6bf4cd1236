#pragma once

#include "base/records/account/br_resource_info.h"
#include "base/type3_key.h"
#include "engine/core/ref.h"

// What one reply gave or took: the gain for each resource key, and one entry for each new hero, artifact, accessory and card.
using ChangeMap = OrderedMap<Type3Key, Ref<BRResourceInfo>>;

// Enters one piece of a new hero, artifact, accessory or card, unless it is there already.
template<class Record> void NoteNewPiece(ChangeMap& changeValue, const Record& record)
{
    const auto piece = record.ToBRResource();
    piece->Value1 = 1;
    changeValue.Add(Type3Key::GetKey(record), piece);
}
