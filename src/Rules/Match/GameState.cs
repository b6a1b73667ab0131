using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>One copy of a match. Each player's device, the referee and the server have their own copy.</summary>
public class GameState(IMatchEnvironment environment)
{
    public readonly IMatchEnvironment environment = environment;

    public readonly MatchClock clock = new(environment.ReportFailure);

    readonly List<RuntimeCard> cardsToUpdate = [];
    readonly PlayerInfo[] sortedPlayersBuffer = new PlayerInfo[2];

    /// <summary>
    /// Counts the turns of both players. Must be increased before <see cref="EffectSolver.OnTurnStarted"/> is called.
    /// </summary>
    public int turn;

    /// <summary>How many seconds of the turn are left.</summary>
    public int timeRemaining;

    /// <summary>Whether this copy belongs to the referee or the server.</summary>
    public bool isMasterGameState;

    /// <summary>Shuffles the decks. Only the referee's and the server's copies use this field.</summary>
    public MatchRandom deckRandom = new(Random.Shared.Next());

    /// <summary>The players by network id.</summary>
    public readonly OrderedMap<int, PlayerInfo> players = new();

    /// <summary>
    /// On a player's device, the local player. On the referee's and the server's copies, the player whose turn it is.
    /// </summary>
    public PlayerInfo? currentPlayer;
    public PlayerInfo? currentOpponent;

    /// <summary>Set by the constructor of <see cref="EffectSolver"/>.</summary>
    public EffectSolver? effectSolver;

    public bool gameStarted;
    public bool gameEnded;

    /// <summary>In seconds. 0 means that turns have no time limit.</summary>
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

    /// <summary>The order is the same on every copy of the match.</summary>
    public ReadOnlySpan<PlayerInfo> GetPlayersSortedById()
    {
        if (players.Values is not [var first, var second] || first.photonID < second.photonID) return players.Values;
        (sortedPlayersBuffer[0], sortedPlayersBuffer[1]) = (second, first);
        return sortedPlayersBuffer;
    }

    public bool IsActive(PlayerInfo player) => isMasterGameState ? player == currentPlayer : player.isActivePlayer;

    /// <summary>
    /// Returns null if it is not this player's turn, or if the request came from another player's device.
    /// </summary>
    public PlayerInfo? GetPlayerIfActive(int playerID, int senderDeviceNumber) =>
        GetPlayer(playerID) is { } player && player.IsOnDevice(senderDeviceNumber) && IsActive(player) ? player : null;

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

    public void EndTurn(int playerID)
    {
        effectSolver!.TryFinishDelayedActions();
        using var operation = effectSolver.BeginOperation();
        effectSolver.OnTurnEnded(playerID);

        var sortedPlayers = GetPlayersSortedById();
        foreach (var player in sortedPlayers)
        {
            foreach (var stat in player.stats.Values) stat.OnEndTurn();
            player.OnTurnEndUpdateEffects();
        }

        // A card can move to another zone when it is updated. Without this list, such a card would be updated twice.
        cardsToUpdate.Clear();
        foreach (var player in sortedPlayers)
            foreach (var zone in player.zonesAffectedByTurnEnd)
                foreach (var card in zone.cards)
                    // Before its setup, a card has no stat modifiers or keywords that could expire.
                    if (!card.needsSetUp) cardsToUpdate.Add(card);
        foreach (var card in cardsToUpdate) card.EndTurn();
        foreach (var fighter in players[playerID].board.cards) fighter.EndExpiringStun();
    }
}
