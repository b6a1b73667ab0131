using Korvu.Gameplay;
using Korvu.Realtime;
using Korvu.Rules.Match;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>Replays a match on the server to check the referee, which runs in one player's game.</summary>
public sealed class ReplayedMatch : IMatchEnvironment
{
    readonly GameRules rules;
    readonly IReadOnlyList<MatchPlayer> players;
    readonly RefereedMatch match;
    readonly Queue<RecordedEvent> sentRefereeMessages;
    readonly bool playersHaveOtherRules;

    (byte Code, SeralizedMessage Message)? expectedMessage;
    bool isShortTurnAllowed;

    /// <summary>In Unix milliseconds.</summary>
    long nextActionDeadline;

    public ReplayedMatch(GameRules rules, IReadOnlyList<MatchPlayer> players, IReadOnlyList<RecordedEvent> events)
    {
        (this.rules, this.players) = (rules, players);
        sentRefereeMessages = new(
            events.Where(static item => item.Sender != item.Receiver && MustCheckRefereeMessage(item.Code)));
        match = new RefereedMatch(this, rules.Properties, rules.Tables.MatchSettings);
        match.State.turnDuration = rules.Tables.MatchSettings.TimeToTakeTurn;
        match.Ended += (player, _) => LoserId ??= FindPlayer(player).Id;

        var registrations = events.Where(static item => item.Code == NetworkProtocol.RegisterPlayer).ToList();
        var handChoices = events.Where(static item => item.Code == NetworkProtocol.StartingHandSelection).ToList();
        // The server stores the random numbers as an event from the sender 0.
        if (events.FirstOrDefault(static item => item.Sender == 0)?.UnpackContent() is not object?[] seedsAndHash
            || seedsAndHash is not [int firstPlayerSeed, int deckSeed, int effectSeed, string rulesHash])
            return;
        RandomNumbers = [firstPlayerSeed, deckSeed, effectSeed];
        if (rulesHash != rules.Hash)
        {
            playersHaveOtherRules = true;
            // With other rules, the server cannot check the choices, so it only counts them.
            AreStartingHandsChosen = handChoices.Count >= players.Count;
            return;
        }

        CanBeReplayed = true;
        registrations.ForEach(Register);
        match.ChooseFirstPlayer(firstPlayerSeed);
        ExpectRefereeMessageUnlessSent(NetworkProtocol.GameReady, match.CreateGameReadyMessage, registrations[^1]);
        foreach (var choice in handChoices)
            RunIgnoringFailures(() =>
                match.TryDealStartingHand(choice.Sender,
                    WireRecord.Read<StartingHandSelectionMessage>(choice.UnpackContent())));
        AreStartingHandsChosen = match.AreStartingHandsDealt;
        if (!AreStartingHandsChosen)
            return;
        match.SetUpEffects(effectSeed);
        match.Start(deckSeed);
        ExpectRefereeMessageUnlessSent(NetworkProtocol.StartGame, match.CreateStartGameMessage, handChoices[^1]);
        RunIgnoringFailures(() => StartTurn(handChoices[^1]));
        RunRequests(events.Where(static item => IsAction(item.Code)));
    }

    public int[]? RandomNumbers { get; }

    public bool AreStartingHandsChosen { get; }

    /// <summary>False without random numbers, and if the players have other rules than the server.</summary>
    public bool CanBeReplayed { get; }

    public string? LoserId { get; private set; }

    MatchTables IMatchEnvironment.tables => rules.MatchTables;

    public static bool MustCheckRefereeMessage(byte code) =>
        code is NetworkProtocol.GameReady or NetworkProtocol.StartGame
            or NetworkProtocol.StartTurn or NetworkProtocol.EndTurn;

    public static bool IsRequest(byte code) =>
        code is NetworkProtocol.RegisterPlayer or NetworkProtocol.StartingHandSelection || IsAction(code);

    public bool AllowsRefereeMessage(byte code, PackedData content)
    {
        if (!CanBeReplayed)
        {
            // MatchRecord creates this object without players if the match has already ended.
            var isMatchOver = players.Count == 0;
            return isMatchOver || playersHaveOtherRules;
        }
        if (expectedMessage is not var (expectedCode, message) || expectedCode != code)
            return false;
        if (message is StartTurnMessage turn && content.UnpackValue() is object?[] and [.., int duration])
        {
            // If a player's time runs out without any action, his next turn is shorter. The server does not know
            // whether the time ran out, so it accepts both durations.
            var settings = rules.Tables.MatchSettings;
            if (duration != settings.TimeToTakeTurn
                && (duration != settings.ShortendedTurnTime || !isShortTurnAllowed))
                return false;
            turn.turnDuration = duration;
        }
        return PackedData.Value(message.SeralizeData()).Bytes.AsSpan().SequenceEqual(content.Bytes);
    }

    public bool MaySendRequest(string playerId) => !CanBeReplayed || FindActionDeadline(playerId) != null;

    /// <summary>
    /// When the player's next step is due, in Unix milliseconds. Null if the match is not waiting for him.
    /// </summary>
    public long? FindActionDeadline(string playerId)
    {
        if (!CanBeReplayed || LoserId != null)
            return null;
        var player = match.State.players[players.First(player => player.Id == playerId).NetworkId];
        var isAwaited = expectedMessage != null ? player.playerInfo!.IsMasterClient
            : AreStartingHandsChosen ? player == match.State.currentPlayer
            : !match.HasStartingHand(player);
        return isAwaited ? nextActionDeadline : null;
    }

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(CardID cardID) => rules.Cards.GetValueOrDefault(cardID);

    // The referee's game also continues after a failure.
    void IMatchEnvironment.ReportFailure(Exception failure) { }

    MatchPlayer FindPlayer(PlayerInfo player) => players.First(other => other.NetworkId == player.photonID);

    static bool IsAction(byte code) => code is NetworkProtocol.StopTurn or NetworkProtocol.MoveCard
        or NetworkProtocol.FightPlayer or NetworkProtocol.FightCreature or NetworkProtocol.SendKorvuPower;

    void Register(RecordedEvent registration)
    {
        var message = WireRecord.Read<RegisterPlayerMessage>(registration.UnpackContent());
        if (match.State.GetPlayer(message.viewID) != null)
            return;
        // Players register with the referee, so the receiver is the master client.
        var seat = new Seat(message.viewID, registration.Sender,
            IsMasterClient: registration.Sender == registration.Receiver);
        var player = new PlayerInfo(this, seat, seat) { korvPower = rules.CreatePower(message.korvuPowerID) };
        var korvuId = FindPlayer(player).KorvuId;
        var traits = rules.Tables.KorvuLooks.korvuLocalData.Find(look => look.id == korvuId);
        match.Register(player, MatchDeckCheck.SelectAllowedCards(message.deck, traits, this, rules.Tables));
    }

    void StartTurn(RecordedEvent request)
    {
        isShortTurnAllowed = !match.State.players[match.CurrentPlayer].hasTakenAnyAction;
        match.StartTurn();
        if (LoserId == null)
            ExpectRefereeMessageUnlessSent(NetworkProtocol.StartTurn, match.CreateStartTurnMessage, request);
    }

    void RunRequests(IEnumerable<RecordedEvent> requests)
    {
        // The order of requests from different players is unknown. But players only act in their own turn, so the next
        // request always comes from the player whose turn it is.
        var requestsBySender = requests.GroupBy(static item => item.Sender)
            .ToDictionary(static group => group.Key, static group => new Queue<RecordedEvent>(group));
        while (LoserId == null && requestsBySender.TryGetValue(
            match.State.currentPlayer!.playerInfo!.ActorNumber, out var queue) && queue.TryDequeue(out var request))
            RunIgnoringFailures(() => RunRequest(request));
    }

    void RunRequest(RecordedEvent request)
    {
        // ReadRequest first finishes earlier actions, which may end the match.
        if (match.ReadRequest(request.Sender, request.Code, request.UnpackContent()) is not { } action
            || LoserId != null || action.FindRefusal(match.State) != null)
            return;
        if (action is PlayerAction.EndTurn)
            ExpectRefereeMessageUnlessSent(NetworkProtocol.EndTurn, match.CreateEndTurnMessage, request);
        match.Execute(action);
        if (action is PlayerAction.EndTurn && LoserId == null)
            StartTurn(request);
    }

    /// <param name="request">The player's request that the referee answers with this message.</param>
    void ExpectRefereeMessageUnlessSent(
        byte code, Func<PlayerInfo, SeralizedMessage> createMessage, RecordedEvent request)
    {
        var isEarlierMessageMissing = expectedMessage != null;
        if (isEarlierMessageMissing)
            return;
        if (sentRefereeMessages.TryDequeue(out var sentMessage))
        {
            nextActionDeadline = sentMessage.NextActionDeadline;
            return;
        }
        nextActionDeadline = request.NextActionDeadline;
        expectedMessage = (code, createMessage(match.State.players.Values.ToArray()
            .First(static player => player.playerInfo is { IsMasterClient: false })));
    }

    static void RunIgnoringFailures(Action step)
    {
        try
        {
            step();
        }
        catch (Exception)
        {
            // The referee's game also continues after a failure.
        }
    }

    sealed record Seat(int viewID, int ActorNumber, bool IsMasterClient) : INetworkedPlayer, IRoomMember
    {
        public bool isHuman => true;
        public bool belongsToThisDevice => false;
    }
}
