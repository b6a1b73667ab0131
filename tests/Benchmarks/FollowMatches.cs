using System.Diagnostics;
using Korvu.Game.Tests.Battle;
using Korvu.Realtime;
using Korvu.Records.Content;
using Korvu.Rules.Match;
using Korvu.Rules.Simulation;
using Korvu.Server.Matches;

namespace Korvu.Benchmarks;

/// <summary>
/// What it costs the server to follow the matches of 2,000 players. The server replays a match whenever the referee
/// says how it goes on, and whenever the other player asks for something. The benchmark fails if the server contradicts
/// an honest referee.
/// </summary>
public sealed class FollowMatches : IBenchmark
{
    const int Matches = 200, Players = 2000;
    const double MinutesPerMatch = 6;

    public string Run()
    {
        var rules = new MatchRules(GameTables.Shipped);
        new Recording(rules, seed: 0).Play();
        var (replays, turns, time) = (0, 0, TimeSpan.Zero);
        for (var seed = 1; seed <= Matches; seed++)
        {
            var match = new Recording(rules, seed);
            match.Play();
            (replays, turns, time) = (replays + match.Replays, turns + match.Turns, time + match.Time);
        }
        var each = time.TotalMilliseconds / Matches;
        var share = each * Players / 2 / (MinutesPerMatch * 60_000);
        return $"{each:F1} ms of a core for a match of {turns / Matches} turns, replayed {replays / Matches} times; "
            + $"{share:P1} of a core for {Players:N0} players in matches of {MinutesPerMatch} minutes";
    }

    /// <summary>A match between random players, as the referee plays it and the server records it.</summary>
    sealed class Recording : IMatchEnvironment
    {
        const int Referee = 1, Other = 2, Creature = 3;

        readonly MatchRules rules;
        readonly RefereedMatch match;
        readonly MatchRandom random;
        readonly List<ToldEvent> told = [];
        readonly MatchPlayer[] players;
        PlayerInfo? fallen;

        public Recording(MatchRules rules, int seed)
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

        public void Play()
        {
            int[] lots = [random.Next(2), random.Next(1000), random.Next(1000)];
            object?[] drawn = [lots[0], lots[1], lots[2], rules.Edition];
            told.Add(new ToldEvent(0, 0, 1, 0, Packed.Value(drawn).Bytes, 0));
            foreach (var player in players)
                Register(player);
            match.DrawBeginner(lots[0]);
            Say(NetworkProtocol.GameReady, match.TellReady);
            foreach (var player in match.State.players.Values.ToArray())
                ChooseHand(player);
            match.SetUp(lots[2]);
            match.Start(lots[1]);
            Say(NetworkProtocol.StartGame, match.TellStart);
            StartTurn();
            while (fallen is null)
                Ask(new RandomPlayer(match.CurrentPlayer, random).Choose(match.State));
            if (Follow().Fallen != $"{fallen.photonID}")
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
            var seat = new Seat(player.Figure, isMine: false);
            match.Register(new PlayerInfo(this, seat, seat) { korvPower = rules.PowerOf(1) },
                RegisteredDeck.Admit(deck, look, this, rules.Tables));
            Add(player.Figure, NetworkProtocol.RegisterPlayer,
                new RegisterPlayerMessage { viewID = player.Figure, isHuman = true, deck = deck, korvuPowerID = 1 });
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
            match.TakeHand(player.photonID, choice);
            Add(player.photonID, NetworkProtocol.StartingHandSelection, choice);
        }

        void Ask(MatchAction action)
        {
            var player = action.Player;
            if (player == Other)
                Follow();
            var (code, message) = Write(action);
            Add(player, code, message);
            if (match.Hear(player, code, message?.SeralizeData()) is not { } heard
                || heard.WhyNot(match.State) is not null)
                return;
            if (heard is MatchAction.EndTurn)
                Say(NetworkProtocol.EndTurn, match.TellEnd);
            match.Do(heard);
            if (heard is MatchAction.EndTurn && fallen is null)
                StartTurn();
        }

        void StartTurn()
        {
            match.StartTurn();
            if (fallen is null)
                Say(NetworkProtocol.StartTurn, match.TellTurn);
        }

        void Say(byte code, Func<PlayerInfo, SeralizedMessage> message)
        {
            var content = Packed.Value(message(match.State.players[Other]).SeralizeData());
            if (!Follow().IsTrue(code, content))
                throw new InvalidOperationException($"The server contradicts the referee in turn {Turns}, event {code}.");
            told.Add(new ToldEvent(Referee, Other, told.Count, code, [1], 0));
        }

        void Add(int sender, byte code, SeralizedMessage? message) =>
            told.Add(new ToldEvent(sender, Referee, told.Count, code, Packed.Value(message?.SeralizeData()).Bytes, 0));

        FollowedMatch Follow()
        {
            var start = Stopwatch.GetTimestamp();
            var followed = new FollowedMatch(rules, players, told);
            Time += Stopwatch.GetElapsedTime(start);
            Replays++;
            return followed;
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
}
