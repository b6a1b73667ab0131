using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// One copy of a match. Every device keeps one, the referee one more; they stay equal because each runs the same operations
/// in the same order with the same random numbers. For that, <see cref="EffectSolver.FinishPending"/> comes before every action,
/// and a device applies the draws that it hears of through <see cref="EffectSolver.HearDraw"/>.
/// </summary>
public class GameState(IMatchEnvironment environment)
{
    public readonly IMatchEnvironment environment = environment;

    /// <summary>Runs what this copy has put off. Whoever owns the copy moves it on, and drops it with the copy.</summary>
    public readonly MatchClock clock = new(environment.ReportFailure);

    readonly List<RuntimeCard> cardsInOrder = [];
    readonly PlayerInfo[] playersById = new PlayerInfo[2];

    /// <summary>The number of the turn, as the referee counts them. It has to be set before the rules engine starts the turn.</summary>
    public int turn;

    /// <summary>Whole seconds left in the turn.</summary>
    public int timeRemaining;

    /// <summary>This is the referee's copy: it draws, and it resolves delayed effects.</summary>
    public bool isMasterGameState;

    /// <summary>By network id.</summary>
    public readonly OrderedMap<int, PlayerInfo> players = new();

    /// <summary>On a device its own player, on the referee's copy the player whose turn it is.</summary>
    public PlayerInfo? currentPlayer;
    public PlayerInfo? currentOpponent;

    /// <summary>The rules engine of this copy; it puts itself here.</summary>
    public EffectSolver? effectSolver;
    public bool gameStarted;
    public bool gameEnded;

    /// <summary>Seconds of a turn; 0 is no limit.</summary>
    public int turnDuration { get; set; }

    public PlayerInfo? GetPlayer(int playerID) => players.TryGetValue(playerID, out var player) ? player : null;

    public PlayerInfo? GetOppositePlayer(int playerID)
    {
        foreach (var player in players.Values)
            if (player.photonID != playerID)
                return player;
        return null;
    }

    public void SetActivePlayer(int activePlayerPhotonID)
    {
        foreach (var player in players.Values) player.isActivePlayer = player.photonID == activePlayerPhotonID;
    }

    /// <summary>The players in an order that is the same on every copy; the table's depends on who came first.</summary>
    public ReadOnlySpan<PlayerInfo> GetPlayersById()
    {
        if (players.Values is not [var first, var second] || first.photonID < second.photonID) return players.Values;
        (playersById[0], playersById[1]) = (second, first);
        return playersById;
    }

    /// <summary>Whether it is this player's turn, on whichever copy.</summary>
    public bool IsActive(PlayerInfo player) => isMasterGameState ? player == currentPlayer : player.isActivePlayer;

    /// <summary>The player, if the device with this number may act for it: its own device, in its own turn.</summary>
    public PlayerInfo? GetActingPlayer(int playerID, int actorNumber) =>
        GetPlayer(playerID) is { } player && player.BelongsTo(actorNumber) && IsActive(player) ? player : null;

    /// <summary>The human who plays on this device, if any.</summary>
    public PlayerInfo? GetLocalPlayer()
    {
        foreach (var player in players.Values)
            if (player.IsOurs)
                return player;
        return null;
    }

    public PlayerInfo? GetMasterClientPlayerInfo()
    {
        foreach (var player in players.Values)
            if (player.player.isHuman && player.playerInfo is { IsMasterClient: true })
                return player;
        return null;
    }

    public PlayerInfo? GetAIPlayerInfo()
    {
        foreach (var player in players.Values)
            if (!player.player.isHuman)
                return player;
        return null;
    }

    /// <summary>
    /// Ends a player's turn: its triggers fire, then everything that lasts for some turns counts down, of both players,
    /// whoever's turn it was.
    /// </summary>
    public void EndTurn(int playerID)
    {
        effectSolver!.FinishPending();
        using var operation = effectSolver.BeginOperation();
        effectSolver.OnTurnEnded(playerID);

        var sorted = GetPlayersById();
        foreach (var player in sorted)
        {
            foreach (var stat in player.stats.Values) stat.OnEndTurn();
            player.OnTurnEndUpdateEffects();
        }

        // All of them first: a card that dies of this moves on to a zone that is still to come, and must not count down twice.
        cardsInOrder.Clear();
        foreach (var player in sorted)
            foreach (var zone in player.livingZones)
                foreach (var card in zone.cards)
                    if (!card.isUnread) cardsInOrder.Add(card); // what is printed on it lasts
        foreach (var card in cardsInOrder) card.EndTurn();
        foreach (var fighter in players[playerID].board.cards) fighter.ShakeOffStun();
    }
}
