#pragma once
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <stdexcept>
#include <string>
#include <utility>

#include "tools/stand_in.h"

// Two games on one stand-in server, each in a process of its own. They play by turns, since the server follows the
// clock of whoever spoke last:
//
//   TEST_F(TwoGames, SeeTheSame) {
//     StandIn server;
//     OtherGame other(server, "TwoGames.DISABLED_Second");
//     Fly([&] { other.PassTurn(); });
//     other.LeaveTurns();
//     EXPECT_EQ(other.LastWords(), ...);
//   }
//   TEST_F(TwoGames, DISABLED_Second) {
//     StandIn server(OtherGame::Ports());
//     OtherGame other;
//     Fly([&] { other.PassTurn(); });
//     other.LeaveTurns();
//     other.Tell(...);
//   }
class OtherGame {
 public:
  // In the first game: starts this program again, with the test that plays the second one.
  OtherGame(const StandIn& server, const std::string& test) {
    int line[2];
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, line) != 0) throw std::runtime_error("no line");
    setenv(kPorts, server.ports().c_str(), 1);
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, line[1], kLine);
    char program[] = "/proc/self/exe", all[] = "--gtest_also_run_disabled_tests";
    std::string filter = "--gtest_filter=" + test;
    char* words[] = {program, filter.data(), all, nullptr};
    if (posix_spawn(&process_, program, &actions, nullptr, words, environ) != 0)
      throw std::runtime_error("no second game");
    posix_spawn_file_actions_destroy(&actions);
    close(line[1]);
    line_ = line[0];
  }
  // In the second game, which waits for its first turn.
  OtherGame() {
    char turn;
    if (read(line_, &turn, 1) != 1) throw std::runtime_error("there is no first game");
  }
  ~OtherGame() {
    close(line_);
    if (process_) waitpid(process_, nullptr, 0);
  }
  OtherGame(const OtherGame&) = delete;

  static std::string Ports() { return getenv(kPorts); }

  // The other game may play until it says the same.
  void PassTurn() {
    char turn = 't';
    send(line_, &turn, 1, MSG_NOSIGNAL);
    if (read(line_, &turn, 1) != 1) throw std::runtime_error("the other game has ended");
  }
  // It needn't wait for this one any more.
  void LeaveTurns() { send(line_, std::string(1000, 't').data(), 1000, MSG_NOSIGNAL); }

  // What the second game tells at its end, in one line; empty if it failed.
  void Tell(const std::string& words) { send(line_, (':' + words + '\n').data(), words.size() + 2, MSG_NOSIGNAL); }
  std::string LastWords() {
    std::string text;
    for (char letter; read(line_, &letter, 1) == 1 && letter != '\n';) text += letter;
    int status = 0;
    waitpid(std::exchange(process_, 0), &status, 0);
    return status == 0 ? text.substr(text.find(':') + 1) : "";
  }

 private:
  static constexpr const char* kPorts = "STAND_IN";
  static constexpr int kLine = 3;  // the second game's end of the line

  int line_ = kLine;
  pid_t process_ = 0;  // of the second game
};
