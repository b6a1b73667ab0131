using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Tests.Backend;
using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Game.Tests.Battle;

/// <summary>Tests on a real server how a player finds an opponent.</summary>
public sealed class MatchSearchTests : IDisposable
{
    const string LevelKey = "C1";

    readonly PrivateServer server = new();
    readonly RealtimeSettings settings;
    readonly MatchFixture game;

    public MatchSearchTests()
    {
        settings = SignInNewPlayer(server.Address);
        game = new MatchFixture(settings, typeof(TestMatchPanels));
        game.Matchmaking.matchMakingSettings = new()
        {
            allSO_MatchMaking_GSImporterLocalData =
                [new() { ccu = -1, unrankedBelt = -1, unrankedLevel = 1, timeToExpand = 10, timeToAI = 90 }],
        };
    }

    bool HasMatchStarted => game.Log is not null;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void The_search_widens_until_it_finds_a_stronger_opponent()
    {
        var opponent = CreateWaitingOpponent(level: 4);
        var start = game.World.Clock.Now;
        game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
        game.PlayUntil(() => opponent.Room!.PlayerCount == 2);
        Assert.True(game.World.Clock.Now - start > 25, "The search may only widen by one level every ten seconds.");
        opponent.Disconnect();
    }

    [Fact]
    public void The_next_search_ignores_an_opponent_who_has_failed_to_join()
    {
        var opponent = CreateWaitingOpponent(level: 1);
        game.Gameplay.JoinTimeout = TimeSpan.Zero;
        game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
        game.PlayUntil(() => !game.IsInHub);
        game.PlayUntil(() => game.IsInHub && Service.Get<TestMatchPanels>().HasShownOpponentMissing);
        game.PlayUntil(() => opponent.Room!.PlayerCount == 1);
        Assert.False(HasMatchStarted);

        // The opponent still waits in the room, but must not be selected again.
        game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
        game.PlayUntil(() => HasMatchStarted, seconds: 200);
        Assert.True(NetworkingService.Client.OfflineMode);
        opponent.Disconnect();
    }

    /// <summary>With a level step of -1, the search accepts opponents of any level.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_player_who_finds_no_opponent_may_play_against_the_computer(int levelStep)
    {
        game.Matchmaking.matchMakingSettings.allSO_MatchMaking_GSImporterLocalData[0].unrankedLevel = levelStep;
        game.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
        game.PlayUntil(() => HasMatchStarted, seconds: 200);
        Assert.Equal(1, Service.Get<TestMatchPanels>().OfferCount);
        Assert.True(NetworkingService.Client.OfflineMode);
    }

    [Fact]
    public void Two_search_requests_lead_to_one_match()
    {
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => game.Matchmaking.GetCurrentSession() is { SessionStarted: true });
        var firstSearch = game.Matchmaking.GetCurrentSession()!;
        game.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        game.PlayUntil(() => HasMatchStarted, seconds: 200);
        Assert.False(firstSearch.SessionStarted);
    }

    /// <summary>Creates a player of the given level, who waits in a room but never starts a match.</summary>
    RealtimeClient CreateWaitingOpponent(int level)
    {
        var opponentSettings = SignInNewPlayer(server.Address);
        opponentSettings.AppVersion = settings.AppVersion;
        var opponent = new RealtimeClient(opponentSettings);
        opponent.Connect();
        game.PlayUntil(() => opponent.IsConnectedAndReady);
        opponent.CreateRoom(new(Lobbies.Unranked, new RoomOptions
        {
            Properties = new Dictionary<string, object?> { [LevelKey] = level }, LobbyProperties = [LevelKey],
        }));
        game.PlayUntil(() => opponent.Room is not null);
        return opponent;
    }

    /// <summary>Creates an account and returns the settings to connect with it.</summary>
    internal static RealtimeSettings SignInNewPlayer(string address)
    {
        var connection = new BackendConnection(address);
        Task.Run(() => connection.CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true)))
            .Wait();
        return new RealtimeSettings { Address = () => address, Ticket = () => connection.Session!.Ticket };
    }

    /// <summary>Accepts every offer to play against the computer.</summary>
    [TestService]
    public sealed class TestMatchPanels : IMatchPanels, IServiceStandard
    {
        public int OfferCount { get; private set; }

        public bool HasShownOpponentMissing { get; private set; }

        public void InitEssentials() { }

        public void InitFinal() { }

        public void OfferAiMatch(bool isRanked, Action<bool> answered)
        {
            OfferCount++;
            answered(true);
        }

        public void ShowOpponentMissing() => HasShownOpponentMissing = true;
    }
}
