#pragma once
#include "engine/net/network.h"

// Opens a UDP socket that is connected to a numeric IP address.
std::unique_ptr<DatagramSocket> OpenDatagramSocket(const std::string& ip, int port);
