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
    const float RegistrationTime = 0.25f, ResultsDelay = 2, ForfeitMessageTime = 5;
    const int FirstAIKorvu = 10000, LastAIKorvu = 99998;

    public static NetworkingService networkingService = null!;
    public static MatchmakingService matchmakingService = null!;

    // The tables that all matches use.
    public static SO_GameZone_GSImported gameZone_GSImported = GameTables.Shipped.GameZones;
    public static SO_CardPassives_GSImported passives_GSImported = GameTables.Shipped.CardPassives;
    public static SO_PlayerStats_GSImported playerStats_GSImported = GameTables.Shipped.PlayerStats;
    public static SO_CardStats_GSImported cardStats_GSImported = GameTables.Shipped.CardStats;
    public static SO_CardTypesData_GSImported cardTypes_GSImported = GameTables.Shipped.CardTypes;

    /// <summary>This device's copy of the match.</summary>
    public static GameState gameState = new(new VisibleMatchEnvironment());

    /// <summary>Applies all changes of <see cref="gameState"/> in the correct order.</summary>
    public static MatchSteps steps = new(gameState);

    /// <summary>The kind of the next match.</summary>
    public static GameplayLaunchContext launchContext { get; private set; }

    public Deck? defaultDeck;

    /// <summary>The opponent's name, as the server knows it.</summary>
    public string opponentName = "";

    /// <summary>Whether the player has left the match because the connection was lost.</summary>
    public bool localPlayerDisconnected;

    /// <summary>Templates with a battle screen, a match controller and an action queue.</summary>
    public Template standardBattle = HeadlessBattle.Template;
    public Template ftueBattle = HeadlessBattle.Template;

    /// <summary>
    /// How long both players may take to join the match while both are connected. Even a slow machine only needs a few
    /// seconds.
    /// </summary>
    public TimeSpan JoinTimeout { get; set; } = TimeSpan.FromSeconds(20);

    /// <summary>The maximum time to join the match, including lost connections.</summary>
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

    /// <summary>Raised when both players have joined and registered.</summary>
    public event Action? GameplayInitalised;

    /// <summary>Whether the message that the opponent has left is visible.</summary>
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

    /// <summary>Tells the other device that this device is ready, and registers the players.</summary>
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
        else if (room.Properties.GetValueOrDefault(CustomRoomProperties.EnviornmentID) is int chosen)
            enviornmentID = chosen;
    }

    /// <summary>
    /// Creates a random opponent for the computer, with a creature from the table and cards like those of the player.
    /// </summary>
    public void SetUpRandomAIOpponent()
    {
        if (Account.GetRandomAIOpponent() is not { } creature || gameState.currentOpponent is not { } opponent)
            return;
        creature.KorvuId = Random.Shared.Next(FirstAIKorvu, LastAIKorvu + 1);
        opponent.korvuData = new Korvu_LocalData(creature);
        opponent.playerName = creature.Name;
        Account.GenerateAIDeckAsCopyOfPlayer(creature.KorvuId);
    }

    public void StartTurn(StartTurnMessage msg) => Screen.StartTurn(msg);

    /// <summary>Called when the player has seen the action that decided the match.</summary>
    public void OnEndGame()
    {
        if (!Object.IsActive)
            return;
        Screen.EndInput();
        StartRoutine(LateOnEndGame());
    }

    /// <summary>Tells the player that the opponent has left, and waits until the player has read it.</summary>
    public IEnumerator OpponentDisconnectedOrForfeited()
    {
        if (localPlayerDisconnected)
            yield break;
        if (battle?.Get<ConnectionMonitor>() is { HasOpponentLostConnection: true })
            Panels.ShowOpponentConnectionLost();
        else
            Panels.ShowOpponentForfeited(isLocked: false);
        gameplayInterrupted = true;
        yield return WaitForForfeitMessage();
        gameplayInterrupted = false;
        Panels.CloseOpponentForfeited();
    }

    IEnumerator WaitForForfeitMessage()
    {
        for (var time = 0f; Panels.IsOpponentForfeitedShown && time < ForfeitMessageTime; time += Time.Delta)
            yield return null;
    }

    IEnumerator WaitForPlayers()
    {
        var (client, currentBattle, start) = (NetworkingService.Client, battle, Stopwatch.GetTimestamp());
        var connectedSince = start;
        client.Raise(NetworkProtocol.OnClientLoadedIntoMatch, null, ReceiverGroup.All);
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
        yield return Wait.Seconds(RegistrationTime);
        // The starting hand depends on who begins. The referee's message about this can arrive late.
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
            // After a lost connection, the player is already returning to the menus.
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
        yield return Wait.For(() => Panels.IsMainMenuShown);
        Panels.ShowNoOpponent();
    }

    IEnumerator LateOnEndGame()
    {
        yield return Wait.Seconds(ResultsDelay);
        // Gives the player time to read why the match is over.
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
