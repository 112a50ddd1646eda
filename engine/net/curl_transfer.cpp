#include "engine/net/curl_transfer.h"

#include <arpa/inet.h>

#include <utility>

namespace {

// All transfers share one multi handle, which keeps the system's certificates: reading them takes some 40 ms. It lives
// as long as the program.
CURLM* Multi() {
  static CURLM* const multi = curl_multi_init();
  return multi;
}

// How often the transfers have been driven.
uint64_t rounds = 0;

// Whether libcurl knows a file with all certificates. Only such a file is kept, and only without a folder beside it.
bool HasCertificateFile() { return curl_version_info(CURLVERSION_NOW)->cainfo; }

}  // namespace

CurlTransfer::CurlTransfer(const std::string& address) {
  [[maybe_unused]] static const CURLcode initialised = curl_global_init(CURL_GLOBAL_DEFAULT);
  address_ = curl_url();
  easy_ = curl_easy_init();
  // The parser also refuses blanks and control characters, so the parts are safe to write into a request.
  if (curl_url_set(address_, CURLUPART_URL, address.c_str(), 0) != CURLUE_OK) result_ = CURLE_URL_MALFORMAT;
  Set(CURLOPT_CURLU, address_);
  Set(CURLOPT_PROTOCOLS_STR, "http,https");
  if (HasCertificateFile()) Set(CURLOPT_CAPATH, nullptr);
  Set(CURLOPT_PRIVATE, this);
  Set(CURLOPT_NOSIGNAL, 1L);
  Set(CURLOPT_QUICK_EXIT, 1L);  // otherwise cancelling waits for a name look-up to end
  if (IsLoopback()) Set(CURLOPT_PROXY, "");
}

CurlTransfer::~CurlTransfer() {
  if (isStarted_) curl_multi_remove_handle(Multi(), easy_);
  curl_easy_cleanup(easy_);
  curl_url_cleanup(address_);
}

std::string CurlTransfer::Part(CURLUPart part) const {
  char* found = nullptr;
  if (curl_url_get(address_, part, &found, 0) != CURLUE_OK) return {};
  std::string text = found;
  curl_free(found);
  return text;
}

bool CurlTransfer::IsLoopback() const {
  std::string host = Part(CURLUPART_HOST);
  in_addr number;
  if (inet_pton(AF_INET, host.c_str(), &number) == 1) return ntohl(number.s_addr) >> 24 == IN_LOOPBACKNET;
  return host == "localhost" || host == "[::1]";
}

std::optional<CURLcode> CurlTransfer::Poll() {
  if (result_) return result_;
  if (!std::exchange(isStarted_, true)) {
    curl_multi_add_handle(Multi(), easy_);
    knownRound_ = rounds;
  }
  // If another transfer has driven all since the last poll of this one, that is enough: once a frame, however many
  // there are.
  if (std::exchange(knownRound_, rounds) != rounds) return {};
  knownRound_ = ++rounds;
  int count = 0;
  if (curl_multi_perform(Multi(), &count) != CURLM_OK) result_ = CURLE_FAILED_INIT;
  while (CURLMsg* ended = curl_multi_info_read(Multi(), &count)) {
    CurlTransfer* transfer = nullptr;
    curl_easy_getinfo(ended->easy_handle, CURLINFO_PRIVATE, &transfer);
    transfer->result_ = ended->data.result;
  }
  return result_;
}
