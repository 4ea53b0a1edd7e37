#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

namespace talvenor {

/// Sends and receives single datagrams outside of any connection. They may get lost.
class DatagramSocket {
public:
    DatagramSocket();
    ~DatagramSocket();
    DatagramSocket(const DatagramSocket&) = delete;
    DatagramSocket& operator=(const DatagramSocket&) = delete;

    /// Sends bytes to an address such as "127.0.0.1:9000".
    void Send(const std::string& address, std::span<const uint8_t> bytes);
    /// Returns at once, with false if nothing has arrived.
    bool Receive(std::string& sender, std::vector<uint8_t>& bytes);

private:
    int socket_;
};

}  // namespace talvenor
