using Korvu.Gameplay;
using Korvu.Realtime;
using Korvu.Rules.Match;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Matches;

/// <summary>
/// A match between players, played by the server from what they have asked of the referee. So it knows how the match stands, what an honest
/// referee tells the other player next, and whom everybody waits for.
/// </summary>
public sealed class FollowedMatch : IMatchEnvironment
{
    readonly MatchRules rules;
    readonly RefereedMatch match;
    readonly List<ToldEvent> words;
    readonly IReadOnlyList<MatchPlayer> players;
    int said;
    (byte Code, SeralizedMessage Message)? next;

    /// <summary>When that was due which the match waits for.</summary>
    long due;

    /// <summary>The player whose turn it is did nothing in his last one.</summary>
    bool isIdle;

    /// <param name="told">What this match follows from, in the order of the places.</param>
    public FollowedMatch(MatchRules rules, IReadOnlyList<MatchPlayer> players, IReadOnlyList<ToldEvent> told)
    {
        (this.rules, this.players) = (rules, players);
        words = [.. told.Where(static item => item.Sender != item.Receiver && IsWord(item.Code))];
        match = new RefereedMatch(this, rules.Properties, rules.Tables.MatchSettings);
        match.State.turnDuration = rules.Tables.MatchSettings.TimeToTakeTurn;
        match.Ended += (player, _) => Fallen ??= PlayerOf(player).Id;

        var registrations = told.Where(static item => item.Code == NetworkProtocol.RegisterPlayer).ToList();
        var hands = told.Where(static item => item.Code == NetworkProtocol.StartingHandSelection).ToList();
        if (told.FirstOrDefault(static item => item.Sender == 0)?.Open() is not (object?[] and [int beginner, int order, int seed, string edition]))
            return;
        (Lots, HasFirstCards) = ([beginner, order, seed], hands.Count >= registrations.Count);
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
        StartTurn(hands[^1].Due);
        var requests = told.Where(static item => IsAction(item.Code)).ToLookup(static item => item.Sender).ToDictionary(his => his.Key, his => new Queue<ToldEvent>(his));
        while (Fallen == null && requests.TryGetValue(match.State.currentPlayer!.playerInfo!.ActorNumber, out var his) && his.TryDequeue(out var request))
            Try(() => Do(request));
    }

    /// <summary>The match's chance, once the server has drawn it: who begins, the order of the decks, and the seed of the rest.</summary>
    public int[]? Lots { get; }

    /// <summary>Both players have chosen the cards that they start with.</summary>
    public bool HasFirstCards { get; }

    /// <summary>False before the lots are drawn, and where the players' games have other rules than this server.</summary>
    public bool CanBeFollowed { get; }

    /// <summary>The user id of the player whose hero has fallen.</summary>
    public string? Fallen { get; private set; }

    MatchTables IMatchEnvironment.tables => rules.MatchTables;

    /// <summary>What the referee tells the other player of the course of the match.</summary>
    public static bool IsWord(byte code) =>
        code is NetworkProtocol.GameReady or NetworkProtocol.StartGame or NetworkProtocol.StartTurn or NetworkProtocol.EndTurn;

    /// <summary>What the players ask of the referee. The match follows from it.</summary>
    public static bool IsRequest(byte code) => code is NetworkProtocol.RegisterPlayer or NetworkProtocol.StartingHandSelection || IsAction(code);

    /// <summary>Whether an honest referee tells the other player this now.</summary>
    public bool IsTrue(byte code, Packed content)
    {
        // Nobody can say anything of a match in which one of the two does not show himself, or whose lots have not been drawn.
        if (!CanBeFollowed)
            return players.Count == 0 || Lots != null;
        if (next is not var (expected, message) || expected != code)
            return false;
        if (message is StartTurnMessage turn && content.Open() is object?[] and [.., int duration])
        {
            // Whoever did nothing in his last turn may have little time for this one. That depends on the clock.
            var settings = rules.Tables.MatchSettings;
            if (duration != settings.TimeToTakeTurn && (duration != settings.ShortendedTurnTime || !isIdle))
                return false;
            turn.turnDuration = duration;
        }
        return Packed.Value(message.SeralizeData()).Bytes.AsSpan().SequenceEqual(content.Bytes);
    }

    /// <summary>Whether it is for this player to say something now, as far as anybody knows.</summary>
    public bool MayAsk(string playerId) => !CanBeFollowed || SinceWhenWaitsFor(playerId) != null;

    /// <summary>Since when something has been due from the player, in Unix milliseconds. Nothing if the match does not wait for him.</summary>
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

    /// <summary>As in the referee's game, it ends the step that it happened in and nothing else.</summary>
    void IMatchEnvironment.ReportFailure(Exception failure) { }

    void Register(ToldEvent registration)
    {
        var message = WireRecord.Read<RegisterPlayerMessage>(registration.Open());
        if (match.State.GetPlayer(message.viewID) != null)
            return;
        var seat = new Seat(message.viewID, registration.Sender, IsMasterClient: registration.Sender == registration.Receiver);
        var player = new PlayerInfo(this, seat, seat) { korvPower = rules.PowerOf(message.korvuPowerID) };
        var look = rules.Tables.KorvuLooks.korvuLocalData.Find(look => look.id == PlayerOf(player).Creature);
        match.Register(player, RegisteredDeck.Admit(message.deck, look, this, rules.Tables));
    }

    MatchPlayer PlayerOf(PlayerInfo player) => players.First(other => other.Figure == player.photonID);

    static bool IsAction(byte code) =>
        code is NetworkProtocol.StopTurn or NetworkProtocol.MoveCard or NetworkProtocol.FightPlayer or NetworkProtocol.FightCreature or NetworkProtocol.SendKorvuPower;

    void StartTurn(long now)
    {
        isIdle = !match.State.players[match.CurrentPlayer].hasTakenAnyAction;
        match.StartTurn();
        if (Fallen == null)
            Say(NetworkProtocol.StartTurn, match.TellTurn, now);
    }

    void Do(ToldEvent request)
    {
        if (match.Hear(request.Sender, request.Code, request.Open()) is not { } action || Fallen != null || action.WhyNot(match.State) != null)
            return;
        if (action is MatchAction.EndTurn)
            Say(NetworkProtocol.EndTurn, player => new EndTurnMessage { viewID = player.photonID, activePlayer = action.Player }, request.Due);
        match.Do(action);
        if (action is MatchAction.EndTurn && Fallen == null)
            StartTurn(request.Due);
    }

    /// <summary>The referee has to tell the other player something. He may have done so.</summary>
    void Say(byte code, Func<PlayerInfo, SeralizedMessage> message, long now)
    {
        if (next != null)
            return;
        due = said < words.Count ? words[said].Due : now;
        if (said++ == words.Count)
            next = (code, message(match.State.players.Values.ToArray().First(static player => player.playerInfo is { IsMasterClient: false })));
    }

    /// <summary>What breaks in the referee's game breaks here as well, and the match goes on.</summary>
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
