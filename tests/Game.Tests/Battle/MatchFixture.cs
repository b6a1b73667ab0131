/*
 * Sets up the game's services and a small state machine in a simulated world, and advances them
 * frame by frame. Entering the CardGame state starts LoadMatch, which loads the battle scene; once
 * gameplay is initialised, OnMatchStarted creates the bot, log and recorder. Tests move time
 * forward with PlayUntil, Play or Step, and the first two go through Step. LeaveMatch drops the
 * helpers and returns to the hub, after which another match can start. Much of the state is
 * static, so fixtures share it, and it is reset both on construction and on disposal.
 */
using System.Diagnostics;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Game.Developer.Showroom;
using Korvu.Realtime;

namespace Korvu.Game.Tests.Battle;

/// <summary>A game without screens that can start and leave matches.</summary>
public sealed class MatchFixture : IDisposable
{
    const string BattleSceneName = "Scn_Battle";

    readonly StateMachine stateMachine;
    /// <summary>
    /// Runs from construction, like the world's clock, so that Step can compare the two.
    /// </summary>
    readonly Stopwatch realTime = Stopwatch.StartNew();
    MatchBot? bot;
    /// <summary>
    /// Keeps the instance ids of added cards apart: the first is 100,001, the second 100,002.
    /// </summary>
    int addedCardCount;

    /// <param name="settings">If null, the game has no server, and the opponent is the computer.</param>
    public MatchFixture(RealtimeSettings? settings = null, params Type[] additionalServiceTypes)
    {
        // Must come first, because the lines below fill static members again.
        GameFrameworkBootstrapper.ResetStatics();
        // Whether this is null also decides later if PlayUntil and Step take real time into
        // account.
        NetworkingService.settings = settings;
        ServerService.Address = Task.FromResult(settings?.GetServerAddress() ?? "");
        World.Register(BattleSceneName, _ => MatchScene.CreateClientAndReferee());
        new SceneObject("Settings").Add<SettingsManager>();
        // The machine starts in the hub. A change to CardGame is what starts the loading of a
        // match.
        stateMachine = new StateMachine("Root")
            .AddState(new State("Hub"))
            .AddState(new State("CardGame", (_, _) => GlobalCoroutine.StartGlobalCoroutine(LoadMatch())))
            .AddTransition("Hub", "CardGame").AddTransition("CardGame", "Hub").SetStartState("Hub");
        GameFSM.SetGameFSM(stateMachine);
        stateMachine.StartStateMachine();

        // Initialisation is asynchronous, so Wait runs frames until it is done; the services below
        // are added after that.
        Wait(new ServiceProvider([typeof(TestPlayerDataForMatch), typeof(AbilityService), .. additionalServiceTypes],
            _includeTestServices: false, _injectStaticDependencies: false).InitServicesAsync());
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

    /// <summary>In seconds of game time per second of real time.</summary>
    public static double MaxSpeedWithServer { get; set; } = 20;

    public TestPlayerDataForMatch PlayerData => Service.Get<TestPlayerDataForMatch>();

    public GameplayService Gameplay => GameplayService.Instance!;

    public bool BotPlaysForLocalPlayer { get; init; } = true;

    public MatchmakingService Matchmaking => GameplayService.matchmakingService;

    public bool IsInHub => stateMachine.IsInState("Hub");

    public MatchLog? Log { get; private set; }

    public MatchRecorder? ReplayRecorder { get; private set; }

    /// <summary>
    /// The check of Log comes first, so the result is false before a match starts and after
    /// LeaveMatch, whatever the game state still says.
    /// </summary>
    public bool IsMatchOver => Log is not null && GameplayService.gameState.gameEnded;

    /// <param name="timeoutGameSeconds">With a server, the timeout is at least a minute of real time.</param>
    public void PlayUntil(Func<bool> isDone, double timeoutGameSeconds = 60)
    {
        // Without a server the real deadline is already reached, so game time alone decides. With
        // one, both deadlines must have passed.
        var realDeadline = realTime.Elapsed.TotalSeconds + (NetworkingService.settings is null ? 0 : 60);
        // The condition is checked before each step, so no frame runs if it already holds.
        for (var gameDeadline = World.Clock.Now + timeoutGameSeconds; !isDone(); Step())
            if (World.Clock.Now > gameDeadline && realTime.Elapsed.TotalSeconds > realDeadline)
                throw new TimeoutException($"Timeout: {DescribeState()}");
    }

    public void Play(double seconds)
    {
        // Advances in whole frames of 1/30 second, so one second takes about 30 steps and may end
        // slightly late.
        for (var endTime = World.Clock.Now + seconds; World.Clock.Now < endTime;)
            Step();
    }

    public void Step()
    {
        // The world moves first, so the bot decides on the state that this frame produced.
        World.RunFrame(1 / 30f);
        bot?.Play();
        if (NetworkingService.settings is null)
            return;
        // At a speed of 20, 60 simulated seconds are due after 3 real seconds. If 2 have passed,
        // the thread sleeps for 1.
        var simulatedSeconds = World.Clock.UnscaledNow;
        // The server works in real time, so the game must not run too fast.
        if (simulatedSeconds / MaxSpeedWithServer - realTime.Elapsed.TotalSeconds is > 0 and var secondsAhead)
            Thread.Sleep(TimeSpan.FromSeconds(secondsAhead));
    }

    /// <summary>The referee's copy of the match, and this device's copy.</summary>
    public static GameState[] StateCopies => [MasterServerManager.Instance!.gameState, GameplayService.gameState];

    /// <summary>Adds a card to both copies of the match, and returns the card of this device's copy.</summary>
    public RuntimeCard AddCard(
        PlayerInfo player, int id, GameEnums.GameZonesEnum zone = GameEnums.GameZonesEnum.Hand) =>
        AddCard(player, id, zone, instanceId: 100_000 + ++addedCardCount);

    public static RuntimeCard AddCard(PlayerInfo player, int id, GameEnums.GameZonesEnum zone, int instanceId)
    {
        // The referee's copy comes first in StateCopies, so the last result is the card in this
        // device's copy.
        return Array.ConvertAll(StateCopies, AddToCopy)[^1];

        // Each copy has its own player objects, so the owner is looked up by network id. Both
        // cards get the same instance id, which lets messages about the card match in both copies.
        RuntimeCard AddToCopy(GameState copy)
        {
            var owner = copy.GetPlayer(player.photonID)!;
            var card = DemoMatch.CreateCard(copy, owner, id, instanceId);
            owner.namedZones[zone].AddCard(card);
            return card;
        }
    }

    public void LeaveMatch()
    {
        (bot, Log, ReplayRecorder) = (null, null, null);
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
        // The task may need frames to progress, so blocking on it could wait forever.
        PlayUntil(() => task.IsCompleted, timeoutGameSeconds: 1000);
        // Rethrows the exception of a failed task itself, not wrapped in an AggregateException.
        task.GetAwaiter().GetResult();
    }

    string DescribeState()
    {
        var state = GameplayService.gameState;
        var queue = Gameplay.gameplayActionQueue;
        return $"hub {IsInHub}, started {state.gameStarted}, ended {state.gameEnded}, turn {state.turn}, "
            + $"own turn {state.currentPlayer?.isActivePlayer}, settled {GameplayService.steps.IsIdle}, "
            + $"draws awaited {state.clock.AwaitedDrawCount}, queue {queue?.GetQueueLength()} idle {queue?.IsIdle}, "
            + $"end of turn waits {GameplayActionQueue.endTurnEnumerator is not null}";
    }

    /// <summary>
    /// A coroutine that goes on by one frame at each yield, so the scene loads while the caller
    /// keeps calling Step.
    /// </summary>
    IEnumerator LoadMatch()
    {
        (bot, Log, ReplayRecorder) = (null, null, null);
        Gameplay.StartGame();
        var sceneLoad = World.LoadScene(BattleSceneName);
        while (!sceneLoad.IsDone)
            yield return null;
        // Subscribed before the call below, so the event is caught even if it is raised during
        // that call.
        Gameplay.GameplayInitalised += OnMatchStarted;
        Gameplay.InitialiseGameplay();
    }

    /// <summary>
    /// Creates the helpers only now because MatchLog reads the current player and the referee in
    /// its constructor. With BotPlaysForLocalPlayer off, the bot stays null and Step skips it,
    /// which leaves the moves to the test.
    /// </summary>
    void OnMatchStarted()
    {
        // LoadMatch subscribes again for each match, so staying subscribed would create the
        // helpers twice in the next one.
        Gameplay.GameplayInitalised -= OnMatchStarted;
        (bot, Log, ReplayRecorder) =
            (BotPlaysForLocalPlayer ? new MatchBot() : null, new MatchLog(), new MatchRecorder());
    }
}
