#include "debug/playtest/GameplayTracker.h"

#include <cctype>

#include "board/goals/AbstractLoseCondition.h"
#include "core/log/Debug.h"
#include "data/BlackBoard.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"
#include "platform/network/WebRequest.h"
#include "platform/services/ServiceSettings.h"

namespace qv {

namespace {

constexpr int PLAYTEST_MOVES = 999;

AbstractLoseCondition* MovesInPlay() {
  AbstractLoseCondition* limit = Match3Manager::Instance()->LoseCondition();
  return limit && limit->CountsMoves() ? limit : nullptr;
}

std::string PercentEncoded(std::string_view text) {
  constexpr const char* DIGITS = "0123456789ABCDEF";
  std::string encoded;
  for (const unsigned char letter : text) {
    if (letter < 128 &&
        (std::isalnum(letter) || std::string_view("-._~").find(letter) != std::string_view::npos))
      encoded += static_cast<char>(letter);
    else
      encoded += {'%', DIGITS[letter / 16], DIGITS[letter % 16]};
  }
  return encoded;
}

}  // namespace

void GameplayTracker::Describe(ClassDescription& is) {
  is.Named("GameplayTracker");
  is.Field("player", &GameplayTracker::player);
  is.Field("version", &GameplayTracker::version);
}

void GameplayTracker::WhenStarted() {
  if (Endpoint().empty()) return;
  Match3Logic::OnLevelLoaded.Subscribe(&attached, [this] { hasBegun = false; });
  Match3Logic::OnStartGame.Subscribe(&attached, [this](int) { HandleOnStartGame(); });
  Match3Logic::OnWinGame.Subscribe(&attached, [this] { HandleOnWinGame(); });
}

// Only the first board sets the moves and the start time. The other boards of the level continue with them.
void GameplayTracker::HandleOnStartGame() {
  if (std::exchange(hasBegun, true)) return;
  time = GetWorld().clock.TimeSinceSceneLoad();
  if (AbstractLoseCondition* moves = MovesInPlay()) moves->SetRemainingMoves(PLAYTEST_MOVES);
}

void GameplayTracker::HandleOnWinGame() {
  AbstractLoseCondition* moves = MovesInPlay();
  if (!moves) return;
  time = GetWorld().clock.TimeSinceSceneLoad() - time;
  score = Match3Manager::Instance()->scoreSystem->Score();
  turns = PLAYTEST_MOVES - moves->RemainingMoves();
  level = BlackBoard::Instance()->levelNumber;
  track();
  // After the win, the remaining moves are converted into points one by one, which would take extremely long
  // with this many. Leave only one.
  moves->SetRemainingMoves(1);
}

std::string GameplayTracker::Endpoint() const {
  const ServiceSettings& services = GetWorld().Get<ServiceSettings>();
  const std::string &server = services.Get("trackerServer"), &deployment = services.Get("trackerDeployment");
  if (server.empty() || deployment.empty()) return "";
  if (MayCarrySecrets(server)) return Format("{}/macros/s/{}/exec", server, PercentEncoded(deployment));
  LogWarning("The playtest tracker's server address must use HTTPS");
  return "";
}

Routine GameplayTracker::Send() {
  const std::string endpoint = Endpoint();
  if (endpoint.empty()) co_return;
  const std::string query =
      Format("?player={}&version={}&level={}&turns={}&time={}&score={}", PercentEncoded(player),
             PercentEncoded(version), level, turns, time, score);
  WebRequest request(endpoint + query);
  const bool hasArrived = co_await request;
  if (!hasArrived) co_return LogWarning("Cannot send {} to the playtest tracker: {}", query, request.Error());
  // Anyone who knows the deployment ID can write to the web script, so the address is not logged.
  for (const std::string& line : {std::string("DONE"), query, request.Response()}) Debug::Log(line);
}

}  // namespace qv
