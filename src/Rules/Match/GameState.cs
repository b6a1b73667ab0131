using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// One copy of a match. Each player's device has a copy, and so have the referee and the server. All copies stay equal,
/// because they carry out the same actions in the same order with the same random numbers.
/// </summary>
public class GameState(IMatchEnvironment environment)
{
    public readonly IMatchEnvironment environment = environment;

    public readonly MatchClock clock = new(environment.ReportFailure);

    readonly List<RuntimeCard> cardsToUpdate = [];
    readonly PlayerInfo[] sortedPlayersBuffer = new PlayerInfo[2];

    /// <summary>
    /// The number of the turn, counting the turns of both players. Set it before calling
    /// <see cref="EffectSolver.OnTurnStarted"/>.
    /// </summary>
    public int turn;

    /// <summary>How many seconds of the turn are left.</summary>
    public int timeRemaining;

    /// <summary>Whether this copy belongs to the referee or the server. Only they know the decks.</summary>
    public bool isMasterGameState;

    /// <summary>
    /// The random numbers for shuffling the decks. Only the referee and the server know their seed.
    /// </summary>
    public MatchRandom deckRandom = new(Random.Shared.Next());

    /// <summary>The players by network id.</summary>
    public readonly OrderedMap<int, PlayerInfo> players = new();

    /// <summary>On a device, the player of that device. On the referee's copy, the player whose turn it is.</summary>
    public PlayerInfo? currentPlayer;
    public PlayerInfo? currentOpponent;

    /// <summary>The rules engine of this copy. The constructor of <see cref="EffectSolver"/> sets it.</summary>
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
    /// Returns the players sorted by network id. This order is the same on every copy, unlike the order of
    /// <see cref="players"/>.
    /// </summary>
    public ReadOnlySpan<PlayerInfo> GetSortedPlayers()
    {
        if (players.Values is not [var first, var second] || first.photonID < second.photonID) return players.Values;
        (sortedPlayersBuffer[0], sortedPlayersBuffer[1]) = (second, first);
        return sortedPlayersBuffer;
    }

    /// <summary>Whether it is this player's turn.</summary>
    public bool IsActive(PlayerInfo player) => isMasterGameState ? player == currentPlayer : player.isActivePlayer;

    /// <summary>
    /// Returns the player with this network id. Returns null if it is another player's turn, or if the player does not
    /// use the device with this actor number.
    /// </summary>
    public PlayerInfo? GetActingPlayer(int playerID, int actorNumber) =>
        GetPlayer(playerID) is { } player && player.BelongsTo(actorNumber) && IsActive(player) ? player : null;

    /// <summary>Returns the human player at this device.</summary>
    public PlayerInfo? GetLocalPlayer()
    {
        foreach (var player in players.Values)
            if (player.IsLocalPlayer)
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
    /// Ends a player's turn. First, the abilities that react to the end of a turn fire. Then the delays and durations
    /// of all effects become one turn shorter.
    /// </summary>
    public void EndTurn(int playerID)
    {
        effectSolver!.TryFinishDelayedActions();
        using var operation = effectSolver.BeginOperation();
        effectSolver.OnTurnEnded(playerID);

        var sortedPlayers = GetSortedPlayers();
        foreach (var player in sortedPlayers)
        {
            foreach (var stat in player.stats.Values) stat.OnEndTurn();
            player.OnTurnEndUpdateEffects();
        }

        // Collects all cards before the first one is updated. Otherwise, a card that moves to another zone would be
        // updated twice.
        cardsToUpdate.Clear();
        foreach (var player in sortedPlayers)
            foreach (var zone in player.changingZones)
                foreach (var card in zone.cards)
                    if (!card.needsSetUp) cardsToUpdate.Add(card);
        foreach (var card in cardsToUpdate) card.EndTurn();
        foreach (var fighter in players[playerID].board.cards) fighter.EndExpiringStun();
    }
}
