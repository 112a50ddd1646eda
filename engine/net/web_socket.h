#pragma once
#include "engine/net/network.h"

// Opens a WebSocket (RFC 6455) to an http:// or https:// address. A received message of more than a megabyte ends the
// connection; binary messages are dropped.
std::unique_ptr<Transport> OpenWebSocket(const std::string& address);
