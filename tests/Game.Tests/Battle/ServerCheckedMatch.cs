/*
 * Plays a match by the referee's rules and keeps a list of the events that the server would see.
 * PlayToFirstTurn records the seeds, registers both players, deals the hands and starts the first
 * turn. PlayToEnd then feeds random actions to RequestAction until a loser is known. Before a
 * message from the referee to the opponent is recorded, a replay of the events so far must allow
 * it, and a last replay must name the same loser. PlayToFirstTurn has to run before PlayToEnd or
 * RequestAction.
 */
using System.Diagnostics;
using Korvu.Realtime;
using Korvu.Records.Content;
using Korvu.Rules.Match;
using Korvu.Rules.Simulation;
using Korvu.Server.Matches;

namespace Korvu.Game.Tests.Battle;

/// <summary>A simulated match between two random players, which checks that the server can replay it.</summary>
public sealed class ServerCheckedMatch : IMatchEnvironment
{
    // The referee runs on one of the two players' devices.
    const int ServerId = 0, RefereeId = 1, OpponentId = 2;

    readonly GameRules rules;
    readonly RefereedMatch match;
    readonly MatchRandom random;
    /// <summary>
    /// Grows in the order in which things happen, and that order is what a replay is built from. An
    /// event that is missing or out of place makes the replay differ from the match.
    /// </summary>
    readonly List<RecordedEvent> events = [];
    readonly Deck deck = TestPlayerDataForMatch.CreateLegalDeck(korvuIndex: 3);
    readonly MatchPlayer[] players;
    /// <summary>
    /// Stays null while the match runs. The Ended handler sets it, possibly in the middle of
    /// Execute or StartTurn, so code after those calls checks it again.
    /// </summary>
    PlayerInfo? loser;

    /// <summary>
    /// The fields rules and random are set before this object is passed to RefereedMatch, because
    /// its IMatchEnvironment members read rules.
    /// </summary>
    public ServerCheckedMatch(GameRules rules, int seed)
    {
        (this.rules, random) = (rules, new MatchRandom(seed));
        match = new RefereedMatch(this, rules.Properties, rules.Tables.MatchSettings);
        match.State.turnDuration = rules.Tables.MatchSettings.TimeToTakeTurn;
        match.Ended += (player, _) => loser = player;
        players =
        [
            new($"{RefereeId}", RefereeId, deck.kavomariID), new($"{OpponentId}", OpponentId, deck.kavomariID),
        ];
    }

    public int TurnCount => match.State.turn;
    public int ReplayCount { get; private set; }
    public TimeSpan TotalReplayTime { get; private set; }

    MatchTables IMatchEnvironment.tables => rules.MatchTables;

    public GameState State => match.State;

    public void Play()
    {
        PlayToFirstTurn();
        PlayToEnd();
    }

    public void PlayToFirstTurn()
    {
        // The three numbers are drawn from left to right and before any action is chosen, so the
        // same constructor seed gives the same match.
        var (firstPlayerSeed, deckSeed, effectSeed) = (random.Next(2), random.Next(1000), random.Next(1000));
        object?[] seedsAndRulesHash = [firstPlayerSeed, deckSeed, effectSeed, rules.Hash];
        // The seeds must be the first event, since the replay needs them to repeat the choice of
        // first player, the deck order and the effects.
        RecordEvent(ServerId, receiver: 0, code: 0, PackedData.Value(seedsAndRulesHash));
        foreach (var player in players)
            Register(player);
        match.ChooseFirstPlayer(firstPlayerSeed);
        SendToOpponent(NetworkProtocol.GameReady, match.CreateGameReadyMessage);
        // ToArray loops over a copy, so a change to the dictionary during the deal cannot break
        // the loop.
        foreach (var player in match.State.players.Values.ToArray())
            ChooseHand(player);
        match.SetUpEffects(effectSeed);
        match.Start(deckSeed);
        SendToOpponent(NetworkProtocol.StartGame, match.CreateStartGameMessage);
        StartTurn();
    }

    public void PlayToEnd()
    {
        // A refused action leaves the state as it was, and the loop simply asks for another one.
        // The random source is shared, so the next choice can differ.
        while (loser is null)
            RequestAction(new RandomPlayer(match.CurrentPlayer, random).ChooseAction(match.State));
        // The constructor gave the players their network ids as text, so the loser's number is
        // turned into "1" or "2" for the comparison.
        if (ReplayOnServer().LoserId != $"{loser.photonID}")
            throw new InvalidOperationException("The server and the referee disagree about the loser.");
    }

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(CardID cardID) => rules.Cards.GetValueOrDefault(cardID);

    /// <summary>
    /// Throwing here makes a failure inside the rules fail the test, with the first exception kept
    /// as the inner one.
    /// </summary>
    void IMatchEnvironment.ReportFailure(Exception failure) =>
        throw new InvalidOperationException("The rules failed.", failure);

    void Register(MatchPlayer player)
    {
        // Writes each deck entry out as single cards: an entry with amount 2 becomes the same id
        // twice. The match and the recorded message get this same array.
        CardID[] cardIds = [.. deck.cards.SelectMany(static entry => Enumerable.Repeat(entry.id, entry.amount))];
        var stubPlayer = new StubPlayer(player.NetworkId, belongsToThisDevice: false);
        var korvuPower = rules.CreatePower(deck.kavomariPower);
        match.Register(new PlayerInfo(this, stubPlayer, playerInfo: stubPlayer) { korvPower = korvuPower }, cardIds);
        RecordRequest(player.NetworkId, NetworkProtocol.RegisterPlayer, new RegisterPlayerMessage
        {
            viewID = player.NetworkId,
            isHuman = true,
            deck = cardIds,
            korvuPowerID = deck.kavomariPower,
        });
    }

    void ChooseHand(PlayerInfo player)
    {
        var settings = rules.Tables.MatchSettings;
        var isStartingPlayer = player.photonID == match.CurrentPlayer;
        // Takes cards from the top of the deck, one more for the player who goes second. If
        // NumStartingHandCards were 3, the starting player would choose 3 cards and the other 4,
        // plus the coin added below, which makes 5. Coins are filtered out first, so that one does
        // not use up a place.
        var cards = player.deck.cards.Select(static card => card.cardId)
            .Where(card => card.id != settings.ManaCoinCardID)
            .Take(settings.NumStartingHandCards + (isStartingPlayer ? 0 : 1)).ToList();
        if (!isStartingPlayer)
            cards.Add(new CardID(settings.ManaCoinCardID, _isGold: false));
        var choice = new StartingHandSelectionMessage { playerNetId = player.photonID, cardIds = [.. cards] };
        match.TryDealStartingHand(player.photonID, choice);
        RecordRequest(player.photonID, NetworkProtocol.StartingHandSelection, choice);
    }

    public void RequestAction(PlayerAction action)
    {
        var playerId = action.Player;
        // The server replays the match before forwarding a request from the opponent. The server forwards the
        // referee's own requests without a replay.
        if (playerId == OpponentId)
            ReplayOnServer();
        var (code, message) = CreateMessage(action);
        // Recorded before the request is judged, so the replay also meets requests that the
        // referee refuses and has to refuse them too.
        RecordRequest(playerId, code, message);
        // The message goes through its serialized form, as it would over the network. A null
        // request could not be read, and a refusal that is not null means that the rules forbid
        // it. Either way nothing is executed.
        if (match.ReadRequest(playerId, code, message?.SeralizeData()) is not { } request
            || request.FindRefusal(match.State) is not null)
            return;
        // The message about the end of the turn is made from the state before Execute changes it,
        // and the server has to agree at that same point.
        if (request is PlayerAction.EndTurn)
            SendToOpponent(NetworkProtocol.EndTurn, match.CreateEndTurnMessage);
        match.Execute(request);
        if (request is PlayerAction.EndTurn && loser is null)
            StartTurn();
    }

    void StartTurn()
    {
        match.StartTurn();
        // Starting a turn can itself end the match, and then no StartTurn message follows.
        if (loser is null)
            SendToOpponent(NetworkProtocol.StartTurn, match.CreateStartTurnMessage);
    }

    void SendToOpponent(byte code, Func<PlayerInfo, SeralizedMessage> createMessage)
    {
        var content = PackedData.Value(createMessage(match.State.players[OpponentId]).SeralizeData());
        // The replay covers the events up to now but not this message, which joins the list only
        // after the server has allowed it.
        if (!ReplayOnServer().AllowsRefereeMessage(code, content))
            throw new InvalidOperationException(
                $"The server contradicts the referee in turn {TurnCount}, event {code}.");
        RecordEvent(RefereeId, OpponentId, code, content);
    }

    /// <summary>
    /// StopTurn has no message, so its content is a packed null.
    /// </summary>
    void RecordRequest(int sender, byte code, SeralizedMessage? message) =>
        RecordEvent(sender, RefereeId, code, PackedData.Value(message?.SeralizeData()));

    // Replaying a match needs neither event numbers nor deadlines.
    void RecordEvent(int sender, int receiver, byte code, PackedData content) =>
        events.Add(new(sender, receiver, EventNumber: 0, code, content.Bytes, NextActionDeadline: 0));

    ReplayedMatch ReplayOnServer()
    {
        // Each replay starts again from the first event, so its cost grows with the length of the
        // match. The total time and the count together give an average.
        var start = Stopwatch.GetTimestamp();
        var replay = new ReplayedMatch(rules, players, events);
        TotalReplayTime += Stopwatch.GetElapsedTime(start);
        ReplayCount++;
        return replay;
    }

    /// <summary>
    /// The order of the two Attack cases matters. The first matches only if Fighter has a value and
    /// sends FightCreature; an attack without one falls through to FightPlayer. An action that fits
    /// no case, such as EndTurn, becomes StopTurn without a message.
    /// </summary>
    static (byte Code, SeralizedMessage? Message) CreateMessage(PlayerAction action) => action switch
    {
        PlayerAction.PlayCard play => (NetworkProtocol.MoveCard, new MoveCardMessage
        {
            playerNetId = play.Player,
            cardInstanceId = play.Card,
            originZoneId = (int)GameEnums.GameZonesEnum.Hand,
            destinationZoneId = (int)GameEnums.GameZonesEnum.Board,
            boardIndex = play.BoardIndex,
            targetInfo = play.Target ?? new(),
        }),
        PlayerAction.Attack { Fighter: { } targetId } attack => (NetworkProtocol.FightCreature, new FightCreatureMessage
        {
            attackingPlayerNetId = attack.Player,
            attackingCardInstanceId = attack.Attacker,
            attackedCardInstanceId = targetId,
        }),
        PlayerAction.Attack attack => (NetworkProtocol.FightPlayer,
            new FightPlayerMessage { attackingPlayerNetId = attack.Player, cardInstanceId = attack.Attacker }),
        PlayerAction.UsePower power => (NetworkProtocol.SendKorvuPower,
            new ActivateKorvuPowerMessage { playerNetId = power.Player, targetInfo = power.Target ?? new() }),
        _ => (NetworkProtocol.StopTurn, null),
    };
}
