#!/usr/bin/env python3
"""Makes the senders and receivers of all remote calls from src/net/protocol/calls.txt.

usage: generate_calls.py OUT_DIR

OUT_DIR/net/protocol/game/<group>.h            the requests that screens send, and their ids; match/ likewise
                     game/<group>_replies.h    where the handlers of the replies are set
                     <protocol>_common.h       all ids
                     <protocol>_proxy.h        the sender
                     <protocol>_stub.h         the receiver
                     call_ids.h                all ids of each protocol, for tests that try every call
OUT_DIR/client/*.cpp                           the client's halves, and the field tables that both sides use
OUT_DIR/server/*.cpp                           the servers' halves
OUT_DIR/server/calls/<server>/<group>.h        what the sample servers' handlers receive and reply
OUT_DIR/server/notices.h, call_table.h         what they tell unasked; all requests

A file that would not change is not touched, so that nothing is compiled again for it.
"""

import re
import sys
from dataclasses import dataclass, field
from pathlib import Path

TABLE = Path(__file__).resolve().parent.parent / "src/net/protocol/calls.txt"
BANNER = "// Made from net/protocol/calls.txt by tools/generate_calls.py. Do not edit.\n"

SMALL_TYPES = {"bool": "bool", "int32": "std::int32_t", "int64": "std::int64_t", "float32": "float", "DateTime": "DateTime"}

# What a reply calls its result code, and the replies that are not named after their request.
CODE_NAMES = {"Error", "iError", "_Error"}
ODD_REPLIES = {"LogInReq": "LogInAck01", "EndWorldArenaReq": "EndWorldAenaAck"}

ENTRY = re.compile(r"\s*(?:\[(?P<protocol>\w+)(?: (?P<group>\w+))?\]|(?P<id>\d+) (?P<name>\w+)\((?P<arguments>[^()]*)\)(?: (?P<context>[A-Za-z]+))?)")
CONTEXTS = ("Reliable", "FastEncryp", "ReliableCompress", "FastEncrypCompress")
EITHER = "either"
ARGUMENT = re.compile(r"(bool|int32|int64|float32|string|DateTime|BR\w+)(\[\])? (\w+)")


@dataclass
class Argument:
    type: str
    is_list: bool
    name: str

    def value_type(self):
        item = SMALL_TYPES.get(self.type) or ("std::string" if self.type == "string" else f"Ref<{self.type}>")
        return f"std::vector<{item}>" if self.is_list else item

    def parameter(self):
        by_value = self.type in SMALL_TYPES and not self.is_list
        return f"{self.value_type()} {self.name}" if by_value else f"const {self.value_type()}& {self.name}"


@dataclass
class Call:
    id: int
    name: str
    arguments: list
    context: str
    group: str

    def parameters(self):
        chosen = ["RmiContext rmiContext"] if self.context == EITHER else []
        return ", ".join(chosen + [argument.parameter() for argument in self.arguments])

    def value_types(self):
        return ", ".join(f"{argument.value_type()} /* {argument.name} */" for argument in self.arguments)

    def sent_as(self):
        return "rmiContext" if self.context == EITHER else f"RmiContext::{self.context}"

    def begins_with_code(self):
        return bool(self.arguments) and self.arguments[0].name in CODE_NAMES

    def can_refuse(self):
        """The login's code is the first field of its record, and so travels in the same place."""
        return self.begins_with_code() or self.name == ODD_REPLIES["LogInReq"]


@dataclass
class Protocol:
    name: str
    calls: list = field(default_factory=list)

    def header(self, part):
        stem = re.sub(r"(?<=[a-z])(?=[A-Z])", "_", self.name).lower()
        return f"net/protocol/{stem}_{part}.h"

    def server(self):
        return self.name[:-len("ServerC2S")]

    def groups(self):
        """Each group's name, or "" for a protocol without groups, and its calls."""
        return {name: [call for call in self.calls if call.group == name] for name in dict.fromkeys(call.group for call in self.calls)}


def parse_arguments(text):
    arguments = []
    for part in filter(None, map(str.strip, text.split(","))):
        match = ARGUMENT.fullmatch(part)
        if not match:
            raise ValueError(f"'{part}' is not a type and a name")
        arguments.append(Argument(match[1], bool(match[2]), match[3]))
    return arguments


def parse_table(text):
    text = re.sub(r"#.*", "", text).rstrip()
    protocols, group, position = {}, "", 0
    while position < len(text):
        entry = ENTRY.match(text, position)
        if not entry or not (protocols or entry["protocol"]):
            raise ValueError(f"cannot read '{text[position:].strip().splitlines()[0]}'")
        position = entry.end()
        if entry["protocol"]:
            protocol, group = protocols.setdefault(entry["protocol"], Protocol(entry["protocol"])), entry["group"] or ""
            continue
        call = Call(int(entry["id"]), entry["name"], parse_arguments(entry["arguments"]), entry["context"] or CONTEXTS[0], group)
        if call.context not in (*CONTEXTS, EITHER):
            raise ValueError(f"{call.name} can't travel as '{call.context}'")
        protocol.calls.append(call)
    check_ids(protocols.values())
    return list(protocols.values())


def check_ids(protocols):
    used = set()
    for protocol in protocols:
        for call in protocol.calls:
            if call.id in used:
                raise ValueError(f"the id {call.id} is used twice; the next free one is {max(other.id for other in protocol.calls) + 1}")
            used.add(call.id)


def includes(paths):
    return "".join(f'#include "{path}"\n' for path in paths)


def header(protocol, needs, opening, members):
    body = "".join(f"    {member}\n" for member in members)
    return f"#pragma once\n\n{needs}\nnamespace {protocol.name} {{\n\n{opening}\n{body}}};\n\n}}\n"


def ids(protocol, calls):
    constants = "".join(f"inline constexpr std::int32_t Rmi_{call.name} = {call.id};\n" for call in calls)
    return f"namespace {protocol.name}::Common {{\n\n{constants}\n}}\n"


def common_header(protocol):
    return "#pragma once\n\n#include <cstdint>\n\n" + ids(protocol, protocol.calls)


def common_header_of_groups(protocol):
    return "#pragma once\n\n" + includes(group_header(protocol, name) for name in protocol.groups())


def in_groups(protocol):
    return "" not in protocol.groups()


def group_header(protocol, name, part=""):
    return f"net/protocol/{protocol.server().lower()}/{name}{part}.h"


def request_group(protocol, calls):
    """The session with that server is one for the whole run, so who sends needs to name none."""
    text = "#pragma once\n\n" + includes(["base/records/fwd.h", "net/transport/rmi_context.h"]) + "\n" + ids(protocol, calls)
    senders = "".join(f"void {call.name}({call.parameters()});\n" for call in calls)
    return text + f"\nnamespace {protocol.server()}Server {{\n\n{senders}\n}}\n"


def reply_group(protocol, calls):
    text = "#pragma once\n\n" + includes(["base/records/fwd.h", "net/protocol/rmi_handler.h"])
    places = "".join(f"RmiHandler<{call.value_types()}>& {call.name}(Stub& stub);\n" for call in calls)
    return text + f"\nnamespace {protocol.name} {{\n\nclass Stub;\n\n{places}\n}}\n"


def session_calls(requests, replies):
    """What the headers of the groups declare."""
    text = ""
    for protocol in requests:
        server = f"{protocol.server()}Server"
        text += includes([*(group_header(protocol, name) for name in protocol.groups()), protocol.header("proxy"),
                          f"net/session/br_net_{protocol.server().lower()}_server.h"])
        for call in protocol.calls:
            names = (["rmiContext"] if call.context == EITHER else []) + [argument.name for argument in call.arguments]
            text += f"\nvoid {server}::{call.name}({call.parameters()})\n"
            text += f"{{\n    BRNet{server}::Instance().proxy->{call.name}({', '.join(names)});\n}}\n"
    for protocol in replies:
        text += includes([*(group_header(protocol, name, "_replies") for name in protocol.groups()), protocol.header("stub")])
        for call in protocol.calls:
            text += f"\nRmiHandler<{call.value_types()}>& {protocol.name}::{call.name}(Stub& stub)\n{{\n    return stub.{call.name};\n}}\n"
    return text


def call_ids(protocols):
    text = "#pragma once\n\n#include <cstdint>\n\nnamespace CallIDs {\n\n"
    for protocol in protocols:
        ids = ", ".join(str(call.id) for call in protocol.calls)
        text += f"inline constexpr std::int32_t {protocol.name}[] = {{{ids}}};\n"
    return text + "\n}\n"


def proxy_header(protocol):
    members = [f"void {call.name}({call.parameters()});" for call in protocol.calls]
    needs = includes(["base/records/fwd.h", "net/protocol/rmi_proxy.h"])
    return header(protocol, needs, "class Proxy : public RmiProxy {\npublic:", members)


def stub_header(protocol):
    members = ["Stub();", "~Stub() override;", "bool ProcessReceivedMessage(Message& msg) override;"]
    for call in protocol.calls:
        members += [f"using {call.name}Delegate = RmiHandler<{call.value_types()}>;", f"{call.name}Delegate {call.name};"]
    members += ["private:"] + [f"void ProcessReceivedMessage_{call.name}(Message& msg);" for call in protocol.calls]
    needs = includes(["base/records/fwd.h", "net/protocol/rmi_stub.h"])
    return header(protocol, needs, "class Stub : public RmiStub {\npublic:", members)


def senders(protocols):
    text = includes(protocol.header("proxy") for protocol in protocols)
    for protocol in protocols:
        for call in protocol.calls:
            names = ", ".join(argument.name for argument in call.arguments)
            text += f"\nvoid {protocol.name}::Proxy::{call.name}({call.parameters()})\n"
            text += f"{{\n    Send({call.sent_as()}, {call.id}, {{{names}}});\n}}\n"
    return text


def receivers(protocols):
    text = includes(["net/transport/message.h"] + [protocol.header("stub") for protocol in protocols])
    for protocol in protocols:
        stub = f"{protocol.name}::Stub"
        cases = ""
        for call in protocol.calls:
            reader = f"ProcessReceivedMessage_{call.name}"
            text += f"\nvoid {stub}::{reader}(Message& msg)\n{{\n    {call.name}.Receive(msg);\n}}\n"
            cases += f"    case {call.id}: {reader}(msg); return true;\n"
        text += f"\n{stub}::Stub() = default;\n{stub}::~Stub() = default;\n"
        text += f"\nbool {stub}::ProcessReceivedMessage(Message& msg)\n"
        text += f"{{\n    switch (msg.ID()) {{\n{cases}    default: return false;\n    }}\n}}\n"
    return text


def argument_types(protocols):
    types = {argument.value_type() for protocol in protocols for call in protocol.calls for argument in call.arguments}
    text = includes(["base/records/all.h", "net/protocol/argument_type.h"])
    text += "\ntemplate<class T> const Type& ArgumentType()\n{\n    return TypeOf<T>::info;\n}\n\n"
    return text + "".join(f"template const Type& ArgumentType<{name}>();\n" for name in sorted(types))


def services(protocols):
    """For each server: its name, each request with its reply or None, and all that it sends."""
    by_name = {protocol.name: protocol for protocol in protocols}
    for name in [name.removesuffix("ServerC2S") for name in by_name if name.endswith("C2S")]:
        sent = {call.name: call for call in by_name[f"{name}ServerS2C"].calls}
        requests = by_name[f"{name}ServerC2S"].calls
        replies = [sent.get(call.name.removesuffix("Req") + "Ack") or sent.get(ODD_REPLIES.get(call.name)) for call in requests]
        yield name, list(zip(requests, replies)), sent.values()


def reply_ids(protocols):
    pairs = [(request, reply) for _, exchanges, _ in services(protocols) for request, reply in exchanges if reply]
    cases = "".join(f"    case {request.id}: return {reply.id};\n" for request, reply in pairs)
    text = includes(["net/protocol/reply_ids.h"]) + "\nstd::optional<std::int32_t> ReplyIDOf(std::int32_t requestID)\n"
    return text + f"{{\n    switch (requestID) {{\n{cases}    default: return std::nullopt;\n    }}\n}}\n"


def forwarding(head, arguments, send, first=(), first_parameters=()):
    parameters = ", ".join([*first_parameters, *(argument.parameter() for argument in arguments)])
    values = ", ".join([*first, *(argument.name for argument in arguments)])
    return f"    {head}({parameters}) {{ {send}{{{values}}}); }}\n"


def server_calls(server, exchanges):
    text = "#pragma once\n\n" + includes(["base/records/fwd.h", "sample/server/core/call.h"])
    text += f"\nnamespace Server::{server}Calls {{\n"
    for request, reply in exchanges:
        types = ", ".join(argument.value_type() for argument in request.arguments)
        text += f"\nstruct {request.name.removesuffix('Req')}Req {{\n    static constexpr std::int32_t CallID = {request.id};\n"
        text += f"    using Takes = TypeList<{types}>;\n"
        if reply:
            code = ["Server::Success"] if reply.begins_with_code() else []
            text += forwarding("static void Reply", reply.arguments[len(code):], "SendReply(", code)
            text += forwarding("static void ReplyTo", reply.arguments[len(code):], f"other.Send({reply.id}, ", code,
                               ["const Addressee& other"])
        text += "};\n"
    return text + "\n}\n"


def notices(protocols):
    text = "#pragma once\n\n" + includes(["base/records/fwd.h", "sample/server/core/call.h"])
    for name, exchanges, sent in services(protocols):
        replies = [reply for _, reply in exchanges]
        text += f"\nnamespace Server::{name}Calls {{\n\nstruct Notices : Addressee {{\n"
        text += "".join(forwarding(f"void {call.name}", call.arguments, f"Send({call.id}, ") for call in sent if call not in replies)
        text += "};\n\n}\n"
    return text


def call_table(protocols):
    text = "#pragma once\n\n" + includes(["sample/server/core/call.h"])
    text += "\nnamespace Server {\n\ninline constexpr CallInfo CallTable[] = {\n"
    for name, exchanges, _ in services(protocols):
        for request, reply in exchanges:
            answer = f", {reply.id}, {str(reply.can_refuse()).lower()}" if reply else ""
            text += f'    {{{request.id}, "{request.name}", Service::{name}{answer}}},\n'
    return text + "};\n\n}\n"


def generate(protocols):
    requests = [protocol for protocol in protocols if protocol.name.endswith("C2S")]
    replies = [protocol for protocol in protocols if protocol.name.endswith("S2C")]
    files = {
        "client/argument_types.cpp": argument_types(protocols),
        "client/request_senders.cpp": senders(requests),
        "client/reply_receivers.cpp": receivers(replies),
        "client/reply_ids.cpp": reply_ids(protocols),
        "client/session_calls.cpp": session_calls(list(filter(in_groups, requests)), list(filter(in_groups, replies))),
        "server/request_receivers.cpp": receivers(requests),
        "server/reply_senders.cpp": senders(replies),
        "server/notices.h": notices(protocols),
        "server/call_table.h": call_table(protocols),
        "net/protocol/call_ids.h": call_ids(protocols),
    }
    for server, exchanges, _ in services(protocols):
        for group in dict.fromkeys(request.group for request, _ in exchanges):
            path = "/".join(filter(None, ["server/calls", server.lower(), group]))
            files[f"{path}.h"] = server_calls(server, [pair for pair in exchanges if pair[0].group == group])
    for protocol in filter(in_groups, protocols):
        for name, calls in protocol.groups().items():
            if protocol in requests:
                files[group_header(protocol, name)] = request_group(protocol, calls)
            else:
                files[group_header(protocol, name, "_replies")] = reply_group(protocol, calls)
    for protocol in protocols:
        is_split = in_groups(protocol) and protocol in requests
        files[protocol.header("common")] = common_header_of_groups(protocol) if is_split else common_header(protocol)
        files[protocol.header("proxy")] = proxy_header(protocol)
        files[protocol.header("stub")] = stub_header(protocol)
    return files


def write_if_changed(path, text):
    if path.exists() and path.read_text(encoding="utf-8") == text:
        return
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(text, encoding="utf-8")


def main():
    if len(sys.argv) != 2:
        sys.exit(__doc__)
    try:
        protocols = parse_table(TABLE.read_text(encoding="utf-8"))
    except ValueError as error:
        sys.exit(f"{TABLE}: {error}")
    for name, text in generate(protocols).items():
        write_if_changed(Path(sys.argv[1]) / name, BANNER + text)


if __name__ == "__main__":
    main()
