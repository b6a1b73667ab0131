using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// One copy of a match. Each device has a copy, and the referee has another. All copies stay equal, because they carry
/// out the same actions in the same order with the same random numbers. So call
/// <see cref="EffectSolver.FinishPending"/> before each action, and <see cref="EffectSolver.AddReportedDraw"/> for each
/// draw that the referee reports.
/// </summary>
public class GameState(IMatchEnvironment environment)
{
    public readonly IMatchEnvironment environment = environment;

    /// <summary>Runs the delayed actions of this copy. The owner of the copy must advance it regularly.</summary>
    public readonly MatchClock clock = new(environment.ReportFailure);

    readonly List<RuntimeCard> cardsInOrder = [];
    readonly PlayerInfo[] playersById = new PlayerInfo[2];

    /// <summary>
    /// The number of the turn, counting those of both players. It must be set before
    /// <see cref="EffectSolver.OnTurnStarted"/>.
    /// </summary>
    public int turn;

    /// <summary>How many seconds of the turn are left.</summary>
    public int timeRemaining;

    /// <summary>Whether this is the referee's copy, the only one that knows the decks.</summary>
    public bool isMasterGameState;

    /// <summary>
    /// The random numbers for shuffling the decks. The devices must not know their seed, but they know the seed of all
    /// other random numbers.
    /// </summary>
    public MatchRandom deckOrder = new(Random.Shared.Next());

    /// <summary>The players by network id.</summary>
    public readonly OrderedMap<int, PlayerInfo> players = new();

    /// <summary>On a device, the player of that device. On the referee's copy, the player whose turn it is.</summary>
    public PlayerInfo? currentPlayer;
    public PlayerInfo? currentOpponent;

    /// <summary>The rules engine of this copy. Its constructor sets it.</summary>
    public EffectSolver? effectSolver;

    public bool gameStarted;
    public bool gameEnded;

    /// <summary>The duration of a turn in seconds. 0 means that there is no limit.</summary>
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

    /// <summary>
    /// Returns the players sorted by network id. This order is the same on every copy, unlike that of
    /// <see cref="players"/>.
    /// </summary>
    public ReadOnlySpan<PlayerInfo> GetPlayersById()
    {
        if (players.Values is not [var first, var second] || first.photonID < second.photonID) return players.Values;
        (playersById[0], playersById[1]) = (second, first);
        return playersById;
    }

    /// <summary>Whether it is this player's turn.</summary>
    public bool IsActive(PlayerInfo player) => isMasterGameState ? player == currentPlayer : player.isActivePlayer;

    /// <summary>
    /// Returns the player with this network id if it is his turn and he plays on the device with this number.
    /// </summary>
    public PlayerInfo? GetActingPlayer(int playerID, int actorNumber) =>
        GetPlayer(playerID) is { } player && player.BelongsTo(actorNumber) && IsActive(player) ? player : null;

    /// <summary>Returns the human player at this device.</summary>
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
    /// Ends a player's turn. First, the abilities that react to the end of a turn fire. Then all delays and durations
    /// of both players are reduced by one turn.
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

        // Collects all cards first. Otherwise, a card that dies meanwhile and moves to another zone would be updated
        // twice.
        cardsInOrder.Clear();
        foreach (var player in sorted)
            foreach (var zone in player.changingZones)
                foreach (var card in zone.cards)
                    if (!card.needsSetUp) cardsInOrder.Add(card); // An unread card has nothing that could end.
        foreach (var card in cardsInOrder) card.EndTurn();
        foreach (var fighter in players[playerID].board.cards) fighter.EndExpiringStun();
    }
}
