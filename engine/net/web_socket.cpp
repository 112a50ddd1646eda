#include "engine/net/web_socket.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/sha.h>
#include <strings.h>
#include <wslay/wslay.h>

#include <algorithm>
#include <sstream>
#include <utility>

#include "engine/net/curl_transfer.h"

namespace {

std::string Base64(const unsigned char* bytes, int count) {
  std::string text(size_t((count + 2) / 3 * 4), '\0');
  EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), bytes, count);
  return text;
}

// What the server must answer to the key of the upgrade request.
std::string AcceptanceOf(const std::string& key) {
  std::string salted = key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
  unsigned char digest[SHA_DIGEST_LENGTH];
  SHA1(reinterpret_cast<const unsigned char*>(salted.data()), salted.size(), digest);
  return Base64(digest, sizeof digest);
}

// The first word of a header's value in the head of an HTTP response.
std::string HeaderValue(const std::string& head, const std::string& name) {
  std::istringstream lines(head);
  std::string value;
  for (std::string line; std::getline(lines, line);) {
    if (strncasecmp(line.c_str(), (name + ':').c_str(), name.size() + 1) != 0) continue;
    std::istringstream(line.substr(name.size() + 1)) >> value;
  }
  return value;
}

// libcurl makes the TCP or TLS connection, this class upgrades it, and wslay reads and writes the frames.
class WebSocket : public Transport {
 public:
  explicit WebSocket(const std::string& address) : transfer_(address) {
    transfer_.Set(CURLOPT_CONNECT_ONLY, 1L);
    transfer_.Set(CURLOPT_HTTPPROXYTUNNEL, 1L);
    transfer_.Set(CURLOPT_HTTP_VERSION, long(CURL_HTTP_VERSION_1_1));
    wslay_event_callbacks callbacks{.recv_callback = ReadFrames,
                                    .send_callback = WriteFrames,
                                    .genmask_callback = MakeMask,
                                    .on_msg_recv_callback = TakeMessage};
    if (wslay_event_context_client_init(&frames_, &callbacks, this) != 0) throw std::bad_alloc();
    wslay_event_config_set_max_recv_msg_length(frames_, kLargestMessage);
  }

  ~WebSocket() override {
    if (IsOpen() && wslay_event_queue_close(frames_, WSLAY_CODE_NORMAL_CLOSURE, nullptr, 0) == 0)
      wslay_event_send(frames_);
    wslay_event_context_free(frames_);
  }

  std::vector<std::string> Poll() override {
    readAllowance_ = kMostReadPerPoll;
    frameAllowance_ = kMostFramesPerPoll;
    if (failure_.empty() && stage_ == kConnecting) AwaitConnection();
    if (failure_.empty() && stage_ == kUpgrading) AwaitUpgrade();
    if (IsOpen()) ExchangeFrames();
    return std::exchange(received_, {});
  }

  bool Send(const std::string& message) override {
    if (IsOpen()) ExchangeFrames();  // finds out first whether the server has hung up since the last poll
    if (!IsOpen()) return false;
    wslay_event_msg frame{WSLAY_TEXT_FRAME, reinterpret_cast<const uint8_t*>(message.data()), message.size()};
    if (wslay_event_queue_msg(frames_, &frame) != 0) Fail("a message can't be sent");
    WriteQueued();
    return IsOpen();
  }

  std::string failure() const override { return failure_; }

 private:
  static constexpr size_t kLargestMessage = 1 << 20, kLargestHead = 16 << 10;
  static constexpr size_t kMostUnsent = 8 << 20, kMostUnsentFrames = 4000;  // each ping leaves a pong to send
  // So that a flood can't hold up the frame. The frames of the last read are handled beyond the limit, so reads are
  // short.
  static constexpr size_t kMostReadPerPoll = 256 << 10, kLongestRead = 1 << 10;
  static constexpr int kMostFramesPerPoll = 1000;

  bool IsOpen() const { return stage_ == kUpgraded && failure_.empty(); }
  void Fail(const std::string& why) {
    if (failure_.empty()) failure_ = why;
  }

  void AwaitConnection() {
    std::optional<CURLcode> result = transfer_.Poll();
    if (!result) return;
    if (*result != CURLE_OK) return Fail(curl_easy_strerror(*result));
    unsigned char nonce[16];
    if (RAND_bytes(nonce, sizeof nonce) != 1) return Fail("there are no random numbers");
    key_ = Base64(nonce, sizeof nonce);
    request_ = UpgradeRequest();
    stage_ = kUpgrading;
  }

  std::string UpgradeRequest() const {
    auto part = [this](const char* mark, CURLUPart which) {
      std::string text = transfer_.Part(which);
      return text.empty() ? text : mark + text;
    };
    return "GET " + part("", CURLUPART_PATH) + part("?", CURLUPART_QUERY) + " HTTP/1.1\r\n" +  //
           "Host: " + part("", CURLUPART_HOST) + part(":", CURLUPART_PORT) + "\r\n" +
           "Upgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Version: 13\r\n" + "Sec-WebSocket-Key: " + key_ +
           "\r\n\r\n";
  }

  void AwaitUpgrade() {
    if (!request_.empty()) request_.erase(0, Write(request_.data(), request_.size()));
    // Byte by byte, since the first frames follow the head at once.
    for (char byte; !head_.ends_with("\r\n\r\n"); head_ += byte) {
      if (head_.size() > kLargestHead) return Fail("the server doesn't speak HTTP");
      if (!Read(&byte, 1)) return;
    }
    if (!head_.starts_with("HTTP/1.1 101") || HeaderValue(head_, "Sec-WebSocket-Accept") != AcceptanceOf(key_))
      return Fail("the server refuses the WebSocket");
    stage_ = kUpgraded;
  }

  void ExchangeFrames() {
    if (wslay_event_recv(frames_) != 0) Fail("the connection is broken");
    WriteQueued();
    if (!wslay_event_want_read(frames_)) Fail(wslay_event_get_close_received(frames_) ? kHungUp : kUnreadable);
  }

  void WriteQueued() {
    if (wslay_event_send(frames_) != 0) Fail("the connection is broken");
    if (wslay_event_get_queued_msg_length(frames_) > kMostUnsent ||
        wslay_event_get_queued_msg_count(frames_) > kMostUnsentFrames)
      Fail("the server has stopped reading");
  }

  // Both return the number of bytes moved; 0 when the socket is not ready or has failed.
  size_t Read(void* bytes, size_t room) {
    if (!readAllowance_) return 0;
    size_t count = 0;
    CURLcode result = curl_easy_recv(transfer_.handle(), bytes, std::min(room, readAllowance_), &count);
    if (result == CURLE_OK && !count) Fail(kHungUp);
    if (result != CURLE_OK && result != CURLE_AGAIN) Fail(curl_easy_strerror(result));
    readAllowance_ -= count;
    return count;
  }
  size_t Write(const void* bytes, size_t size) {
    size_t count = 0;
    CURLcode result = curl_easy_send(transfer_.handle(), bytes, size, &count);
    if (result != CURLE_OK && result != CURLE_AGAIN) Fail(curl_easy_strerror(result));
    return count;
  }

  // The callbacks of wslay.
  static ssize_t CountOrWait(wslay_event_context_ptr frames, size_t count) {
    if (count) return ssize_t(count);
    wslay_event_set_error(frames, WSLAY_ERR_WOULDBLOCK);
    return -1;
  }
  static ssize_t ReadFrames(wslay_event_context_ptr frames, uint8_t* bytes, size_t room, int, void* self) {
    auto& socket = *static_cast<WebSocket*>(self);
    return CountOrWait(frames, socket.frameAllowance_ > 0 ? socket.Read(bytes, std::min(room, kLongestRead)) : 0);
  }
  static ssize_t WriteFrames(wslay_event_context_ptr frames, const uint8_t* bytes, size_t size, int, void* self) {
    return CountOrWait(frames, static_cast<WebSocket*>(self)->Write(bytes, size));
  }
  static int MakeMask(wslay_event_context_ptr, uint8_t* bytes, size_t size, void*) {
    return RAND_bytes(bytes, int(size)) == 1 ? 0 : -1;
  }
  static void TakeMessage(wslay_event_context_ptr, const wslay_event_on_msg_recv_arg* message, void* self) {
    auto& socket = *static_cast<WebSocket*>(self);
    --socket.frameAllowance_;
    if (message->opcode != WSLAY_TEXT_FRAME) return;
    socket.received_.emplace_back(message->msg, message->msg + message->msg_length);
  }

  static constexpr const char* kHungUp = "the server has closed the connection";

  CurlTransfer transfer_;
  wslay_event_context_ptr frames_ = nullptr;
  enum { kConnecting, kUpgrading, kUpgraded } stage_ = kConnecting;
  std::string key_, request_, head_, failure_;
  std::vector<std::string> received_;
  size_t readAllowance_ = 0;
  int frameAllowance_ = 0;
};

}  // namespace

std::unique_ptr<Transport> OpenWebSocket(const std::string& address) { return std::make_unique<WebSocket>(address); }
