#include "engine/net/datagram_socket.h"

#include <fcntl.h>
#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>

namespace {

class UdpSocket : public DatagramSocket {
 public:
  UdpSocket(const std::string& ip, int port) {
    const addrinfo wanted{.ai_flags = AI_NUMERICHOST | AI_NUMERICSERV, .ai_socktype = SOCK_DGRAM};
    addrinfo* place = nullptr;
    if (getaddrinfo(ip.c_str(), std::to_string(port).c_str(), &wanted, &place) != 0) return;
    socket_ = socket(place->ai_family, place->ai_socktype, place->ai_protocol);
    fcntl(socket_, F_SETFD, FD_CLOEXEC);
    if (connect(socket_, place->ai_addr, place->ai_addrlen) != 0) Close();
    freeaddrinfo(place);
  }
  ~UdpSocket() override { Close(); }
  UdpSocket(const UdpSocket&) = delete;

  std::vector<std::string> Poll() override {
    constexpr int kMostAtOnce = 1000;  // so that a flood can't hold up a frame
    std::vector<std::string> datagrams;
    char bytes[1500];
    for (int i = 0; i < kMostAtOnce; ++i) {
      ssize_t size = recv(socket_, bytes, sizeof bytes, MSG_DONTWAIT);
      if (size >= 0)
        datagrams.emplace_back(bytes, size_t(size));
      else if (errno != ECONNREFUSED && errno != EINTR)  // the first: nobody took an earlier datagram
        break;
    }
    return datagrams;
  }

  bool Send(const std::string& datagram) override {
    return send(socket_, datagram.data(), datagram.size(), MSG_DONTWAIT) == ssize_t(datagram.size());
  }

 private:
  void Close() {
    if (socket_ >= 0) close(socket_);
    socket_ = -1;
  }

  int socket_ = -1;
};

}  // namespace

std::unique_ptr<DatagramSocket> OpenDatagramSocket(const std::string& ip, int port) {
  return std::make_unique<UdpSocket>(ip, port);
}
