using System.Diagnostics;
using Korvu.Audio;
using Korvu.Game.Battle.Match;
using Korvu.Game.Battle.Network;
using Korvu.Realtime;
using Korvu.Records.Content;
using Quorvell.Events;
using Quorvell.Singleton;

namespace Korvu.Gameplay;

/// <summary>
/// Creates a match on this device, and removes it at the end. This service also owns the copy of the match that the
/// player sees.
/// </summary>
[Inject(typeof(NetworkingService), typeof(MatchmakingService))]
public sealed partial class GameplayService : MonoSingleton<GameplayService>, IServiceStandard
{
    const float PlayerRegistrationDelay = 0.25f, ResultsDelay = 2, ForfeitMessageTime = 5;
    const int FirstAIKorvuId = 10000, LastAIKorvuId = 99998;

    public static NetworkingService networkingService = null!;
    public static MatchmakingService matchmakingService = null!;

    // The tables with the rules of all matches.
    public static SO_GameZone_GSImported gameZone_GSImported = GameTables.Shipped.GameZones;
    public static SO_CardPassives_GSImported passives_GSImported = GameTables.Shipped.CardPassives;
    public static SO_PlayerStats_GSImported playerStats_GSImported = GameTables.Shipped.PlayerStats;
    public static SO_CardStats_GSImported cardStats_GSImported = GameTables.Shipped.CardStats;
    public static SO_CardTypesData_GSImported cardTypes_GSImported = GameTables.Shipped.CardTypes;

    /// <summary>This device's copy of the match.</summary>
    public static GameState gameState = new(new VisibleMatchEnvironment());

    /// <summary>Applies all changes to <see cref="gameState"/> in the referee's order.</summary>
    public static MatchSteps steps = new(gameState);

    /// <summary>Whether the next match is a normal one or the tutorial.</summary>
    public static GameplayLaunchContext launchContext { get; private set; }

    public Deck? defaultDeck;

    /// <summary>The opponent's name, as reported by the server.</summary>
    public string opponentName = "";

    /// <summary>Whether the player has left the match because the connection was lost.</summary>
    public bool localPlayerDisconnected;

    /// <summary>The objects of a normal match: a screen, a controller and a queue.</summary>
    public Template standardBattle = HeadlessBattle.Template;

    /// <summary>The objects of the tutorial: a screen, a controller and a queue.</summary>
    public Template ftueBattle = HeadlessBattle.Template;

    /// <summary>
    /// How long both players may take to join the match. After a lost connection, the time starts again.
    /// </summary>
    public TimeSpan JoinTimeout { get; set; } = TimeSpan.FromSeconds(20);

    /// <summary>The maximum time to join the match, even if connections are lost.</summary>
    static readonly TimeSpan MaxJoinTime = 2 * RoomEndpoint.ReconnectTimeout;

    public int arenaCount = 8;

    /// <summary>The arena of the match, as an index in the list of arenas.</summary>
    public int enviornmentID;

    public GameplayController? gameplayController;
    public GameplayActionQueue? gameplayActionQueue;
    public IBattleScreen? battleScreen;
    public Action? StartGameAction;
    public Action? EndGameAction;

    SceneObject? battle;

    public enum GameplayLaunchContext { Standard = 0, FTUE = 1 }

    /// <summary>Raised when both players have joined and the referee has decided who begins.</summary>
    public event Action? GameplayInitalised;

    /// <summary>Whether the player is being told that the opponent has left.</summary>
    public bool gameplayInterrupted { get; private set; }

    internal static IMatchAccount Account => Service.TryGet<IMatchAccount>() ?? MatchDefaults.Instance;

    internal static IMatchPanels Panels => Service.TryGet<IMatchPanels>() ?? MatchDefaults.Instance;

    /// <summary>The screen of the current battle, or a screen that shows nothing if there is no battle.</summary>
    internal static IBattleScreen Screen =>
        HasInstance && Instance!.battleScreen is { } screen ? screen : MatchDefaults.Instance;

    internal static GameplayActionQueue ActionQueue => Instance!.gameplayActionQueue!;

    public static void SetLaunchContext(GameplayLaunchContext context) => launchContext = context;

    public static void DestroyChildren(SceneObject parent)
    {
        foreach (var child in parent.Children.ToArray())
            child.Destroy();
    }

    public static void SetChildrenActive(SceneObject parent, bool active)
    {
        foreach (var child in parent.Children.ToArray())
            child.SetActive(active);
    }

    public void InitEssentials() { }

    public void InitFinal() { }

    public void Initialize() { }

    /// <summary>Creates the battle for a new match.</summary>
    public void StartGame()
    {
        ResetGame();
        battle = (launchContext == GameplayLaunchContext.FTUE ? ftueBattle : standardBattle).Instantiate(Object);
        battle.Add<ConnectionMonitor>();
        gameState = new GameState(new VisibleMatchEnvironment());
        steps = new MatchSteps(gameState);
        opponentName = "";
        battleScreen = battle.GetInChildren<IBattleScreen>();
        gameplayController = battle.GetInChildren<GameplayController>();
        gameplayActionQueue = battle.GetInChildren<GameplayActionQueue>();
        gameplayActionQueue!.StartActionQueue();
        Screen.ClearAnimations();
        networkingService.OnTimeout -= OnTimeout;
        networkingService.OnTimeout += OnTimeout;
        World.Screen.OnFocusChanged -= OnFocusChanged;
        World.Screen.OnFocusChanged += OnFocusChanged;
        Screen.StartGameSetup();
        StartGameAction?.Invoke();
        localPlayerDisconnected = false;
    }

    /// <summary>
    /// Joins the match. <see cref="GameplayInitalised"/> is raised when the opponent has joined as well.
    /// </summary>
    public void InitialiseGameplay() => GlobalCoroutine.StartGlobalCoroutine(WaitForPlayers());

    public void EndGame()
    {
        networkingService.OnTimeout -= OnTimeout;
        World.Screen.OnFocusChanged -= OnFocusChanged;
        localPlayerDisconnected = false;
        gameplayActionQueue?.StopActionQueue();
        Screen.OnEndGame();
        EndGameAction?.Invoke();
        ResetGame();
    }

    /// <summary>The creator of the room chooses the arena, and the other player reads it from the room.</summary>
    public void GetSetNetworkedEnviornment(bool roomOwner, Room room)
    {
        if (roomOwner)
        {
            enviornmentID = Random.Shared.Next(arenaCount);
            if (!room.Properties.ContainsKey(CustomRoomProperties.EnviornmentID))
                NetworkingService.Client.ChangeRoom(new()
                {
                    Properties =
                        new Dictionary<string, object?> { [CustomRoomProperties.EnviornmentID] = enviornmentID },
                });
        }
        else if (room.Properties.GetValueOrDefault(CustomRoomProperties.EnviornmentID) is int chosenArena)
            enviornmentID = chosenArena;
    }

    /// <summary>
    /// Gives the computer a random hero, and a deck with the same cards as the player's deck.
    /// </summary>
    public void SetUpRandomAIOpponent()
    {
        if (Account.GetRandomAIOpponent() is not { } creature || gameState.currentOpponent is not { } opponent)
            return;
        creature.KorvuId = Random.Shared.Next(FirstAIKorvuId, LastAIKorvuId + 1);
        opponent.korvuData = new Korvu_LocalData(creature);
        opponent.playerName = creature.Name;
        Account.GenerateAIDeckAsCopyOfPlayer(creature.KorvuId);
    }

    public void StartTurn(StartTurnMessage msg) => Screen.StartTurn(msg);

    /// <summary>Called when the player has seen how the match was decided.</summary>
    public void OnEndGame()
    {
        if (!Object.IsActive)
            return;
        Screen.EndInput();
        StartRoutine(LateOnEndGame());
    }

    /// <summary>Tells the player that the opponent has left, and gives the player some time to read this.</summary>
    public IEnumerator OpponentDisconnectedOrForfeited()
    {
        if (localPlayerDisconnected)
            yield break;
        if (battle?.Get<ConnectionMonitor>() is { WasOpponentRecentlySilent: true })
            Panels.ShowOpponentConnectionLost();
        else
            Panels.ShowOpponentForfeited(isLocked: false);
        gameplayInterrupted = true;
        yield return WaitForForfeitMessage();
        gameplayInterrupted = false;
        Panels.CloseInterruption();
    }

    IEnumerator WaitForForfeitMessage()
    {
        for (var time = 0f; Panels.IsInterruptionShown && time < ForfeitMessageTime; time += Time.Delta)
            yield return null;
    }

    IEnumerator WaitForPlayers()
    {
        var (client, currentBattle, start) = (NetworkingService.Client, battle, Stopwatch.GetTimestamp());
        var connectedSince = start;
        client.SendEvent(NetworkProtocol.OnClientLoadedIntoMatch, null, ReceiverGroup.All);
        if (matchmakingService.GetCurrentSession() is not { } session)
        {
            Log.Error("Current matchmaking session is null while loading into FSM_CardGame!");
            StartRoutine(LeaveWithoutOpponent());
            yield break;
        }
        while (!session.BothClientsInMatch)
        {
            if (LeaveIfOpponentMissing())
                yield break;
            yield return null;
        }

        Panels.UnloadAllRenders();
        if (Panels.IsTutorialActive)
            networkingService.SpawnFTUEClientViews();
        else
            networkingService.SpawnClientViews();
        while (networkingService.playersAdded < 2)
        {
            if (LeaveIfOpponentMissing())
                yield break;
            yield return null;
        }

        Log.Info("Gameplay initialized");
        networkingService.RegisterPlayers();
        yield return Wait.Seconds(PlayerRegistrationDelay);
        // Wait until the referee has reported who begins, because the starting hand depends on this.
        while (!gameState.players.Any(static player => player.Value.isActivePlayer))
        {
            if (LeaveIfOpponentMissing())
                yield break;
            yield return null;
        }
        networkingService.CleanUpCallBacks();
        GameplayInitalised?.Invoke();

        bool LeaveIfOpponentMissing()
        {
            // The player has already left this match.
            if (localPlayerDisconnected || battle != currentBattle)
                return true;
            if (currentBattle?.Get<ConnectionMonitor>() is { Problem: not ConnectionProblem.None })
                connectedSince = Stopwatch.GetTimestamp();
            var isLate = Stopwatch.GetElapsedTime(connectedSince) >= JoinTimeout
                || Stopwatch.GetElapsedTime(start) >= MaxJoinTime;
            if (client.OfflineMode || (client.Room is { PlayerCount: >= 2 } && !isLate))
                return false;
            StartRoutine(LeaveWithoutOpponent());
            return true;
        }
    }

    IEnumerator LeaveWithoutOpponent()
    {
        networkingService.GameFinished();
        GameplayInitalised = null;
        matchmakingService.CancelMatchMaking();
        yield return GameFSM.FSM.ChangeStateAsync("Hub");
        yield return Wait.Until(() => Panels.IsMainMenuShown);
        Panels.ShowOpponentMissing();
    }

    IEnumerator LateOnEndGame()
    {
        yield return Wait.Seconds(ResultsDelay);
        // The player may still be reading that the opponent has left.
        yield return WaitForForfeitMessage();
        Panels.ShowResults();
        EventManager.Fire(this, new Au_ShowPostBattleResults());
    }

    void ResetGame()
    {
        battle?.DestroyNow();
        battle = null;
        (battleScreen, gameplayController, gameplayActionQueue) = (null, null, null);
    }
}
