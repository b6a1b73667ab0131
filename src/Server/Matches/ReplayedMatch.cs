using Korvu.Gameplay;
using Korvu.Realtime;
using Korvu.Rules.Match;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>
/// A match between two players, replayed by the server. One player's game is the referee: it runs the match and tells
/// the other game how it goes on. The replay shows which messages are correct, so that the referee's player cannot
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

    /// <summary>
    /// How many of the referee's messages the replay has reached, including <see cref="nextMessage"/>.
    /// </summary>
    int reachedMessageCount;

    /// <summary>
    /// The message that the referee must send to the other player next, or null if there is none.
    /// </summary>
    (byte Code, SeralizedMessage Message)? nextMessage;

    /// <summary>When the next step of the match is due, in Unix milliseconds.</summary>
    long nextStepDue;

    /// <summary>Whether the current player did nothing in his previous turn.</summary>
    bool wasIdleInPreviousTurn;

    /// <param name="events">The recorded events that affect the match, in the order in which they were sent.</param>
    public ReplayedMatch(MatchRules rules, IReadOnlyList<MatchPlayer> players, IReadOnlyList<RecordedEvent> events)
    {
        (this.rules, this.players) = (rules, players);
        sentMessages = [.. events.Where(static item => item.Sender != item.Receiver && IsRefereeMessage(item.Code))];
        match = new RefereedMatch(this, rules.Properties, rules.Tables.MatchSettings);
        match.State.turnDuration = rules.Tables.MatchSettings.TimeToTakeTurn;
        match.Ended += (player, _) => LoserId ??= FindPlayer(player).Id;

        var registrations = events.Where(static item => item.Code == NetworkProtocol.RegisterPlayer).ToList();
        var handChoices = events.Where(static item => item.Code == NetworkProtocol.StartingHandSelection).ToList();
        // The server stores the random numbers as an event from the sender 0.
        if (events.FirstOrDefault(static item => item.Sender == 0)?.ReadContent() is not object?[] randomNumbers
            || randomNumbers is not [int firstPlayer, int deckSeed, int matchSeed, string rulesHash])
            return;
        (RandomNumbers, HasStartingHands) = ([firstPlayer, deckSeed, matchSeed], handChoices.Count >= players.Count);
        if (rulesHash != rules.Hash)
            return;

        CanBeReplayed = true;
        registrations.ForEach(Register);
        match.ChooseFirstPlayer(firstPlayer);
        ReachMessage(NetworkProtocol.GameReady, match.CreateGameReadyMessage, registrations[^1].NextStepDue);
        foreach (var choice in handChoices)
            RunIgnoringFailures(() =>
                match.AcceptHand(choice.Sender, WireRecord.Read<StartingHandSelectionMessage>(choice.ReadContent())));
        HasStartingHands = match.IsReady;
        if (!HasStartingHands)
            return;
        match.SetUp(matchSeed);
        match.Start(deckSeed);
        ReachMessage(NetworkProtocol.StartGame, match.CreateStartGameMessage, handChoices[^1].NextStepDue);
        RunIgnoringFailures(() => StartTurn(handChoices[^1].NextStepDue));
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
        // The server accepts every message if the match is over (it has no players then), or if the players' rules
        // differ from the server's. It accepts none before the random numbers are drawn.
        if (!CanBeReplayed)
            return players.Count == 0 || RandomNumbers != null;
        if (nextMessage is not var (expectedCode, message) || expectedCode != code)
            return false;
        if (message is StartTurnMessage turn && content.Unpack() is object?[] and [.., int duration])
        {
            // If a player does nothing until his time is over, his next turn is shorter. The server does not know
            // whether the time was over, so it accepts both lengths.
            var settings = rules.Tables.MatchSettings;
            if (duration != settings.TimeToTakeTurn
                && (duration != settings.ShortendedTurnTime || !wasIdleInPreviousTurn))
                return false;
            turn.turnDuration = duration;
        }
        return Packed.Value(message.SeralizeData()).Bytes.AsSpan().SequenceEqual(content.Bytes);
    }

    /// <summary>
    /// Whether the player may send a request to the referee now. If the match cannot be replayed, he always may.
    /// </summary>
    public bool MaySendRequest(string playerId) => !CanBeReplayed || FindDueTime(playerId) != null;

    /// <summary>
    /// When the player's next step is due, in Unix milliseconds. Null if the match is not waiting for him.
    /// </summary>
    public long? FindDueTime(string playerId)
    {
        if (!CanBeReplayed || LoserId != null)
            return null;
        var player = match.State.players[players.First(player => player.Id == playerId).ViewId];
        var isAwaited = nextMessage != null ? player.playerInfo!.IsMasterClient
            : HasStartingHands ? player == match.State.currentPlayer
            : !match.HasChosenHand(player);
        return isAwaited ? nextStepDue : null;
    }

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(CardID cardID) => rules.Cards.GetValueOrDefault(cardID);

    // The failure is ignored, because the referee's game fails in the same way and continues too.
    void IMatchEnvironment.ReportFailure(Exception failure) { }

    MatchPlayer FindPlayer(PlayerInfo player) => players.First(other => other.ViewId == player.photonID);

    static bool IsAction(byte code) => code is NetworkProtocol.StopTurn or NetworkProtocol.MoveCard
        or NetworkProtocol.FightPlayer or NetworkProtocol.FightCreature or NetworkProtocol.SendKorvuPower;

    void Register(RecordedEvent registration)
    {
        var message = WireRecord.Read<RegisterPlayerMessage>(registration.ReadContent());
        if (match.State.GetPlayer(message.viewID) != null)
            return;
        var seat = new Seat(message.viewID, registration.Sender,
            IsMasterClient: registration.Sender == registration.Receiver);
        var player = new PlayerInfo(this, seat, seat) { korvPower = rules.CreatePower(message.korvuPowerID) };
        var creatureId = FindPlayer(player).CreatureId;
        var look = rules.Tables.KorvuLooks.korvuLocalData.Find(look => look.id == creatureId);
        match.Register(player, RegisteredDeckOwner.SelectAllowedCards(message.deck, look, this, rules.Tables));
    }

    void StartTurn(long dueTime)
    {
        wasIdleInPreviousTurn = !match.State.players[match.CurrentPlayer].hasTakenAnyAction;
        match.StartTurn();
        if (LoserId == null)
            ReachMessage(NetworkProtocol.StartTurn, match.CreateStartTurnMessage, dueTime);
    }

    /// <summary>
    /// Repeats the players' requests in the right order: the next one is always from the player whose turn it is.
    /// </summary>
    void RunRequests(IEnumerable<RecordedEvent> requests)
    {
        var queues = requests.GroupBy(static item => item.Sender)
            .ToDictionary(static queue => queue.Key, static queue => new Queue<RecordedEvent>(queue));
        while (LoserId == null && queues.TryGetValue(match.State.currentPlayer!.playerInfo!.ActorNumber, out var queue)
            && queue.TryDequeue(out var request))
            RunIgnoringFailures(() => RunRequest(request));
    }

    void RunRequest(RecordedEvent request)
    {
        if (match.ReadRequest(request.Sender, request.Code, request.ReadContent()) is not { } action
            || LoserId != null || action.FindRefusal(match.State) != null)
            return;
        if (action is MatchAction.EndTurn)
            ReachMessage(NetworkProtocol.EndTurn, match.CreateEndTurnMessage, request.NextStepDue);
        match.Execute(action);
        if (action is MatchAction.EndTurn && LoserId == null)
            StartTurn(request.NextStepDue);
    }

    /// <summary>
    /// Called when the replay reaches a message that the referee has to send. If the message has not been sent yet, the
    /// replay now waits for it.
    /// </summary>
    void ReachMessage(byte code, Func<PlayerInfo, SeralizedMessage> createMessage, long dueTime)
    {
        if (nextMessage != null)
            return;
        nextStepDue = reachedMessageCount < sentMessages.Count
            ? sentMessages[reachedMessageCount].NextStepDue : dueTime;
        if (reachedMessageCount++ == sentMessages.Count)
            nextMessage = (code, createMessage(match.State.players.Values.ToArray()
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
        public bool belongsToThisDevice => false;
    }
}
