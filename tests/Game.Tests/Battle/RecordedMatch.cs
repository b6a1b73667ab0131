using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Records.Content;
using Korvu.Rules.Match;
using Korvu.Rules.Simulation;
using Korvu.Server.Matches;

namespace Korvu.Game.Tests.Battle;

/// <summary>
/// Simulates a match in which both players act at random, and records its events like the server. Throws if a replay
/// of these events contradicts the referee.
/// </summary>
public sealed class RecordedMatch : IMatchEnvironment
{
    const int RefereeId = 1, OpponentId = 2, CreatureIndex = 3;

    readonly MatchRules rules;
    readonly RefereedMatch match;
    readonly MatchRandom random;
    readonly List<RecordedEvent> events = [];
    readonly MatchPlayer[] players;
    PlayerInfo? loser;

    public RecordedMatch(MatchRules rules, int seed)
    {
        (this.rules, random) = (rules, new MatchRandom(seed));
        match = new RefereedMatch(this, rules.Properties, rules.Tables.MatchSettings);
        match.State.turnDuration = rules.Tables.MatchSettings.TimeToTakeTurn;
        match.Ended += (player, _) => loser = player;
        var creature = TestMatchAccount.CreateLegalDeck(CreatureIndex).kavomariID;
        players = [new($"{RefereeId}", RefereeId, creature), new($"{OpponentId}", OpponentId, creature)];
    }

    public int TurnCount => match.State.turn;
    public int ReplayCount { get; private set; }
    public TimeSpan ReplayTime { get; private set; }

    MatchTables IMatchEnvironment.tables => rules.MatchTables;

    public GameState State => match.State;

    public void Play()
    {
        Begin();
        PlayToEnd();
    }

    /// <summary>Plays until the beginning of the first turn.</summary>
    public void Begin()
    {
        var (firstPlayer, deckSeed, effectSeed) = (random.Next(2), random.Next(1000), random.Next(1000));
        object?[] seedsAndRulesHash = [firstPlayer, deckSeed, effectSeed, rules.Hash];
        events.Add(new RecordedEvent(0, 0, 1, 0, Packed.Value(seedsAndRulesHash).Bytes, 0));
        foreach (var player in players)
            Register(player);
        match.ChooseFirstPlayer(firstPlayer);
        SendToOpponent(NetworkProtocol.GameReady, match.CreateGameReadyMessage);
        foreach (var player in match.State.players.Values.ToArray())
            ChooseHand(player);
        match.SetUp(effectSeed);
        match.Start(deckSeed);
        SendToOpponent(NetworkProtocol.StartGame, match.CreateStartGameMessage);
        StartTurn();
    }

    /// <summary>Plays until a hero is defeated. The server's replay must have the same loser.</summary>
    public void PlayToEnd()
    {
        while (loser is null)
            RequestAction(new RandomPlayer(match.CurrentPlayer, random).ChooseAction(match.State));
        if (ReplayOnServer().LoserId != $"{loser.photonID}")
            throw new InvalidOperationException("The server and the referee disagree about the loser.");
    }

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(CardID cardID) => rules.Cards.GetValueOrDefault(cardID);

    void IMatchEnvironment.ReportFailure(Exception failure) =>
        throw new InvalidOperationException("The rules failed.", failure);

    void Register(MatchPlayer player)
    {
        CardID[] deck = [.. TestMatchAccount.CreateLegalDeck(CreatureIndex).cards
            .SelectMany(static entry => Enumerable.Repeat(entry.id, entry.amount))];
        var look = rules.Tables.KorvuLooks.korvuLocalData.Find(look => look.id == player.CreatureId);
        var seat = new Seat(player.ViewId, belongsToThisDevice: false);
        match.Register(new PlayerInfo(this, seat, seat) { korvPower = rules.CreatePower(1) },
            RegisteredDeckOwner.SelectAllowedCards(deck, look, this, rules.Tables));
        RecordRequest(player.ViewId, NetworkProtocol.RegisterPlayer,
            new RegisterPlayerMessage { viewID = player.ViewId, isHuman = true, deck = deck, korvuPowerID = 1 });
    }

    void ChooseHand(PlayerInfo player)
    {
        var settings = rules.Tables.MatchSettings;
        var isStartingPlayer = player.photonID == match.CurrentPlayer;
        var cards = player.deck.cards.Select(static card => card.cardId)
            .Where(card => card.id != settings.ManaCoinCardID)
            .Take(settings.NumStartingHandCards + (isStartingPlayer ? 0 : 1)).ToList();
        if (!isStartingPlayer)
            cards.Add(new CardID(settings.ManaCoinCardID, false));
        var choice = new StartingHandSelectionMessage { playerNetId = player.photonID, cardIds = [.. cards] };
        match.AcceptHand(player.photonID, choice);
        RecordRequest(player.photonID, NetworkProtocol.StartingHandSelection, choice);
    }

    /// <summary>Sends an action to the referee, which carries it out if it is allowed.</summary>
    public void RequestAction(MatchAction action)
    {
        var player = action.Player;
        // Before the server forwards a request to the referee, it replays the match to check whose turn it is.
        if (player == OpponentId)
            ReplayOnServer();
        var (code, message) = CreateMessage(action);
        RecordRequest(player, code, message);
        if (match.ReadRequest(player, code, message?.SeralizeData()) is not { } request
            || request.FindRefusal(match.State) is not null)
            return;
        if (request is MatchAction.EndTurn)
            SendToOpponent(NetworkProtocol.EndTurn, match.CreateEndTurnMessage);
        match.Execute(request);
        if (request is MatchAction.EndTurn && loser is null)
            StartTurn();
    }

    void StartTurn()
    {
        match.StartTurn();
        if (loser is null)
            SendToOpponent(NetworkProtocol.StartTurn, match.CreateStartTurnMessage);
    }

    void SendToOpponent(byte code, Func<PlayerInfo, SeralizedMessage> createMessage)
    {
        var content = Packed.Value(createMessage(match.State.players[OpponentId]).SeralizeData());
        if (!ReplayOnServer().IsExpected(code, content))
            throw new InvalidOperationException(
                $"The server contradicts the referee in turn {TurnCount}, event {code}.");
        events.Add(new RecordedEvent(RefereeId, OpponentId, events.Count, code, [1], 0));
    }

    void RecordRequest(int sender, byte code, SeralizedMessage? message) =>
        events.Add(new RecordedEvent(sender, RefereeId, events.Count, code,
            Packed.Value(message?.SeralizeData()).Bytes, 0));

    ReplayedMatch ReplayOnServer()
    {
        var start = Stopwatch.GetTimestamp();
        var replay = new ReplayedMatch(rules, players, events);
        ReplayTime += Stopwatch.GetElapsedTime(start);
        ReplayCount++;
        return replay;
    }

    static (byte Code, SeralizedMessage? Message) CreateMessage(MatchAction action) => action switch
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
        MatchAction.Attack { Fighter: { } target } attack => (NetworkProtocol.FightCreature, new FightCreatureMessage
        {
            attackingPlayerNetId = attack.Player,
            attackingCardInstanceId = attack.Attacker,
            attackedCardInstanceId = target,
        }),
        MatchAction.Attack heroAttack => (NetworkProtocol.FightPlayer,
            new FightPlayerMessage { attackingPlayerNetId = heroAttack.Player, cardInstanceId = heroAttack.Attacker }),
        MatchAction.UsePower power => (NetworkProtocol.SendKorvuPower,
            new ActivateKorvuPowerMessage { playerNetId = power.Player, targetInfo = power.Target ?? new() }),
        _ => (NetworkProtocol.StopTurn, null),
    };
}
