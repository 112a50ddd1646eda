/*
 * Sends the game's traffic to Node processes on this machine and keeps both sides in step.
 * Addresses are rewritten to a local port with the play's time added, and the real connections are
 * wrapped so that a poll blocks until the server has caught up. The wrappers share the cut counter
 * and the relay's port with StandIn through shared pointers, so they notice a cut or a killed
 * server even if they outlive it.
 */
#include "tools/stand_in.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <map>
#include <random>
#include <sstream>
#include <thread>
#include <utility>

#include "engine/data/content.h"
#include "engine/device/files.h"
#include "engine/time/calendar.h"

namespace {

std::string PlayTime() { return std::to_string(Calendar::Utc().Since1970()); }

// Only a server that hangs takes anywhere near the limit.
void BlockUntil(const auto& done) {
  auto deadline = std::chrono::steady_clock::now() + std::chrono::minutes(2);
  while (!done()) {
    if (std::chrono::steady_clock::now() > deadline) throw std::runtime_error("the stand-in server doesn't answer");
    std::this_thread::sleep_for(std::chrono::microseconds(20));
  }
}

// Starts a script of tools/server, with these descriptors as its standard input and output.
pid_t RunNode(const char* script, std::vector<std::string> words, int input = STDIN_FILENO,
              int output = STDOUT_FILENO) {
  // The root is two levels above the file: /x/data/program.json gives /x.
  auto root = std::filesystem::path(Content::Find("program.json")).parent_path().parent_path();
  words.insert(words.begin(), {"node", root / "tools/server" / script});
  // These pointers lead into words, so it must not change from here until the process is spawned.
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  posix_spawn_file_actions_adddup2(&actions, input, STDIN_FILENO);
  posix_spawn_file_actions_adddup2(&actions, output, STDOUT_FILENO);
  // With several threads that read files, the C library of Debian 12 can lose the wake-up for one of them. The server
  // then never starts, about once in some thousand times.
  setenv("UV_THREADPOOL_SIZE", "1", true);
  pid_t process = 0;
  int failure = posix_spawnp(&process, "node", &actions, nullptr, arguments.data(), environ);
  posix_spawn_file_actions_destroy(&actions);
  if (failure) throw std::runtime_error("node can't be started; ./test installs it");
  return process;
}

// A WebSocket whose every poll waits for what the server has to say by then.
class LockstepTransport : public Transport {
 public:
  // The members are initialized in the order of their declaration, so cuts_ must stay declared
  // before cutsBefore_, which reads it.
  LockstepTransport(std::unique_ptr<Transport> socket, std::shared_ptr<const int> cuts)
      : socket_(std::move(socket)), cuts_(std::move(cuts)), cutsBefore_(*cuts_) {}

  // The first poll only waits for the handshake. Each later one sends the play's time and waits
  // for its acknowledgement; as a WebSocket keeps the order, all that the server sent before that
  // is then in received_.
  std::vector<std::string> Poll() override {
    if (polls_ == 0) AwaitPacket("0");   // the handshake, which the game answers before it polls again
    if (polls_ == 1) AwaitPacket("40");  // the socket's id
    if (polls_++ > 0) {
      socket_->Send("421[\"play_time\"," + PlayTime() + ']');
      AwaitPacket(kAcknowledgement);
    }
    // The game didn't ask for these acknowledgements, so it must not see them.
    std::erase_if(received_, [](const std::string& packet) { return packet.starts_with(kAcknowledgement); });
    return std::exchange(received_, {});
  }
  bool Send(const std::string& message) override { return socket_->Send(message); }
  // A cut raises the shared count, which fails each transport opened before it. One opened at
  // count 2 fails once the count is 3, while a new one starts from 3 and works.
  std::string failure() const override { return *cuts_ == cutsBefore_ ? socket_->failure() : "the line is cut"; }

 private:
  static constexpr const char* kAcknowledgement = "431";

  // Keeps every packet that arrives meanwhile for the game. A failure ends the wait too, or a cut
  // line would block until the deadline.
  void AwaitPacket(const char* beginning) {
    BlockUntil([&] {
      bool arrived = false;
      for (std::string& packet : socket_->Poll()) {
        arrived |= packet.starts_with(beginning);
        received_.push_back(std::move(packet));
      }
      return arrived || !failure().empty();
    });
  }

  std::unique_ptr<Transport> socket_;
  std::shared_ptr<const int> cuts_;
  int cutsBefore_;
  std::vector<std::string> received_;
  long polls_ = 0;
};

class LockstepRequest : public WebRequest {
 public:
  explicit LockstepRequest(std::unique_ptr<WebRequest> request) : request_(std::move(request)) {}

  std::optional<WebReply> Poll() override {
    std::optional<WebReply> reply;
    BlockUntil([&] { return (reply = request_->Poll()).has_value(); });
    return reply;
  }

 private:
  std::unique_ptr<WebRequest> request_;
};

// Sends a mark after the datagrams of each frame. The relay returns it once it has handled them, and all that it sent
// before has arrived by then.
class LockstepDatagrams : public DatagramSocket {
 public:
  // port_ is read through relayPort_ and then used for socket_, so the three must stay declared in
  // this order.
  LockstepDatagrams(std::shared_ptr<const int> relayPort, bool isDisturbed)
      : isDisturbed_(isDisturbed),
        relayPort_(std::move(relayPort)),
        port_(*relayPort_),
        socket_(Network::Real().OpenDatagrams("127.0.0.1", port_)) {}

  std::vector<std::string> Poll() override {
    const std::string mark = "mark" + std::to_string(++marks_);
    // Without a relay no mark would come back, and the wait would end in an exception.
    if (!Send(mark)) return {};
    auto patience = std::chrono::steady_clock::now() + std::chrono::seconds(1);
    BlockUntil([&] {
      if (std::chrono::steady_clock::now() > patience) {  // on a busy machine a datagram can be lost
        Send(mark);
        patience += std::chrono::seconds(1);
      }
      bool returned = false;
      for (std::string& datagram : socket_->Poll()) {
        // Marks never reach the game. An echo of an earlier mark, left over from a repeated send,
        // doesn't count: mark7 can't end the wait for mark8.
        if (datagram.starts_with("mark"))
          returned |= datagram == mark;
        else
          received_.push_back(std::move(datagram));
      }
      return returned;
    });
    if (isDisturbed_) Disturb();
    return std::exchange(received_, {});
  }
  bool Send(const std::string& datagram) override {
    // The port is the one from the opening. After Kill the shared port is 0, and if the restarted
    // relay has another one, this socket stays silent and the game has to open a new one.
    bool relayRuns = port_ != 0 && *relayPort_ == port_;
    return relayRuns && socket_->Send(datagram);
  }

 private:
  void Disturb() {
    constexpr long kLate = 12;  // frames
    std::vector<std::string> arrived;
    for (std::string& datagram : received_) {
      // One draw for each datagram: of 30 values, 0 loses it, 1 doubles it and 2 delays it. luck_
      // has the default seed, so each run draws the same sequence.
      const uint32_t luck = luck_() % 30;
      if (luck == 0) continue;
      if (luck == 1) arrived.push_back(datagram);
      (luck == 2 ? late_[marks_ + kLate] : arrived).push_back(std::move(datagram));
    }
    // What came in poll 5 and was held back is due in poll 17, behind that poll's own datagrams.
    // The lookup adds an empty entry if nothing is due, and the erase removes it.
    for (std::string& datagram : late_[marks_]) arrived.push_back(std::move(datagram));
    late_.erase(marks_);
    received_ = std::move(arrived);
  }

  bool isDisturbed_;
  std::minstd_rand luck_;
  std::map<long, std::vector<std::string>> late_;  // by the poll that returns them
  std::shared_ptr<const int> relayPort_;
  int port_;
  std::unique_ptr<DatagramSocket> socket_;
  std::vector<std::string> received_;
  long marks_ = 0;
};

}  // namespace

StandIn::StandIn() {
  char name[] = "/tmp/stand-in-XXXXXX";
  if (!mkdtemp(name)) throw std::runtime_error("cannot make a folder in /tmp");
  folder_ = game_.data = name;
  samples_.data = folder_ + "/samples";
  Start();
  // Comes last, since a constructor that throws runs no destructor, and the network would keep a
  // pointer to a dead object.
  Network::Use(this);
}

// Takes the text of ports(), such as "40123 40124". folder_ stays empty and the game server's
// process 0, so the destructor leaves the other process's server and folder alone.
StandIn::StandIn(const std::string& ports) {
  std::istringstream(ports) >> game_.port >> *game_.relayPort;
  Network::Use(this);
}

StandIn::~StandIn() {
  Network::Use(nullptr);
  Kill();
  // Only after Kill, which waits for the processes to end, so that none still writes there.
  if (!folder_.empty()) std::filesystem::remove_all(folder_);
}

void StandIn::Start() { game_.Start(folder_ + "/trace"); }

void StandIn::Kill() {
  game_.Kill();
  samples_.Kill();
}

// Returns once the server has printed its first line, which tells the ports. A running server must
// be killed first, since its process and input are overwritten here.
void StandIn::Server::Start(const std::string& trace) {
  int input[2], output[2];
  // Without O_CLOEXEC the server would inherit the write end of its own standard input and never
  // see it close.
  if (pipe2(input, O_CLOEXEC) != 0 || pipe2(output, O_CLOEXEC) != 0) throw std::runtime_error("cannot make a pipe");
  process = RunNode(script, {"--port", "0", "--data", data, "--trace", trace, "--attached", "--scripted"}, input[0],
                    output[1]);
  this->input = input[1];
  close(input[0]);
  // With this copy open, the read below would never meet the end of the pipe if the server died
  // silently.
  close(output[1]);
  std::string line;  // "... listens on 127.0.0.1:40123", and the game's server adds "relays matches on 127.0.0.1:40124"
  for (char letter; read(output[0], &letter, 1) == 1 && letter != '\n';) line += letter;
  close(output[0]);
  if (line.empty()) throw std::runtime_error("the stand-in server did not start; ./test installs its packages");
  const std::string host = "127.0.0.1:";
  // Both positions are just behind or at a host: first is where 40123 begins, and the search for
  // second goes on from there. std::stoi stops at the first character that isn't a digit. With one
  // address in the line, second is npos and the relay's port stays as it was.
  const size_t first = line.find(host) + host.size(), second = line.find(host, first);
  port = std::to_string(std::stoi(line.substr(first)));
  if (second != line.npos) *relayPort = std::stoi(line.substr(second + host.size()));
}

void StandIn::Server::Kill() {
  if (!process) return;
  port.clear();
  *relayPort = 0;
  kill(process, SIGKILL);
  // Reaps the process and sets it to 0, so that another Kill does nothing.
  waitpid(std::exchange(process, 0), nullptr, 0);
  close(input);
}

void StandIn::Push(const std::string& event, const std::string& json) {
  int status = 0;
  // Waits for the command to end; a status other than 0 means an error code or a signal.
  waitpid(RunNode("push.js", {"--data", folder_, event, json}), &status, 0);
  if (status != 0) throw std::runtime_error("the stand-in server did not send " + event);
}

// The host is arbitrary, since Redirected replaces it. One Poll is enough because it blocks until
// the reply is there.
size_t StandIn::Memory() { return std::stoul(Get("http://server/memory")->Poll()->body); }

std::vector<Json> StandIn::TakeTrace() {
  std::string trace = Files::Read(folder_ + "/trace").value_or("");
  // Takes whole lines only, as the server may be in the middle of one. With 40 bytes taken and the
  // last newline at 89, end is 90; bytes 40 to 89 are parsed and the rest waits for the next call.
  // Without a newline, npos + 1 is 0.
  size_t end = trace.rfind('\n') + 1;
  std::istringstream lines(trace.substr(traceTaken_, end - traceTaken_));
  traceTaken_ = end;
  std::vector<Json> entries;
  for (std::string line; std::getline(lines, line);) entries.push_back(Json::Parse(line));
  return entries;
}

Json StandIn::Accounts() const { return Json::Parse(Files::Read(folder_ + "/accounts.json").value_or("[]")); }

std::string StandIn::Redirected(const std::string& address) {
  if (game_.port.empty()) return {};  // it has ended
  bool isForSamples = address.find(":7788/") != address.npos;
  // Both servers get the same trace file, so TakeTrace returns the entries of both.
  if (isForSamples && !samples_.process) samples_.Start(folder_ + "/trace");
  const std::string& port = (isForSamples ? samples_ : game_).port;
  size_t path = std::min(address.find('/', address.find("//") + 2), address.size());
  char joint = address.find('?') == address.npos ? '?' : '&';
  return "http://127.0.0.1:" + port + address.substr(path) + joint + "playTime=" + PlayTime();
}

std::unique_ptr<Transport> StandIn::Connect(const std::string& address) {
  return std::make_unique<LockstepTransport>(Real().Connect(Redirected(address)), cuts_);
}

std::unique_ptr<WebRequest> StandIn::Get(const std::string& address) {
  return std::make_unique<LockstepRequest>(Real().Get(Redirected(address)));
}

// Ignores the requested address, since the relay's port changes with each start. isDisturbed is
// copied here, so a later change doesn't affect an open socket.
std::unique_ptr<DatagramSocket> StandIn::OpenDatagrams(const std::string&, int) {
  return std::make_unique<LockstepDatagrams>(game_.relayPort, isDisturbed);
}
