using Korvu.Gameplay;
using Korvu.Realtime;
using Korvu.Rules.Match;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>
/// A match between players, replayed by the server. One of the two players' games, the referee, runs the match and
/// tells the other game how it goes on. The replay works out what the referee has to send, so a changed game cannot
/// cheat.
/// </summary>
public sealed class ReplayedMatch : IMatchEnvironment
{
    readonly MatchRules rules;
    readonly IReadOnlyList<MatchPlayer> players;
    readonly RefereedMatch match;

    /// <summary>
    /// The messages about the course of the match that the referee has already sent to the other player.
    /// </summary>
    readonly List<RecordedEvent> sentMessages;

    /// <summary>How many of those messages the replay has reached.</summary>
    int reachedCount;

    /// <summary>
    /// The message that the referee must send to the other player next, or null if he need not send any.
    /// </summary>
    (byte Code, SeralizedMessage Message)? next;

    /// <summary>Since when the match has been waiting, in Unix milliseconds.</summary>
    long waitingSince;

    /// <summary>Whether the current player did nothing in his previous turn.</summary>
    bool isIdle;

    /// <param name="events">The recorded events that affect the match, in the order in which they were sent.</param>
    public ReplayedMatch(MatchRules rules, IReadOnlyList<MatchPlayer> players, IReadOnlyList<RecordedEvent> events)
    {
        (this.rules, this.players) = (rules, players);
        sentMessages = [.. events.Where(static item => item.Sender != item.Receiver && IsRefereeMessage(item.Code))];
        match = new RefereedMatch(this, rules.Properties, rules.Tables.MatchSettings);
        match.State.turnDuration = rules.Tables.MatchSettings.TimeToTakeTurn;
        match.Ended += (player, _) => LoserId ??= FindPlayer(player).Id;

        var registrations = events.Where(static item => item.Code == NetworkProtocol.RegisterPlayer).ToList();
        var hands = events.Where(static item => item.Code == NetworkProtocol.StartingHandSelection).ToList();
        if (events.FirstOrDefault(static item => item.Sender == 0)?.Open() is not object?[] randomNumbers
            || randomNumbers is not [int firstPlayer, int order, int seed, string edition])
            return;
        (RandomNumbers, HasStartingHands) = ([firstPlayer, order, seed], hands.Count >= players.Count);
        if (edition != rules.Edition)
            return;

        CanBeReplayed = true;
        registrations.ForEach(Register);
        match.ChooseFirstPlayer(firstPlayer);
        ReachMessage(NetworkProtocol.GameReady, match.CreateGameReady, registrations[^1].Due);
        foreach (var hand in hands)
            RunIgnoringFailures(() =>
                match.AcceptHand(hand.Sender, WireRecord.Read<StartingHandSelectionMessage>(hand.Open())));
        HasStartingHands = match.IsReady;
        if (!HasStartingHands)
            return;
        match.SetUp(seed);
        match.Start(order);
        ReachMessage(NetworkProtocol.StartGame, match.CreateStartGame, hands[^1].Due);
        RunIgnoringFailures(() => StartTurn(hands[^1].Due));
        RunRequests(events.Where(static item => IsAction(item.Code)));
    }

    /// <summary>
    /// The random numbers of the match, or null before the server has drawn them. They decide who begins, the order of
    /// the decks, and everything else that is left to chance.
    /// </summary>
    public int[]? RandomNumbers { get; }

    /// <summary>Whether both players have chosen their starting hands.</summary>
    public bool HasStartingHands { get; }

    /// <summary>
    /// False before the random numbers are drawn, and if the players' rules differ from the server's.
    /// </summary>
    public bool CanBeReplayed { get; }

    /// <summary>The id of the player whose hero has died, or null.</summary>
    public string? LoserId { get; private set; }

    MatchTables IMatchEnvironment.tables => rules.MatchTables;

    /// <summary>Whether this is the code of a message from the referee about the course of the match.</summary>
    public static bool IsRefereeMessage(byte code) => code is NetworkProtocol.GameReady or NetworkProtocol.StartGame
        or NetworkProtocol.StartTurn or NetworkProtocol.EndTurn;

    /// <summary>Whether this is the code of a player's request to the referee that affects the match.</summary>
    public static bool IsRequest(byte code) =>
        code is NetworkProtocol.RegisterPlayer or NetworkProtocol.StartingHandSelection || IsAction(code);

    /// <summary>Whether a correct referee would send this message to the other player now.</summary>
    public bool IsExpected(byte code, Packed content)
    {
        // The referee must not begin before both players have registered and the random numbers are drawn.
        if (!CanBeReplayed)
            return players.Count == 0 || RandomNumbers != null;
        if (next is not var (expected, message) || expected != code)
            return false;
        if (message is StartTurnMessage turn && content.Open() is object?[] and [.., int duration])
        {
            // A turn after an idle one is shorter, but only if that one ran out of time. The server cannot know whether
            // it did, so it accepts both lengths.
            var settings = rules.Tables.MatchSettings;
            if (duration != settings.TimeToTakeTurn && (duration != settings.ShortendedTurnTime || !isIdle))
                return false;
            turn.turnDuration = duration;
        }
        return Packed.Value(message.SeralizeData()).Bytes.AsSpan().SequenceEqual(content.Bytes);
    }

    /// <summary>Whether the match is waiting for this player, so that he may send a request to the referee.</summary>
    public bool IsAwaited(string playerId) => !CanBeReplayed || WaitingSince(playerId) != null;

    /// <summary>
    /// Since when the match has been waiting for the player, in Unix milliseconds. Null if it is not waiting for him.
    /// </summary>
    public long? WaitingSince(string playerId)
    {
        if (!CanBeReplayed || LoserId != null)
            return null;
        var player = match.State.players[players.First(player => player.Id == playerId).ViewId];
        var isAwaited = next != null ? player.playerInfo!.IsMasterClient
            : HasStartingHands ? player == match.State.currentPlayer
            : !match.HasChosenHand(player);
        return isAwaited ? waitingSince : null;
    }

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(CardID cardID) => rules.Cards.GetValueOrDefault(cardID);

    // The failure is ignored, because the referee's game fails in the same way and continues too.
    void IMatchEnvironment.ReportFailure(Exception failure) { }

    MatchPlayer FindPlayer(PlayerInfo player) => players.First(other => other.ViewId == player.photonID);

    static bool IsAction(byte code) => code is NetworkProtocol.StopTurn or NetworkProtocol.MoveCard
        or NetworkProtocol.FightPlayer or NetworkProtocol.FightCreature or NetworkProtocol.SendKorvuPower;

    void Register(RecordedEvent registration)
    {
        var message = WireRecord.Read<RegisterPlayerMessage>(registration.Open());
        if (match.State.GetPlayer(message.viewID) != null)
            return;
        var seat = new Seat(message.viewID, registration.Sender, registration.Sender == registration.Receiver);
        var player = new PlayerInfo(this, seat, seat) { korvPower = rules.CreatePower(message.korvuPowerID) };
        var creature = FindPlayer(player).Creature;
        var look = rules.Tables.KorvuLooks.korvuLocalData.Find(look => look.id == creature);
        match.Register(player, RegisteredDeckOwner.SelectAllowedCards(message.deck, look, this, rules.Tables));
    }

    void StartTurn(long now)
    {
        isIdle = !match.State.players[match.CurrentPlayer].hasTakenAnyAction;
        match.StartTurn();
        if (LoserId == null)
            ReachMessage(NetworkProtocol.StartTurn, match.CreateStartTurn, now);
    }

    /// <summary>
    /// Repeats the players' requests. The current player's next request always comes first, so the order is right
    /// without timestamps.
    /// </summary>
    void RunRequests(IEnumerable<RecordedEvent> requests)
    {
        var waiting = requests.GroupBy(static item => item.Sender)
            .ToDictionary(static queue => queue.Key, static queue => new Queue<RecordedEvent>(queue));
        while (LoserId == null && waiting.TryGetValue(match.State.currentPlayer!.playerInfo!.ActorNumber, out var queue)
            && queue.TryDequeue(out var request))
            RunIgnoringFailures(() => RunRequest(request));
    }

    void RunRequest(RecordedEvent request)
    {
        if (match.ReadRequest(request.Sender, request.Code, request.Open()) is not { } action
            || LoserId != null || action.Check(match.State) != null)
            return;
        if (action is MatchAction.EndTurn)
            ReachMessage(NetworkProtocol.EndTurn, match.CreateEndTurn, request.Due);
        match.Execute(action);
        if (action is MatchAction.EndTurn && LoserId == null)
            StartTurn(request.Due);
    }

    /// <summary>
    /// Called when the replay reaches a message that the referee has to send. If he has not sent it yet, the replay now
    /// waits for it.
    /// </summary>
    void ReachMessage(byte code, Func<PlayerInfo, SeralizedMessage> message, long now)
    {
        if (next != null)
            return;
        waitingSince = reachedCount < sentMessages.Count ? sentMessages[reachedCount].Due : now;
        if (reachedCount++ == sentMessages.Count)
            next = (code, message(match.State.players.Values.ToArray()
                .First(static player => player.playerInfo is { IsMasterClient: false })));
    }

    /// <summary>Ignores a failure, because the referee's game fails in the same way and the match continues.</summary>
    static void RunIgnoringFailures(Action step)
    {
        try
        {
            step();
        }
        catch (Exception)
        {
        }
    }

    sealed record Seat(int viewID, int ActorNumber, bool IsMasterClient) : INetworkedPlayer, IRoomMember
    {
        public bool isHuman => true;
        public bool isMine => false;
    }
}
