/*
 * Tests how the game looks for an opponent, using a temporary server and, where needed, a second
 * client that waits in a room of its own. The constructor signs in a player, builds the game on
 * that connection and sets the search rules. Each test then starts a search and runs frames with
 * PlayUntil until the expected state appears. TestMatchPanels takes the place of the screens: it
 * accepts the offer to play against the computer and records what was shown.
 */
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Tests.Backend;
using Korvu.Realtime;
using Korvu.Records.Calls;
using Korvu.Server.Rooms;

namespace Korvu.Game.Tests.Battle;

public sealed class MatchSearchTests : IDisposable
{
    readonly TemporaryServer server = new();
    readonly RealtimeSettings connectionSettings;
    readonly MatchFixture game;

    public MatchSearchTests()
    {
        // The sign-in needs the server's address, and the game needs the resulting settings, which
        // CreateWaitingOpponent reads again later.
        connectionSettings = SignInNewPlayer(server.Address);
        game = new MatchFixture(connectionSettings, typeof(TestMatchPanels));
        // With -1, neither the number of players (ccu) nor the opponent's rank (belt) matters. Every ten seconds
        // (timeToExpand), the allowed difference in level grows by one (unrankedLevel).
        game.Matchmaking.matchMakingSettings = new()
        {
            allSO_MatchMaking_GSImporterLocalData =
                [new() { ccu = -1, unrankedBelt = -1, unrankedLevel = 1, timeToExpand = 10, timeToAI = 90 }],
        };
    }

    /// <summary>
    /// The fixture sets the log once gameplay is initialised, so merely entering a room or leaving
    /// the hub does not count as a start.
    /// </summary>
    bool HasMatchStarted => game.Log is not null;

    static bool PlaysAgainstComputer => NetworkingService.Client.OfflineMode;

    public void Dispose()
    {
        // The game goes first because it is still connected to the server.
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void The_search_widens_until_it_finds_a_stronger_opponent()
    {
        var opponent = CreateWaitingOpponent(level: 4);
        // Taken after the opponent is ready, because connecting it also uses up game time.
        var searchStart = game.World.Clock.Now;
        game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
        game.PlayUntil(() => opponent.Room!.PlayerCount == 2);
        // The player has level 1, so the search must widen by three levels. This takes about 30 seconds.
        Assert.True(
            game.World.Clock.Now - searchStart > 25, "The search may only widen by one level every ten seconds.");
    }

    [Fact]
    public void The_next_search_ignores_an_opponent_who_never_started_the_match()
    {
        var opponent = CreateWaitingOpponent(level: 1);
        // With no time allowed for joining, the game gives up on the opponent, who sits in the
        // room but never starts the match.
        game.Gameplay.JoinTimeout = TimeSpan.Zero;
        game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
        game.PlayUntil(() => !game.IsInHub);
        game.PlayUntil(() => game.IsInHub && Service.Get<TestMatchPanels>().IsOpponentReportedMissing);
        // Waits until the player has left the room, so that the opponent is alone and waiting
        // again when the second search begins.
        game.PlayUntil(() => opponent.Room!.PlayerCount == 1);
        Assert.False(HasMatchStarted);

        game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
        game.PlayUntil(() => HasMatchStarted, timeoutGameSeconds: 200);
        // The opponent's room is still there with a matching level, so a match against the
        // computer shows that the search passed it over.
        Assert.True(PlaysAgainstComputer);
    }

    [Theory]
    [InlineData(1)]
    // -1 accepts opponents of any level.
    [InlineData(-1)]
    public void A_player_who_finds_no_opponent_may_play_against_the_computer(int levelStep)
    {
        // Replaces the step of 1 from the constructor, before the search begins.
        game.Matchmaking.matchMakingSettings.allSO_MatchMaking_GSImporterLocalData[0].unrankedLevel = levelStep;
        game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
        // The limit of 200 seconds leaves room for the 90 seconds set as timeToAI.
        game.PlayUntil(() => HasMatchStarted, timeoutGameSeconds: 200);
        Assert.Equal(1, Service.Get<TestMatchPanels>().AiMatchOfferCount);
        Assert.True(PlaysAgainstComputer);
    }

    [Fact]
    public void A_new_search_replaces_the_previous_one()
    {
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        // The first session must be running, or the final assertion would hold without anything
        // having been replaced.
        game.PlayUntil(() => game.Matchmaking.GetCurrentSession() is { SessionStarted: true });
        // Kept in a variable because the second search may change what GetCurrentSession returns.
        var firstSession = game.Matchmaking.GetCurrentSession()!;
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => HasMatchStarted, timeoutGameSeconds: 200);
        Assert.False(firstSession.SessionStarted);
    }

    /// <summary>
    /// Signs in a separate player and returns once its room exists. The waits go through the game's
    /// PlayUntil, so the game's own frames keep running meanwhile.
    /// </summary>
    RealtimeClient CreateWaitingOpponent(int level)
    {
        var opponentSettings = SignInNewPlayer(server.Address);
        // SignInNewPlayer leaves AppVersion unset, so it is copied from the settings that the game
        // uses.
        opponentSettings.AppVersion = connectionSettings.AppVersion;
        var opponent = new RealtimeClient(opponentSettings);
        opponent.Connect();
        game.PlayUntil(() => opponent.IsConnectedAndReady);
        opponent.CreateRoom(new(Lobbies.Unranked, new RoomOptions
        {
            Properties = new Dictionary<string, object?> { [LobbyFilter.LevelKey] = level },
            LobbyProperties = [LobbyFilter.LevelKey],
        }));
        game.PlayUntil(() => opponent.Room is not null);
        return opponent;
    }

    /// <summary>
    /// A new Guid in the device name gives each call an account of its own, so the player and the
    /// opponent are never the same.
    /// </summary>
    internal static RealtimeSettings SignInNewPlayer(string address)
    {
        var connection = new BackendConnection(address);
        // Blocks until the sign-in is done, so that a session exists when GetTicket reads it.
        // Task.Run keeps the call off the caller's synchronization context, where this wait could
        // block its continuation.
        Task.Run(() => connection.CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true)))
            .Wait();
        return new RealtimeSettings { GetServerAddress = () => address, GetTicket = () => connection.Session!.Ticket };
    }

    /// <summary>
    /// The fixture turns off the automatic inclusion of test services, so this type is passed to
    /// its constructor explicitly.
    /// </summary>
    [TestService]
    public sealed class TestMatchPanels : IMatchPanels, IServiceStandard
    {
        public int AiMatchOfferCount { get; private set; }

        public bool IsOpponentReportedMissing { get; private set; }

        public void InitEssentials() { }

        public void InitFinal() { }

        /// <summary>
        /// Answers yes before returning, so the search goes on without a user. The count lets a
        /// test check that the offer came exactly once.
        /// </summary>
        public void OfferAiMatch(bool isRanked, Action<bool> onAnswer)
        {
            AiMatchOfferCount++;
            onAnswer(true);
        }

        /// <summary>
        /// The flag is not reset, so it stays true for later searches in the same test.
        /// </summary>
        public void ShowOpponentDidNotJoin() => IsOpponentReportedMissing = true;
    }
}
