using System.Diagnostics;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;
using Korvu.Realtime;

namespace Korvu.Game.Tests.Battle;

/// <summary>A game without screens that can start and leave matches.</summary>
public sealed class MatchFixture : IDisposable
{
    const string BattleScene = "Scn_Battle";

    readonly StateMachine stateMachine;
    readonly Stopwatch realTime = Stopwatch.StartNew();
    MatchBot? bot;
    int dealtCardCount;

    /// <param name="settings">The connection to a server. Without it, players only meet the computer.</param>
    public MatchFixture(RealtimeSettings? settings = null, params Type[] additionalServices)
    {
        GameFrameworkBootstrapper.ResetStatics();
        NetworkingService.settings = settings;
        ServerService.Address = Task.FromResult(settings?.Address() ?? "");
        World.Register(BattleScene, _ => MatchScene.CreateClientAndReferee());
        new SceneObject("Settings").Add<SettingsManager>();
        stateMachine = new StateMachine("Root")
            .AddState(new State("Hub"))
            .AddState(new State("CardGame", (_, _) => GlobalCoroutine.StartGlobalCoroutine(LoadMatch())))
            .AddTransition("Hub", "CardGame").AddTransition("CardGame", "Hub").SetStartState("Hub");
        GameFSM.SetGameFSM(stateMachine);
        stateMachine.StartStateMachine();

        Wait(new ServiceProvider([typeof(TestMatchAccount), typeof(AbilityService), .. additionalServices], false,
            false).InitServicesAsync());
        var services = new SceneObject("Services");
        services.KeepAcrossScenes();
        services.Add<CardService>().InitEssentials();
        GameplayService.networkingService = services.Add<NetworkingService>();
        Wait(GameplayService.networkingService.InitEssentials());
        GameplayService.matchmakingService = services.Add<MatchmakingService>();
        services.Add<GameplayService>();
        GameplayService.matchmakingService.InitEssentials();
        SimulatedPlayer.SignIn();
    }

    public World World { get; } = new();

    /// <summary>How many times faster than real time the game runs when it is connected to a server.</summary>
    public static double Speed { get; set; } = 20;

    public TestMatchAccount Account => Service.Get<TestMatchAccount>();

    public GameplayService Gameplay => GameplayService.Instance!;

    /// <summary>Whether a bot plays for the local player.</summary>
    public bool HasBot { get; init; } = true;

    public MatchmakingService Matchmaking => GameplayService.matchmakingService;

    public bool IsInHub => stateMachine.IsInState("Hub");

    /// <summary>Null until a match has started.</summary>
    public MatchLog? Log { get; private set; }

    public MatchRecorder? Recorder { get; private set; }

    public bool IsMatchOver => Log is not null && GameplayService.gameState.gameEnded;

    /// <summary>
    /// Runs the game until the condition is true, or throws after the given seconds of game time. With a server, a
    /// minute of real time must also have passed.
    /// </summary>
    public void PlayUntil(Func<bool> isDone, double seconds = 60)
    {
        var realDeadline = realTime.Elapsed.TotalSeconds + (NetworkingService.settings is null ? 0 : 60);
        for (var end = World.Clock.Now + seconds; !isDone(); Step())
            if (World.Clock.Now > end && realTime.Elapsed.TotalSeconds > realDeadline)
                throw new TimeoutException($"Timeout: {DescribeState()}");
    }

    public void Play(double seconds)
    {
        for (var end = World.Clock.Now + seconds; World.Clock.Now < end;)
            Step();
    }

    public void Step()
    {
        World.RunFrame(1 / 30f);
        bot?.Play();
        // The server works in real time, so a game that runs too fast has to wait.
        if (NetworkingService.settings is not null
            && World.Clock.RealNow / Speed - realTime.Elapsed.TotalSeconds is > 0 and var secondsAhead)
            Thread.Sleep(TimeSpan.FromSeconds(secondsAhead));
    }

    /// <summary>The match states of the referee and of this device.</summary>
    public static GameState[] StateCopies => [MasterServerManager.Instance!.gameState, GameplayService.gameState];

    /// <summary>
    /// Adds a card with a new instance id to a player's zone in both match states. A card in the local player's hand
    /// can be played with <see cref="Player.TryPlayCard"/>.
    /// </summary>
    /// <returns>The card in the state of this device.</returns>
    public RuntimeCard DealCard(
        PlayerInfo player, int id, GameEnums.GameZonesEnum zone = GameEnums.GameZonesEnum.Hand) =>
        AddCard(player, id, zone, instanceId: 100_000 + ++dealtCardCount);

    /// <summary>Does the same as <see cref="DealCard"/>, but with a given instance id.</summary>
    public static RuntimeCard AddCard(PlayerInfo player, int id, GameEnums.GameZonesEnum zone, int instanceId)
    {
        return Array.ConvertAll(StateCopies, AddToCopy)[^1];

        RuntimeCard AddToCopy(GameState copy)
        {
            var owner = copy.GetPlayer(player.photonID)!;
            var card = PracticeMatch.CreateCard(copy, owner, id, instanceId);
            owner.namedZones[zone].AddCard(card);
            return card;
        }
    }

    /// <summary>Leaves the match and returns to the menu state.</summary>
    public void LeaveMatch()
    {
        (bot, Log, Recorder) = (null, null, null);
        Gameplay.EndGame();
        GameplayService.networkingService.GameFinished();
        if (!IsInHub)
            stateMachine.ChangeState("Hub");
    }

    public void Dispose()
    {
        GameFrameworkBootstrapper.ResetStatics();
        World.Dispose();
    }

    void Wait(Task task)
    {
        PlayUntil(() => task.IsCompleted, seconds: 1000);
        task.GetAwaiter().GetResult();
    }

    string DescribeState()
    {
        var state = GameplayService.gameState;
        var queue = Gameplay.gameplayActionQueue;
        return $"hub {IsInHub}, started {state.gameStarted}, ended {state.gameEnded}, turn {state.turn}, own turn {state.currentPlayer?.isActivePlayer}, "
            + $"settled {GameplayService.steps.IsIdle}, draws awaited {state.clock.AwaitedDrawCount}, queue {queue?.GetQueueLength()} idle {queue?.IsIdle}, "
            + $"end of turn waits {GameplayActionQueue.endTurnEnumerator is not null}";
    }

    IEnumerator LoadMatch()
    {
        (bot, Log, Recorder) = (null, null, null);
        Gameplay.StartGame();
        var load = World.LoadScene(BattleScene);
        while (!load.IsDone)
            yield return null;
        Gameplay.GameplayInitalised += OnMatchStarted;
        Gameplay.InitialiseGameplay();
    }

    void OnMatchStarted()
    {
        Gameplay.GameplayInitalised -= OnMatchStarted;
        (bot, Log, Recorder) = (HasBot ? new MatchBot() : null, new MatchLog(), new MatchRecorder());
    }
}
