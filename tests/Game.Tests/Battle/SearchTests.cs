/*
 * Runs the search for an opponent against a private server that lives as long as one test. The
 * constructor signs a player in and gives the match table its search settings, and LetSomebodyWait
 * adds a second client that sits in a room. A test then calls JoinRandomMatch and lets PlayUntil
 * advance the table until a condition holds. Waiter stands in for the match panels and remembers
 * what the search asked or told the player.
 */
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Tests.Backend;
using Korvu.Realtime;
using Korvu.Records.Calls;

namespace Korvu.Game.Tests.Battle;

/// <summary>The way to an opponent, over a real server.</summary>
public sealed class SearchTests : IDisposable
{
    readonly PrivateServer server = new();
    readonly RealtimeSettings settings;
    readonly MatchTable table;

    /// <summary>
    /// xUnit creates a new instance for each test case, so a changed setting or a waiting rival
    /// does not reach the next case.
    /// </summary>
    public SearchTests()
    {
        settings = SignIn(server.Address);
        table = new MatchTable(settings, typeof(Waiter));
        table.Matchmaking.matchMakingSettings = new()
        {
            allSO_MatchMaking_GSImporterLocalData =
                [new() { ccu = -1, unrankedBelt = -1, unrankedLevel = 1, timeToExpand = 10, timeToAI = 90 }],
        };
    }

    public void Dispose()
    {
        // The table goes first, while the server that its settings point to still runs.
        table.Dispose();
        server.Dispose();
    }

    [Fact]
    public void The_search_widens_until_it_finds_a_stronger_opponent()
    {
        var rival = LetSomebodyWait(level: 4);
        var start = table.World.Clock.Now;
        table.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
        table.PlayUntil(() => rival.Room!.PlayerCount == 2);
        // With timeToExpand at 10, three steps take about 30 seconds. The bound of 25 leaves some
        // slack, yet a search that arrives after two steps, at about 20, fails.
        Assert.True(table.World.Clock.Now - start > 25, "Three levels are three steps away.");
        rival.Disconnect();
    }

    [Fact]
    public void An_opponent_who_never_joins_leads_back_to_the_menu_and_is_not_met_again()
    {
        var rival = LetSomebodyWait(level: 1);
        // The rival's device never answers as a player, so a timeout of zero ends the wait for it
        // at once.
        table.Gameplay.JoinTimeout = TimeSpan.Zero;
        table.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
        table.PlayUntil(() => !table.IsInHub);
        table.PlayUntil(() => table.IsInHub && Service.Get<Waiter>().HasToldOfNoOpponent);
        // A count of 1 shows that the player has left the room and the rival is alone in it again.
        table.PlayUntil(() => rival.Room!.PlayerCount == 1);
        Assert.Null(table.Log);

        // The other player still waits, and is not met again.
        table.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
        table.PlayUntil(() => table.Log is not null, seconds: 200);
        Assert.True(NetworkingService.Client.OfflineMode);
        rival.Disconnect();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_player_who_finds_no_opponent_may_play_against_the_computer(int levelStep)
    {
        // Replaces the step of 1 from the constructor before the search starts.
        table.Matchmaking.matchMakingSettings.allSO_MatchMaking_GSImporterLocalData[0].unrankedLevel = levelStep;
        table.Matchmaking.JoinRandomMatch(GameModeType.Unranked);
        table.PlayUntil(() => table.Log is not null, seconds: 200);
        Assert.Equal(1, Service.Get<Waiter>().Offers);
        Assert.True(NetworkingService.Client.OfflineMode);
    }

    [Fact]
    public void Two_search_requests_lead_to_one_match()
    {
        table.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        table.PlayUntil(() => table.Matchmaking.GetCurrentSession() is { SessionStarted: true });
        // Kept before the second request, because GetCurrentSession may return another session
        // afterwards.
        var first = table.Matchmaking.GetCurrentSession()!;
        table.Matchmaking.JoinRandomMatch(GameModeType.Practice);
        table.PlayUntil(() => table.Log is not null, seconds: 200);
        Assert.False(first.SessionStarted);
    }

    /// <summary>Somebody of that level, whose device does nothing but wait in a room.</summary>
    RealtimeClient LetSomebodyWait(int level)
    {
        var rivals = SignIn(server.Address);
        rivals.AppVersion = settings.AppVersion;
        var rival = new RealtimeClient(rivals);
        rival.Connect();
        table.PlayUntil(() => rival.IsConnectedAndReady);
        rival.CreateRoom(new(Lobbies.Unranked, new RoomOptions
        {
            Properties = new Dictionary<string, object?> { ["C1"] = level }, LobbyProperties = ["C1"],
        }));
        // Callers read rival.Room without a null check, so the room must exist before this method
        // returns.
        table.PlayUntil(() => rival.Room is not null);
        return rival;
    }

    /// <summary>The way in for a new player.</summary>
    internal static RealtimeSettings SignIn(string address)
    {
        var line = new BackendConnection(address);
        // The new Guid makes each call a separate account, so player and rival differ. Wait blocks
        // until the sign-in is done, because the Ticket function below reads line.Session.
        Task.Run(() => line.CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true))).Wait();
        return new RealtimeSettings { Address = () => address, Ticket = () => line.Session!.Ticket };
    }

    /// <summary>Takes every offer.</summary>
    [TestService]
    public sealed class Waiter : IMatchPanels, IServiceStandard
    {
        public int Offers { get; private set; }

        public bool HasToldOfNoOpponent { get; private set; }

        public void InitEssentials() { }

        public void InitFinal() { }

        public void OfferAiMatch(bool isRanked, Action<bool> answered)
        {
            // Counted before the answer, which runs the caller's code at once.
            Offers++;
            answered(true);
        }

        public void ShowNoOpponent() => HasToldOfNoOpponent = true;
    }
}
