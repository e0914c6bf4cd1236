#pragma once

#include "engine/core/fields.h"

class Message;

// Writes values into a message and reads them out, by their field tables. Failures throw MessageError.
//
//   number     as it lies in memory; a bool is one byte, true unless 0
//   text       int32 number of bytes, then UTF-8
//   DateTime   six int16, year to second; what is no date from 1899 on reads as the device's present time
//   list       int16 count, then the items; a negative count reads as an empty list
//   record     its FIELDS in order, the base's first. Reading makes a new record; one that is none cannot be written
namespace MessageMarshal {

void Write(Message& msg, const Type& type, const void* value);
void Read(Message& msg, const Type& type, void* value);

template<class T> void Write(Message& msg, const T& value)
{
    Write(msg, TypeOf<T>::info, &value);
}

template<class T> T Read(Message& msg)
{
    T value{};
    Read(msg, TypeOf<T>::info, &value);
    return value;
}

} // namespace MessageMarshal

// Records go the same way as plain values.
namespace UMessageMarshal = MessageMarshal;
