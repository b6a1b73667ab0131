using Korvu.Gameplay;
using Korvu.Rules.Match;
using Korvu.Rules.Simulation;
using Korvu.Server.Matches;
using Varnkit;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests.Rooms;

/// <summary>
/// The referee's copy of a match between players without cards. They lose Stamina by drawing from empty decks, until
/// one of them falls.
/// </summary>
sealed class HonestReferee : IMatchEnvironment
{
    readonly MatchRules rules = new(Records.Content.GameTables.Shipped);

    public HonestReferee(params int[] figures)
    {
        Match = new RefereedMatch(this, rules.Properties, rules.Tables.MatchSettings);
        Match.State.turnDuration = rules.Tables.MatchSettings.TimeToTakeTurn;
        Match.Ended += (player, _) => Fallen = player.photonID;
        foreach (var figure in figures)
        {
            var seat = new Seat(figure, isMine: false);
            Match.Register(new PlayerInfo(this, seat, seat) { korvPower = rules.PowerOf(0) }, []);
        }
    }

    public RefereedMatch Match { get; }

    public int Fallen { get; private set; }

    MatchTables IMatchEnvironment.tables => rules.MatchTables;

    FullCatalogCard? IMatchEnvironment.GetFullCatalogCard(CardID cardID) => rules.Cards.GetValueOrDefault(cardID);

    void IMatchEnvironment.ReportFailure(Exception failure) =>
        throw new InvalidOperationException("The rules failed.", failure);

    /// <summary>Gives a player his only possible first cards: the coin, if he does not begin.</summary>
    public StartingHandSelectionMessage ChooseHand(int figure)
    {
        CardID[] cards = figure == Match.CurrentPlayer ? [] : [new(rules.Tables.MatchSettings.ManaCoinCardID, false)];
        var choice = new StartingHandSelectionMessage { playerNetId = figure, cardIds = cards };
        Assert.True(Match.AcceptHand(figure, choice));
        return choice;
    }
}
