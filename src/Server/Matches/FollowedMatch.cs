using Korvu.Gameplay;
using Korvu.Realtime;
using Korvu.Rules.Match;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>
/// A match between players, replayed by the server from what they asked of the referee. It tells who has fallen, for
/// whom the match waits, and what an honest referee tells the other player next.
/// </summary>
public sealed class FollowedMatch : IMatchEnvironment
{
    readonly MatchRules rules;
    readonly IReadOnlyList<MatchPlayer> players;
    readonly RefereedMatch match;

    /// <summary>What the referee has told the other player of the course of the match.</summary>
    readonly List<ToldEvent> words;

    /// <summary>How many of these the match has come to.</summary>
    int said;

    /// <summary>What the referee has to tell him next, if something is due.</summary>
    (byte Code, SeralizedMessage Message)? next;

    /// <summary>When that was due for which the match waits.</summary>
    long due;

    /// <summary>The player whose turn it is did nothing in his previous turn.</summary>
    bool isIdle;

    /// <param name="told">The events that determine the match, ordered by their places.</param>
    public FollowedMatch(MatchRules rules, IReadOnlyList<MatchPlayer> players, IReadOnlyList<ToldEvent> told)
    {
        (this.rules, this.players) = (rules, players);
        words = [.. told.Where(static item => item.Sender != item.Receiver && IsWord(item.Code))];
        match = new RefereedMatch(this, rules.Properties, rules.Tables.MatchSettings);
        match.State.turnDuration = rules.Tables.MatchSettings.TimeToTakeTurn;
        match.Ended += (player, _) => Fallen ??= PlayerOf(player).Id;

        var registrations = told.Where(static item => item.Code == NetworkProtocol.RegisterPlayer).ToList();
        var hands = told.Where(static item => item.Code == NetworkProtocol.StartingHandSelection).ToList();
        if (told.FirstOrDefault(static item => item.Sender == 0)?.Open() is not object?[] drawn
            || drawn is not [int beginner, int order, int seed, string edition])
            return;
        (Lots, HasFirstCards) = ([beginner, order, seed], hands.Count >= players.Count);
        if (edition != rules.Edition)
            return;

        CanBeFollowed = true;
        registrations.ForEach(Register);
        match.DrawBeginner(beginner);
        Say(NetworkProtocol.GameReady, match.TellReady, registrations[^1].Due);
        foreach (var hand in hands)
            Try(() => match.TakeHand(hand.Sender, WireRecord.Read<StartingHandSelectionMessage>(hand.Open())));
        HasFirstCards = match.IsReady;
        if (!HasFirstCards)
            return;
        match.SetUp(seed);
        match.Start(order);
        Say(NetworkProtocol.StartGame, match.TellStart, hands[^1].Due);
        Try(() => StartTurn(hands[^1].Due));
        DoAll(told.Where(static item => IsAction(item.Code)));
    }

    /// <summary>
    /// The random numbers of the match, if the server has drawn them: for who begins, the order of the decks, and all
    /// other chance.
    /// </summary>
    public int[]? Lots { get; }

    /// <summary>Whether both players have chosen the cards that they start with.</summary>
    public bool HasFirstCards { get; }

    /// <summary>False before the lots are drawn, and if the players have other rules than this server.</summary>
    public bool CanBeFollowed { get; }

    /// <summary>The id of the player whose hero has fallen.</summary>
    public string? Fallen { get; private set; }

    MatchTables IMatchEnvironment.tables => rules.MatchTables;

    /// <summary>Whether the referee tells the other player with it how the match goes on.</summary>
    public static bool IsWord(byte code) => code is NetworkProtocol.GameReady or NetworkProtocol.StartGame
        or NetworkProtocol.StartTurn or NetworkProtocol.EndTurn;

    /// <summary>Whether a player asks something of the referee with it that determines the match.</summary>
    public static bool IsRequest(byte code) =>
        code is NetworkProtocol.RegisterPlayer or NetworkProtocol.StartingHandSelection || IsAction(code);

    /// <summary>Whether an honest referee tells the other player this now.</summary>
    public bool IsTrue(byte code, Packed content)
    {
        // A referee must not begin before both have registered and the lots are drawn.
        if (!CanBeFollowed)
            return players.Count == 0 || Lots != null;
        if (next is not var (expected, message) || expected != code)
            return false;
        if (message is StartTurnMessage turn && content.Open() is object?[] and [.., int duration])
        {
            // Only the referee's clock knows whether a player who did nothing has let his whole turn pass.
            var settings = rules.Tables.MatchSettings;
            if (duration != settings.TimeToTakeTurn && (duration != settings.ShortendedTurnTime || !isIdle))
                return false;
            turn.turnDuration = duration;
        }
        return Packed.Value(message.SeralizeData()).Bytes.AsSpan().SequenceEqual(content.Bytes);
    }

    /// <summary>Whether the player may ask something of the referee now.</summary>
    public bool MayAsk(string playerId) => !CanBeFollowed || SinceWhenWaitsFor(playerId) != null;

    /// <summary>
    /// Since when the match has been waiting for the player, in Unix milliseconds. Null if it does not wait for him.
    /// </summary>
    public long? SinceWhenWaitsFor(string playerId)
    {
        if (!CanBeFollowed || Fallen != null)
            return null;
        var player = match.State.players[players.First(player => player.Id == playerId).Figure];
        var isAwaited = next != null ? player.playerInfo!.IsMasterClient
            : HasFirstCards ? player == match.State.currentPlayer
            : !match.HasFirstCards(player);
        return isAwaited ? due : null;
    }

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(CardID cardID) => rules.Cards.GetValueOrDefault(cardID);

    // The same happens in the referee's game, where the match goes on as well.
    void IMatchEnvironment.ReportFailure(Exception failure) { }

    MatchPlayer PlayerOf(PlayerInfo player) => players.First(other => other.Figure == player.photonID);

    static bool IsAction(byte code) => code is NetworkProtocol.StopTurn or NetworkProtocol.MoveCard
        or NetworkProtocol.FightPlayer or NetworkProtocol.FightCreature or NetworkProtocol.SendKorvuPower;

    void Register(ToldEvent registration)
    {
        var message = WireRecord.Read<RegisterPlayerMessage>(registration.Open());
        if (match.State.GetPlayer(message.viewID) != null)
            return;
        var seat = new Seat(message.viewID, registration.Sender, registration.Sender == registration.Receiver);
        var player = new PlayerInfo(this, seat, seat) { korvPower = rules.PowerOf(message.korvuPowerID) };
        var creature = PlayerOf(player).Creature;
        var look = rules.Tables.KorvuLooks.korvuLocalData.Find(look => look.id == creature);
        match.Register(player, RegisteredDeck.Admit(message.deck, look, this, rules.Tables));
    }

    void StartTurn(long now)
    {
        isIdle = !match.State.players[match.CurrentPlayer].hasTakenAnyAction;
        match.StartTurn();
        if (Fallen == null)
            Say(NetworkProtocol.StartTurn, match.TellTurn, now);
    }

    /// <summary>Each player's requests are in order, and the players take turns. So no clock is needed.</summary>
    void DoAll(IEnumerable<ToldEvent> requests)
    {
        var waiting = requests.GroupBy(static item => item.Sender)
            .ToDictionary(static his => his.Key, static his => new Queue<ToldEvent>(his));
        while (Fallen == null && waiting.TryGetValue(match.State.currentPlayer!.playerInfo!.ActorNumber, out var his)
            && his.TryDequeue(out var request))
            Try(() => Do(request));
    }

    void Do(ToldEvent request)
    {
        if (match.Hear(request.Sender, request.Code, request.Open()) is not { } action
            || Fallen != null || action.WhyNot(match.State) != null)
            return;
        if (action is MatchAction.EndTurn)
            Say(NetworkProtocol.EndTurn, match.TellEnd, request.Due);
        match.Do(action);
        if (action is MatchAction.EndTurn && Fallen == null)
            StartTurn(request.Due);
    }

    /// <summary>The match comes to something that the referee has to tell the other player.</summary>
    void Say(byte code, Func<PlayerInfo, SeralizedMessage> message, long now)
    {
        if (next != null)
            return;
        due = said < words.Count ? words[said].Due : now;
        if (said++ == words.Count)
            next = (code, message(match.State.players.Values.ToArray()
                .First(static player => player.playerInfo is { IsMasterClient: false })));
    }

    /// <summary>What fails here also fails in the referee's game, and the match goes on.</summary>
    static void Try(Action step)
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
