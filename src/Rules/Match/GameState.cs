using Korvu.Rules.Match;

namespace Varnkit;

/// <summary>
/// One copy of a match. Each device has one, and the referee has another. All copies stay equal, since each does the
/// same things in the same order with the same random numbers. So every action starts with
/// <see cref="EffectSolver.FinishPending"/>, and a device hands the draws that the referee tells it to
/// <see cref="EffectSolver.AddReportedDraw"/>.
/// </summary>
public class GameState(IMatchEnvironment environment)
{
    public readonly IMatchEnvironment environment = environment;

    /// <summary>Runs the delayed actions of this copy. The owner of the copy has to move it on.</summary>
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
    /// The random numbers by which the referee shuffles the decks. The devices must not know their seed, unlike that of
    /// all other random numbers.
    /// </summary>
    public MatchRandom deckOrder = new(Random.Shared.Next());

    /// <summary>By network id.</summary>
    public readonly OrderedMap<int, PlayerInfo> players = new();

    /// <summary>On a device its own player. On the referee's copy the player whose turn it is.</summary>
    public PlayerInfo? currentPlayer;
    public PlayerInfo? currentOpponent;

    /// <summary>The rules engine of this copy. Its constructor sets it.</summary>
    public EffectSolver? effectSolver;

    public bool gameStarted;
    public bool gameEnded;

    /// <summary>How long a turn takes, in seconds. 0 means without limit.</summary>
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
    /// The players in an order that is the same on every copy. That of <see cref="players"/> may differ.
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
    /// The player with this network id, if it is his turn and he plays on the device with this number.
    /// </summary>
    public PlayerInfo? GetActingPlayer(int playerID, int actorNumber) =>
        GetPlayer(playerID) is { } player && player.BelongsTo(actorNumber) && IsActive(player) ? player : null;

    /// <summary>The human who plays on this device.</summary>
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
    /// Ends a player's turn. First the abilities fire that wait for it. Then everything that lasts for some turns
    /// counts down, on both sides.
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

        // Lists all cards first. A card that dies meanwhile moves to another zone, and would count down twice there.
        cardsInOrder.Clear();
        foreach (var player in sorted)
            foreach (var zone in player.changingZones)
                foreach (var card in zone.cards)
                    if (!card.isUnread) cardsInOrder.Add(card); // An unread card has nothing that could end.
        foreach (var card in cardsInOrder) card.EndTurn();
        foreach (var fighter in players[playerID].board.cards) fighter.EndSpentStun();
    }
}
