/*
 * Keeps reading and reporting out of the header, so that code with handlers needn't include the
 * marshalling.
 */
#include "net/protocol/rmi_handler.h"

#include "net/transport/message_marshal.h"

#include <cstdio>

void RmiHandlerBase::Read(Message& msg, const Type& type, void* value)
{
    MessageMarshal::Read(msg, type, value);
}

void RmiHandlerBase::ReportUnhandled()
{
    std::puts("Error: RMI function that a user did not create has been called.");
}
