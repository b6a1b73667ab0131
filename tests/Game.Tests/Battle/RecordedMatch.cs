using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Records.Content;
using Korvu.Rules.Match;
using Korvu.Rules.Simulation;
using Korvu.Server.Matches;

namespace Korvu.Game.Tests.Battle;

/// <summary>
/// A match between random players, as an honest referee plays it and the server records it. It fails if the server
/// contradicts the referee.
/// </summary>
public sealed class RecordedMatch : IMatchEnvironment
{
    const int Referee = 1, Other = 2, Creature = 3;

    readonly MatchRules rules;
    readonly RefereedMatch match;
    readonly MatchRandom random;
    readonly List<RecordedEvent> told = [];
    readonly MatchPlayer[] players;
    PlayerInfo? fallen;

    public RecordedMatch(MatchRules rules, int seed)
    {
        (this.rules, random) = (rules, new MatchRandom(seed));
        match = new RefereedMatch(this, rules.Properties, rules.Tables.MatchSettings);
        match.State.turnDuration = rules.Tables.MatchSettings.TimeToTakeTurn;
        match.Ended += (player, _) => fallen = player;
        var creature = Rookie.LegalDeck(Creature).kavomariID;
        players = [new($"{Referee}", Referee, creature), new($"{Other}", Other, creature)];
    }

    public int Turns => match.State.turn;
    public int Replays { get; private set; }
    public TimeSpan Time { get; private set; }

    MatchTables IMatchEnvironment.tables => rules.MatchTables;

    /// <summary>The referee's copy.</summary>
    public GameState State => match.State;

    public void Play()
    {
        Begin();
        PlayOn();
    }

    /// <summary>Plays until the first turn has begun.</summary>
    public void Begin()
    {
        int[] numbers = [random.Next(2), random.Next(1000), random.Next(1000)];
        object?[] drawn = [numbers[0], numbers[1], numbers[2], rules.Edition];
        told.Add(new RecordedEvent(0, 0, 1, 0, Packed.Value(drawn).Bytes, 0));
        foreach (var player in players)
            Register(player);
        match.ChooseFirstPlayer(numbers[0]);
        Say(NetworkProtocol.GameReady, match.CreateGameReady);
        foreach (var player in match.State.players.Values.ToArray())
            ChooseHand(player);
        match.SetUp(numbers[2]);
        match.Start(numbers[1]);
        Say(NetworkProtocol.StartGame, match.CreateStartGame);
        StartTurn();
    }

    /// <summary>Plays until somebody has fallen, on the server too.</summary>
    public void PlayOn()
    {
        while (fallen is null)
            Ask(new RandomPlayer(match.CurrentPlayer, random).Choose(match.State));
        if (Follow().LoserId != $"{fallen.photonID}")
            throw new InvalidOperationException("The server and the referee disagree about who has fallen.");
    }

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(CardID cardID) => rules.Cards.GetValueOrDefault(cardID);

    void IMatchEnvironment.ReportFailure(Exception failure) =>
        throw new InvalidOperationException("The rules failed.", failure);

    void Register(MatchPlayer player)
    {
        CardID[] deck = [.. Rookie.LegalDeck(Creature).cards
            .SelectMany(static entry => Enumerable.Repeat(entry.id, entry.amount))];
        var look = rules.Tables.KorvuLooks.korvuLocalData.Find(look => look.id == player.Creature);
        var seat = new Seat(player.ViewId, isMine: false);
        match.Register(new PlayerInfo(this, seat, seat) { korvPower = rules.CreatePower(1) },
            RegisteredDeckOwner.SelectAllowedCards(deck, look, this, rules.Tables));
        Add(player.ViewId, NetworkProtocol.RegisterPlayer,
            new RegisterPlayerMessage { viewID = player.ViewId, isHuman = true, deck = deck, korvuPowerID = 1 });
    }

    void ChooseHand(PlayerInfo player)
    {
        var settings = rules.Tables.MatchSettings;
        var begins = player.photonID == match.CurrentPlayer;
        var cards = player.deck.cards.Select(static card => card.cardId)
            .Where(card => card.id != settings.ManaCoinCardID)
            .Take(settings.NumStartingHandCards + (begins ? 0 : 1)).ToList();
        if (!begins)
            cards.Add(new CardID(settings.ManaCoinCardID, false));
        var choice = new StartingHandSelectionMessage { playerNetId = player.photonID, cardIds = [.. cards] };
        match.AcceptHand(player.photonID, choice);
        Add(player.photonID, NetworkProtocol.StartingHandSelection, choice);
    }

    /// <summary>A player asks for an action. The referee does it if it is allowed.</summary>
    public void Ask(MatchAction action)
    {
        var player = action.Player;
        if (player == Other)
            Follow();
        var (code, message) = Write(action);
        Add(player, code, message);
        if (match.ReadRequest(player, code, message?.SeralizeData()) is not { } heard
            || heard.Check(match.State) is not null)
            return;
        if (heard is MatchAction.EndTurn)
            Say(NetworkProtocol.EndTurn, match.CreateEndTurn);
        match.Execute(heard);
        if (heard is MatchAction.EndTurn && fallen is null)
            StartTurn();
    }

    void StartTurn()
    {
        match.StartTurn();
        if (fallen is null)
            Say(NetworkProtocol.StartTurn, match.CreateStartTurn);
    }

    void Say(byte code, Func<PlayerInfo, SeralizedMessage> message)
    {
        var content = Packed.Value(message(match.State.players[Other]).SeralizeData());
        if (!Follow().IsExpected(code, content))
            throw new InvalidOperationException($"The server contradicts the referee in turn {Turns}, event {code}.");
        told.Add(new RecordedEvent(Referee, Other, told.Count, code, [1], 0));
    }

    void Add(int sender, byte code, SeralizedMessage? message) =>
        told.Add(new RecordedEvent(sender, Referee, told.Count, code, Packed.Value(message?.SeralizeData()).Bytes, 0));

    ReplayedMatch Follow()
    {
        var start = Stopwatch.GetTimestamp();
        var replay = new ReplayedMatch(rules, players, told);
        Time += Stopwatch.GetElapsedTime(start);
        Replays++;
        return replay;
    }

    static (byte Code, SeralizedMessage? Message) Write(MatchAction action) => action switch
    {
        MatchAction.PlayCard play => (NetworkProtocol.MoveCard, new MoveCardMessage
        {
            playerNetId = play.Player,
            cardInstanceId = play.Card,
            originZoneId = (int)GameEnums.GameZonesEnum.Hand,
            destinationZoneId = (int)GameEnums.GameZonesEnum.Board,
            boardIndex = play.BoardIndex,
            targetInfo = play.Target ?? new(),
        }),
        MatchAction.Attack { Fighter: { } target } fight => (NetworkProtocol.FightCreature, new FightCreatureMessage
        {
            attackingPlayerNetId = fight.Player,
            attackingCardInstanceId = fight.Attacker,
            attackedCardInstanceId = target,
        }),
        MatchAction.Attack blow => (NetworkProtocol.FightPlayer,
            new FightPlayerMessage { attackingPlayerNetId = blow.Player, cardInstanceId = blow.Attacker }),
        MatchAction.UsePower power => (NetworkProtocol.SendKorvuPower,
            new ActivateKorvuPowerMessage { playerNetId = power.Player, targetInfo = power.Target ?? new() }),
        _ => (NetworkProtocol.StopTurn, null),
    };
}
