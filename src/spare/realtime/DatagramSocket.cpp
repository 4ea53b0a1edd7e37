/*
 * Wraps a non-blocking ENet UDP socket, bound to a free port that the system picks. The
 * constructor either ends with an open socket or throws, so the other methods don't check it. ENet
 * must be initialised before a socket is created.
 */
#include "spare/realtime/DatagramSocket.h"

#include <enet/enet.h>

#include <stdexcept>

namespace talvenor {

DatagramSocket::DatagramSocket() : socket_(enet_socket_create(ENET_SOCKET_TYPE_DATAGRAM)) {
    ENetAddress any{ENET_HOST_ANY, ENET_PORT_ANY};
    if (socket_ == ENET_SOCKET_NULL || enet_socket_bind(socket_, &any) != 0 ||
        enet_socket_set_option(socket_, ENET_SOCKOPT_NONBLOCK, 1) != 0) {
        // The destructor doesn't run for an object whose constructor throws, so the socket has to
        // be released here.
        if (socket_ != ENET_SOCKET_NULL) enet_socket_destroy(socket_);
        throw std::runtime_error("no UDP socket for datagrams");
    }
}

DatagramSocket::~DatagramSocket() { enet_socket_destroy(socket_); }

void DatagramSocket::Send(const std::string& address, std::span<const uint8_t> bytes) {
    size_t colon = address.rfind(':');
    ENetAddress to{};
    if (colon == std::string::npos || enet_address_set_host(&to, address.substr(0, colon).c_str()) != 0)
        throw std::runtime_error("no server has the address \"" + address + "\"");
    to.port = static_cast<enet_uint16>(std::atoi(address.c_str() + colon + 1));
    ENetBuffer buffer{.data = const_cast<uint8_t*>(bytes.data()), .dataLength = bytes.size()};
    enet_socket_send(socket_, &to, &buffer, 1);
}

bool DatagramSocket::Receive(std::string& sender, std::vector<uint8_t>& bytes) {
    // A UDP datagram is smaller than this, so none is cut off. Afterwards the vector shrinks to
    // what has arrived, or to nothing.
    bytes.resize(65536);
    ENetAddress from{};
    ENetBuffer buffer{.data = bytes.data(), .dataLength = bytes.size()};
    int size = enet_socket_receive(socket_, &from, &buffer, 1);
    bytes.resize(size > 0 ? size : 0);
    if (size <= 0) return false;
    char ip[64] = "";
    enet_address_get_host_ip(&from, ip, sizeof ip);
    sender = ip + (":" + std::to_string(from.port));
    return true;
}

}  // namespace talvenor
