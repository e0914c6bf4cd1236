/*
 * Does the untyped work behind the record templates, through the record cache of the current
 * transaction. Outside of a transaction each of these calls throws.
 */
#include "sample/server/core/records.h"

#include "sample/server/core/transaction.h"

namespace Server {

namespace {

struct Uids {
    std::int64_t last = 1000;

    FIELDS(last)
};

RecordCache& Cache()
{
    return Transaction::Current().records;
}

} // namespace

void* Storage::Find(Kind kind, const Key& key)
{
    return Cache().Fetch(kind, key.text).record.Record();
}

void* Storage::FindOrMake(Kind kind, const Key& key)
{
    AnyRef& record = Cache().Fetch(kind, key.text).record;
    if (!record.Record())
        FillRecords(record.type, &record.room);
    return record.Record();
}

void* Storage::FindAsStored(Kind kind, const Key& key)
{
    return Cache().Fetch(kind, key.text).stored.Record();
}

std::vector<void*> Storage::All(Kind kind)
{
    return Cache().FetchAll(kind);
}

void Storage::Erase(Kind kind, const Key& key)
{
    // Only the cached reference is cleared; the row goes when WriteChanges finds a null record.
    kind.refType->clear(&Cache().Fetch(kind, key.text).record.room);
}

std::int64_t NewUid()
{
    // The counter is a stored record too: the first number is 1001, and a transaction that is not
    // committed uses up none.
    return ++Shared<Uids>()->last;
}

} // namespace Server
