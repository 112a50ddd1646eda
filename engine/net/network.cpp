#include "engine/net/network.h"

#include "engine/device/device.h"
#include "engine/net/curl_transfer.h"
#include "engine/net/datagram_socket.h"
#include "engine/net/web_socket.h"

namespace {

constexpr const char* kNoNetwork = "there is no network";

class OfflineNetwork : public Network {
 public:
  bool Reaches(const std::string&) override { return false; }
  std::unique_ptr<Transport> Connect(const std::string&) override { return std::make_unique<FailedTransport>(); }
  std::unique_ptr<WebRequest> Get(const std::string&) override { return std::make_unique<FailedRequest>(); }
  std::unique_ptr<DatagramSocket> OpenDatagrams(const std::string&, int) override {
    return std::make_unique<ClosedSocket>();
  }

 private:
  struct FailedTransport : Transport {
    std::vector<std::string> Poll() override { return {}; }
    bool Send(const std::string&) override { return false; }
    std::string failure() const override { return kNoNetwork; }
  };
  struct ClosedSocket : DatagramSocket {
    std::vector<std::string> Poll() override { return {}; }
    bool Send(const std::string&) override { return false; }
  };
  struct FailedRequest : WebRequest {
    std::optional<WebReply> Poll() override { return WebReply{.error = kNoNetwork}; }
  };
};

class CurlRequest : public WebRequest {
 public:
  explicit CurlRequest(const std::string& address) : transfer_(address) {
    transfer_.Set(CURLOPT_FOLLOWLOCATION, 1L);
    transfer_.Set(CURLOPT_MAXREDIRS, 5L);
    transfer_.Set(CURLOPT_REDIR_PROTOCOLS_STR, transfer_.Part(CURLUPART_SCHEME) == "https" ? "https" : "http,https");
    transfer_.Set(CURLOPT_ACCEPT_ENCODING, "");
    transfer_.Set(CURLOPT_WRITEFUNCTION, &CurlRequest::Append);
    transfer_.Set(CURLOPT_WRITEDATA, &body_);
    transfer_.Set(CURLOPT_HEADERFUNCTION, &CurlRequest::CountHeader);
    transfer_.Set(CURLOPT_HEADERDATA, &headerBytes_);
  }

  std::optional<WebReply> Poll() override {
    std::optional<CURLcode> result = transfer_.Poll();
    if (!result) return {};
    if (*result == CURLE_WRITE_ERROR) return WebReply{.error = "the reply is too large"};
    if (*result != CURLE_OK) return WebReply{.error = curl_easy_strerror(*result)};
    long status = 0;
    curl_easy_getinfo(transfer_.handle(), CURLINFO_RESPONSE_CODE, &status);
    if (status / 100 != 2) return WebReply{.error = "HTTP status " + std::to_string(status)};
    return WebReply{.body = std::move(body_)};
  }

  WebProgress progress() const override {
    curl_off_t arrived = 0, all = 0;
    curl_easy_getinfo(transfer_.handle(), CURLINFO_SIZE_DOWNLOAD_T, &arrived);
    curl_easy_getinfo(transfer_.handle(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &all);  // -1 while it is unknown
    return {uint64_t(arrived), all > 0 ? float(arrived) / float(all) : 0};
  }

 private:
  static constexpr size_t kLargestBody = 16 << 20, kLargestHeaders = 256 << 10;

  static size_t Append(char* bytes, size_t, size_t count, void* body) {
    auto& text = *static_cast<std::string*>(body);
    if (text.size() + count > kLargestBody) return CURL_WRITEFUNC_ERROR;
    text.append(bytes, count);
    return count;
  }
  // libcurl keeps every header, and any number of them may follow a body.
  static size_t CountHeader(char*, size_t, size_t count, void* headerBytes) {
    size_t& total = *static_cast<size_t*>(headerBytes);
    total += count;
    return total > kLargestHeaders ? CURL_WRITEFUNC_ERROR : count;
  }

  std::string body_;
  size_t headerBytes_ = 0;
  CurlTransfer transfer_;
};

class RealNetwork : public Network {
 public:
  bool Reaches(const std::string& address) override { return CurlTransfer(address).IsLoopback() || Device::Online(); }
  std::unique_ptr<Transport> Connect(const std::string& address) override { return OpenWebSocket(address); }
  std::unique_ptr<WebRequest> Get(const std::string& address) override {
    return std::make_unique<CurlRequest>(address);
  }
  std::unique_ptr<DatagramSocket> OpenDatagrams(const std::string& ip, int port) override {
    return OpenDatagramSocket(ip, port);
  }
};

Network* replacement = nullptr;

}  // namespace

Network& Network::Current() { return replacement ? *replacement : Device::Rehearsing() ? Offline() : Real(); }
void Network::Use(Network* network) { replacement = network; }

Network& Network::Real() {
  static RealNetwork network;
  return network;
}

Network& Network::Offline() {
  static OfflineNetwork network;
  return network;
}
