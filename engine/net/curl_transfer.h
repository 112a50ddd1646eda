#pragma once
#include <curl/curl.h>

#include <cstdint>
#include <optional>
#include <string>

// One libcurl transfer that is driven by polling, set up as all of this program's are: HTTP or HTTPS only, certificates
// and host names checked, no proxy for this machine's own addresses. For use inside engine/net.
class CurlTransfer {
 public:
  explicit CurlTransfer(const std::string& address);
  ~CurlTransfer();
  CurlTransfer(const CurlTransfer&) = delete;

  void Set(CURLoption option, auto value) { curl_easy_setopt(easy_, option, value); }
  CURL* handle() const { return easy_; }

  // A part of the address; empty when it has none.
  std::string Part(CURLUPart part) const;
  bool IsLoopback() const;

  // Does the work that is due, for all transfers at once; returns the result once this one has ended.
  std::optional<CURLcode> Poll();

 private:
  CURLU* address_;
  CURL* easy_;
  bool isStarted_ = false;
  uint64_t knownRound_ = 0;  // how often all transfers had been driven at the last poll
  std::optional<CURLcode> result_;
};
